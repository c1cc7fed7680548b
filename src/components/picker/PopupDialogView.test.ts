import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h, ref } from 'vue'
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
