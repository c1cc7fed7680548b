/*
 * Ties the weather pages to their paths and loaders. The history has no menu entry; a button on a
 * monitor card leads to it.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/weatherMonitor/page/WeatherMonitor', title: '气象监测', load: () => import('./page/WeatherMonitor.vue'), menu: { menuUrl: '111501' } },
  { path: '/packages/weatherMonitor/page/WeatherHistory', title: '历史记录', load: () => import('./page/WeatherHistory.vue') },
  { path: '/packages/weatherMonitor/page/RainStatistics', title: '雨量统计', load: () => import('./page/RainStatistics.vue'), menu: { menuUrl: '111502' } },
] satisfies PageRoute[]
