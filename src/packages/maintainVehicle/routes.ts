import type { PageRoute } from '@/platform/pages'

const pages = '/packages/maintainVehicle/pages'
/** A page that two entries open. The second says so in its query too, for the home pages that pass no code. */
const both = (first: string, second: string) => [{ menuUrl: first }, { menuUrl: second, query: 'type=2' }]

export default [
  { path: `${pages}/vehiclePage`, title: '养护车辆', bar: 'own', load: () => import('./pages/vehiclePage.vue'), menu: { menuUrl: '111101' } },
  { path: `${pages}/trackPlayback`, title: '历史轨迹', load: () => import('./pages/trackPlayback.vue'), needsOpener: true },
  { path: `${pages}/vehicleMonitor`, title: '监控视频', load: () => import('./pages/vehicleMonitor.vue'), needsOpener: true },
  { path: `${pages}/videoPlayback`, title: '视频回放', bar: 'own', load: () => import('./pages/videoPlayback.vue'), needsOpener: true },
  { path: `${pages}/driveAlarm`, title: '驾驶报警', load: () => import('./pages/driveAlarm.vue'), menu: both('111102', '111103') },

  // The codes with "1114" mean the road cameras, the others those of construction sites.
  { path: `${pages}/deviceMonitor`, title: '实时监控', bar: 'own', load: () => import('./pages/deviceMonitor.vue'), menu: both('111201', '111401') },
  { path: `${pages}/monitorBack`, title: '监控回放', load: () => import('./pages/monitorBack.vue'), menu: both('111202', '111402') },
  { path: `${pages}/monitorOperate`, title: '云台控制', load: () => import('./pages/monitorOperate.vue'), menu: both('111203', '111403') },
  { path: `${pages}/deviceCapturePage`, title: '抓拍记录', load: () => import('./pages/deviceCapturePage.vue'), menu: { menuUrl: '111204' } },
] satisfies PageRoute[]
