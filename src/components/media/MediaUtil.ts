import { isOHH5 } from '@/core/mode'
import { previewPictures } from '@/platform/files'
import { openPage } from '@/platform/pages'

export const previewImages = (current: number | string, urls: string[]) => previewPictures({ urls, current })

export async function openImagePreviewPage(urls: string[], index: number) {
  const page = await openPage('/pages/general/ImageToPreview')
  page.emit('ImageToPreview', { urls, index })
}

/** Pictures over the whole screen; one shell needs a page of its own for them. */
export const showImagePreview = (urls: string[], index = 0) => isOHH5() ? openImagePreviewPage(urls, index) : previewImages(index, urls)

export async function openVideo(videoUrl: string) {
  const page = await openPage('/pages/general/VideoToPlayer')
  page.emit('VideoToPlayer', { videoUrl })
}
