import { numberOrZero } from '@/core/text/codes'
import { formatDurationNoSeconds } from '@/core/text/TimeUtil'

export const sumOf = <T>(rows: T[], figure: (row: T) => unknown) => rows.reduce((sum, row) => sum + numberOrZero(figure(row)), 0)

export const kilometresOf = (metres: unknown, decimals: number) => (numberOrZero(metres) / 1000).toFixed(decimals)
export const durationOf = (seconds: unknown) => formatDurationNoSeconds(numberOrZero(seconds))

/** With two decimals and without the sign; 0.00 of nothing. */
export const percentOf = (part: unknown, whole: unknown) => (numberOrZero(whole) ? numberOrZero(part) / numberOrZero(whole) * 100 : 0).toFixed(2)
/** With one decimal; "-" of nothing. */
export const ratioOf = (part: unknown, whole: unknown) => numberOrZero(whole) ? (numberOrZero(part) / numberOrZero(whole)).toFixed(1) : '-'

/** A rate, with or without its "%", is met from one half on. */
export const isMet = (rate: unknown) => numberOrZero(String(rate ?? '').replace('%', '')) >= 50
