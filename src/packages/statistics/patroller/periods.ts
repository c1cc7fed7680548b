// @unocss-include
import { numberOrZero } from '@/core/text/codes'
import type { PeriodInspectDoc, RouteInspectDoc, RoutesByGrade } from '../records'

export const Statu = { Done: 1, Short: 2, TooFast: 3 } as const

const heads: Record<number, string[]> = { 4: ['一周', '二周', '三周', '四周'], 3: ['上旬', '中旬', '下旬'], 2: ['上半月', '下半月'] }
export const periodHeads = (count: unknown) => heads[numberOrZero(count)] ?? []

/** "01号-07号" */
export const periodDays = (period?: PeriodInspectDoc) => period?.dateSec?.split('//').map(time => `${time.slice(8, 10)}号`).join('-')

/** One for each period that the route has, whether or not the answer tells of it. */
export const periodsOfRoute = ({ inspectTimes, docVoList }: RouteInspectDoc) =>
  Array.from({ length: numberOrZero(inspectTimes) }, (_, n): PeriodInspectDoc => docVoList?.[n] ?? {})

const gradeWords = { X: '县道', Y: '乡道', C: '村道' }

/** The grades that have routes. */
export const gradesIn = (routesByGrade?: RoutesByGrade | null) => (['X', 'Y', 'C'] as const)
  .map(letter => ({ word: gradeWords[letter], routes: routesByGrade?.[letter] ?? [] }))
  .filter(({ routes }) => routes.length)

const blueCheck = 'i-tabler-check text-#43c1de'
const yellowCheck = 'i-tabler-check text-#faca39'
const redCross = 'i-tabler-x text-#f63d44'

/** The symbols of a period that is done, and of one that was driven too fast. */
export interface PeriodMarks { done: string; tooFast: string }
export const ownMarks: PeriodMarks = { done: blueCheck, tooFast: yellowCheck }
export const reviewMarks: PeriodMarks = { done: blueCheck, tooFast: 'i-tabler-alert-circle text-#faca39' }

export interface LegendEntry { symbol: string; text: string; count?: string }
const done = { symbol: blueCheck, text: '已完成' }
const general = [{ symbol: yellowCheck, count: '1/2', text: '超速-无效' }, done]

export const legends = {
  general,
  generalRoute: [...general, { symbol: redCross, text: '未超过4天' }],
  vl: [{ symbol: yellowCheck, text: '超速无效' }, done, { symbol: redCross, text: '未达标' }],
} satisfies Record<string, LegendEntry[]>
