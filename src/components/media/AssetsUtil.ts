import { formatNow } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import { exportCanvas, loadPicture, toBlob, type PictureInfo } from '@/platform/files'

/**
 * Writes lines of text into the bottom left corner of a picture.
 * Drawn on a canvas of its own, which has the picture's size before anything is drawn.
 */
export async function addImageWatermark(path: string, onInfo: ((info: PictureInfo) => void) | null, colour: string, fontSize: number, lines: string[], idx = 0): Promise<{ tempFilePath: string; idx: number }> {
  const picture = await loadPicture(path)
  const { naturalWidth: width, naturalHeight: height } = picture
  onInfo?.({ width, height, path })
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  const pen = canvas.getContext('2d')!
  pen.drawImage(picture, 0, 0, width, height)
  pen.font = `${fontSize}px sans-serif`
  pen.fillStyle = colour
  pen.shadowColor = '#000'
  pen.shadowBlur = 5
  pen.shadowOffsetX = pen.shadowOffsetY = 2
  lines.forEach((line, i) => pen.fillText(line, 20, baseline(height, lines.length, i, fontSize), width))
  // A photo stays a photo: as a drawing it would be ten times as large, and eight of them could never be sent from the road.
  const { type } = await toBlob(path)
  return { tempFilePath: await exportCanvas(canvas, type === 'image/png' ? type : 'image/jpeg', 0.9), idx }
}

/** Who took the photo, where and when, as it is written on the photos of a report. */
export const stampLines = (pile: string, point: string) => [
  `拍摄账号: ${getUserInfo().displayName ?? ''}`,
  `拍摄桩号: ${pile}`,
  `经 纬 度 : ${point}`,
  `拍摄时间: ${formatNow('YYYY-MM-DD HH:mm:ss')}`,
]

/** The last line stands one line height above the lower edge. */
export const baseline = (height: number, count: number, line: number, fontSize: number) => height - (count - line) * (fontSize + 5)
