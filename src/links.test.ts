// Links from one feature to another, with the real page at both ends and the sandbox's own records between them.
import { expect, test } from 'vitest'
import { httpPost, type Page } from '@/core/request'
import { InspectionAPI } from '@/packages/inspection/InspectionAPI'
import { asked, lastBody, openClient } from '@/testing/client'
import { button, cards, reads, shows, tab, top } from '@/testing/screen'

/**
 * One page that is meant to hold all records, so that the searches below needn't turn pages.
 */
const everything = { pageNo: 1, pageSize: 5000 }

test('a route of the patroller\'s completion table leads through the statistics to the runs of a period', async () => {
  await openClient('county-3', '/packages/inspection/simple/InspectionPage?menuUrl=108103')
  await top().getByRole('button', { name: /^国道371线/ }).click()
  await shows('路段完成情况')
  // The pattern also fixes the order: patroller, route, then the section's code.
  await reads(/卢舟望.*国道371线.*G371990123\d+/)
  await top().getByRole('cell').getByRole('button').first().click()
  await shows('路段巡查记录')
  await reads('国道371线')
  // The section's id has to arrive as a text of digits.
  await asked('road/inspect/getSectionInspectRecord')
    .toMatchObject({ userId: '102', sectionId: expect.stringMatching(/^\d+$/) })
})

test('an inspection leads to its patrol form', async () => {
  await openClient('county-3', '/packages/inspection/pages/DailyInspection?menuUrl=108813')
  await tab('全部').click()
  await button('内页编辑').first().click()
  await shows('巡查记录详情')
  await reads('卢舟望')
})

test('the report of an inspection leads to the event that was reported on the way', async () => {
  await openClient('county-3', '/pages/home/Home')
  const { data: inspections } = await InspectionAPI.getRoadInspectPage(everything)
  // Which inspection has an event can't be seen in the list, so they are asked one after another
  // until the first that has one. If none has, `event` stays undefined and the click below fails
  // the test.
  let event
  for (const { id } of inspections!.list) {
    event = (await InspectionAPI.newInspectVariableRecord(id)).data?.[0]
    if (!event) continue
    // Opened for the inspection whose event was found, so that the button looked for below is on
    // its page.
    await openClient('county-3', `/packages/nurture/pages/inspectionReport?uid=${id}`)
    break
  }
  await top().getByRole('button', { name: event!.eventName! }).click()
  await shows('事件详情')
  await reads('查看所有记录')
  // The right title alone would fit any event; the request shows that it is this one.
  expect(await lastBody('road-event/event/getEventDetail')).toMatchObject({ eventId: event!.eventId })
})

test('a daily patrol leads to the event that was reported on the way', async () => {
  await openClient('county-3', '/pages/home/Home')
  const { data } = await httpPost<Page<{ id: number; eventIds?: string }>>('road-inspect/patrol/list', { ...everything, inspectType: 1 })
  // Records without events have an empty or absent `eventIds` and are passed over.
  const { id, eventIds } = data.list.find(record => record.eventIds)!
  await openClient('county-3', `/packages/dailyPatrol/page/PatrolDailyRecordInfo?id=${id}&eventIds=${eventIds}`)
  await tab('相关事件').click()
  await cards().first().click()
  await shows('事件详情')
  await reads('查看所有记录')
})

test('the home page counts the documents that its list shows as waiting', async () => {
  await openClient('county-1', '/pages/home/HomeApp/HomeApp')
  // The count must begin with 1 to 9: with nothing waiting, the test fails here instead of
  // comparing 0 with an empty list.
  const task = top().getByRole('button', { name: /^待签公文\s*[1-9]/ })
  await expect.element(task).toBeVisible()
  // `exec` gives an array, which `Number` reads through its text: ['12'] becomes 12.
  const count = Number(/\d+/.exec(task.element().textContent!))
  await task.click()
  await reads('已签收')
  await tab('待签收').click()
  // The cards of the other tab come later, so their number is polled.
  await expect.poll(() => cards().elements().length).toBe(count)
})
