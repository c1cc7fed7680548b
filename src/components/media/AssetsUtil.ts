import { formatNow, TIME_FORMAT } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import { readAsDataUrl, redrawPicture, toBlob, type PictureInfo } from '@/platform/files'

/** The photo at its full size with lines of text in its bottom left corner; on a large photo they grow with it. */
export function stampPhoto(photo: Blob, lines: string[], colour = 'white', fontSize = 15) {
  // A photo stays a photo: as a drawing it would be ten times as large, and eight of them could never be sent from the road.
  const type = photo.type === 'image/png' ? photo.type : 'image/jpeg'
  return redrawPicture(photo, { type, quality: 0.9, caption: { lines: [...lines], colour, fontSize } })
}

/** The same from an address to a data URL, which is megabytes of text: for one photo. A row of them is `useMediaStrip`. */
export async function addImageWatermark(
  path: string, onInfo: ((info: PictureInfo) => void) | null, colour: string, fontSize: number, lines: string[], idx = 0,
): Promise<{ tempFilePath: string; idx: number }> {
  const { blob, width, height } = await stampPhoto(await toBlob(path), lines, colour, fontSize)
  onInfo?.({ width, height, path })
  return { tempFilePath: await readAsDataUrl(blob), idx }
}

/** Who took the photo, where and when, as it is written on the photos of a report. */
export const stampLines = (pile: string, point: string) => [
  `拍摄账号: ${getUserInfo().displayName ?? ''}`,
  `拍摄桩号: ${pile}`,
  `经 纬 度 : ${point}`,
  `拍摄时间: ${formatNow(TIME_FORMAT)}`,
]
