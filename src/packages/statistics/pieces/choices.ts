/*
 * Turns the user's month, area and tags into the values that requests and headings need. A tag is
 * known by its position alone, so patrolTags and eventTags must keep the order of the code lists
 * beside them.
 */
import { DETAIL_TYPE_DAY, DETAIL_TYPE_NIGHT, DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import { numberIn } from '@/core/text/codes'
import { formatNow } from '@/core/text/TimeUtil'
import { AreaLevel, getUserInfo } from '@/core/user'
import type { EventTypeFilter, ShownArea } from '../records'

export const thisMonth = () => formatNow('YYYY-MM')
/**
 * The month keeps counting from 1: "2024-03" gives [2024, 3].
 */
export const yearAndMonth = (month: string) => month.split('-').map(Number) as [year: number, month: number]

export function ownArea(): ShownArea {
  const { areaid, level, areaName } = getUserInfo()
  return { areaid, level, areaName }
}
/**
 * NaN is neither equal to nor below any level, so isAboveCounty is then false and wholeOf gives no
 * prefix.
 */
export const levelOf = ({ level }: Pick<ShownArea, 'level'>) => numberIn(level) ?? Number.NaN
export const isAboveCounty = (area: ShownArea) => levelOf(area) < AreaLevel.County

/** "The whole province" and so on, before a heading. */
export const wholeOf = (area: ShownArea) => ['全省', '全市', '全区县', '全乡镇'][levelOf(area)] ?? ''

/** Tags travel as their place in the row (`selectedTag`). */
export const patrolTags = ['日间', '夜间', '经常']
/**
 * No tag, or one outside the row, counts as the day patrol.
 */
export const detailTypeOf = (tag?: number) => [DETAIL_TYPE_DAY, DETAIL_TYPE_NIGHT, DETAIL_TYPE_OFTEN][tag ?? 0] ?? DETAIL_TYPE_DAY

export const eventTags = ['全部', '日间', '夜间']
/**
 * The first tag, 全部, gives an object without the key, so no type is asked for.
 */
export function eventFilterOf(tag: number): EventTypeFilter {
  const eventTypeCode = [undefined, 108831, 108832][tag]
  return eventTypeCode ? { eventTypeCode } : {}
}
