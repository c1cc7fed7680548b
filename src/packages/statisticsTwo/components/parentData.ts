import { inject, provide, shallowReactive } from 'vue'
import { dateInfo, type StatisticsFilterChange } from '@/components/date/period'
import type { AreaId } from '@/core/areas'
import { getUserInfo } from '@/core/user'

/** The area and period of a dashboard. Its page replaces either field as a whole; its blocks only read them. */
export type ParentData = Readonly<StatisticsFilterChange>

/** Begins with the user's own area and the present month, until the filter has told its choice. */
export function provideParentData() {
  const { areaid, areaName, level } = getUserInfo()
  const now = Date.now()
  const parentData = shallowReactive<StatisticsFilterChange>({
    areaInfo: { areaid, name: areaName ?? '', level: Number(level) },
    dateInfo: dateInfo(1, now, now, now, 'range'),
  })
  provide('parentData', parentData)
  return parentData
}

export const useParentData = () => inject<ParentData>('parentData')!

/** The days are the last chosen day range in every dimension, not the bounds of the month, quarter or year. */
interface AreaAndDays { paramAreaid: AreaId; startTime: string; endTime: string }
export interface DashboardQuery extends AreaAndDays { timeType: string; timeKey: string }
export interface ValueQuery extends AreaAndDays { timeType: string; timeValue: string }
export interface RangeQuery extends AreaAndDays { staticRange: number; timeKey: string }

const areaAndDays = ({ areaInfo, dateInfo: { startTime, endTime } }: ParentData) => ({ paramAreaid: areaInfo.areaid, startTime, endTime })

// The event, patrol and staff services each have their own words for a period.
export const keyForm = (filter: ParentData): DashboardQuery =>
  ({ ...areaAndDays(filter), timeType: filter.dateInfo.typeString, timeKey: filter.dateInfo.value })
export const valueForm = (filter: ParentData): ValueQuery =>
  ({ ...areaAndDays(filter), timeType: filter.dateInfo.typeFullString, timeValue: filter.dateInfo.value })
export const rangeForm = (filter: ParentData): RangeQuery =>
  ({ ...areaAndDays(filter), staticRange: filter.dateInfo.type, timeKey: filter.dateInfo.value })
