import { expect } from 'vitest'
import { page } from 'vitest/browser'
import type { Listeners } from '@/platform/pages'
import { openPage, topPage } from '@/platform/pages'
import { openClient } from './client'
import { answerChooser, pictureFile } from './files'
import { box, button, shownPage } from './reports'
import { top } from './screen'

// What the tests of bridges, tunnels and culverts share.

export const inspects = (action: string) => `RoadBridgeTunnelInspectController/${action}`

/**
 * Gives an empty list while the page has no root yet, but some page must be open.
 */
export const onTop = (selector: string) => [...topPage()!.root.value?.querySelectorAll<HTMLElement>(selector) ?? []]
export const topText = () => expect.poll(() => topPage()!.root.value?.textContent)
export const titled = (name: string) => expect.element(page.getByRole('heading', { name, exact: true, level: 1 })).toBeVisible()
export const exactly = (name: string) => page.getByRole('button', { name, exact: true })
export const search = (word: string) => page.getByRole('searchbox').fill(word)

const first = { path: '/first', title: '', load: async () => ({ default: { render: () => '首页' } }) }

/** Opens a page as another page would, and sends it these messages. */
export async function openWith(account: string, url: string, messages: Record<string, unknown> = {}, listeners?: Listeners) {
  await openClient(account, first.path, [first])
  const channel = await openPage(url, listeners)
  // Sent only after the opening has resolved, one by one in the order of the object's keys.
  for (const [name, payload] of Object.entries(messages)) channel.emit(name, payload)
  return channel
}

export async function addPhotos(many: number) {
  // All pictures go into one lot, because the button is tapped once and each opening of the
  // chooser takes one lot.
  answerChooser(await Promise.all(Array.from({ length: many }, (_, i) => pictureFile(`${i}.jpg`, 400, 300))))
  await button('添加图片').click()
  // Waits for the second picture whatever the number, so on an empty form `many` must be at least
  // 2; with 3, the last may still be on its way.
  await expect.element(exactly('图片2')).toBeVisible()
}

export async function describeSite() {
  await box('现场描述').fill('未见异常')
  await addPhotos(2)
}

export async function pickPlace(longitude: number, latitude: number) {
  await button('当前位置').click()
  await shownPage('currentLocation')
  // Returns once the answer is given, without waiting for the form to be on top again.
  await topPage()!.answer('mapLocation', { address: '手选的位置', longitude, latitude })
}

/** Opens the area picker of a list by the county's name, and walks down to one of its towns. */
export async function chooseTown(name: string) {
  const sheet = page.getByRole('dialog').filter({ hasText: '请选择区域' })
  await top().getByText('云溪县', { exact: true }).first().click()
  for (const area of ['云溪县', name]) await sheet.getByRole('button', { name: area, exact: true }).click()
}

export async function chooseRow(name: string) {
  await page.getByRole('radio', { name }).first().click()
  await exactly('确定').click()
}

export async function submitForm() {
  await exactly('提交').click()
  // The confirming button has the same name as the form's own. Until the question is visible,
  // `last()` could still find the form's button and tap that again.
  await expect.element(page.getByText('是否提交？')).toBeVisible()
  await exactly('提交').last().click()
}
