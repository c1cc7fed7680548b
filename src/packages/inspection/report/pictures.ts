/*
 * Holds the picture paths of the report and turns a passage's `standard` into an image with its
 * alternative text.
 */
import { pictureURL } from '@/core/assets'
import { numberIn } from '@/core/text/codes'

export const reportDistanceBlockBackground = '/static/images/inspection/block_distance.png'
export const reportDurationBlockBackground = '/static/images/inspection/block_duration.png'
export const reportBlockTitleImage = '/static/images/inspection/block_title.png'
export const reportBlockIcon = '/static/images/inspection/block_icon.png'

const belowStandard = { path: '/static/images/inspection/icon_wdb.png', word: '未达标' }
const statuses = new Map<number | undefined, typeof belowStandard>([
  [1, { path: '/static/images/inspection/finished.png', word: '已完成' }],
  [3, { path: '/static/images/inspection/icon_wx.png', word: '超越无效' }],
])

/** The picture of a passage's `standard`. */
export function statusPicture(standard: unknown) {
  // 1 reads 已完成 and 3 reads 超越无效. Another number, or a value that gives no number, falls back to
  // 未达标, so there is always a picture.
  const { path, word } = statuses.get(numberIn(standard)) ?? belowStandard
  return { src: pictureURL(path), alt: word }
}
