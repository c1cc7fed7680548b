/*
 * Leaves a form in the middle of a send and checks what becomes of the page, the request and the
 * words on the screen. Before each test three pages are open, the form on top. `save` stops at its
 * reading step until the test calls `read`, which decides whether the user leaves before or after
 * the request has started. Results show in the number of open pages, the calls counted for `SAVE`
 * and the spy `then`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h } from 'vue'
import { leavePage } from '@/core/leavePage'
import { httpPost, renewal } from '@/core/request'
import { nativeReceiver } from '@/core/shell'
import { useAction, type Action, type Answer } from '@/platform/lock'
import { holdNext, loseSessions, openClient, timesCalled } from '@/testing/client'
import { button, says } from '@/testing/screen'
import { openPage, openPages, topPage, type Page } from '.'

const SAVE = 'road-event/commonFlow/getCommonFlowCount'
const QUESTION = '正在提交，离开可能丢失本次填写的内容，是否离开？'

let form: Page
/**
 * Set anew by each form's setup: after a second form has opened, `save` acts for that one.
 */
let act: ReturnType<typeof useAction>['act']
const Form = defineComponent(() => {
  act = useAction().act
  return () => h('p', '表单')
})
const Below = { render: () => h('p', '下面') }
const route = (name: string, component: object) => ({ path: `/t/${name}`, title: name, load: async () => ({ default: component }) })

const then = vi.fn()
let read: () => void
/** Sends what it has to read first, as a form does with its photos. */
const save = (own: Partial<Action<Answer>> = {}) => act({
  async send() {
    // Once the change is given up this never settles, even after `read`, and the post below isn't
    // reached.
    await topPage()!.forChange(new Promise<void>(done => read = done))
    return httpPost(SAVE)
  },
  done: '保存成功', back: 2, then, ...own,
})
const question = () => page.getByRole('alertdialog').filter({ hasText: QUESTION })
const reply = (word: string) => button(word, question()).click()
const left = (pages: number) => expect.poll(() => openPages().length).toBe(pages)

beforeEach(async () => {
  then.mockClear()
  await openClient('county-1', '/t/List', [route('List', Below), route('Detail', Below), route('Form', Form)])
  await openPage('/t/Detail')
  await openPage('/t/Form')
  form = topPage()!
})

test.each([
  ['the back key', () => history.back()],
  // The mask lies over it: what counts is where the finger comes down.
  ['the arrow', () => button('返回').click({ force: true })],
  ['"取消"', () => void leavePage(form)],
  ["the shell's push", () => nativeReceiver('{"type":"GO_BACK"}')],
])('%s asks in the middle of a send; a change is then given up, and the page leaves as after a success', async (_, leave) => {
  const before = await timesCalled(SAVE)
  void save()
  await leave()
  await reply('取消')
  await expect.element(question()).not.toBeInTheDocument()
  expect(openPages()).toHaveLength(3)
  await leave()
  await reply('确定')
  // `back: 2` from three pages leaves one.
  await left(1)
  expect(then.mock.calls).toEqual([[]])
  read()
  // Gives a wrongly sent request time to show up; without it the count would be compared too
  // early.
  await new Promise(done => setTimeout(done, 100))
  expect(await timesCalled(SAVE)).toBe(before)
})

test('what a given-up change has asked is ended, and never repeated after a new login', async () => {
  const fetched = vi.spyOn(window, 'fetch')
  const asked = holdNext(SAVE)
  void save()
  read()
  // The request must be on its way before the user leaves, or there would be nothing to abort.
  await asked.asked
  history.back()
  await reply('确定')
  await left(1)
  expect(fetched.mock.lastCall![1]!.signal!.aborted).toBe(true)
  fetched.mockRestore()
  await asked.release()

  await openPage('/t/Form')
  renewal.pause = 300
  await loseSessions()
  const [before, login] = [await timesCalled(SAVE), holdNext('admin/login')]
  void save()
  read()
  await login.asked
  history.back()
  await reply('确定')
  await login.release()
  await new Promise(done => setTimeout(done, 500))
  // The one call more is the attempt made without a session; a repeat after the login would make
  // it two.
  expect(await timesCalled(SAVE)).toBe(before + 1)
})

test.each([
  ['new', '网络异常，内容未能保存'],
  ['end', '网络异常'],
  ['event', '网络异常，内容未能保存'],
] as const)('%s goes on without its page, which leaves by one; a failure is told', async (stores, told) => {
  void save({ stores })
  history.back()
  if (stores !== 'event') await reply('确定')
  await left(2)
  // The browser reports a lost connection by a TypeError, so "网络异常" is told instead of its English
  // text.
  const answer = vi.spyOn(window, 'fetch').mockRejectedValueOnce(new TypeError('Failed to fetch'))
  read()
  await says(told)
  answer.mockRestore()
  expect([openPages().length, then.mock.calls.length]).toEqual([2, 0])
})

test('a new record that is left while its photos are read is sent, whatever change is given up meanwhile', async () => {
  const photos: (() => void)[] = []
  // `form` stays the first form, also when another is on top: its reading asks its own `gaveUp`,
  // which the second form's doesn't touch.
  const photo = () => form.forChange(new Promise<void>(done => photos.push(done)))
  void act({
    async send() {
      await photo()
      await photo()
      return httpPost(SAVE)
    },
    stores: 'new', done: '新增成功',
  })
  history.back()
  await reply('确定')
  await left(2)

  await openPage('/t/Form')
  void save()
  photos[0]()
  // The second reading has to be open while the other page's change is given up.
  await expect.poll(() => photos.length).toBe(2)
  history.back()
  await reply('确定')
  await left(1)
  photos[1]()
  await says('新增成功')
})

test('the question goes with the send, and in the second after it the page goes by itself', async () => {
  void save()
  history.back()
  await expect.element(question()).toBeVisible()
  read()
  await says('保存成功')
  await expect.element(question()).not.toBeInTheDocument()
  // The page is pausing after its success, so neither way out asks or goes back a second time;
  // `back: 2` alone leads to one page.
  history.back()
  void leavePage(form)
  await left(1)
  expect(then).toHaveBeenCalledOnce()
})
