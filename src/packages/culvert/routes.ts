/*
 * Registers the culvert pages by path, title and loader; the dynamic imports fetch a page's code
 * only when its loader runs. Three menu numbers lead to the one list page, which tells them apart
 * by `menuUrl`.
 */
import type { PageRoute } from '@/platform/pages'

const pages = '/packages/culvert/pages'
const file = `${pages}/file`

/**
 * `satisfies` checks the entries without widening their type.
 */
export default [
  {
    path: `${pages}/culvertTable`, title: '涵洞日常', bar: 'own', load: () => import('./pages/culvertTable.vue'),
    menu: [{ menuUrl: '108841' }, { menuUrl: '108842' }, { menuUrl: '108843' }],
  },
  { path: `${pages}/culvertAdd`, title: '添加涵洞检查记录', needsOpener: true, load: () => import('./pages/culvertAdd.vue') },
  { path: `${pages}/culvertDetail`, title: '涵洞检查详情', needsOpener: true, load: () => import('./pages/culvertDetail.vue') },
  { path: `${file}/CulvertFile`, title: '涵洞档案', bar: 'own', load: () => import('./pages/file/CulvertFile.vue'), menu: { menuUrl: '108409' } },
  { path: `${file}/CulvertFileInfo`, title: '涵洞档案', bar: 'own', load: () => import('./pages/file/CulvertFileInfo.vue') },
] satisfies PageRoute[]
