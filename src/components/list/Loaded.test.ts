/*
 * Feeds `Loaded` a queue of prepared answers, one for each call of `ask`, and checks what it shows
 * after failures, an empty answer and answers that arrive out of order.
 */
import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h, ref } from 'vue'
import { said, says } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import Loaded from './Loaded.vue'

function show(...answers: (() => unknown)[]) {
  const view = ref()
  // Being async, it turns the throw of `offline` into a rejection, as a failed request would give.
  const ask = vi.fn(async () => answers.shift()!())
  mountOnPage({ render: () => h(Loaded as any, { ref: view, ask }, { default: ({ data }: { data: string }) => h('p', data) }) })
  return { ask, reload: () => view.value.reload() }
}
const good = (data: unknown) => () => ({ code: 200, data })
const offline = () => { throw new Error('offline') }

test('a failure can be tried again; an answer without a record is empty', async () => {
  const { ask } = show(offline, () => ({ code: 500, desc: '维护中' }), good(null))
  const retry = screen.getByRole('button', { name: '重试' })
  await retry.click()
  await says('维护中')
  await retry.click()
  await expect.element(screen.getByText('暂无内容')).toBeVisible()
  expect(ask).toHaveBeenCalledTimes(3)
})

test('what is shown outlives a failed reload, and only the newest answer counts', async () => {
  let late!: (answer: object) => void
  const { reload } = show(good('石塘桥'), offline, () => new Promise<object>(done => late = done), good('云溪桥'))
  await expect.element(screen.getByText('石塘桥')).toBeVisible()
  await reload()
  expect(said()).toBe('加载失败')
  await expect.element(screen.getByText('石塘桥')).toBeVisible()
  // Not awaited, since its answer is held back until `late` is called. The next reload takes the
  // fourth answer and overtakes it, so the old bridge that arrives last must not replace the newer
  // one.
  void reload()
  await reload()
  late(good('旧桥')())
  await expect.element(screen.getByText('云溪桥')).toBeVisible()
})
