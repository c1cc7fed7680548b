/*
 * Drives the withdrawal panel against prepared answers: the people it offers, what it sends, and
 * what it keeps when the request fails or the event changes. Answers are queued before the step
 * that triggers their request, since each serves the next call to its path.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, asked, calls, lastBody } from '@/testing/client'
import { mountOnPage } from '@/testing/mountOnPage'
import { box, button } from '@/testing/reports'
import { says } from '@/testing/screen'
import { signIn } from '@/testing/signIn'
import EventWithdraw from './EventWithdraw.vue'

const [PEOPLE, WITHDRAW] = ['road-event/event/withdrawByUser', 'road-event/event/withdraw']
const person = (name: string) => page.getByRole('checkbox', { name })

/**
 * Queues three people with the ids 1 to 3 before mounting, and hands back the live props so that a
 * test can switch the event.
 */
async function open(isTQ = false) {
  await signIn('county-7')
  const data = ['甲', '乙', '丙'].map((currentUserName, at) => ({ currentUserId: at + 1, currentUserName }))
  await answerNext({ path: PEOPLE, body: { code: 200, data } })
  const { props, unmount } = mountOnPage(EventWithdraw, { eventId: 7, eventLevel: 3, isTQ, onWithdraw: vi.fn() })
  onTestFinished(unmount)
  return props
}

test('it needs a name, sends the names in the order ticked, and stays until the server agrees', async () => {
  const { onWithdraw } = await open()
  await button('确定').click()
  await says('请选择被撤回名字')
  expect(await calls(WITHDRAW)).toEqual([])
  // 乙 is ticked and then unticked, which leaves 丙 and 甲 in the order of their clicks: [3, 1].
  for (const name of ['丙', '乙', '甲', '乙']) await person(name).click()
  await box('备注').fill('派错了')
  // A dropped request has no words of its own and gets the fixed text; the other two outcomes show
  // the server's `desc`. Before each attempt `onWithdraw` must still be uncalled.
  for (const [next, text] of [[{ drop: true }, '撤回失败'], [{ body: { code: 500, desc: '已被接收' } }, '已被接收'], [{ body: { code: 200, desc: '已撤回' } }, '已撤回']] as const) {
    expect(onWithdraw).not.toHaveBeenCalled()
    await answerNext({ path: WITHDRAW, ...next })
    await button('确定').click()
    await says(text)
  }
  expect(await lastBody(WITHDRAW)).toEqual({ currentUserIdS: [3, 1], opinion: '派错了', eventLevel: 3, eventId: 7 })
  await expect.poll(() => onWithdraw).toHaveBeenCalledOnce()
})

test('another event keeps nothing of the one before, also when its people can\'t be read', async () => {
  const props = await open()
  await person('甲').click()
  await box('备注').fill('派错了')
  // The people of event 8 can't be read, so a "-" stands where the names would be.
  await answerNext({ path: PEOPLE, drop: true })
  props.eventId = 8
  await expect.element(page.getByText('-', { exact: true })).toBeVisible()
  await expect.element(box('备注')).toHaveValue('')
  // Being asked for a name again proves that the tick on 甲 went with the old event.
  await button('确定').click()
  await says('请选择被撤回名字')
})

test('the panel without names sends none', async () => {
  await open(true)
  await expect.element(page.getByText('被撤回名字')).not.toBeInTheDocument()
  await button('确定').click()
  // With `isTQ` no name is demanded, yet the request still carries an empty list.
  await asked(WITHDRAW).toEqual({ currentUserIdS: [], opinion: '', eventLevel: 3, eventId: 7 })
})
