/*
 * Lists the bridge check form and the bridge chooser as routes, with dynamic imports splitting off
 * their code.
 */
import type { PageRoute } from '@/platform/pages'

const pages = '/packages/patrolEvent/pages'

export default [
  { path: `${pages}/PatrolEventAdd`, title: '桥梁检查登记', load: () => import('./pages/PatrolEventAdd.vue'), menu: { menuUrl: '108402' } },
  { path: `${pages}/PatrolEventSelect`, title: '选择桥梁', load: () => import('./pages/PatrolEventSelect.vue') },
] satisfies PageRoute[]
