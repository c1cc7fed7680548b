// @unocss-include
import type { PageRoute } from '@/platform/pages'

/**
 * Home and HomeApp both stand first among the tabs, but in different sets, 'menuTree' and 'app',
 * so they don't compete for one place. Each `load` imports its page when it is called, which keeps
 * the pages out of the code that loads this list.
 */
export default [
  { path: '/pages/home/Home', title: '首页', load: () => import('./Home.vue'), tab: { set: 'menuTree', order: 1, text: '首页', icon: 'i-tabler-home' } },
  { path: '/pages/home/SubPage', title: '功能', load: () => import('./SubPage.vue') },
  { path: '/pages/home/HomeJuly', title: '首页', bar: 'own', load: () => import('./HomeJuly.vue') },
  { path: '/pages/home/HomeApp/HomeApp', title: '首页', bar: 'own', load: () => import('./HomeApp/HomeApp.vue'), tab: { set: 'app', order: 1, text: '首页', icon: 'i-tabler-home' } },
  { path: '/pages/home/HomeApp/HomeMenuSearch', title: '搜索', bar: 'own', load: () => import('./HomeApp/HomeMenuSearch.vue') },
  { path: '/pages/home/MenuChild', title: '功能', bar: 'own', load: () => import('./MenuChild.vue') },
] satisfies PageRoute[]
