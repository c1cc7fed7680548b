/*
 * Opens the picker in a browser page, turns its wheels by clicking their entries and checks what
 * the events hand over. `open` plays the parent: it keeps `show` in step with the component and
 * returns spies for the three outcomes. Setting `props.show` again reopens the same instance,
 * which is how the tests see what a picker remembers.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mountOnPage } from '@/testing/mountOnPage'
import DatePicker from './DatePicker.vue'

function open(given: Record<string, any>) {
  const told = { confirm: vi.fn(), cancel: vi.fn(), series: vi.fn() }
  // The handler uses `props` before it is assigned in the text, which works because it runs only
  // when the event fires, after the mount has returned.
  const { props } = mountOnPage(DatePicker, {
    'show': true, 'onUpdate:show': (show: boolean) => props.show = show,
    'onConfirm': told.confirm, 'onCancel': told.cancel, 'onSeries': told.series, ...given,
  } as Record<string, any>)
  return { props, ...told }
}
/**
 * Exact, since names match by part otherwise: "2月" would also find "12月", and "7日" also "17日".
 */
const wheel = (text: string) => page.getByRole('button', { name: text, exact: true })
const button = wheel

test('a turned month keeps the day within it', async () => {
  const { confirm, props } = open({ value: '2026-01-31' })
  await wheel('2月').click()
  await expect.element(wheel('29日')).not.toBeInTheDocument()
  await button('确定').click()
  // January 31 turned to February becomes the 28th instead of running over into March. Months
  // count from 0 in `Date`, so 1 is February.
  await vi.waitFor(() => expect(confirm).toHaveBeenCalledWith(new Date(2026, 1, 28).getTime(), '2026-02-28'))
  expect(props.show).toBe(false)
})

test('opens where it was confirmed last, and a cancelled turn is forgotten', async () => {
  const { confirm, props, cancel } = open({ kind: 'year-month', format: 'YYYY年MM月', min: new Date(2025, 0).getTime(), max: new Date(2025, 11, 31).getTime(), cancelText: '全部' })
  await wheel('10月').click()
  await button('确定').click()
  await vi.waitFor(() => expect(confirm).toHaveBeenLastCalledWith(expect.any(Number), '2025年10月'))
  props.show = true
  await wheel('8月').click()
  await button('全部').click()
  await vi.waitFor(() => expect(cancel).toHaveBeenCalledOnce())
  props.show = true
  // Confirmed without turning: August was cancelled, so October has to come back.
  await button('确定').click()
  await vi.waitFor(() => expect(confirm).toHaveBeenCalledTimes(2))
  expect(confirm).toHaveBeenLastCalledWith(expect.any(Number), '2025年10月')
})

test('asks for several dates, one after the other', async () => {
  const { series, props } = open({ value: '2026-05-06', titles: ['请选择合同开工时间', '请选择合同竣工时间'] })
  await expect.element(page.getByText('请选择合同开工时间')).toBeVisible()
  const closing = button('确定').element() as HTMLElement
  // Two clicks in one go, before the page can redraw. The second must not answer for the second
  // date, or the series would end with 2026-05-06 twice.
  closing.click()
  closing.click()
  await expect.element(page.getByText('请选择合同竣工时间')).toBeVisible()
  await expect.poll(() => props.show).toBe(true)
  await wheel('7日').click()
  await button('确定').click()
  await vi.waitFor(() => expect(series).toHaveBeenCalledWith(['2026-05-06', '2026-05-07'], expect.any(Array)))
})
