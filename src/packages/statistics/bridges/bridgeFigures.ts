/*
 * Shapes the loaded bridge inspection figures for display: labelled counts with a rate, the
 * columns of the area table, and the records of a single day. It neither loads nor keeps anything,
 * so a caller passes in the current data and calls again when they change. Monthly answers go
 * through `asDetail` first, which gives `recordsOfDay` one shape to filter.
 */
import { numberOrZero } from '@/core/text/codes'
import { formatTimestamp } from '@/core/text/TimeUtil'
import { AreaLevel } from '@/core/user'
import { levelOf } from '../pieces/choices'
import type { Column } from '../pieces/columns'
import { isMet } from '../pieces/figures'
import type { BridgeAreaRow, BridgeInspectDetail, BridgeInspectStat, BridgeRecord, ShownArea } from '../records'

export const RATE_HINT = '周期内完成情况 / 总巡查次数'

/** What the summary tells; `countLabel` stands before the number of bridges. */
export const bridgeSummary = (stat: BridgeInspectStat, countLabel: string): { counts: [string, string][]; rate: string } => ({
  counts: [
    [countLabel, `${numberOrZero(stat.assignBridgeCount)}座`],
    ['已巡查:', `${numberOrZero(stat.alreadyInspect)}座`],
    ['未巡查:', `${numberOrZero(stat.unInspect)}座`],
  ],
  rate: stat.completeRate || '-%',
})

/** The rows of a town are its patrollers. */
export function areaColumns(area: ShownArea): Column<BridgeAreaRow>[] {
  // The level is read once, when the columns are built. After a move between a town and a larger
  // area they must be built anew, or patroller rows would be read by `areaName`.
  const isTown = levelOf(area) === AreaLevel.Town
  return [
    { title: isTown ? '巡查员' : '行政区划', share: 1.3, value: row => isTown ? row.displayName : row.areaName },
    { title: isTown ? '负责桥梁' : '桥梁总数', value: row => row.bridgeCount },
    { title: '已巡查', value: row => row.alreadyInspect },
    { title: '未巡查', value: row => row.unInspect },
    { title: '完成率 ', share: 1.1, hint: RATE_HINT, value: row => row.completeRate, met: row => isMet(row.completeRate) },
  ]
}

/** Frequent inspections come in a record, day and night patrols also as a bare list. */
export const asDetail = (data?: BridgeInspectDetail | BridgeRecord[] | null): BridgeInspectDetail =>
  Array.isArray(data) ? { bridgeRecordDetailVOList: data } : data ?? {}

/**
 * The days are compared as text, so `day` must be padded like "2024-02-05"; "2024-2-5" would match
 * nothing. A detail without a list gives an empty array.
 */
export const recordsOfDay = ({ bridgeRecordDetailVOList }: BridgeInspectDetail, day: string) =>
  (bridgeRecordDetailVOList ?? []).filter(({ createTime }) => formatTimestamp(createTime, 'YYYY-MM-DD') === day)
