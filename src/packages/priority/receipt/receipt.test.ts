/*
 * Walks through answering a task in the browser, from the inbox rows and from the detail page. The
 * tests compare what the page shows with the requests recorded for it, and `drop` and `refuse`
 * make a single answer fail beforehand. Order matters within a test, because each step acts on the
 * task state that the one before it left behind.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { lastBody, openClient } from '@/testing/client'
import { barButtons, button, card, cards, confirm, says, shows, tab } from '@/testing/screen'
import { drop, key, refuse, sees, sent, slope } from '../testing'

const note = () => page.getByRole('alertdialog').getByRole('textbox')

test('each tab asks with its own filter', async () => {
  await openClient('town-1', key.inbox)
  // Each row pairs a tab with the state it requests and a text of its first card. The last tab
  // sends null, so the key is present but filters nothing.
  const tabs = [['已接收', '1', '强降雨'], ['未接收', '0', '桥隧'], ['已拒收', '2', '国省道'], ['已结束', '3', '已接收/已结束'], ['全部', null, '强降雨']] as const
  for (const [title, taskStatus, first] of tabs) {
    await tab(title).click()
    await expect.element(cards().first()).toHaveTextContent(first)
    expect(await lastBody(`${key.tasks}getTakePage`)).toEqual({ pageNo: 1, pageSize: 10, taskStatus })
  }
})

test('a row is answered in its place; every answer of the server reloads the list', async () => {
  const [path, list] = [`${key.tasks}getTakeTask`, `${key.tasks}getTakePage`]
  await openClient('town-1', key.inbox)
  await tab('未接收').click()
  await button('接收', card('桥隧')).click()
  await expect.element(note()).toHaveValue('已接收本次巡查任务')
  await button('取消', page.getByRole('alertdialog')).click()

  // Taken after the cancelled question and before both failures. The dropped request brings no
  // reload and the refused one brings exactly one, hence `loads + 1`.
  const loads = (await sent(list)).length
  await drop(path)
  await button('接收', card('桥隧')).click()
  await confirm()
  await says('网络异常')
  await refuse(path, { desc: '请稍后再试' })
  await button('接收', card('桥隧')).click()
  await confirm()
  await says('请稍后再试')
  await expect.poll(() => sent(list)).toHaveLength(loads + 1)

  await button('不接收', card('桥隧')).click()
  await expect.element(note()).toHaveAttribute('placeholder', '请描述不接受此次巡查任务的原因')
  // Confirmed without typing, which shows that a reason is asked for but not required.
  await confirm()
  await sees('暂无任务')
  const accepted = { id: expect.any(Number), taskStatus: 1, keyWord: '已接收本次巡查任务' }
  // Three requests: the dropped one, the refused one and the final rejection. The cancelled
  // question left none.
  expect(await sent(path)).toEqual([accepted, accepted, { ...accepted, taskStatus: 2, keyWord: '' }])
})

test('the detail stays after a refusal, and ends on the reloaded list after a success', async () => {
  await openClient('town-1', slope.inbox)
  await card('桥隧').getByRole('heading').click()
  await shows('任务详情')
  await refuse(`${slope.tasks}getTakeTask`, { desc: '任务已变更' })
  await button('接收').click()
  await confirm()
  await says('任务已变更')
  await button('接收').click()
  await confirm()
  await shows(slope.inboxTitle)
  await expect.element(card('桥隧')).toHaveTextContent('已接收')
  await card('未接收/已结束').click()
  await shows('任务详情')
  await sees('未接收/已结束')
  // A task that has ended offers no answer, even though it was never received.
  expect(barButtons()).toEqual([])
})
