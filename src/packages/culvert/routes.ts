import type { PageRoute } from '@/platform/pages'

const file = '/packages/culvert/pages/file'

export default [
  { path: `${file}/CulvertFile`, title: '涵洞档案', bar: 'own', load: () => import('./pages/file/CulvertFile.vue'), menu: { menuUrl: '108409' } },
  { path: `${file}/CulvertFileInfo`, title: '涵洞档案', bar: 'own', load: () => import('./pages/file/CulvertFileInfo.vue') },
] satisfies PageRoute[]
