/*
 * Types and POST requests for figures on events, patrols and staff. The three services behind them
 * name a period differently, so each request takes the query type of its service: `timeKey` with
 * `timeType`, `timeValue` with `timeType`, or `timeKey` with `staticRange`. A query built for
 * another service lacks a field and doesn't compile.
 */
import type { Figure } from '@/components/statistics/figures'
import { httpPost } from '@/core/request'
import type { DashboardQuery, RangeQuery, ValueQuery } from './components/parentData'

/** A figure and its change against the period before, in per cent. */
export interface Compared { value?: Figure; change?: Figure }
export interface DashboardCards { legacyEvent?: Compared | null; weekendCount?: Compared | null }

export interface AbnormalTimes { areaName?: string | null; weekendCurrentCount?: Figure; weekendPreCount?: Figure }
export interface RouteOverspeed { rank?: Figure; rdPathName?: string | null; areaName?: string | null; overSpeedCount?: Figure }

export interface AreaStaff {
  areaName?: string | null
  /** Kilometres for each person, as a number and as a text. */
  avgAssignDistance?: Figure
  avgAssignDistanceFormat?: Figure
  noInsuranceCount?: Figure
  leaveCount?: Figure
  turnoverRate?: Figure
}
/**
 * The three lists share one row type, and each can be missing or null without the others.
 */
export interface StaffDashboard {
  summaryData?: { patrolCount?: Figure; avgAssignDistanceFormat?: Figure; noInsuranceCount?: Figure } | null
  subAreaList?: AreaStaff[] | null
  topInsuranceCounties?: AreaStaff[] | null
  topTurnoverCounties?: AreaStaff[] | null
}

export const WarningApi = {
  getDashboardCards: (query: DashboardQuery) => httpPost<DashboardCards | null>('road-event/flowstats/query/getDashboardCards', query),
  // The list sits inside an object, and both can be null, so a reader has to guard both levels.
  getWeekendNightAbnormal: (query: ValueQuery) =>
    httpPost<{ subRegionAbnormalList?: AbnormalTimes[] | null } | null>('road-inspect/areaStat/getWeekendNightAbnormal', query),
  getRouteOverspeedRank: (query: ValueQuery) =>
    httpPost<{ routeRankList?: RouteOverspeed[] | null } | null>('road-inspect/areaStat/getRouteOverspeedRank', query),
  getDashboard: (query: RangeQuery) => httpPost<StaffDashboard | null>('road-way/static/dashboard/getDashboard', query),
}
