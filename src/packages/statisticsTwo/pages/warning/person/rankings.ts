/*
 * Declares the staff rankings as data: what each sorts by, which columns it shows and whether a
 * list of leading counties follows. `ranked` sorts a copy of the areas by the same `figure` that
 * scales the bars, so the server's list keeps its order.
 */
import type { Figure } from '@/components/statistics/figures'
import { numberOrZero } from '@/core/text/codes'
import { shareOfTotal, type Column } from '../../../components/columns'
import type { AreaStaff } from '../../../WarningApi'

export interface StaffRanking {
  title: string
  /** What the areas are ranked by. */
  figure: (area: AreaStaff) => Figure
  columns: (barColor?: string) => Column<AreaStaff>[]
  /** The list of leading counties that follows for a province or a city. */
  leaders?: 'topInsuranceCounties' | 'topTurnoverCounties'
}

const position: Column<AreaStaff> = { head: '排名', width: 76, value: (_, position) => position }

/**
 * `figure` gives order and bar, while `last` may print another field: the leave ranking sorts by
 * `leaveCount` but shows `turnoverRate`. Bars are shares of the total, so 3, 1 and 0 give 75, 25
 * and 0.
 */
const withBars = (figure: StaffRanking['figure'], last: Column<AreaStaff>, figureWidth?: number): Pick<StaffRanking, 'figure' | 'columns'> => ({
  figure,
  columns: color => [
    { ...position, badge: true },
    { head: '地区', width: 200, value: area => area.areaName },
    { ...last, bar: { percents: shareOfTotal(figure), color, figureWidth } },
  ],
})

export const staffRankings: Record<string, StaffRanking> = {
  PersonRoadMileage: {
    title: '乡村道专管员平均责任里程',
    // Sorting needs the raw number; as texts, "9.0" would come before "10.0".
    figure: area => area.avgAssignDistance,
    columns: () => [
      position,
      { head: '所属地区', width: 200, value: area => area.areaName },
      { head: '平均责任里程(公里/人)', value: area => area.avgAssignDistanceFormat },
    ],
  },
  NotBuy: {
    title: '乡村道专管员未购买保险',
    leaders: 'topInsuranceCounties',
    ...withBars(area => area.noInsuranceCount, { head: '人数', value: area => area.noInsuranceCount }),
  },
  PersonLeave: {
    title: '乡村道专管员离职率',
    leaders: 'topTurnoverCounties',
    ...withBars(area => area.leaveCount, { head: '离职率', value: area => area.turnoverRate }, 100),
  },
}

/** The largest first; equal ones stay in the server's order. */
export const ranked = (areas: AreaStaff[], figure: StaffRanking['figure']) => [...areas].sort((a, b) => numberOrZero(figure(b)) - numberOrZero(figure(a)))
