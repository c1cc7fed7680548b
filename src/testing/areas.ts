import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { top } from './screen'

/** Opens the area chooser of a list's header, which at first is only a name, and taps down from that area. Gives the sheet. */
export async function walkAreas(...names: string[]) {
  const sheet = page.getByRole('dialog').filter({ hasText: '请选择区域' })
  await expect.poll(() => {
    if (!sheet.query()) (top().getByRole('button', { name: names[0] }).first().query() as HTMLElement | null)?.click()
    return sheet.query()
  }).toBeTruthy()
  for (const name of names) await sheet.getByText(name, { exact: true }).last().click()
  return sheet
}
