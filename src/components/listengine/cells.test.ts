/*
 * Mounts one filter cell at a time and works it as a user would, then reads the result from the
 * cell. The cell is a reactive object shared by test and component: what the component writes
 * shows in the test, and what the test assigns reaches the component.
 */
import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { reactive, type Component } from 'vue'
import { toast } from '@/platform/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import NxFilterCell from './NxFilterCell.vue'
import type { FilterCellDescriptor } from './types'

// Toasts still work as usual, but their calls are recorded.
vi.mock('@/platform/messages', { spy: true })

function show(given: FilterCellDescriptor) {
  const cell: Record<string, any> = reactive(given)
  mountOnPage(NxFilterCell as Component, { modelValue: cell })
  return cell
}
const button = (name: string) => screen.getByRole('button', { name, exact: true })
const day = 24 * 3600_000

test('a start after the end, or an end before the start, is refused and changes nothing', async () => {
  const func = vi.fn()
  // The end lies two days back, so a start picker confirmed as it opens gives a later time and is
  // refused.
  const cell = show({ type: 2, label: '上报时间', end: '昨天', endTimestamp: Date.now() - 2 * day, func })
  await button('开始时间').click()
  await button('确定').click()
  expect(toast).toHaveBeenLastCalledWith('开始时间不能大于结束时间')
  expect(cell.start).toBeUndefined()

  Object.assign(cell, { start: '后天', startTimestamp: Date.now() + 2 * day, end: null, endTimestamp: null })
  await button('结束时间').click()
  await button('确定').click()
  expect(toast).toHaveBeenLastCalledWith('结束时间不能小于开始时间')
  expect(func).not.toHaveBeenCalled()

  // With no start left there is nothing to compare with, so the same taps now go through.
  Object.assign(cell, { start: null, startTimestamp: null })
  await button('结束时间').click()
  await button('确定').click()
  expect(cell.end).toMatch(/^\d{4}-\d\d-\d\d$/)
  // Only an accepted day calls `func`, with both ends; the missing start is null.
  expect(func).toHaveBeenCalledWith(null, cell.end)
})

test('a column confirmed without moving takes its first option', async () => {
  const cell = show({ type: 4, options: [{ name: '一类', value: 1 }, { name: '二类', value: 2 }], optionKey: 'name' })
  await button('请选择').click()
  await button('确定').click()
  expect([cell.value, cell.optionIdx]).toEqual(['一类', 0])
})

test('a number field keeps only what belongs to a number; a chosen value is left to the page', async () => {
  const number = show({ type: 7, isNumber: true, decimalPlaces: 1, label: '面积' })
  const box = screen.getByRole('textbox', { name: '面积' })
  await box.fill('12.34a')
  // `12.34a` splits at the point; the digits after it are `34`, and one decimal leaves `12.3`.
  expect(number.value).toBe('12.3')
  await expect.element(box).toHaveValue('12.3')

  // The component opens no picker here: `clickFun` gets the live cell, and the value it sets is
  // drawn.
  const road = show({ type: 8, clickFun: vi.fn((cell: FilterCellDescriptor) => { cell.value = 'X214' }) })
  await button('请选择').click()
  expect(road.clickFun).toHaveBeenCalledWith(road)
  await expect.element(button('X214')).toBeVisible()
})
