/*
 * Holds the paths and titles by which the tests tell the two editions apart, and the helpers they
 * share. Some helpers read or prepare the answers to requests, others find things on the top page.
 * An answer has to be prepared before the step that sends its request.
 */
import { expect } from 'vitest'
import { answerNext, calls } from '@/testing/client'
import { top } from '@/testing/screen'

/** What the tests of this feature expect of each edition. */
export const key = {
  name: 'key', type: 1, tasks: 'road-slope-project/specialInspect/slope/task/',
  figures: 'road-slope-project/specialInspect/db/taskInspect/slope/slope_getInspectPageByArea',
  list: '/packages/priority/pages/issue/issueTaskList', listTitle: '任务下达',
  inbox: '/packages/priority/pages/TaskTab', inboxTitle: '任务签收',
  statistics: '/packages/priority/pages/statistics/statistics',
}
/**
 * Typed after `key`, so a field added there must be given here as well.
 */
export const slope: typeof key = {
  name: 'slope', type: 2, tasks: 'road-slope-project/slope/task/',
  figures: 'road-slope-project/db/taskInspect/slope/getInspectPageByArea',
  list: '/packages/slope/pages/issue/issueTaskList', listTitle: '双巡检下达',
  inbox: '/packages/slope/pages/priority/TaskTab', inboxTitle: '双巡检签收',
  statistics: '/packages/slope/pages/statistics/statistics',
}
export const config = 'road-slope-project/db/config/'

export const sent = async (path: string) => (await calls(path)).map(call => call.body)
/**
 * Answers with code 500 in the body, so the request itself succeeds; `drop` stands for a request
 * that gets no answer.
 */
export const refuse = (path: string, texts: { desc?: string; msg?: string } = {}) => answerNext({ path, body: { code: 500, ...texts } })
export const drop = (path: string, times = 1) => answerNext({ path, drop: true, times })

export const sees = (text: string) => expect.element(top().getByText(text, { exact: true }).first()).toBeVisible()
export const tick = (name: string) => top().getByRole('checkbox', { name, exact: true })
export const section = (name: string) => top().getByRole('region', { name })

export async function chooseTask(name: string) {
  await top().getByRole('button', { name: '巡查任务' }).click()
  // The button that opens the choice shows the chosen task's name too, as the last line here
  // expects. It is excluded, or choosing the same task again could hit it instead of the option.
  const option = top().getByRole('button', { name }).and(top().getByRole('button').filter({ hasNotText: '巡查任务' })).first()
  await expect.element(option).toBeInTheDocument()
  ;(option.element() as HTMLElement).click()
  await top().getByRole('button', { name: '确定' }).click()
  // Waits until the choice has been taken over, so that callers can go on at once.
  await expect.element(top().getByRole('button', { name: '巡查任务' })).toHaveTextContent(name)
}
