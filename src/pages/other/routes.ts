import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/pages/other/PLVTip', title: 'Veltrada', bar: 'own', load: () => import('./PLVTip.vue') },
  { path: '/pages/other/Other', title: '暂无内容', load: () => import('./Other.vue') },
] satisfies PageRoute[]
