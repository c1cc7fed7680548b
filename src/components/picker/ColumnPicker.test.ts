/*
 * Checks what the picker hands to `onConfirm`, what it does with an empty list, and how it shares
 * the back key with its page. Each test mounts it through `open`, which plays the owner: it writes
 * the picker's `update:show` back into the props, so a confirmed or dismissed sheet really closes.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import ColumnPicker from './ColumnPicker.vue'

const option = (name: string) => page.getByRole('button', { name, exact: true })

/**
 * `given` is spread last, so a test can override the defaults, `show` included.
 */
function open(given: Record<string, any>) {
  const confirm = vi.fn()
  const { props, page: host } = mountOnPage(ColumnPicker, { 'show': true, 'onUpdate:show': (show: boolean) => props.show = show, 'onConfirm': confirm, ...given } as Record<string, any>)
  return { props, confirm, host }
}

test('gives texts and records with their place, the first when nothing was moved', async () => {
  const texts = open({ options: ['坑槽', '裂缝'] })
  await option('确定').click()
  await vi.waitFor(() => expect(texts.confirm).toHaveBeenCalledWith('坑槽', 0))

  // Two stations bear the same name, so the name alone can't tell which was chosen; the id and the
  // place can.
  const stations = [{ id: 1, name: '东桥站' }, { id: 2, name: '西桥站' }, { id: 3, name: '东桥站' }]
  const records = open({ options: stations, optionKey: 'name', value: '西桥站' })
  // The picker with the texts is still mounted, so the last match is the one meant.
  await option('确定').last().click()
  await vi.waitFor(() => expect(records.confirm).toHaveBeenCalledWith(stations[1], 1))
  records.props.show = true
  await option('东桥站').last().click()
  await option('确定').last().click()
  await vi.waitFor(() => expect(records.confirm).toHaveBeenLastCalledWith(stations[2], 2))
})

test('an empty list says so and gives nothing', async () => {
  const { confirm, props } = open({ options: [] })
  await expect.element(page.getByText('暂无可选项')).toBeVisible()
  await option('确定').click()
  // Waits for the closing first: checked at once, "not called" would hold before the tap had any
  // effect.
  await vi.waitFor(() => expect(props.show).toBe(false))
  expect(confirm).not.toHaveBeenCalled()
})

test('the back key closes the sheet first, then the page', async () => {
  const { props, host } = open({ options: ['坑槽'] })
  expect(host.backPressed({ from: 'program' })).toBe(false)
  expect(host.backPressed({ from: 'user' })).toBe(true)
  expect(props.show).toBe(false)
  // The picker learns of the new `show` only with the next update; after it the press is no longer
  // held back and is left to the page.
  await nextTick()
  expect(host.backPressed({ from: 'user' })).toBe(false)
})
