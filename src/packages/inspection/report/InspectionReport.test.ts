/*
 * Opens the report in its full and its reduced edition and compares the lines on the map, bottom
 * first, with the popups that are open. The record comes from a played opener or is searched by
 * the `uid` in the address. The answers of the backend must be set before a page opens, since it
 * loads its passages and events as soon as it has the record.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { liveMaps } from '@/platform/map'
import { topPage } from '@/platform/pages'
import { answerNext, openClient } from '@/testing/client'
import { answerWith, button, drawnLines, heard, isOn, sees, standIn, tap, text, watchCalls } from '../inspection.fixture'

const full = '/packages/nurture/pages/inspectionReport'
const detail = '/packages/events/eventDetail/eventDetail'
const events = 'statistics/event/newInspectVariableRecord'
/**
 * Four points, longitude before latitude. The full report centres on index 4 / 2 = 2, so 118.52,
 * the reduced one on the first, 118.50.
 */
const mapAxis = '118.5,24.8;118.51,24.8;118.52,24.8;118.53,24.8'
const record = { id: 5, mapAxis, distance: 12345, duration: 90, rdPathCode: 'X1、X2、X3', rdPathName: 'A、B、C' }
/**
 * X1 has no section road, so the full report draws no blue line for it. X2 has all three axes, and
 * its `standard` of 3 gives the picture for 超越无效.
 */
const passages = [
  { rdPathCode: 'X1', rdSectionCode: 'X1-1', mapAxis, rdSectionList: [] },
  { rdPathCode: 'X2', rdSectionCode: 'X2-1', mapAxis, effeMapAxis: mapAxis, standard: 3, rdSectionList: [{ distance: 2500, mapAxis }] },
]

/**
 * The distance appears once the record has been handed over, so it tells that the page is ready.
 */
async function open(route: string) {
  await answerWith('road/inspect/getChildInspectRecord', passages)
  const report = await openClient('county-3', route, [standIn(detail)])
  report.emit('senderModel', record)
  await sees('12.345公里')
}
/**
 * The newest map is the one of the page just opened.
 */
const view = () => {
  const { map } = liveMaps().at(-1)!
  return [map.getCenter().lng.toFixed(2), map.getZoom()]
}
const sectionPopup = () => page.getByRole('dialog', { name: 'X2-1' })

test('a route leads to its sections, and a chosen section lies on top of the map until the popups close', async () => {
  await answerWith(events, [])
  await open(full)
  await sees('无上报事件')
  await expect.poll(drawnLines).toEqual(['#0000FF 8', '#DC143C 8'])
  expect(view()).toEqual(['118.52', 16])

  // The label ends in a separator because B is not the last of the three names.
  await tap('X2 (B)、')
  await expect.element(page.getByRole('heading', { name: 'X2 (B)、' })).toBeVisible()
  await expect.element(page.getByRole('img', { name: '超越无效' })).toBeVisible()
  await expect.element(text('X1-1')).not.toBeInTheDocument()
  await tap('详情')
  await expect.element(sectionPopup()).toHaveTextContent('负责里程2.500公里')
  // The road of the section comes last and is narrower, 6 on 10, so the inspected stretch below
  // shows at both sides.
  await expect.poll(drawnLines).toEqual(['#0000FF 8', '#DC143C 10', '#FEC200 6'])
  await sectionPopup().getByRole('button', { name: '返回' }).click()
  await tap('关闭')
  await expect.poll(drawnLines).toEqual(['#0000FF 8', '#DC143C 8'])

  await tap('X2 (B)、')
  await tap('详情')
  // Zooming the map closes the section popup too, without its own button.
  await tap('放大')
  await expect.element(sectionPopup()).not.toBeInTheDocument()
})

test('the reduced report has its own lines, keeps a chosen section, and asks for no events', async () => {
  const asked = await watchCalls(events)
  await open('/packages/bridgeDailyXC/pages/inspectionReport')
  await expect.poll(drawnLines).toEqual(['#0000FF 4', '#0000FF 8', '#0000FF 8'])
  expect(view()).toEqual(['118.50', 10])
  await tap('X2 (B)、')
  await tap('详情')
  await tap('关闭')
  // Here the chosen lines come before the ground and so lie under it, and closing the popup does
  // not remove them.
  await expect.poll(drawnLines).toEqual(['#DC143C 8', '#FEC200 10', '#0000FF 8', '#0000FF 8'])
  expect(await asked.bodies()).toEqual([])
})

test('an event opens its page, and what that reports loads the events again', async () => {
  const event = { eventId: 1, eventName: '坑槽', eventLevel: 1 }
  await answerWith(events, [event])
  await open(full)
  await tap(/坑槽/)
  await isOn(detail)
  // The event travels as a message, so the query stays empty.
  expect([topPage()!.query, await heard('senderModel')]).toEqual([{}, event])
  await answerWith(events, [{ ...event, eventName: '沉陷' }])
  await topPage()!.answer('refreshAll')
  await expect.element(button(/沉陷/)).toBeVisible()
  await expect.element(text('无上报事件')).not.toBeInTheDocument()
})

// A lost answer offers another try, while an answer without a record reads 暂无内容. The id is sent as
// the string from the address.
test('by its id a report finds its record, also at the second try', async () => {
  const asked = await watchCalls('road/inspect/getRoadInspectPage')
  await answerNext({ path: 'road/inspect/getRoadInspectPage', drop: true })
  await openClient('county-3', `${full}?uid=7`)
  await tap('重试')
  await sees('巡 查 员:')
  expect((await asked.bodies()).at(-1)).toEqual({ inspectIdH5: '7', pageNo: 1, pageSize: 10 })
  await openClient('county-3', `${full}?uid=999999`)
  await sees('暂无内容')
})
