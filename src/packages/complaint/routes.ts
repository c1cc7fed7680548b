/*
 * Registers the complaint telephone page and ties it to its menu entry.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/complaint/pages/Complaint', title: '投诉电话', load: () => import('./pages/Complaint.vue'), menu: { menuUrl: '105204' } },
] satisfies PageRoute[]
