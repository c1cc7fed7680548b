/*
 * Gives the notice tests their vocabulary: locators by role and text, waits that retry until the
 * screen agrees, and both ends of the service, where requests already sent are read and the next
 * answer is planted. An action is named by the last part of its path, the same for reading as for
 * planting. An answer has to be planted before the step that sends the request it is meant for.
 */
import { expect, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openPages, topPage } from '@/platform/pages'
import { answerNext, calls, lastBody, openClient } from '@/testing/client'
import { routeOf } from '../pieces/messages'

export const button = (name: string) => page.getByRole('button', { name, exact: true })
export const row = (text: string) => page.getByRole('article').filter({ hasText: text })
export const showTab = (name: string) => page.getByRole('tab', { name }).click()
export const sees = (text: string) => vi.waitFor(() => {
  // One visible match is enough, so a hidden element with the same text does no harm.
  expect(page.getByText(text).elements().some(found => found.checkVisibility({ visibilityProperty: true })), text).toBe(true)
})

const pathOf = (action: string) => `road-pool/notice/${action}`
/** What has been sent to an action of the service so far. */
export const sent = async (action: string) => (await calls(pathOf(action))).map(({ body, query }) => body ?? { id: Number(query.id) })
export async function lastSent(action: string) {
  const sent = await lastBody(pathOf(action))
  return { ...sent, id: Number(sent.id) }
}
export const answer = (action: string, data: unknown) => answerNext({ path: pathOf(action), body: { code: 200, data } })
export const refuse = (action: string, desc = '') => answerNext({ path: pathOf(action), body: { code: 500, desc } })
export const drop = (action: string) => answerNext({ path: pathOf(action), drop: true })
export const garble = (action: string) => answerNext({ path: pathOf(action), status: 502, body: 'Bad Gateway' })

/** Waits until these pages are open ("List Detail"), and the last one has loaded. */
export const standsOn = (names: string) => vi.waitFor(() => {
  // The names must match in full and in order: one page too many fails like one too few.
  expect(openPages().map(({ route }) => route.split('NoticeManager')[1]).join(' ')).toBe(names)
  expect([topPage()?.isReady, topPage()?.mask.value]).toEqual([true, null])
})

export async function openList(account: string, tab = '我的发布') {
  await openClient(account, routeOf('NoticeManagerList'))
  await showTab(tab)
}

export { swipe } from '../pieces/testing'
export { told } from '@/testing/office'
