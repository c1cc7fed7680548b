/*
 * Registers the four pages of the blocks, each loaded only when it is opened; the detail page
 * needs an opener, because the block it shows is handed over by an event.
 */
import type { PageRoute } from '@/platform/pages'

const pages = '/packages/onusBlock/pages'

export default [
  { path: `${pages}/OnusBlockInfo`, title: '责任区块', bar: 'own', load: () => import('./pages/OnusBlockInfo.vue'), menu: { menuUrl: '107103' } },
  { path: `${pages}/OnusBlockList`, title: '责任区块列表', bar: 'own', load: () => import('./pages/OnusBlockList.vue') },
  { path: `${pages}/OnusBlockDetail`, title: '责任区块详情', bar: 'own', load: () => import('./pages/OnusBlockDetail.vue'), needsOpener: true },
  { path: `${pages}/ContactList`, title: '通讯录', bar: 'own', load: () => import('./pages/ContactList.vue') },
] satisfies PageRoute[]
