import { AreaLevel, getUserInfo, isPatroller } from '@/core/user'
import type { PointType } from '@/domain/points/records'
import { settings } from '@/settings'

/** The layers that are chosen on a situation map. */
export interface LayerFilterModel {
  road: boolean
  bridge: boolean
  tunnel: boolean
  event_finish: boolean
  event_not: boolean
  /** The period of the events, to the second. */
  event_start?: string
  event_end?: string
  /** All types of information points are chosen. */
  point: boolean
  point_codes: PointType['code'][]
  /** The patrollers who are online. */
  user: boolean
  /** The rows of the annual report are offered. */
  isAnnualReport: boolean
  annualReport: boolean
  annualYear: number
  /** The roads outside the annual report. */
  road_108: boolean
  /** Responsibility blocks. */
  isOnus: boolean
  isMonitor: boolean
}

export const inAnnualReportArea = () => !!settings.annualReportAreaCode && String(getUserInfo().areaid).includes(settings.annualReportAreaCode)

/** What the signed-in user sees at first. */
export function firstLayers(): LayerFilterModel {
  const inArea = inAnnualReportArea()
  return {
    road: inArea || Number(getUserInfo().level) > AreaLevel.County, bridge: inArea, tunnel: false,
    event_finish: false, event_not: false, point: false, point_codes: [], user: inArea || !isPatroller(),
    isAnnualReport: inArea, annualReport: false, annualYear: new Date().getFullYear() - 1, road_108: false, isOnus: false, isMonitor: false,
  }
}

type PointChoice = Pick<LayerFilterModel, 'point' | 'point_codes'>

export const flipAllTypes = ({ point }: PointChoice, types: PointType[]): PointChoice =>
  ({ point: !point, point_codes: point ? [] : types.map(({ code }) => code) })

export function flipType({ point_codes }: PointChoice, types: PointType[], code: PointType['code']): PointChoice {
  const codes = point_codes.includes(code) ? point_codes.filter(other => other !== code) : [...point_codes, code]
  return { point: codes.length === types.length, point_codes: codes }
}
