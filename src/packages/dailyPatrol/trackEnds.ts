/*
 * Builds the map markers for the start and end of a track, whose fixed ids 1 and 2 tell them
 * apart.
 */
import type { MapMarker, MapPoint } from '@/core/map/MapUtils'

type Size = Pick<MapMarker, 'width' | 'height'>

export const startMarker = (point: MapPoint, size: Size): MapMarker =>
  ({ id: 1, ...point, iconPath: '/packages/dailyPatrol/static/icons/icon_map_qd3.png', ...size })

export const endMarker = (point: MapPoint, size: Size): MapMarker =>
  ({ id: 2, ...point, iconPath: '/packages/dailyPatrol/static/icons/icon_map_zd3.png', ...size })
