import { figureText, type Figure } from '@/components/statistics/figures'
import { isBlank } from '@/core/text/StringUtil'

const parse = (value: Figure) => Number(String(value ?? '').replaceAll(',', '').replace('%', ''))

/** The number in a figure such as "1,234.5" or "92.5%"; 0 where there is none. */
export const readNumber = (value: Figure) => Number.isFinite(parse(value)) ? parse(value) : 0

export function twoDecimals(value: Figure) {
  if (isBlank(value)) return '--'
  return Number.isFinite(parse(value)) ? parse(value).toFixed(2) : String(value)
}

export const wholeNumber = (value: Figure) => isBlank(value) ? '--' : figureText(Math.round(readNumber(value)))

export const percentText = (value: Figure) => `${Number(readNumber(value).toFixed(2))}%`

export const rateText = (value: Figure) => `${readNumber(value) < 0 ? '↓' : '↑'} ${percentText(Math.abs(readNumber(value)))}`

/** A rate up to 1 is a fraction, unless its own sign says that it is in per cent. */
export function coveragePercent(value: Figure) {
  const rate = readNumber(value)
  return rate > 0 && rate <= 1 && !String(value).includes('%') ? rate * 100 : rate
}
