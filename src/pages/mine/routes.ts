// @unocss-include
import type { PageRoute } from '@/platform/pages'

/**
 * Both pages come fourth among the tabs, one in the set 'menuTree' and one in 'app'; MineApp
 * brings its own bar.
 */
export default [
  { path: '/pages/mine/Mine', title: '我的', load: () => import('./Mine.vue'), tab: { set: 'menuTree', order: 4, text: '我的', icon: 'i-tabler-user' } },
  { path: '/pages/mine/MineApp', title: '我的', bar: 'own', load: () => import('./MineApp.vue'), tab: { set: 'app', order: 4, text: '我的', icon: 'i-tabler-user' } },
] satisfies PageRoute[]
