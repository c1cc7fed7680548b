/*
 * Turns a record and its passages into the texts of the report: the routes, the span of the task
 * and the rows of a section. Missing values become a dash, a zero or an empty text here, so the
 * page can show the results as they are.
 */
import { numberIn } from '@/core/text/codes'
import { millisOf, timeText } from '@/core/text/TimeUtil'
import { countFlags, durationText, endOf, mileageText } from '@/domain/inspection/figures'
import type { InspectionRecord, SectionInspectionRecord } from '@/domain/inspection/records'
import { endsText } from '@/domain/roads/sectionName'

/** A route of the record; `text` is its name as the list shows it. */
export interface ReportRoute { code: string; text: string }

/**
 * Codes and names are paired by position: X1、X2 with A、B gives X1 "(A)、" and X2 "(B)". The names
 * lead, so codes without names give an empty list.
 */
export function routesOf({ rdPathCode, rdPathName }: InspectionRecord): ReportRoute[] {
  const codes = rdPathCode?.split('、') ?? []
  const names = rdPathName ? rdPathName.split('、') : []
  return names.map((name, i) => ({ code: codes[i] ?? '', text: `(${name})${i < names.length - 1 ? '、' : ''}` }))
}

/** From the first start to the last end of these passages. */
export function taskTimes(passages: SectionInspectionRecord[]) {
  // A passage without a start would pull the minimum down to zero, so it is left out of both ends.
  const timed = passages.filter(({ startTime }) => millisOf(startTime) > 0)
  if (!timed.length) return { start: '', end: '' }
  return { start: timeText(Math.min(...timed.map(({ startTime }) => millisOf(startTime)))), end: timeText(Math.max(...timed.map(passage => endOf(passage)!))) }
}

const mileage = (metres?: number | null) => metres == null ? '0公里' : mileageText(metres)

/**
 * "1,1,0,1" has 3 hits of 4 and reads 75.00%. Without a hit the division is skipped, which also
 * covers an empty text.
 */
function coordinateRatio(flags?: string | null) {
  const { hits, all } = countFlags(flags ?? '')
  return hits ? `${(hits / all * 100).toFixed(2)}%` : '0%'
}

export const sectionRows = (passage: SectionInspectionRecord): [title: string, value: string][] => [
  ['路段编码', passage.rdSectionCode ?? '-'],
  ['路段名称', endsText(passage)],
  ['负责里程', mileage(passage.rdSectionList?.[0]?.distance)],
  ['实际里程', mileage(passage.distance)],
  ['有效里程', mileage(passage.effeDistance)],
  ['巡检时长', durationText(passage.duration)],
  ['坐标占比', coordinateRatio(passage.latlnghitpercent)],
  ['里程占比', `${numberIn(passage.distanceRate)?.toFixed(2) ?? 0}%`],
  ['时速（km/h）', numberIn(passage.inspectSpeeding)?.toFixed(2) ?? '-'],
  ['开始时间', timeText(passage.startTime) || '-'],
  ['截止时间', timeText(endOf(passage)) || '-'],
]
