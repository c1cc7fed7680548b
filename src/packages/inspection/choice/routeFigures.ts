import { getDistanceKm, parseLngLat, type MapPoint } from '@/core/map/MapUtils'
import { millisOf } from '@/core/text/TimeUtil'
import { deadlineLook } from '@/domain/inspection/figures'
import type { RouteInspectionStatus } from '@/domain/inspection/records'

export const sectionsOf = (...routes: RouteInspectionStatus[]) => routes.flatMap(route => route.childSection ?? [])

/** In metres. */
export const lengthOf = (...routes: RouteInspectionStatus[]) => sectionsOf(...routes).reduce((sum, { distance }) => sum + (Number(distance) || 0), 0)

export const isInspected = ({ hadCount, needCount }: RouteInspectionStatus) => Number(hadCount) >= Number(needCount)

/** The earliest deadline of a route's sections, coloured by the calendar days that are left. */
export function deadlineOf(route: RouteInspectionStatus, now = Date.now()) {
  const ends = sectionsOf(route).map(({ endTime }) => millisOf(endTime)).filter(time => time > 0)
  return deadlineLook(ends.length ? Math.min(...ends) : null, now)
}

/** Kilometres to the nearest end of a section: 0 while the user's place isn't known, a dash where no end is. */
export function distanceTo(route: RouteInspectionStatus, from?: MapPoint) {
  if (!from) return '0'
  const distances = sectionsOf(route)
    .flatMap(({ startAxis, endAxis }) => [parseLngLat(startAxis) ?? [], parseLngLat(endAxis) ?? []].flat())
    .map(end => getDistanceKm(from.latitude, from.longitude, end.latitude, end.longitude))
  return distances.length ? Math.min(...distances).toFixed(3) : '-'
}

export const states = ['全部', '已巡查', '未巡查']

/** No `state` keeps all, as "全部" does. */
export const matching = (routes: RouteInspectionStatus[], state: string | undefined, keyword: string) => routes
  .filter(route => state !== (isInspected(route) ? '未巡查' : '已巡查'))
  .filter(({ name, code }) => !keyword || name?.includes(keyword) || code?.includes(keyword))
