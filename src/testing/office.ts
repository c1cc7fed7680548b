/*
 * Acts on the client's dialogs, forms and filters as a user would, and both arranges and reads
 * back the backend calls behind them. Answers are queued by path before the step that asks for
 * them, and the recorded bodies and query ids are looked at afterwards. Picking a place, adding a
 * photo or deciding ends only once the page shows the outcome, so that the next step starts from
 * there.
 */
import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { topPage } from '@/platform/pages'
import { answerNext, asked, calls, lastBody } from './client'
import { answerChooser, pictureFile } from './files'
import { button, card, cell, shows, top } from './screen'

// What the tests of the road-chief office share.

/** Reads the dialog, which must say this, and taps one of its buttons. Tells which it had. */
export async function told(text: string, tap = '确定') {
  const dialog = page.getByRole('alertdialog', { name: '提示' })
  await expect.element(dialog.getByText(text, { exact: true })).toBeVisible()
  // Read before the tap, since the dialog may be gone after it. Its closing is not awaited here.
  const buttons = dialog.getByRole('button').elements().map(({ textContent }) => textContent)
  await dialog.getByRole('button', { name: tap }).click()
  return buttons
}

/** What a test asks of one service of the sandbox, and arranges for it. */
export function service(prefix: string) {
  // Prefix and action are joined as they stand: `road/` and `list` give `road/list`, so the slash
  // belongs to the prefix.
  const sent = async (action: string) => (await calls(prefix + action)).map(({ body }) => body)
  return {
    sent,
    last: (action: string) => lastBody(prefix + action),
    asked: (action: string) => asked(prefix + action),
    ids: async (action: string) => (await calls(prefix + action)).map(({ query }) => query.id),
    // The total follows the given list: three rows come with a total of 3.
    rows: (action: string, list: unknown[]) => answerNext({ path: prefix + action, body: { code: 200, data: { list, total: list.length } } }),
    refuse: (action: string, desc = '') => answerNext({ path: prefix + action, body: { code: 500, desc } }),
    drop: (action: string) => answerNext({ path: prefix + action, drop: true }),
  }
}

export const box = (name: string) => top().getByRole('textbox', { name, exact: true })
/**
 * Reads the labels at once, without waiting, so the card must already be shown.
 */
export const behind = (text: string) =>
  [...card(text).element().closest('.van-swipe-cell')!.querySelectorAll('.van-swipe-cell__right button')].map(action => action.textContent!.trim())

export async function addPhoto() {
  answerChooser([await pictureFile()])
  const shown = () => button('查看图片').elements().length
  // Counted first, so that it works on a form that has photos: with two shown, it waits for the
  // third.
  const before = shown()
  await button('添加').click()
  await expect.poll(shown).toBe(before + 1)
}

/** Opens the location picker and answers in its stead. */
export async function pickPlace(longitude: number, latitude: number, address = '石塘镇桥头') {
  // Kept from before the tap: the picker is recognised as a different page on top, and this title
  // tells when the form is back.
  const form = topPage()!
  await cell('当前位置').click()
  await expect.poll(() => topPage() !== form && topPage()?.isReady).toBe(true)
  await topPage()!.answer('mapLocation', { longitude, latitude, address })
  await shows(form.title.value)
}

/** Confirms the open wheel, on this option or as it stands. */
export async function confirmWheel(title: string, option?: string) {
  const sheet = page.getByRole('dialog').filter({ hasText: title })
  if (option) await sheet.getByRole('button', { name: option }).click()
  await button('确定', sheet).click()
  await expect.element(sheet).not.toBeInTheDocument()
}

/**
 * Without a decision the dialog is confirmed with whatever it has selected.
 */
export async function decide(decision?: string) {
  const dialog = page.getByRole('dialog', { name: '审核' })
  if (decision) await dialog.getByRole('radio', { name: decision, exact: true }).click()
  await button('确定', dialog).click()
  await expect.element(dialog).not.toBeInTheDocument()
}

export const openFilter = () => button('筛选').click()
export const inFilter = (name: string) => button(name, page.getByRole('dialog', { name: '筛选' }))
/**
 * The position counts from the button's own top left corner, so the button must reach that far
 * down.
 */
export const dismissFilter = () => inFilter('关闭筛选').click({ position: { x: 20, y: 690 } })
