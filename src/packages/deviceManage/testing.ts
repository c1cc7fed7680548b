import { expect } from 'vitest'
import { page, type Locator } from 'vitest/browser'
import { shownToast } from '@/platform/messages/messages'
import { topPage } from '@/platform/pages'
import { calls } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'

/** What the tests of this feature do as its users. */
export const equipment = '/packages/deviceManage/pages/'
export const material = '/packages/deviceManageVL/pages/'

const root = () => topPage()!.root.value!
/** The page that is shown now; the covered ones hold the same texts. */
export const top = () => page.getByTestId(root().dataset.testid = topPage()!.id)
export const shows = (title: string) => expect.poll(() => topPage()?.root.value && topPage()!.title.value).toBe(title)
export const says = (text: string) => expect.poll(() => shownToast.value?.text).toBe(text)

export const button = (name: string, within: Locator = top()) => within.getByRole('button', { name, exact: true })
export const tab = (name: string) => top().getByRole('tab', { name })
export const cell = (label: string) => top().getByRole('button', { name: label })
export const confirm = () => button('确定', page.getByRole('alertdialog')).click()

export const cards = () => top().getByRole('article')
export const card = (text: string) => cards().filter({ hasText: text }).first()
/** The list has its answer. */
export const settled = () => expect.poll(() => !root().querySelector('.scroller[aria-busy=true]') && cards().elements().length).toBeTruthy()

/** The buttons that a swipe of the card brings out. */
export async function behind(row: Locator) {
  await expect.element(row).toBeVisible()
  return [...row.element().closest('.van-swipe-cell')!.querySelectorAll<HTMLElement>('.van-swipe-cell__right button')]
}
export const offered = async (row: Locator) => (await behind(row)).map(action => action.textContent!.trim())
export const swipe = async (row: Locator, label: string) => (await behind(row)).find(action => action.textContent!.trim() === label)!.click()

export const barButtons = () => [...root().querySelectorAll('footer:not(article *) button')].map(action => action.textContent!.trim())

export async function addPhoto() {
  answerChooser([await pictureFile()])
  await button('添加').click()
  await expect.element(button('查看图片').first()).toBeVisible()
}

/** Picks the asset with this code for the form on top. */
export async function pickAsset(code: string) {
  const form = topPage()!.title.value
  await cell('资产名称').click()
  await shows('选择资产')
  await top().getByRole('searchbox').fill(code)
  await top().getByRole('radio', { name: code }).click()
  await button('确定').click()
  await shows(form)
}

export const lastBody = async (path: string) => (await calls(path)).at(-1)?.body
