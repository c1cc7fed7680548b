/*
 * Declares the list, form and detail pages of key projects; the form's path must stay equal to
 * `keynoteForm`, which spells it out separately.
 */
import type { PageRoute } from '@/platform/pages'

const base = '/packages/construct/pages/keynote'

export default [
  { path: `${base}/keynoteList`, title: '重点项目', load: () => import('./keynoteList.vue'), menu: { menuUrl: '103002' } },
  { path: `${base}/keynoteAdd`, title: '添加', load: () => import('./keynoteAdd.vue'), needsOpener: true },
  { path: `${base}/keynoteDetail`, title: '重点项目详情', load: () => import('./keynoteDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
