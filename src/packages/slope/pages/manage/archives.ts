import type { FilterModel } from '@/components/listengine/types'
import { markerPicture } from '@/components/map/markers'
import type { PatrolTag } from '@/components/rows/patrolTag'
import { parseLngLat } from '@/core/map/MapUtils'
import { getUserInfo } from '@/core/user'
import type { MapDataItem } from '@/map/mapControlUtils'
import type { SlopeArchive } from '../../records'
import { gradeTags, isKeySlope } from '../../slopeFacts'

export const ARCHIVE_DETAIL = '/packages/slope/pages/manage/archiveDetail'

export const archiveFilter = (): FilterModel => ({ placeholder: '请搜索名称', showArea: true, areaid: getUserInfo().areaid })

export const archiveTags = (slope: SlopeArchive): PatrolTag[] => [
  ...isKeySlope(slope) ? [{ label: '重点', color: '#ED4837' }] : [],
  ...gradeTags(slope.code014),
  ...slope.code04 ? [{ label: slope.code04, color: '#00A25B' }] : [],
].map(tag => ({ ...tag, hollow: true }))

const iconOf = ({ equipNum }: SlopeArchive) =>
  Number(equipNum) > 0 ? '/static/icons/map/icon_slope_zdbp.png' : '/static/icons/map/icon_slope_zd_n.png'

/** Key slopes can be taken off the map, the others always stand on it. A slope that is neither, or has no point, never does. */
export function slopeMarkers(slopes: SlopeArchive[], withKeySlopes: boolean): MapDataItem[] {
  return slopes.filter(slope => isKeySlope(slope) ? withKeySlopes : slope.isKeynote === 2).flatMap((slope) => {
    const point = parseLngLat(slope.mapAxis)
    if (!point) return []
    return {
      lnglat: [point.longitude, point.latitude],
      detail: slope,
      // Most markers of a large area never leave their cluster.
      get content() { return markerPicture({ iconPath: iconOf(slope), width: 20, height: 20, title: slope.subName || undefined }).outerHTML },
    }
  })
}
