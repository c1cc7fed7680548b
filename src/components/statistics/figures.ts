import { isBlank } from '@/core/text/StringUtil'

export type Figure = number | string | null | undefined

/** A figure as cards and tables write it: a plain number with "," between its thousands, any other text as it is. */
export function figureText(value: Figure) {
  if (isBlank(value)) return '--'
  const text = String(value)
  return /^-?\d+(\.\d+)?$/.test(text) ? text.replace(/\d+/, whole => whole.replace(/\B(?=(\d{3})+$)/g, ',')) : text
}

/** What a ring or a bar can show of a percentage. */
export const clampPercent = (percent: number) => Math.min(100, Math.max(0, percent || 0))

/** A part of a whole in per cent; 0 where there is no whole. */
export const percentOf = (part: number, whole: number) => whole ? part / whole * 100 : 0
