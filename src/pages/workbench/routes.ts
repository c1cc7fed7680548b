// @unocss-include
import type { PageRoute } from '@/platform/pages'

/**
 * Workbench and WorkbenchApp are the second tab of their sets, 'menuTree' and 'app'. The editor
 * has no `tab`, so it opens as an ordinary page, and it brings its own bar like WorkbenchApp.
 */
export default [
  { path: '/pages/workbench/Workbench', title: '工作台', load: () => import('./Workbench.vue'), tab: { set: 'menuTree', order: 2, text: '工作台', icon: 'i-tabler-layout-grid' } },
  { path: '/pages/workbench/WorkbenchApp', title: '工作台', bar: 'own', load: () => import('./WorkbenchApp.vue'), tab: { set: 'app', order: 2, text: '工作台', icon: 'i-tabler-layout-grid' } },
  { path: '/pages/workbench/WorkbenchEditApp', title: '编辑首页', bar: 'own', load: () => import('./WorkbenchEditApp.vue') },
] satisfies PageRoute[]
