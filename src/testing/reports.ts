import { expect } from 'vitest'
import { page } from 'vitest/browser'
import { openPages } from '@/platform/pages'
import { calls } from './client'

// What the tests of event reports share. Only the page on top is found by role.

export const REPORT_FLOW = 'road-event/commonFlow/reportFlow'
export const sentReports = async () => (await calls(REPORT_FLOW)).map(call => call.body)

export const button = (name: string | RegExp) => page.getByRole('button', { name })
export const box = (name: string) => page.getByRole('textbox', { name })
export const shownPage = (name: string) => expect.poll(() => openPages().at(-1)?.route).toContain(name)

/** Picks the head of the county's road-chief office (`county-1`) in the common flow's picker. */
export async function chooseHandler() {
  for (const name of ['事件处理人', '县级单位', '云溪县路长办公室', '丁静雨', '确定']) await button(name).click()
  await expect.element(button('事件处理人')).toHaveTextContent('丁静雨')
}
