import { expect } from 'vitest'
import { page, userEvent, type Locator } from 'vitest/browser'
import { httpPost, type Page } from '@/core/request'
import { topPage } from '@/platform/pages'
import { asked, calls, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { barButtons, button, cell, settled, shows, tab, top } from '@/testing/screen'
import { confirmWheel } from '@/testing/wheels'
import type { Fields } from './records'

/** What the tests of the construction pages do as their users. */
export const path = (operation: string) => `road-construct/${operation}`
export const sent = (operation: string) => lastBody(path(operation))
export const asks = (operation: string) => asked(path(operation))
/** Further pages don't count: a list of short cards asks for its second by itself, whenever it has been laid out. */
export const timesAsked = async (operation: string) => (await calls(path(operation))).filter(({ body }) => (body?.pageNo ?? 1) === 1).length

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

export { confirmWheel }
export async function pick(label: string, option?: string) {
  await cell(label).click()
  await confirmWheel(option)
}

export const pane = () => top().getByRole('tabpanel')
export const reads = (text: string | RegExp) => expect.element(pane()).toHaveTextContent(text)
export const onTab = (name: string) => expect.element(tab(name)).toHaveAttribute('aria-selected', 'true')
export const answerQuestion = (word: string) => button(word, page.getByRole('alertdialog')).click()

export const fillIn = async (texts: Record<string, string>) => {
  for (const [label, text] of Object.entries(texts)) await enter(label, text)
}
export async function add(title: string) {
  await top().getByRole('button', { name: '新增' }).click()
  await shows(title)
}
/** Answers for the page that a row opens, and waits until the form is back. */
async function answerFor(label: string, title: string, answer: () => unknown) {
  const form = topPage()!
  await cell(label).click()
  await shows(title)
  await answer()
  await expect.poll(() => topPage() === form).toBe(true)
}
export const pickPlace = (label: string) =>
  answerFor(label, '选择位置', () => topPage()!.answer('mapLocation', { address: '石塘镇北湾村', longitude: 118.5, latitude: 24.8 }))
export const pickRoute = (label: string) => answerFor(label, label, () => top().getByText('S218').click())

/** Into the form's first photo row, or a later one. */
export async function addPhoto(name: string, nth = 0) {
  const tiles = () => button('查看图片').elements().length
  const before = tiles()
  answerChooser([await pictureFile(name)])
  await button('添加').nth(nth).click()
  await expect.poll(tiles).toBe(before + 1)
}
export async function addFile(name: string, link = '选择文件') {
  answerChooser([new File(['压实度合格'], name)])
  await cell(link).first().click()
  await expect.element(top().getByText(name)).toBeVisible()
}
export const namesOf = (files: { fileName: string; base64Code?: string }[]) => files.map(({ fileName, base64Code }) => base64Code && fileName)

/** Opens the filter, makes the choices and confirms. */
export async function filterBy(choose: (panel: Locator) => Promise<unknown>) {
  const panel = page.getByRole('dialog', { name: '筛选' })
  await button('筛选').click()
  await choose(panel)
  await button('确定', panel).click()
}
/** Sets the first box of that name that is still empty to today. */
export async function pickToday(panel: Locator, box: '开始时间' | '结束时间') {
  await button(box, panel).first().click()
  await confirmWheel()
}
/** Matches a day, with this after it. */
export const aDay = (time = '') => expect.stringMatching(new RegExp(`^\\d{4}-\\d\\d-\\d\\d${time}$`))
/** The first row of a list, as the server gives it now. */
export const firstRow = async (operation: string) => (await httpPost<Page<Fields>>(path(operation), { pageNo: 1, pageSize: 1 })).data.list[0]

/** Takes the first project on offer, as soon as a tap opens their picker: that takes the form's button away. */
export async function pickProject() {
  await expect.poll(async () => {
    if (barButtons().length) await cell('项目名称').click()
    return barButtons()
  }).toEqual([])
  await confirmWheel()
}
