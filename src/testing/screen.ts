import { expect } from 'vitest'
import { page, type Locator } from 'vitest/browser'
import { topPage } from '@/platform/pages'

export { said, says } from './messages'

export const root = () => topPage()!.root.value!
/** The page that is shown now; the covered ones hold the same texts. */
export const top = () => page.getByTestId(root().dataset.testid = topPage()!.id)
export const shows = (title: string) => expect.poll(() => topPage()?.root.value && topPage()!.title.value).toBe(title)
/** Whichever page is on top by then holds this text. */
export const reads = (text: string | RegExp) => expect.poll(() => topPage()?.root.value?.textContent?.replace(/\s+/g, ' ')).toMatch(text)

export const button = (name: string, within: Locator = top()) => within.getByRole('button', { name, exact: true })
export const tab = (name: string) => top().getByRole('tab', { name })
export const cell = (label: string) => top().getByRole('button', { name: label })
export const confirm = () => button('确定', page.getByRole('alertdialog')).click()

export const cards = () => top().getByRole('article')
export const card = (text: string) => cards().filter({ hasText: text }).first()
/** The list has its answer. */
export const settled = () => expect.poll(() => !root().querySelector('.scroller[aria-busy=true]') && cards().elements().length).toBeTruthy()

export const barButtons = () => [...root().querySelectorAll('footer:not(article *) button')].map(action => action.textContent!.trim())

/** The buttons that a swipe of the card brings out. */
export async function behind(row: Locator) {
  await expect.element(row).toBeVisible()
  return [...row.element().closest('.van-swipe-cell')!.querySelectorAll<HTMLElement>('.van-swipe-cell__right button')]
}
export const offered = async (row: Locator) => (await behind(row)).map(action => action.textContent!.trim())
export const swipe = async (row: Locator, label: string) => (await behind(row)).find(action => action.textContent!.trim() === label)!.click()
