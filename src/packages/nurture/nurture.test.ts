/*
 * Plays the pages for inspections, events and flow records, and checks the requests that their
 * lists send. Most tests change a tab, word, area or filter and then look at the newest request
 * for page 1, which shows what was kept and what was forgotten. Held and prepared answers set the
 * order in which replies arrive, so slow and faulty ones can be tested. The test of the cells
 * needs no page and calls the row builders directly.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { pageBus } from '@/platform/bus'
import { goBack, topPage } from '@/platform/pages'
import { mayChangeArea, walkAreas } from '@/testing/areas'
import { answerNext, asked, holdNext, openClient } from '@/testing/client'
import { drag } from '@/testing/drag'
import { button, card, cards, reads, settled, shows, tab, top } from '@/testing/screen'
import { eventCell, inspectionCell } from './rows'

const [INSPECTIONS, EVENTS, RECORDS] = ['road/inspect/getRoadInspectPage', 'event', 'road-event/commonFlow/getCommonWebFlowList']
/**
 * Leaves out requests for later pages, which a list may send by itself while it fills.
 */
const firstAsked = (path: string) => asked(path, ({ body }) => body.pageNo === 1)
const firstPage = { pageNo: 1, pageSize: 10 }

async function search(word: string) {
  await top().getByRole('searchbox').fill(word)
  await userEvent.keyboard('{Enter}')
}
/**
 * The names are matched exactly because '归档' is also a part of '未归档'.
 */
async function choose(...states: string[]) {
  await button('筛选').click()
  for (const state of states) await page.getByText(state, { exact: true }).last().click()
  await page.getByRole('button', { name: '确定', exact: true }).click()
}

test('cells tell an inspection\'s routes and place, and of an event only whether it is resolved', () => {
  // Codes and names are paired by position. The empty town gives way to the county, and 1500
  // becomes '1.500'.
  const record = { id: 1, rdPathCodeStr: 'X1;Y2', rdPathNameStr: '北线;南线', townName: '', countyName: '云溪县', distance: 1500 }
  expect(inspectionCell(record)).toMatchObject({ title: '(X1)北线，(Y2)南线', info1: '云溪县', rTagValue: '1.500' })
  expect([{ eventState: 5, isHandle: 1 }, { eventState: 2, isHandle: 2 }].map(event => eventCell(event).status.name)).toEqual(['已解决', '待跟进'])
})

test('inspections are counted by the newest answer, open their report, and forget their word with their tab', async () => {
  // The outdated answer carries a total of six digits, so it can be told from a real count.
  await answerNext({ path: INSPECTIONS, body: { code: 200, data: { list: [], total: 777777 } } })
  const first = holdNext(INSPECTIONS)
  await openClient('county-1', '/packages/nurture/pages/nurture?title=巡检')
  await shows('巡检')
  await first.asked
  await search('卢舟望')
  await settled()
  // Released only after the search has settled: the older answer arrives last and must not win.
  await first.release()
  // At most three digits fit between the spaces, so 777777 cannot match.
  await reads(/共 \d{1,3} 条/)
  await firstAsked(INSPECTIONS).toEqual({ ...firstPage, keyWord: '卢舟望', areaid: 990123, level: 2, startTime: null, endTime: null })
  await card('卢舟望').click()
  await shows('巡检报告')
  await goBack()

  await tab('事件记录').click()
  // Prepared while the other tab is open, so that the return to this one meets an answer without a
  // list and reports a failure.
  await answerNext({ path: INSPECTIONS, body: { code: 200, data: {} } })
  await tab('巡检记录').click()
  await reads('加载失败')
  await firstAsked(INSPECTIONS).toMatchObject({ keyWord: '' })
})

test('the header names the town that the list shows, also after "取消"; a swipe to the other tab and back forgets it; a town has no choice', async () => {
  await openClient('county-1', '/packages/nurture/pages/nurture')
  await settled()
  const chooser = await walkAreas('云溪县', '石塘镇')
  // The list has followed the town already while walking down, so cancelling closes the chooser
  // without undoing it.
  await button('取消', chooser).click()
  await expect.element(chooser).not.toBeInTheDocument()
  await expect.element(top().getByRole('button', { name: '石塘镇' })).toBeVisible()
  await firstAsked(INSPECTIONS).toMatchObject({ areaid: 990123102, level: 3 })

  // A negative distance drags to the left and leads to the events, a positive one leads back.
  for (const [across, name] of [[-120, '事件记录'], [120, '巡检记录']] as const) {
    await settled()
    drag(cards().first().element(), across, 0)
    await expect.element(tab(name)).toHaveAttribute('aria-selected', 'true')
  }
  // The area is the county again, with level 2 instead of the town's 3.
  await firstAsked(INSPECTIONS).toMatchObject({ areaid: 990123, level: 2 })

  await openClient('town-1', '/packages/nurture/pages/nurture')
  await settled()
  expect(mayChangeArea()).toBe(false)
})

// Only the literal 'true' counts: '1' is passed on as 'false'.
test.each([['?record=true', 'true'], ['?record=1', 'false']])('events are filtered in the order chosen; opened with "%s" their detail is told %s', async (query, record) => {
  await openClient('county-1', `/packages/nurture/pages/nurture${query}`)
  await tab('事件记录').click()
  await settled()
  await choose('已解决', '未处理')
  // `toEqual` minds the order within lists, so [2, 1, 3] would not pass as [1, 2, 3].
  await firstAsked(EVENTS).toEqual({
    ...firstPage, keyWord: '', searchContent: '', areaid: 990123, level: 0, eventType: 4, eventLevel: 1, isAll: 1,
    eventLevelList: [1], eventIsHandleList: [2, 1, 3], searchStartTime: null, searchEndTime: null,
  })
  await settled()
  await cards().first().click()
  await expect.poll(() => topPage()!.query).toEqual({ record })
  await reads('所在路线')
})

test('the records of all flows are filtered by one state, and reload when a detail reports', async () => {
  await openClient('county-1', '/packages/nurture/pages/nurtureEventRecord?record=true')
  await settled()
  await firstAsked(RECORDS).toEqual({ ...firstPage, keyWord: '', paramAreaid: 990123, startTime: null, endTime: null, solveStatue: null })
  // One state replaces the other, and choosing the active one again lifts the filter: 1, then 2,
  // then null.
  for (const [state, solveStatue] of [['归档', 1], ['未归档', 2], ['未归档', null]] as const) {
    await choose(state)
    await firstAsked(RECORDS).toMatchObject({ solveStatue })
  }
  await settled()
  await card('【群众】').click()
  await expect.poll(() => topPage()!.route).toMatch(/EventDetailCrowd$/)

  const reloaded = vi.fn()
  pageBus.on('reload', reloaded)
  // The bus outlives the test, so the listener has to be taken off even when an expectation fails.
  onTestFinished(() => pageBus.off('reload', reloaded))
  // Set up before 'refresh' is emitted, so that the request it causes is the one held.
  const again = holdNext(RECORDS)
  topPage()!.opener.emit('refresh')
  await again.release()
  expect(reloaded).toHaveBeenCalledOnce()
})
