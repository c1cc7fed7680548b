/*
 * Mounts the list header over a filter made by `useListFilter` and checks which query the list
 * would send. `header` joins the two: taps and picked days go into `filter`, and `asked` runs the
 * paged query, which simply returns the choice it was handed. Page 1 takes up the filter as it
 * stands, while page 2 keeps what the last first page used, so the order of the `asked` calls
 * matters.
 */
import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import ListHeader from './ListHeader.vue'
import { useListFilter } from './useListFilter'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const panel = () => page.getByRole('dialog', { name: '筛选' })

function header(more = {}) {
  const { filter, paged } = useListFilter({
    groups: [{ title: '整改结果', list: ['已完成', '未完成'], index: -1, count: 3, key: 'result', values: [1, 2] }],
    ranges: [{ title: '上报', keys: ['from', 'to'], plain: true }, { title: '截止', keys: ['beginDate', 'endDate'] }],
  })
  const changed = vi.fn()
  mountOnPage(ListHeader, { filter, onChange: changed, ...more })
  const query = paged((_, choice) => choice)
  return { filter, changed, asked: (pageNo = 1) => query({ pageNo, pageSize: 10 }) }
}

/** Takes the day that the picker opens on. */
async function pick(range: string, box: string) {
  await page.getByRole('group', { name: range }).getByRole('button', { name: box, exact: true }).click()
  // The filter panel is a dialog too, so the picker is told apart by its words. It must be gone
  // before the next `pick`, which would otherwise find two.
  await page.getByRole('dialog').filter({ hasText: '请选择时间' }).getByRole('button', { name: '确定' }).click()
  await expect.element(page.getByRole('dialog').filter({ hasText: '请选择时间' })).not.toBeInTheDocument()
}

test('days count from the next first page; a dismissal keeps them and takes the options back', async () => {
  const { filter, changed, asked } = header()
  expect(asked().keys).toEqual({})
  await button('筛选').click()
  await button('未完成').click()
  await pick('上报', '结束时间')
  await pick('截止', '开始时间')
  const [{ end }, { start }] = filter.ranges
  // One day of difference is let through, so that a run across midnight still passes.
  expect(dayjs().diff(start, 'day')).toBeLessThanOrEqual(1)
  expect(asked(2).keys).toEqual({})
  // 未完成 has index 1, hence `values[1]` = 2. The `plain` range sends the bare day, the other one
  // adds the time.
  expect(asked().keys).toEqual({ result: 2, to: end, beginDate: `${start} 00:00:00` })

  await button('清除结束时间').click()
  await button('关闭筛选').click({ position: { x: 20, y: 700 } })
  await expect.element(panel()).not.toBeInTheDocument()
  expect(asked(2).keys).toHaveProperty('to')
  // The dismissal drops `result`, but the cleared end and the kept start count from this first
  // page on.
  expect(asked().keys).toEqual({ beginDate: `${start} 00:00:00` })
  expect(changed).not.toHaveBeenCalled()
})

test('word, area, "确定" and "重置" start the list anew; "重置" keeps word and area, and days may be reversed', async () => {
  await signIn('county-1')
  const { filter, changed, asked } = header({ area: { areaid: 990123, areaName: '云溪县', miniLevel: 3 } })
  await page.getByRole('searchbox').fill('护栏')
  await page.getByText('云溪县').click()
  await page.getByRole('dialog').getByText('云溪县').click()
  await page.getByText('石塘镇').click()
  // One call for the word and one for the area; 确定 and 重置 below make it four.
  await vi.waitFor(() => expect(changed).toHaveBeenCalledTimes(2))

  Object.assign(filter.ranges[1], { start: '2026-05-09', end: '2026-05-01' })
  await button('筛选').click()
  await button('已完成').click()
  await panel().getByRole('button', { name: '确定' }).click()
  expect(asked().keys).toEqual({ result: 1, beginDate: '2026-05-09 00:00:00', endDate: '2026-05-01 23:59:59' })
  await button('筛选').click()
  await button('重置').click()
  expect(changed).toHaveBeenCalledTimes(4)
  expect(asked()).toEqual({ word: '护栏', area: expect.objectContaining({ areaid: 990123102 }), keys: {} })
})
