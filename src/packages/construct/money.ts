import Decimal from 'decimal.js'
import type { Amount } from './records'

/** Cuts a quotient far behind any typed decimal, so that the only rounding is the last one. */
const Exact = Decimal.clone({ precision: 200, rounding: Decimal.ROUND_DOWN })

/** The rows accept any text: what is no plain number counts as empty. */
function numberIn(amount: Amount | undefined) {
  const text = String(amount ?? '').trim()
  return /^[+-]?(\d+\.?\d*|\.\d+)$/.test(text) ? text : ''
}
const exact = (amount: Amount | undefined) => new Exact(numberIn(amount) || 0)

/** With the decimals of the most precise operand, halves up. */
function written(result: Decimal, operands: (Amount | undefined)[]) {
  const decimals = Math.max(...operands.map(amount => numberIn(amount).split('.')[1]?.length ?? 0))
  // Rounded first, or a tiny loss would read "-0".
  return result.toDecimalPlaces(decimals, Decimal.ROUND_HALF_UP).toFixed(decimals)
}

export const sum = (...amounts: (Amount | undefined)[]) => written(Exact.sum(...amounts.map(exact)), amounts)
export const difference = (whole?: Amount, part?: Amount) => written(exact(whole).minus(exact(part)), [whole, part])
/** Not capped at 100; "0" of nothing. */
export const percentage = (part?: Amount, whole?: Amount) =>
  exact(whole).isZero() ? '0' : written(exact(part).times(100).dividedBy(exact(whole)), [part, whole])

/** Whether an amount lies more than a tenth above or below the former estimate; never while one of them is missing. */
export const straysFrom = (amount?: Amount, estimate?: Amount) =>
  !!numberIn(amount) && !!numberIn(estimate) && exact(amount).minus(exact(estimate)).abs().times(10).greaterThan(exact(estimate).abs())

/** Empty, or a plain number. */
export const isAmount = (typed?: Amount) => !String(typed ?? '').trim() || !!numberIn(typed)
/** Typed 元 as the 万元 that the server keeps, to the last digit; null for an empty field. */
export const yuanToWan = (yuan?: Amount) => numberIn(yuan) ? exact(yuan).dividedBy(10000).toFixed() : null
/** "0" of a missing amount. A small one that comes as a number would be written with an exponent, so it is taken as it is. */
export const wanToYuan = (wan?: Amount) => (typeof wan === 'number' ? new Exact(wan) : exact(wan)).times(10000).toFixed()
