/*
 * Declares the list, form and detail pages; the one list page serves three menu entries that
 * differ by query, so `103062` opens it with `ensureType=2`.
 */
import type { PageRoute } from '@/platform/pages'

const base = '/packages/construct/pages/ensure'

export default [
  {
    path: `${base}/leadList`, title: '领导监督', load: () => import('./leadList.vue'),
    menu: [1, 2, 3].map(kind => ({ menuUrl: `10306${kind}`, query: `ensureType=${kind}` })),
  },
  { path: `${base}/ensureAdd`, title: '添加', load: () => import('./ensureAdd.vue'), needsOpener: true },
  { path: `${base}/ensureDetail`, title: '详情', load: () => import('./ensureDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
