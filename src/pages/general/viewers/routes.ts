/*
 * Registers the picture and video viewers; each component is loaded on demand.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/pages/general/ImageToPreview', title: '图片预览', bar: 'own', load: () => import('./ImageToPreview.vue') },
  { path: '/pages/general/VideoToPlayer', title: '视频播放', load: () => import('./VideoToPlayer.vue'), needsOpener: true },
] satisfies PageRoute[]
