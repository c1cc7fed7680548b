/*
 * Helpers that the browser tests of the statistics share: opening the page, arranging the next
 * answer of a path, reading the shown tab, and tapping wheels and chart slices. Readers ending in
 * `Now` give what is on the screen at once, while `texts`, `rows` and their like return a polling
 * expectation, which must be awaited. Arranged answers have to be set before the action that
 * causes the request.
 */
import { getInstanceByDom } from 'echarts/core'
import { expect } from 'vitest'
import { userEvent } from 'vitest/browser'
import { openPage } from '@/platform/pages'
import { answerNext, closePages, openClient } from '@/testing/client'
import { root, tab } from '@/testing/screen'
import { confirmWheel } from '@/testing/wheels'

export const STATISTICS = '/packages/statistics/pages/statistics/Statistics'

/** A month by the county's clock, "YYYY-MM". The last one is always seeded whole. */
export function countyMonth(ago = 0) {
  // The shift by eight hours makes the UTC getters read the county's clock, whatever zone the
  // browser is in: 20:00 UTC on 29 February is already March there.
  const now = new Date(Date.now() + 8 * 3_600_000)
  // A month below 0 rolls into the year before: March less 3 is index -1, which gives December.
  return new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - ago)).toISOString().slice(0, 7)
}

/** The statistics over another page, so that the back key has somewhere to go. */
export async function openStatistics(account: string, title?: string) {
  await closePages()
  await openClient(account, '/t/Nothing')
  await openPage(STATISTICS)
  if (title) await tab(title).click()
}

export const answerWith = (path: string, data: unknown, times = 1) => answerNext({ path, times, body: { code: 200, data } })
export const refuse = (path: string) => answerNext({ path, body: { code: 500, desc: '统计服务繁忙' } })
export const cutOff = (path: string) => answerNext({ path, drop: true })

/** Of the page on top, and there of the tab that is shown. */
export const shownAll = <T extends HTMLElement>(selector: string) => [...root().querySelectorAll<T>(selector)].filter(element => !element.closest('[inert]'))
export const textOf = (element: Element) => element.textContent!.replace(/\s+/g, ' ').trim()
export const texts = (selector: string) => expect.poll(() => shownAll(selector).map(textOf))
export const selectedSubTab = () => texts('.rounded-t-card [aria-selected=true]')
export const heads = () => texts('th, [role=columnheader]')
/**
 * Empty cells are dropped before joining, so a column without text leaves no "||" behind.
 */
export const rowsNow = () => shownAll('tbody tr').map(row => [...row.children].map(textOf).filter(Boolean).join('|'))
export const rows = () => expect.poll(rowsNow)

export async function tapFirst(selector: string, text = '') {
  // While a mask covers the page nothing is found, so the poll waits for it to go. The element is
  // looked up anew for the click, as a render may have replaced it. The empty default text matches
  // the first element.
  const find = () => root().querySelector('.mask') ? undefined : shownAll(selector).find(element => textOf(element).includes(text))
  await expect.poll(find).toBeTruthy()
  await userEvent.click(find()!)
}
export const tapRow = (text: string) => tapFirst('tbody tr, [role=row]', text)

export async function chooseMonth(month: string) {
  // The area's button has a chevron as well; its `.truncate` name tells it from the month's.
  await tapFirst('header button:has(.i-tabler-chevron-down):not(:has(.truncate))')
  const wheels = () => [...root().querySelectorAll<HTMLElement>('.van-picker-column')].filter(wheel => wheel.checkVisibility())
  await expect.poll(() => wheels().length).toBe(2)
  // "2024-03" becomes 2024 and 3, and `parseInt` reads the option's number without its unit. Each
  // wheel must show its choice as selected before the next is touched or the wheel confirmed.
  for (const [at, wanted] of month.split('-').map(Number).entries()) {
    const option = () => [...wheels()[at].querySelectorAll('li')].find(item => Number.parseInt(textOf(item)) === wanted)!
    option().click()
    await expect.poll(() => option().className).toContain('selected')
  }
  await confirmWheel()
}

interface Pie { center: number[]; radius: number[]; data: { name: string; value: number }[] }
const pieOf = (id: string) => (getInstanceByDom(root().querySelector<HTMLElement>(`#${id}`) ?? root())?.getOption().series as Pie[] | undefined)?.[0]
/** The slices as they are drawn. */
export const slicesNow = (id: string) => pieOf(id)?.data.map(({ name }) => name)

/** Taps the middle of a slice on the canvas. */
export async function tapSlice(id: string, word: string) {
  // A slice of 0 has no angle and could not be hit, so its value must be above 0.
  await expect.poll(() => !root().querySelector('.mask') && pieOf(id)?.data.some(({ name, value }) => name.startsWith(word) && value > 0)).toBe(true)
  const chart = root().querySelector<HTMLElement>(`#${id}`)!
  // During the opening animation the slices are not yet at their final angles.
  await expect.poll(() => getInstanceByDom(chart)!.getZr().animation.isFinished()).toBe(true)
  const { center: [x, y], radius: [inner, outer], data } = pieOf(id)!
  const at = data.findIndex(({ name }) => name.startsWith(word))
  const upTo = (end: number) => data.slice(0, end).reduce((sum, { value }) => sum + value, 0)
  // The middle of the slice, clockwise from the top: with values 1 and 3 the second runs from 90
  // to 360 degrees, and π · (1 + 4) / 4 is 225.
  const angle = Math.PI * (upTo(at) + upTo(at + 1)) / upTo(data.length)
  const reach = (inner + outer) / 2
  // Sine goes with x and cosine with y because the angle starts at the top; y is subtracted since
  // it grows downwards. `reach` lies halfway between the ring's edges.
  await userEvent.click(chart, { position: { x: x + reach * Math.sin(angle), y: y - reach * Math.cos(angle) } })
}
