import { expect, onTestFinished, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick } from 'vue'
import type { RouteInspectionStatus } from '@/domain/inspection/records'
import { liveMaps } from '@/platform/map'
import { goBack, Page, topPage, type PageRoute } from '@/platform/pages'
import { answerNext, calls } from '@/testing/client'

/* What the tests of the inspection pages share. */

export const text = (wanted: string | RegExp) => page.getByText(wanted)
export const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
export const card = (name: string) => page.getByRole('checkbox', { name, exact: true })
export const tap = (name: string | RegExp) => button(name).first().click()
/** What the mask of a send does for a finger. */
export const tapArrow = () => (button('返回').first().element() as HTMLElement).click()
/** In the question that stands over the page. */
export const reply = (name: string) => page.getByRole('alertdialog').or(page.getByRole('dialog')).getByRole('button', { name, exact: true }).click()
export const sees = (wanted: string | RegExp) => expect.element(page.getByText(wanted).last()).toBeVisible()
export const isOn = (ending: string) => vi.waitFor(() => {
  expect(topPage()?.route.slice(-ending.length)).toBe(ending)
  expect(topPage()?.isReady).toBe(true)
})

/** The calls to a path from now on. */
export async function watchCalls(path: string) {
  const before = (await calls(path)).length
  const since = async () => (await calls(path)).slice(before)
  return { bodies: async () => (await since()).map(call => call.body), queries: async () => (await since()).map(call => call.query) }
}

export const refuse = (path: string, desc?: string) => answerNext({ path, body: { code: 500, desc, data: 7777 } })
export const answerWith = (path: string, data: unknown, times = 1) => answerNext({ path, times, body: { code: 200, data } })

/** Keeps the next request to a path on its way until the test lets it arrive: unlike with `holdNext`, the backend hasn't seen it yet. */
export function holdRequest(path: string) {
  const send = window.fetch
  const held = { asked: false, release: () => {} }
  const released = new Promise<void>((done) => { held.release = done })
  window.fetch = async (...given) => {
    if (!held.asked && String(given[0]).includes(path)) {
      held.asked = true
      await released
    }
    return send(...given)
  }
  onTestFinished(() => {
    held.release()
    window.fetch = send
  })
  return held
}

/** The pages' repeating timers go on only when the test lets seconds pass. */
export function playSeconds() {
  const timers = new Set<{ owner: Page; step: () => void }>()
  const spy = vi.spyOn(Page.prototype, 'interval').mockImplementation(function (this: Page, step) {
    const timer = { owner: this, step }
    timers.add(timer)
    return () => void timers.delete(timer)
  })
  onTestFinished(() => spy.mockRestore())
  return async (seconds: number) => {
    for (let passed = 0; passed < seconds; passed++) {
      for (const { owner, step } of Array.from(timers)) if (!owner.gone) step()
      await nextTick()
    }
  }
}

export { playPosition } from '@/testing/position'

/** Stands in for a page of another feature. */
export const standIn = (path: string): PageRoute => ({ path, title: '', load: async () => ({ default: { render: () => path } }) })
/** What the opener of the page on top has sent under this name. */
export const heard = (name: string) => new Promise(done => topPage()!.opener.once(name, done))

export const eventPage = '/packages/events/eventAdd/eventAdd'
/** Reports an event from the map, as the report page does it. */
export async function reportEvent(id: number) {
  await tap('事件上报')
  await isOn(eventPage)
  const told = { query: topPage()!.query, message: await heard('senderModel') }
  await topPage()!.answer('addSuccess', id)
  return told
}

/** Leaves a report from the map while it is on its way. It then arrives, or fails without an id. */
export async function leaveReport() {
  await tap('事件上报')
  await isOn(eventPage)
  const report = topPage()!
  const sent = report.sends('event')
  await goBack()
  return (id?: number) => {
    sent.end()
    if (id) report.opener.emit('addSuccess', id)
  }
}

/** Colour and width of the lines on the latest map, from the lowest to the highest. */
export function drawnLines() {
  const map = liveMaps().at(-1)?.map as unknown as { getAllOverlays(kind: string): { options: Record<string, number> }[] } | undefined
  return map?.getAllOverlays('polyline').map(line => line.options).sort((a, b) => a.zIndex - b.zIndex)
    .map(({ strokeColor, strokeWeight }) => `${strokeColor} ${strokeWeight}`)
}

export const route = (code: string, more: Partial<RouteInspectionStatus> = {}): RouteInspectionStatus =>
  ({ code, name: `${code}线`, hadCount: 0, needCount: 1, childSection: [], ...more })
