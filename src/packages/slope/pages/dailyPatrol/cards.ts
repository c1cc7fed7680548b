/*
 * Turns slopes and visit records into the title, count, tags and rows of a list card. `slopeCard`
 * and `recordCard` choose the tags and the rows about the visit, and `card` adds what both share.
 */
import type { PatrolTag } from '@/components/rows/patrolTag'
import { numberIn } from '@/core/text/codes'
import { timeText } from '@/core/text/TimeUtil'
import type { DailyPatrolSlope, SlopeDailyPatrolRecord } from '../../records'
import { areaNamesOf, gradeTags, isKeySlope } from '../../slopeFacts'

const [GREEN, RED, ORANGE] = ['#00A25B', '#E54857', '#F38F0D']

/** What a visit can find, and the colour of each. */
export const stateColors: Record<string, string | undefined> = { 安全: GREEN, 公路通阻: RED, 隐患: ORANGE }
/**
 * Follows the order of the keys above, which is also the order of the options in the lists'
 * filter.
 */
export const visitStates = Object.keys(stateColors)

/** The server tells a time in milliseconds, or as a text that stands as it is. */
export function visitTime(time?: number | string | null) {
  // Tested against undefined, so a time of 0 is still formatted; whatever comes out empty reads
  // "-".
  const millis = numberIn(time)
  return (millis === undefined ? time : timeText(millis)) || '-'
}

type Row = DailyPatrolSlope | SlopeDailyPatrolRecord

/**
 * The spread takes in the whole conditional: either sign of a key slope adds the tag, after the
 * caller's tags and the grade.
 */
function card(row: Row, tags: PatrolTag[], keyColor: string, more: { label: string; value?: string | number | null }[]) {
  const { subName, subCode, inspectNum, code014, areaName, townName } = row
  return {
    title: subName || '-',
    count: inspectNum ?? 0,
    tags: [...tags, ...gradeTags(code014), ...isKeySlope(row) || row.isKeyPoint === true ? [{ label: '重点', color: keyColor }] : []],
    list: [{ label: '边坡编号', value: subCode }, { label: '行政区划', value: areaNamesOf({ areaName, townName }) }, ...more],
  }
}

function visitedTags({ statusType, status }: DailyPatrolSlope): PatrolTag[] {
  // The number goes before the text: 2 is visited even if `status` says otherwise. With neither
  // known there is no tag.
  if (statusType === 2) return [{ label: '已巡查', color: GREEN, hollow: true }]
  return statusType === 1 || status === '未巡查' ? [{ label: '未巡查', color: '#939393', hollow: true }] : []
}

/** The card of a slope; `withVisit` adds who was there last, and when. */
export function slopeCard(slope: DailyPatrolSlope, withVisit: boolean) {
  const tags = [...visitedTags(slope), ...slope.subStatus ? [{ label: slope.subStatus, color: GREEN }] : []]
  // Rows without a value are left out here, whereas a record keeps both of its visit rows.
  const visit = [{ label: '巡查员', value: slope.adminUserName }, { label: '巡查时间', value: slope.inspectTime }]
  return card(slope, tags, 'red', withVisit ? visit.filter(({ value }) => value) : [])
}

export function recordCard(record: SlopeDailyPatrolRecord) {
  const { subStatus, adminUserName, inspectTime, createTime } = record
  // A state without a colour of its own is shown in orange.
  const tags = subStatus ? [{ label: subStatus, color: stateColors[subStatus] ?? ORANGE }] : []
  return card(record, tags, '#ED4837', [{ label: '巡查员', value: adminUserName }, { label: '巡查时间', value: visitTime(inspectTime || createTime) }])
}
