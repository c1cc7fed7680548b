/*
 * Turns a sign-in record into pairs of label and value for three views, which differ in fields,
 * order and wording. The functions keep no state.
 */
import { formatLngLatWithUnits } from '@/core/map/MapUtils'
import type { SignRecord } from '@/packages/events/EventAPI'

/**
 * Fields may be missing and pass through as they are, so a placeholder such as "-" is up to
 * whoever shows the row.
 */
export type SignRow = [label: string, value?: string | null]
type Sign = Partial<SignRecord>

/** The first sign-in of a day, under the calendar. */
export const dayRows = (sign: Sign): SignRow[] => [
  ['巡查时间:', sign.createTime],
  ['当前账号:', sign.displayName],
  ['所在路线:', sign.rdPathName],
  ['所在桩号:', sign.pile],
  ['巡查地点:', sign.address],
  ['经纬度:', formatLngLatWithUnits(sign.mapAxis)],
]

export const detailRows = (sign: Sign): SignRow[] => [
  ['所在路线:', sign.rdPathName],
  ['所在桩号:', sign.pile],
  ['巡查位置:', sign.address],
  ['经纬度:', formatLngLatWithUnits(sign.mapAxis)],
  ['巡查时间:', sign.createTime],
]

/** A sign-in that is about to be sent. */
export const overlayRows = (sign: Sign): SignRow[] => [
  ['当前时间：', sign.createTime],
  ['当前账号：', sign.displayName],
  ['所在路线：', sign.rdPathName],
  ['所在桩号：', sign.pile],
  ['当前位置：', sign.address],
  ['经纬度：', formatLngLatWithUnits(sign.mapAxis)],
]
