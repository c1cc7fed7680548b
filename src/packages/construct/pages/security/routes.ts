/*
 * Registers the list, form and detail page of supervision visits. Only the list has a menu entry;
 * the other two are marked as needing an opener.
 */
import type { PageRoute } from '@/platform/pages'

const base = '/packages/construct/pages/security'

export default [
  { path: `${base}/securityList`, title: '督导服务', load: () => import('./securityList.vue'), menu: { menuUrl: '103006' } },
  { path: `${base}/securityAdd`, title: '添加', load: () => import('./securityAdd.vue'), needsOpener: true },
  { path: `${base}/securityDetail`, title: '督导服务详情', load: () => import('./securityDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
