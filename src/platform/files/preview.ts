import { overlay } from './overlay'

export interface Preview {
  urls: string[]
  /** The picture to start at: its place, or its address. */
  current?: number | string
}

/** Shows pictures over the page: swipe, pinch, and a tap to close. */
export async function previewPictures({ urls, current = 0 }: Preview) {
  if (!urls.length) return
  const { default: PictureViewer } = await import('./PictureViewer.vue')
  const start = typeof current === 'number' ? current : urls.indexOf(current)
  overlay(PictureViewer, { urls, start: Math.min(Math.max(start, 0), urls.length - 1) })
}
