import { numberIn } from '@/core/text/codes'
import { isBlank } from '@/core/text/StringUtil'
import { momentText } from '@/core/text/TimeUtil'
import type { Measures } from './records'

/** 0 and false are values; a missing one and the empty text are not. */
export const firstPresent = <Values extends unknown[]>(...values: Values) =>
  values.find(value => !isBlank(value)) as NonNullable<Values[number]> | undefined

/** The present parts in one text. */
export const joinPresent = (between: string, ...parts: unknown[]) => parts.filter(part => firstPresent(part) !== undefined).join(between)

const rounded = (value: number, decimals: number) => String(Number(value.toFixed(decimals)))

export const kilometreText = (metres: unknown) => rounded(Math.round(numberIn(metres) ?? 0) / 1000, 3)

export function durationText(duration: unknown) {
  const all = Math.max(0, Math.floor(numberIn(duration) ?? 0))
  const [hours, minutes, seconds] = [Math.floor(all / 3600), Math.floor(all % 3600 / 60), all % 60]
  if (hours) return `${hours}时${minutes}分${seconds}秒`
  return minutes ? `${minutes}分${seconds}秒` : `${seconds}秒`
}

/** `part / whole * factor` to two decimals; nothing without a whole above 0. */
export function ratioText(part: unknown, whole: unknown, factor = 100) {
  const divisor = numberIn(whole) ?? 0
  return divisor > 0 ? rounded((numberIn(part) ?? 0) / divisor * factor, 2) : undefined
}

/** What is shown of a patrol or a passage: the server's own texts, else those of its metres, seconds and milliseconds. */
export const figuresOf = (row: Measures, overlap: unknown = row.overlapLength) => ({
  distanceFormat: firstPresent(row.distanceFormat, kilometreText(row.distance)),
  effeDistanceFormat: firstPresent(row.effeDistanceFormat, kilometreText(overlap)),
  durationFormat: firstPresent(row.durationFormat, durationText(row.duration)),
  coordinateProp: firstPresent(row.coordinateProp, row.trackCoverRatio),
  mileageProp: firstPresent(row.mileageProp, row.matchRatio),
  speedPer: firstPresent(row.speedPer, row.speed),
  startTime: momentText(row.startTime),
  endTime: momentText(row.endTime),
})

/** The rows under each key, in the order in which the keys first appear. */
export function groupBy<Row>(rows: Row[], keyOf: (row: Row, position: number) => string | number) {
  const groups = new Map<string, Row[]>()
  rows.forEach((row, position) => {
    const key = String(keyOf(row, position))
    groups.set(key, [...groups.get(key) ?? [], row])
  })
  return [...groups]
}
