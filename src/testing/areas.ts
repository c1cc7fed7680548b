import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { button, root, top } from './screen'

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

/** Whether the user may change the area in the list's header: only then its name bears an arrow. */
export const mayChangeArea = () => !!root().querySelector('header [class*="i-tabler-chevron-down"]')

/** Opens the area dialog by the name that it shows, taps these areas in its path or grid, and confirms. */
export async function chooseInDialog(shown: string, ...names: string[]) {
  await button(shown).last().click()
  const dialog = page.getByRole('dialog', { name: '当前区域' }).last()
  for (const name of [...names, '确定']) await button(name, dialog).click()
  await expect.element(dialog).not.toBeInTheDocument()
}
