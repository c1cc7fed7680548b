/*
 * Turns one inspection passage into the label and text pairs of its card, with a dash where the
 * speed or a time is missing.
 */
import { numberIn } from '@/core/text/codes'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { timeText } from '@/core/text/TimeUtil'
import { countFlags, durationText, endOf, mileageText } from '@/domain/inspection/figures'
import type { SectionInspectionRecord } from '@/domain/inspection/records'

/**
 * The share of hits among the flags: '1,0' has one hit in two, so 1 / 2 * 100 gives '50.00%'. Null
 * flags return early as '0%', without decimals.
 */
function coordinateRatio(flags?: string | null) {
  if (flags == null) return '0%'
  const { hits, all } = countFlags(flags)
  return `${(hits / all * 100).toFixed(2)}%`
}

/** The rows of a passage's card. */
export const passageRows = (passage: SectionInspectionRecord): [label: string, value: string][] => [
  ['实际里程', mileageText(passage.distance)],
  ['有限里程', mileageText(passage.effeDistance)],
  ['巡检时长', durationText(passage.duration)],
  ['坐标占比', coordinateRatio(passage.latlnghitpercent)],
  ['里程占比', `${valueOrPlaceholder(passage.distanceRate)}%`],
  ['时速（km/h）', numberIn(passage.inspectSpeeding)?.toFixed(2) ?? '-'],
  ['开始时间', timeText(passage.startTime) || '-'],
  ['结束时间', timeText(endOf(passage)) || '-'],
]
