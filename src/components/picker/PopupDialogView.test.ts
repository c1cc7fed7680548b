/*
 * Checks a dialog's timing: its handler runs before it closes, its buttons are out of reach while
 * it fades, and the second half of a double tap does nothing to it. The last test changes
 * `doubleTap` and listens on the whole document, both shared with the other tests, so it must put
 * them back.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h, nextTick, ref } from 'vue'
import { doubleTap, dropSecondTap } from '@/platform/pages/secondTaps'
import { mountOnPage } from '@/testing/mountOnPage'
import PopupDialogView from './PopupDialogView.vue'

test('a dialog answers before it closes', async () => {
  const dialog = ref()
  const seen = vi.fn(() => page.getByText('确定通过吗').elements().length)
  mountOnPage({ render: () => h(PopupDialogView, { ref: dialog, description: '确定通过吗', handleConfirm: seen }) })
  dialog.value.open()
  await page.getByRole('button', { name: '确定' }).click()
  expect(seen).toHaveReturnedWith(1)
  await expect.element(page.getByText('确定通过吗')).not.toBeVisible()
})

test('a finger finds no button in a dialog that fades, and nothing below it', async () => {
  const dialog = ref()
  mountOnPage({ render: () => h(PopupDialogView, { ref: dialog, description: '确定通过吗' }) })
  dialog.value.open()
  const confirm = page.getByRole('button', { name: '确定' })
  await expect.element(confirm).toBeVisible()
  const { x, y, width, height } = confirm.element().getBoundingClientRect()
  // Looks anew at each call for the topmost element at the button's middle, measured while the
  // dialog was open.
  const under = () => document.elementFromPoint(x + width / 2, y + height / 2)
  expect(confirm.element().contains(under())).toBe(true)
  dialog.value.close()
  // One update only: the dialog has begun to close but still covers the place.
  await nextTick()
  // The popup itself takes the touch, so neither its button nor the page below gets it.
  expect(under()?.className).toContain('van-popup')
})

test('the double tap that opens a dialog neither answers nor closes it', async () => {
  const dialog = ref()
  const answer = vi.fn()
  mountOnPage({ render: () => [h('button', { onClick: () => dialog.value.open() }, '审核'), h(PopupDialogView, { ref: dialog, description: '确定通过吗', handleConfirm: answer })] })
  document.addEventListener('click', dropSecondTap, true)
  // Runs also when an expectation fails; otherwise the listener and the wide limits would drop
  // clicks in later tests.
  onTestFinished(() => {
    document.removeEventListener('click', dropSecondTap, true)
    Object.assign(doubleTap, { soon: 0, near: 40 })
  })
  await page.getByRole('button', { name: '审核' }).click()
  // Set only after the opening click. Now the next click counts as its second half, however slow
  // the browser is and wherever the button lies.
  Object.assign(doubleTap, { soon: 60_000, near: Infinity })
  const confirm = page.getByRole('button', { name: '确定' })
  await confirm.click()
  expect(answer).not.toHaveBeenCalled()
  await expect.element(confirm).toBeVisible()
  // With no time allowed the same click gets through. Being called once also shows that the
  // dropped click never arrived.
  doubleTap.soon = 0
  await confirm.click()
  expect(answer).toHaveBeenCalledOnce()
})
