import { expect } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { topPage } from '@/platform/pages'
import { calls, openClient } from '@/testing/client'
import { button, cell, root, settled, tab, top } from '@/testing/screen'

/** What the tests of the construction pages do as their users. */
export const path = (operation: string) => `road-construct/${operation}`
export const sent = async (operation: string) => (await calls(path(operation))).at(-1)?.body
export const timesAsked = async (operation: string) => (await calls(path(operation))).length

export async function openList(route: string, account = 'county-1') {
  await openClient(account, `/packages/construct/pages/${route}`)
  await settled()
}
/** Back on the list, which has reloaded. */
export async function backOn(list: string) {
  await expect.poll(() => topPage()?.route).toMatch(new RegExp(`/${list}$`))
  await settled()
}

/** A text field of the tab that is shown. */
export const field = (label: string, nth = 0) => top().getByRole('textbox', { name: label, exact: true }).nth(nth)
/** Types a text and leaves the field. */
export async function enter(label: string, text: string, nth = 0) {
  await field(label, nth).fill(text)
  await userEvent.tab()
}
export const holds = (label: string, text: string, nth = 0) => expect.element(field(label, nth)).toHaveValue(text)
export const tick = (label: string, word: '是' | '否') => top().getByRole('radiogroup', { name: label }).getByRole('radio', { name: word }).click()

/** Confirms the open wheels, after turning them to an option. */
export async function confirmWheel(option?: string) {
  const wheels = () => [...root().querySelectorAll<HTMLElement>('.van-picker')].find(picker => picker.checkVisibility())
  await expect.poll(wheels).toBeTruthy()
  const shown = page.getByTestId(wheels()!.dataset.testid = `wheels-${Math.random()}`)
  if (option) {
    await shown.getByText(option, { exact: true }).click()
    await expect.poll(() => [...wheels()!.querySelectorAll('.van-picker-column__item--selected')].map(item => item.textContent)).toContain(option)
  }
  await button('确定', shown).click()
  await expect.element(shown).not.toBeVisible()
}
export async function pick(label: string, option?: string) {
  await cell(label).click()
  await confirmWheel(option)
}

export const pane = () => top().getByRole('tabpanel')
export const reads = (text: string | RegExp) => expect.element(pane()).toHaveTextContent(text)
export const onTab = (name: string) => expect.element(tab(name)).toHaveAttribute('aria-selected', 'true')
export const answerQuestion = (word: string) => button(word, page.getByRole('alertdialog')).click()
