import { DETAIL_TYPE_DAY, DETAIL_TYPE_NIGHT, DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import { sameCode } from '@/core/text/codes'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { timeText } from '@/core/text/TimeUtil'
import { durationText, mileageText, routesText } from '@/domain/inspection/figures'
import type { InspectionRecord } from '@/domain/inspection/records'

/** In the order of the cell's `type`, which counts from 1. */
export const badges = [
  { kind: DETAIL_TYPE_DAY, picture: '/static/images/events/p_icon_r.png' },
  { kind: DETAIL_TYPE_NIGHT, picture: '/static/images/events/p_icon_yj.png' },
  { kind: DETAIL_TYPE_OFTEN, picture: '/static/images/events/p_icon_jc.png' },
]

/** What the card of a record shows. */
export const recordCell = (record: InspectionRecord) => ({
  type: badges.findIndex(({ kind }) => sameCode(kind, record.detailType)) + 1,
  roadName: routesText(record),
  info: `${valueOrPlaceholder(record.displayName)} | ${durationText(record.duration)}`,
  distance: mileageText(record.distance),
  date: timeText(record.endTime) || '-',
  shhowNcglId102: Number(record.detailType) > 200,
})
