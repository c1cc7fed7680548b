import { numberIn } from '@/core/text/codes'
import { formatDurationNoSeconds } from '@/core/text/TimeUtil'

/** A figure that is missing counts as 0. */
export const countOf = (figure: unknown) => numberIn(figure) ?? 0
export const sumOf = <T>(rows: T[], figure: (row: T) => unknown) => rows.reduce((sum, row) => sum + countOf(figure(row)), 0)

export const kilometresOf = (metres: unknown, decimals: number) => (countOf(metres) / 1000).toFixed(decimals)
export const durationOf = (seconds: unknown) => formatDurationNoSeconds(countOf(seconds))

/** With two decimals and without the sign; 0.00 of nothing. */
export const percentOf = (part: unknown, whole: unknown) => (countOf(whole) ? countOf(part) / countOf(whole) * 100 : 0).toFixed(2)
/** With one decimal; "-" of nothing. */
export const ratioOf = (part: unknown, whole: unknown) => countOf(whole) ? (countOf(part) / countOf(whole)).toFixed(1) : '-'

/** A rate, with or without its "%", is met from one half on. */
export const isMet = (rate: unknown) => countOf(String(rate ?? '').replace('%', '')) >= 50
