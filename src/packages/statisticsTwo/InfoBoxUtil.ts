/*
 * Describes the answers of the event dashboard and builds the requests for them. Each request
 * comes from one factory, so callers pass just a query and get the answer type that belongs to the
 * action. The figures are optional, so a block has to cope with gaps.
 */
import type { Figure } from '@/components/statistics/figures'
import { httpPost } from '@/core/request'
import type { DashboardQuery } from './components/parentData'

export interface EventSummary {
  totalCount?: Figure
  solvedCount?: Figure
  unsolvedCount?: Figure
  /** In per cent. */
  solveRate?: Figure
  categoryDistribution?: Category[] | null
}
export interface Category { name: string; value: number }

export interface Region { rank?: Figure; regionName?: string | null }
export interface RegionEvents extends Region { totalCount?: Figure; solvedCount?: Figure; unsolvedCount?: Figure }
export interface RegionRate extends Region { solveRate?: Figure }
/** Events that have waited more than 30 days to be archived. */
export interface RegionLegacy extends Region { overdueCount?: Figure }
/** Events that were closed within 10 minutes. */
export interface RegionQuick extends Region { quickCount?: Figure }
interface Ranking<Row> { currentLevel?: Row[] | null }

/**
 * `T` is stated by the caller and not checked here at run time. The action ends the path:
 * 'getSolveRate' posts to road-event/dashboard/getSolveRate. The body is a shallow copy of the
 * query.
 */
const dashboard = <T>(action: string) => (query: DashboardQuery) => httpPost<T | null>(`road-event/dashboard/${action}`, { ...query })

export const InfoBoxUtil = {
  getSummaryCards: dashboard<EventSummary>('getSummaryCards'),
  getEventStats: dashboard<Ranking<RegionEvents>>('getEventStats'),
  getSolveRate: dashboard<Ranking<RegionRate>>('getSolveRate'),
  getDayNightStats: dashboard<unknown>('getDayNightStats'),
  getLegacyRanking: dashboard<Ranking<RegionLegacy>>('getLegacyRanking'),
  getQuickArchiveRanking: dashboard<Ranking<RegionQuick>>('getQuickArchiveRanking'),
}
