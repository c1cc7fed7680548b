/*
 * Turns one patrol record into what a detail page shows: the map part with its markers, and the
 * list of labelled rows. Both functions only read the record, so they can be called in either
 * order.
 */
import type { DetailDescriptor, DetailModel } from '@/components/detail/types'
import { buildMarker, parseLngLat } from '@/core/map/MapUtils'
import type { SlopeDailyPatrolRecord } from '../../records'

export const patroller = { icon: '/packages/slope/static/icon_dw_slope.png', legend: '巡查位置' }
export const slope = { icon: '/packages/slope/static/icon_bp.png', legend: '边坡位置' }

/** Where the patroller stood and where the slope is, both in view. Without the first the map centres on the second. */
export function visitMap({ id, localAxis, mapAxis }: SlopeDailyPatrolRecord): Pick<DetailModel, 'location' | 'markers' | 'includePoints'> {
  // `buildMarker` can give null for a position, and the filter drops it. A visit without
  // `localAxis` thus keeps only the slope's marker, and one without either position has an empty
  // list.
  const markers = [buildMarker(localAxis, 55, patroller.icon), buildMarker(mapAxis, id, slope.icon)].filter(marker => marker !== null)
  return { location: parseLngLat(localAxis) ?? parseLngLat(mapAxis), markers, includePoints: markers }
}

/**
 * The array order is the order of the rows.
 */
export const visitRows = (visit: SlopeDailyPatrolRecord): DetailDescriptor[] => [
  { type: 1, label: '位置', value: visit.localName },
  { type: 1, label: '边坡状态', value: visit.subStatus },
  { type: 1, label: '综合评价', value: visit.code014 },
  { type: 1, label: '行政区划', value: visit.belongTown },
  { type: 1, label: '巡查员', value: visit.adminUserName },
  { type: 1, label: '巡查时间', value: visit.createTime },
  { type: 3, label: '现场图片', value: visit.picUrl },
  { type: 3, label: '现场视频', value: visit.videoUrl, isVideo: true },
  { type: 2, label: '现场描述', value: visit.remark },
]
