/*
 * Leaves a small form by its button and by the browser's back, and checks whether the question
 * comes up. Each case opens the form anew on top of the first page, and the query string turns on
 * the question for the back key. All openings share one record, so what counts is a change made
 * after the page was set up.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h, reactive } from 'vue'
import { openPage, openPages, topPage, usePage } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { button, shownPage } from '@/testing/reports'
import { everChanged, useLeaveQuestion } from './useLeaveQuestion'

const form = reactive({ remark: '' })
const Form = defineComponent(() => {
  const leave = useLeaveQuestion({ text: '放弃填写？', changed: everChanged(() => form), backKey: !!usePage().query.backKey })
  return () => h('button', { onClick: leave }, '离开')
})
const routes = [
  { path: '/first', title: '', load: async () => ({ default: defineComponent(() => () => h('p')) }) },
  { path: '/form', title: '', load: async () => ({ default: Form }) },
]
const question = page.getByText('放弃填写？')

async function openForm(query: string, change: boolean) {
  await openClient('county-3', '/first', routes)
  await openPage(`/form${query}`)
  await expect.element(button('离开')).toBeVisible()
  // Appending gives a new value even after an earlier opening; the watcher of `everChanged` is
  // synchronous, so the change counts before the next click.
  if (change) form.remark += '。'
}

test('an untouched form goes at once; a changed one stays until the user agrees', async () => {
  await openForm('', false)
  await button('离开').click()
  await shownPage('first')

  await openForm('', true)
  await button('离开').click()
  await button('取消').click()
  await expect.element(question).not.toBeInTheDocument()
  expect(openPages()).toHaveLength(2)
  await button('离开').click()
  await button('确定').click()
  await shownPage('first')
})

test('the back key asks only where the page wants it, and never after a save', async () => {
  await openForm('', true)
  history.back()
  await shownPage('first')

  await openForm('?backKey=1', true)
  history.back()
  await button('确定').click()
  await shownPage('first')

  await openForm('?backKey=1', true)
  // The form is still changed here, but a finished page makes `mustAsk` false.
  topPage()!.finished.value = true
  history.back()
  await shownPage('first')
})
