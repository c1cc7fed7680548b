import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { openPages, topPage } from '@/platform/pages'
import { top } from './screen'

// What the tests of the old flow's events and of road diseases share.

export { barButtons, cards, top } from './screen'
export const arrivesAt = (...names: string[]) =>
  expect.poll(() => topPage()?.root.value && openPages().map(({ route }) => route.split('/').at(-1))).toEqual(names)
export const tap = (name: string) => top().getByRole('button', { name, exact: true }).click()
export const shows = (text: string) => expect.element(top().getByText(text).first()).toBeVisible()

/** In the open picker: somebody of the county's road-chief office, by the job. */
export async function chooseFromOffice(job: string) {
  for (const name of ['县级单位', '云溪县路长办公室', ` ${job})`, '确定']) await page.getByRole('button', { name }).first().click()
}
