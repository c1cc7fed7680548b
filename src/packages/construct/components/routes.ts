/*
 * Registers the shared pages for filling in and for viewing assembled construction records.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/construct/components/AssembleAdd', title: '填写', load: () => import('./AddPage.vue') },
  { path: '/packages/construct/components/AssembleDetail', title: '详情', load: () => import('./DetailPage.vue') },
] satisfies PageRoute[]
