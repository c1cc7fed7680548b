import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { button } from './screen'

/** A question with this text stands, and is answered by that button. */
export async function reply(question: string, word = '确定') {
  const dialog = page.getByRole('alertdialog').filter({ hasText: question })
  await button(word, dialog).click()
  await expect.element(dialog).not.toBeInTheDocument()
}
