/*
 * Builds the filter of the ledger from the page's query and turns it back into what rows and
 * totals are asked by. Month and kind become the presets of two filter items, whose order
 * `filterQuery` relies on. Area and level fall back on the user's own in both directions.
 */
import type { DateRangeCell, FilterModel, PickerCell } from '@/components/listengine/types'
import { dayBounds, formatTimestamp, getMonthRangeOf, parseDateTime } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import type { FundFilter } from './MoneyManagerApi'
import { fundKindOptions, toNumberOrNull } from './MoneyManagerUtils'

export interface FundFilterModel extends FilterModel { items: [days: DateRangeCell, kind: PickerCell] }

/**
 * A value that gives no number makes way for the user's own, and without that for 0, so the
 * request has a number here.
 */
const orUsers = (value: unknown, key: 'areaid' | 'level') => toNumberOrNull(value) ?? toNumberOrNull(getUserInfo()[key]) ?? 0

function monthOf(time?: string) {
  const moment = parseDateTime(time)
  // Either '' or NaN means there is no usable time; the cell then starts without days.
  if (moment === '' || Number.isNaN(moment)) return {}
  // For 2024-02 the days run from 2024-02-01 to 2024-02-29.
  const { start, end } = getMonthRangeOf(moment)
  return { start: formatTimestamp(start, 'YYYY-MM-DD'), end: formatTimestamp(end, 'YYYY-MM-DD'), startTimestamp: start, endTimestamp: end }
}

function kindOf(type?: string) {
  // The query holds text and the options hold numbers: "2" becomes 2 and finds index 1. A kind
  // that matches none presets nothing.
  const optionIdx = fundKindOptions.findIndex(({ value }) => value === toNumberOrNull(type))
  return optionIdx < 0 ? {} : { optionIdx, value: fundKindOptions[optionIdx].name }
}

/** The filter of a ledger, with what the page's query has chosen beforehand. */
export function presetFilter(query: Partial<Record<string, string>>, own: boolean): FundFilterModel {
  const areaid = orUsers(query.areaid, 'areaid')
  return {
    placeholder: '请输入收支类型', showSearch: true, showArea: !own,
    areaid, level: orUsers(query.level, 'level'), defaultAreaid: areaid, defaultAreaName: query.areaName || getUserInfo().areaName || '',
    items: [
      { type: 2, label: '时间区间', starPlaceholder: '开始时间', endPlaceholder: '结束时间', ...monthOf(query.time) },
      { type: 4, label: '收支类型', options: fundKindOptions, optionKey: 'name', ...kindOf(query.type) },
    ],
  }
}

export const filterQuery = ({ items: [days, kind], keyWord, areaid, level }: FundFilterModel): FundFilter => ({
  ...dayBounds({ startDate: days.start, endDate: days.end }),
  keyWord: keyWord ?? '',
  areaid: orUsers(areaid, 'areaid'),
  level: orUsers(level, 'level'),
  type: fundKindOptions[kind.optionIdx ?? -1]?.value ?? null,
})
