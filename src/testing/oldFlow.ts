import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { openPages, topPage } from '@/platform/pages'
import { calls } from './client'

// What the tests of the old flow's events and of road diseases share.

/** The page that is shown now; the covered ones hold the same texts. */
export const top = () => page.getByTestId(topPage()!.root.value!.dataset.testid = topPage()!.id)
export const arrivesAt = (...names: string[]) =>
  expect.poll(() => topPage()?.root.value && openPages().map(({ route }) => route.split('/').at(-1)), { timeout: 10_000 }).toEqual(names)
export const tap = (name: string) => top().getByRole('button', { name, exact: true }).click()
export const cards = () => top().getByRole('article')
export const shows = (text: string) => expect.element(top().getByText(text).first()).toBeVisible()
export const barButtons = () => [...topPage()!.root.value!.querySelectorAll('footer:not(article *) button')].map(button => button.textContent!.trim())
export const lastBody = async (path: string) => (await calls(path)).at(-1)?.body
export const countOf = async (path: string) => (await calls(path)).length

/** In the open picker: somebody of the county's road-chief office, by the job. */
export async function chooseFromOffice(job: string) {
  for (const name of ['县级单位', '云溪县路长办公室', ` ${job})`, '确定']) await page.getByRole('button', { name }).first().click()
}
