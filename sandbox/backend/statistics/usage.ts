/*
 * Builds the usage report of one month for the area of the signed-in user. Road patrols, events
 * and bridge records are each counted over the same span, then laid out as titled sections with
 * their details as text.
 */
import { ok, type Feature } from '../feature.ts'
import { bridgeRecords, bridgesIn, timeOf } from './bridgeCounts.ts'
import { eventsIn, eventTotals } from './eventCounts.ts'
import { areaMonth } from './patrolCounts.ts'
import { inSpan, monthAsked, sum } from './spans.ts'

/**
 * Rows keep the order in which the keys are written, so reordering the object literals reorders
 * the report.
 */
const itemsOf = (values: Record<string, string>) => Object.entries(values).map(([title, valueStr]) => ({ title, valueStr }))

export default {
  // What was recorded in the caller's area; a month in which nothing was has no report.
  'app/activity/getUsageReport': ({ world, input, user: { loginData: { areaid } } }) => {
    const span = monthAsked(input)
    const roads = areaMonth(world, areaid, span)
    const events = eventTotals(eventsIn(world, { areaid, span }))
    // The order of the kinds must match that of the names on the left. Records are counted, not
    // bridges: one bridge with three records in the month adds 3.
    const [byDay, byNight, frequent] = [101, 102, 201].map(kind =>
      bridgesIn(world, areaid).flatMap(({ code }) => bridgeRecords(world, code, kind)).filter(record => inSpan(timeOf(record), span)).length)
    const sections = [
      {
        title: '道路巡查', remark: '按路段计', usageCount: roads.runs.length,
        childUsageReportList: itemsOf({
          巡查里程: `${(roads.distance / 1000).toFixed(1)}公里`, 巡查时长: `${(roads.duration / 3600).toFixed(1)}小时`,
          路网覆盖率: `${roads.coverage}%`, 超速无效: `${roads.overspeed}次`,
        }),
      },
      { title: '事件上报', usageCount: events.total, childUsageReportList: itemsOf({ 已解决: `${events.solved}件`, 未解决: `${events.unsolved}件` }) },
      { title: '桥梁日常巡查', usageCount: byDay + byNight, childUsageReportList: itemsOf({ 日间: `${byDay}次`, 夜间: `${byNight}次` }) },
      { title: '桥梁经常检查', usageCount: frequent, childUsageReportList: [] },
    ]
    // The four sections exist even when all counts are zero, so the sum of the counts decides, not
    // the length of the list.
    return ok(sum(sections, ({ usageCount }) => usageCount) ? sections : [])
  },
} satisfies Feature
