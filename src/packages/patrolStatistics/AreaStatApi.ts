import type { Figure } from '@/components/statistics/figures'
import { httpPost } from '@/core/request'

export interface AreaPeriod {
  paramAreaid: string
  /** "range", "day", "month", "quarter" or "year". */
  timeType: string
  timeValue: string
  startTime: string
  endTime: string
}

interface Named { regionName?: string | null; areaName?: string | null }

/** Kilometres and hours, and their change against the period before in per cent. Any figure may be a text with "," or "%". */
export interface Overview {
  mileage?: Figure
  duration?: Figure
  mileageRate?: Figure
  durationRate?: Figure
  subRegionList?: (Named & { mileage?: Figure; duration?: Figure })[] | null
}
export interface Online { onlineCount?: Figure; patrolTotal?: Figure }

export type RankListKey = 'cityRankList' | 'countyRankList' | 'townRankList'
export type Coverage = Partial<Record<RankListKey, (Named & { coverageRate?: Figure })[] | null>>

export const AreaStatApi = {
  getOverview: (query: AreaPeriod) => httpPost<Overview | null>('road-inspect/areaStat/getOverview', query),
  getPatrolStat: ({ paramAreaid }: Pick<AreaPeriod, 'paramAreaid'>) => httpPost<Online | null>('road-inspect/areaStat/getPatrolStat', { paramAreaid }),
  getCoverageRank: (query: AreaPeriod) => httpPost<Coverage | null>('road-inspect/areaStat/getCoverageRank', query),
  getOverspeedRank: (query: AreaPeriod) => httpPost<object | null>('road-inspect/areaStat/getOverspeedRank', query),
}
