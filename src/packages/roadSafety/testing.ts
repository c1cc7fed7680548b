import { expect, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openPage, openPages, topPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { button, cell, root, top } from '@/testing/screen'
import { BASE } from './requests'

export const COUNTY = 990123
const routeOf = (name: string) => `/packages/roadSafety/pages/${name}`

/** Waits until these pages are open, and the last one is at rest. */
export const standsOn = (...names: string[]) => vi.waitFor(() => {
  expect(openPages().map(({ route }) => `/${route}`)).toEqual(names.map(name => routeOf(name.split('?')[0])))
  expect([topPage()?.isReady, topPage()?.mask.value]).toEqual([true, null])
})
export async function start(name: string, account = 'county-1') {
  await openClient(account, routeOf(name))
  await standsOn(name)
}
/** Opens a page over the present one, as a menu would. */
export async function open(name: string) {
  const opened = await openPage(routeOf(name))
  await vi.waitFor(() => expect(topPage()?.isReady).toBe(true))
  return opened
}

export const sent = async (path: string) => (await calls(BASE + path)).map(({ body, query: { authKey, sessionId, ...query } }) => body ?? query)
export const lastSent = (path: string) => lastBody(BASE + path)
export const asks = (path: string, what: object) => asked(BASE + path).toEqual(what)
export const answer = (path: string, data: unknown) => answerNext({ path: BASE + path, body: { code: 200, data } })
export const refuse = (path: string, desc = '') => answerNext({ path: BASE + path, body: { code: 500, desc } })
export const drop = (path: string) => answerNext({ path: BASE + path, drop: true })
export const hold = (path: string) => holdNext(BASE + path)

export const tabTitles = () => top().getByRole('tab').elements().map(tab => tab.textContent)
export const box = (name: string) => top().getByRole('textbox', { name, exact: true })
export const sees = (text: string) => expect.element(top().getByText(text, { exact: true }).first()).toBeVisible()
export async function fill(values: Record<string, string>) {
  for (const [label, text] of Object.entries(values)) await box(label).fill(text)
}

const sheet = () => top().getByRole('dialog')
const sheetGone = () => expect.element(sheet()).not.toBeInTheDocument()
/** Picks an option of a row's wheel, or confirms the wheel as it opens. */
export async function choose(label: string, option?: string) {
  await cell(label).click()
  if (option) await button(option, sheet()).click()
  await button('确定', sheet()).click()
  await sheetGone()
}
/** Walks down the open area picker; a village ends the choice by itself. */
export async function pickArea(...taps: string[]) {
  for (const name of taps) await button(name, sheet()).click()
  await sheetGone()
}

export const photoSlot = (caption: string) => top().getByRole('group', { name: caption })
export async function addPhoto(caption: string, name = 'road.jpg') {
  const before = button('删除', photoSlot(caption)).elements().length
  answerChooser([await pictureFile(name)])
  await button('添加', photoSlot(caption)).click()
  await expect.poll(() => button('删除', photoSlot(caption)).elements().length).toBe(before + 1)
}
export const removePhoto = (caption: string) => button('删除', photoSlot(caption)).first().click()
export const upload = (fileName: string) => [{ fileName, filePath: `/${fileName}`, base64Code: expect.stringMatching(/^[\w+/=]+$/) }]

/** A button at the foot of the page. */
export const foot = (name: string) => page.elementLocator([...root().querySelectorAll('footer button')].find(found => found.textContent!.trim() === name)!)

/** Reads the dialog, which must say this, and taps one of its buttons. */
export async function told(text: string, tap = '确定') {
  const dialog = page.getByRole('alertdialog', { name: '提示' })
  await expect.element(dialog.getByText(text, { exact: true })).toBeVisible()
  await button(tap, dialog).click()
}

/** What stands beside a label of the detail that is shown. */
export const valueOf = (label: string) => [...root().querySelectorAll('dt')].find(term => term.textContent === label)?.nextElementSibling?.textContent
