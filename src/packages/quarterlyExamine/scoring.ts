import Decimal from 'decimal.js'
import type { Figure, QuarterExamGroup, QuarterExamItem } from './QuarterlyExamineApi'
import { criteriaOf, shown } from './records'

const isEmpty = (figure: Figure) => String(figure ?? '').trim() === ''
/** NaN for an empty one, which `Number` would read as 0. */
const read = (figure: Figure) => isEmpty(figure) ? Number.NaN : Number(figure)

/** What a score field keeps of a text: a sign, digits and one point, however the keyboard writes that. */
export function typedScore(text: string) {
  const [whole, ...decimals] = text.replace(/[,，。]/g, '.').replace(/[^\d.]/g, '').split('.')
  return (text.startsWith('-') ? '-' : '') + whole + (decimals.length ? `.${decimals.join('')}` : '')
}

/**
 * Keeps the score between 0 and the standard score, and works out the deduction. Tells why it had to change the score.
 * One within the limits stays as it is typed: "7." and "7.0" are on their way to 7.05.
 */
export function limitScore(criterion: QuarterExamItem) {
  const [score, most] = [read(criterion.score), read(criterion.subtract)]
  if (!Number.isFinite(score) || !Number.isFinite(most)) return
  const limited = Math.max(0, Math.min(score, most))
  criterion.deduction = new Decimal(most).minus(limited).toString()
  if (limited === score) return
  criterion.score = String(limited)
  return score > most ? `不能超过标准分: ${most} 分` : '不能为负数'
}

/** The typing is over: limits the score and writes it in its shortest form. A sign or point alone is no score. */
export function settleScore(criterion: QuarterExamItem) {
  const objection = limitScore(criterion)
  if (/^[-.]+$/.test(String(criterion.score))) criterion.score = ''
  const score = read(criterion.score)
  if (Number.isFinite(score) && Number.isFinite(read(criterion.subtract))) criterion.score = String(score)
  return objection
}

/** The number 0 is the server's "not scored"; the form writes a score of 0 as a text. */
export const hasScore = ({ score }: QuarterExamItem) => !!score
export const isFullyScored = (groups: QuarterExamGroup[]) => groups.flatMap(criteriaOf).every(hasScore)

/** An empty figure counts 0. */
const sumOf = (figures: Figure[]) => figures.reduce<Decimal>((sum, figure) => sum.plus(Number(figure ?? 0)), new Decimal(0)).toNumber()
export const standardSum = (group: QuarterExamGroup) => sumOf(criteriaOf(group).map(({ subtract }) => subtract))
export const scoreSum = (group: QuarterExamGroup) => sumOf(criteriaOf(group).map(({ score }) => score))

/** "2.路面养护 (30分)" */
export const headingOf = (group: QuarterExamGroup, index: number, sum: string | number) => `${index + 1}.${shown(group.listings)}\u00A0(${sum}分)`
