/*
 * Checks tag colours, a patrol card's count and a dialog's closing order in a browser. The colour
 * test calls `tagStyle` directly; the other two mount a component and wait on what the page shows,
 * since Vue draws a change later than it is made.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h, ref } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import PatrolCell from './PatrolCell.vue'
import { tagStyle } from './patrolTag'
import PopupDialogView from './PopupDialogView.vue'

test('tags take their colours from the palette or from a colour of their own', () => {
  expect(tagStyle({ label: '', color: 'green' })).toEqual({ background: '#ffffff', color: '#2e7d32', border: '1px solid #c8e6c9' })
  expect(tagStyle({ label: '', color: '#2e7d32', hollow: true })).toEqual({ background: 'rgba(46, 125, 50, 0.15)', color: '#2e7d32', border: 'none' })
  for (const color of [undefined, 'pink', '#fff']) expect(tagStyle({ label: '', color, hollow: true }).color).toBe('#757575')
})

test('a patrol card counts only what there is', async () => {
  const { props } = mountOnPage(PatrolCell, { title: '汛期排查', count: 3 as number | string, list: [{ label: '备注', value: '' }, { label: '次数', value: 0 }] })
  await expect.element(page.getByText('3次')).toBeVisible()
  expect(page.getByRole('definition').elements().map(value => value.textContent)).toEqual(['-', '0'])
  // Both forms of nothing, the number 0 and the text "0次", must take the count away. The label
  // "次数" stays and doesn't match, because the pattern wants 次 at the end.
  for (const none of [0, '0次']) {
    props.count = none
    await expect.element(page.getByText(/次$/)).not.toBeInTheDocument()
  }
})

test('a dialog answers before it closes', async () => {
  const dialog = ref()
  // Counts the dialog's text at the moment the handler runs: 1 means the dialog was still there.
  const seen = vi.fn(() => page.getByText('确定通过吗').elements().length)
  mountOnPage({ render: () => h(PopupDialogView, { ref: dialog, description: '确定通过吗', handleConfirm: seen }) })
  dialog.value.open()
  await page.getByRole('button', { name: '确定' }).click()
  expect(seen).toHaveReturnedWith(1)
  await expect.element(page.getByText('确定通过吗')).not.toBeVisible()
})
