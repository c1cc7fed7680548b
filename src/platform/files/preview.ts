import { toast } from '@/platform/messages'
import { overlay } from './overlay'

export interface Preview {
  urls: string[]
  /** The picture to start at: its place, or its address. */
  current?: number | string
}

/** Shows pictures over the page: swipe, pinch, and a tap to close. */
export async function previewPictures({ urls, current = 0 }: Preview) {
  if (!urls.length) return
  const start = typeof current === 'number' ? current : urls.indexOf(current)
  try {
    await overlay(() => import('./PictureViewer.vue'), { urls, start: Math.min(Math.max(start, 0), urls.length - 1) })
  } catch (fault) {
    console.warn('图片预览未打开', fault)
    toast('网络异常，请稍后重试', { icon: 'error' })
  }
}
