/*
 * Finds the picker that is visible on the top page, turns it if asked, and confirms it.
 */
import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { button, root } from './screen'

/** Confirms the open wheels, after turning them to an option. */
export async function confirmWheel(option?: string) {
  const wheels = () => [...root().querySelectorAll<HTMLElement>('.van-picker')].find(picker => picker.checkVisibility())
  await expect.poll(wheels).toBeTruthy()
  // A mark of its own keeps the locator on this picker even when it is hidden and `wheels()` no
  // longer finds it.
  const shown = page.getByTestId(wheels()!.dataset.testid = `wheels-${Math.random()}`)
  if (option) {
    await shown.getByText(option, { exact: true }).click()
    // Confirming waits until the wheel has really taken the option.
    await expect.poll(() => [...wheels()!.querySelectorAll('.van-picker-column__item--selected')].map(item => item.textContent)).toContain(option)
  }
  await button('确定', shown).click()
  await expect.element(shown).not.toBeVisible()
}
