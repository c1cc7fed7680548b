/*
 * Lists the settings pages and the about page, each imported when its `load` is called. SettingApp
 * alone brings its own bar.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/pages/setting/Setting', title: '设置', load: () => import('./Setting.vue') },
  { path: '/pages/setting/SettingApp', title: '设置', bar: 'own', load: () => import('./SettingApp.vue') },
  { path: '/pages/setting/about/About', title: '关于', load: () => import('./about/About.vue') },
] satisfies PageRoute[]
