import { expect } from 'vitest'
import type { Locator } from 'vitest/browser'
import { answerNext, calls, openClient } from './client'
import { top } from './screen'

export const block = (title: string) => top().getByRole('region', { name: title, exact: true })
export const figureCard = (title: string, within = top()) => within.getByRole('article', { name: title })
export const dimension = (name: string) => top().getByRole('radio', { name, exact: true })

/** No block is loading any more. */
export const loaded = () => expect.poll(() => top().getByText('加载中...', { exact: true }).elements().length).toBe(0)

export async function openDashboard(account: string, page: string) {
  await openClient(account, `/packages/statisticsTwo/pages/${page}`)
  await expect.element(top().getByRole('main')).toBeVisible()
  await loaded()
}

export const answers = (path: string, data: unknown, times = 1) => answerNext({ path, times, body: { code: 200, data } })
export const refuses = (path: string, code: number) => answerNext({ path, body: { code, desc: '服务异常' } })

/** Tells the bodies that are sent to a path from now on. */
export async function watchCalls(path: string) {
  const before = (await calls(path)).length
  return async () => (await calls(path)).slice(before).map(call => call.body)
}

/** The rows of a table, each as the texts of its cells with "|" between them. */
export const rowsOf = (within: Locator) => within.getByRole('row').elements()
  .map(row => [...row.children].map(cell => cell.textContent!.replace(/[\s●]/g, '')).join('|'))
export const barsOf = (within: Locator) => within.getByRole('progressbar').elements().map(bar => Number(bar.ariaValueNow))
