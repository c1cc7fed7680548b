/*
 * Mounts the button row with buttons as a server might name them, and checks how they share the
 * width and which of them report a click.
 */
import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { mountOnPage } from '@/testing/mountOnPage'
import type { FlowButton } from './buttons'
import FlowButtons from './FlowButtons.vue'

test('the server\'s buttons stand in one row, and only known ones do something', async () => {
  const choose = vi.fn()
  const all: FlowButton[] = [['0004', '派发'], ['0003', '反馈'], ['0099', '督办'], ['0005', '归档']].map(([buttonCode, buttonName]) => ({ buttonCode, buttonName }))
  const { root, props } = mountOnPage(FlowButtons, { buttons: all as FlowButton[] | null, onChoose: choose })
  // Measures each button in 24ths of a 375 pixel wide row: 62.5 pixels give 4.
  const widths = () => [...root.querySelectorAll('button')].map(button => Math.round(button.getBoundingClientRect().width * 24 / 375))
  expect(widths()).toEqual([4, 4, 4, 4])
  // 督办 has a code that `ButtonCode` doesn't list, so its click must stay silent; the single call
  // below comes from 派发.
  await screen.getByRole('button', { name: '督办' }).click()
  await screen.getByRole('button', { name: '派发' }).click()
  expect(choose).toHaveBeenCalledExactlyOnceWith(all[0])
  for (const [count, width] of [[3, 8], [2, 12], [1, 24]]) {
    props.buttons = all.slice(0, count)
    await vi.waitFor(() => expect(widths()).toEqual(Array(count).fill(width)))
  }
  props.buttons = null
  await vi.waitFor(() => expect(root.querySelector('footer')).toBeNull())
})
