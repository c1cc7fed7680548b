import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { topPage } from '@/platform/pages'
import { answerChooser, pictureFile } from './files'
import { box } from './office'
import { button, cell, root, top } from './screen'

// What the tests of the occasion photos and of the public's reports share.

export const isOn = (name: string) => expect.poll(() => topPage()?.isReady && topPage()!.route.split('/').at(-1)).toBe(name)

export async function fill(texts: Record<string, string>) {
  for (const [label, text] of Object.entries(texts)) await box(label).fill(text)
}

export async function addMedia() {
  answerChooser([await pictureFile()])
  await button('添加').click()
  await page.getByText('图片', { exact: true }).last().click()
  await expect.element(button('查看图片').last()).toBeVisible()
}

export async function addFiles(...files: File[]) {
  answerChooser(files)
  await button('上传附件').click()
  await expect.element(top().getByText(files[0].name).first()).toBeVisible()
}

export const holds = (label: string, text: string) => expect.element(cell(label)).toHaveTextContent(text)
export const pileBoxes = () => ['路线桩号公里', '路线桩号米'].map(label => (box(label).element() as HTMLInputElement).value)

/** The rows of the detail that is shown, by their labels; a row of media gives the names of its tiles. */
export const facts = () => Object.fromEntries([...root().querySelectorAll('dt:not([inert] *)')].map(({ textContent, nextElementSibling: value }) =>
  [textContent, value!.textContent!.trim() || [...value!.querySelectorAll('button')].map(tile => tile.ariaLabel).join()]))
