/*
 * Drives the event statistics through the screen, from charts and tables to the list and the
 * detail, and compares the requests with the figure that was tapped. Prepared answers, refusals
 * and held requests are set up before the step that loads. Expectations about the general data are
 * taken from the API itself or from a count made beforehand, so that they hold whatever the test
 * data contain.
 */
import { expect, test } from 'vitest'
import { httpPost } from '@/core/request'
import { appBus } from '@/platform/bus'
import { walkAreas } from '@/testing/areas'
import { asked, calls, holdNext } from '@/testing/client'
import { button, card, cards, reads, said, says, shows, tab, top } from '@/testing/screen'
import { EventStatisticsApi } from '../EventStatisticsApi'
import { thisMonth } from '../pieces/choices'
import {
  answerWith, chooseMonth, countyMonth, cutOff, heads, openStatistics, refuse, rows, selectedSubTab, slicesNow, tapRow, tapSlice, texts,
} from '../statistics.fixture'

const [HANDLING, KINDS, OWN] = ['statisticsEventBar1', 'statisticsEventBar2', 'zgyStatisticsEventBar1']
const LIST = 'city/event/getCityEvents'
const DETAIL = 'road-event/event/getEventDetail'
const PIE = 'road-event/statistical/getAreaidPieEventTypeFlow'
const TOTALS = 'road-event/statistical/getAreaidEventTypeFlow'
/**
 * This gives back a poll on the slice texts of one chart, so it needs a matcher and an await.
 */
const slices = (id: string) => expect.poll(() => slicesNow(id))

test('a reported event is one more that is unsolved, stands in that slice\'s list, and opens on the map', async () => {
  await openStatistics('county-1', '事件统计')
  // The count is read before the report is sent. The test then expects exactly one more instead of
  // a fixed number.
  const before = (await EventStatisticsApi.getCityEventTotals(990123, 2, countyMonth(), 3)).data!.cityEventProportion!.sCount!
  await httpPost('road-event/commonFlow/reportFlow', {
    flowType: 3, stateTypeInt: 1, mapAxis: '118.571,24.821', toUserId: 101, describeStr: '路口井盖缺失', eventTypes: [{ eventTypeName: '井盖缺失' }],
  })
  // The page was opened before the report, so the month is chosen again to load the counts anew.
  await chooseMonth(countyMonth())
  await slices(HANDLING).toContain(`未解决 ${before + 1}`)
  await tapSlice(HANDLING, '未解决')
  await shows('事件列表')
  // The header repeats the area, the month and the whole slice text, as `headerTexts` puts them
  // together.
  await texts('header p > span').toEqual(['云溪县', countyMonth(), `未解决 ${before + 1}`])
  await expect.element(card('井盖缺失')).toHaveTextContent(/路线.*丁静雨/)

  await top().getByRole('searchbox').fill('井盖')
  await expect.poll(() => cards().elements().length).toBe(1)
  // The same object serves twice: as the request expected from the page, and as a request of the
  // test's own to learn the real rows.
  const query = { areaid: 990123, level: 2, yearmonth: countyMonth(), totalTyple: 4, eventIsHandleList: [1], searchContent: '井盖', pageNo: 1, pageSize: 10 }
  await asked(LIST).toEqual(query)
  const found = (await EventStatisticsApi.getCityEvents(query)).data!.list
  // An event that the server doesn't know is put before the real rows. The list picks it up when
  // `RefreshData` makes it load again.
  await answerWith(LIST, { list: [{ eventId: 404, eventLevel: 1, eventName: '已撤回的事件' }, ...found] })
  appBus.emit('RefreshData')

  await card('已撤回的事件').click()
  await says('事件不存在')
  await asked(DETAIL).toEqual({ eventId: 404, eventLevel: 1, maintainStatus: -1 })
  // The detail could not be loaded, so the page keeps what the tapped row had told it.
  await reads('事件类别已撤回的事件')
  history.back()
  await shows('事件列表')
  await card('井盖缺失').click()
  await reads(/注意:该界面只写了一部分.*丁静雨的上报事件待审批.*现场描述路口井盖缺失/)
  await expect.poll(() => top().element().querySelector('img[src$="road_map_info_marker_icon.png"]')).toBeTruthy()
})

test('a town leaves one sub-tab, which is selected; its rows lead to a patroller\'s events', async () => {
  // Earlier calls are counted first, so that only those of this opening are compared.
  const before = (await calls('city/event')).length
  await openStatistics('county-1', '事件统计')
  // The proportions, the areas and the panel.
  await expect.poll(() => calls('city/event')).toHaveLength(before + 3)
  await heads().toEqual(['乡镇', '事件总数', '完成数量', '完成率'])
  await rows().toHaveLength(10)
  // The row has neither a name nor any events, which tests the fallback 未知 and a rate of 0 out of
  // 0.
  await answerWith('city/event', { eventTotals: [{ adminUserId: 102, fiCount: 0, cCount: 0 }] })
  await tab('巡查员事件统计').click()
  await rows().toEqual(['未知|0|0|0.00 %'])

  await walkAreas('云溪县', '石塘镇')
  await selectedSubTab().toEqual(['巡查员事件统计'])
  await tapRow('丁远朗')
  // The town's patroller is asked for with the county's id, because `narrowedBy` prefers
  // `pAreaid`; the level is still that of the town.
  await asked(LIST).toMatchObject({ adminUserId: 1102, areaid: 990123, level: 3, totalTyple: 2, yearmonth: thisMonth() })
})

test('the VL edition counts by shift and six kinds; failures are told, keep the figures and end the table\'s loading', async () => {
  // Fields that the answer leaves out must read 0: of the six kinds only 漫水桥 is given.
  await answerWith(PIE, { cityEventProportion: { cCount: 1, eventManshui: 1 } })
  await answerWith(TOTALS, { eventTotals: [{ townid: 990100, townName: '临澜市', fiCount: 3, cCount: 1 }] })
  await openStatistics('vl-province-1', '事件统计')
  const kinds = ['养护类 0', '路政类 0', '灾毁保险 0', '大气污染防治 0', '漫水桥 1', '其它 0']
  await slices(KINDS).toEqual(kinds)
  await rows().toEqual(['临澜市|3|1|33.33%'])
  await asked(TOTALS).toEqual({ areaid: '990000', yearMonthTime: thisMonth(), typeStatue: '1' })

  // Only the proportions are cut off. The table has a request of its own and must still end up
  // with its rows.
  await cutOff(PIE)
  await button('日间').click()
  await says('加载异常啦~')
  await rows().toEqual(['临澜市|3|1|33.33%'])
  await refuse(PIE)
  await button('夜间').click()
  await says('加载失败:统计服务繁忙')
  await asked(TOTALS).toMatchObject({ eventTypeCode: '108832' })
  await slices(KINDS).toEqual(kinds)

  await tapSlice(KINDS, '漫水桥')
  // The slice brings its kind, and the shift chosen on the page goes along as the type code.
  await asked(LIST).toMatchObject({ eventParentCodeS: ['event_manshui'], eventTypeCode: '108832', townid: 990000 })
})

test('a patroller\'s own events: by place, none, refused, too few, and silent once the tab has gone', async () => {
  const COUNTS = 'statistics/event/count'
  const answer = (...counts: number[]) => answerWith(COUNTS, { list: counts.map(eventCount => ({ eventCount })) })
  await openStatistics('county-3')
  await shows('统计报表')
  // Five rows fill four kinds: the 9 at place 3 belongs to none of them, and 其它 takes the 5 from
  // place 4.
  await answer(1, 0, 3, 9, 5)
  await button('事件统计').click()
  await texts('ul.card li').toEqual(['1养护', '0路政', '3灾毁保险', '5其它'])
  await tapSlice(OWN, '灾毁保险')
  await texts('header p > span').toEqual(['云溪县', thisMonth(), '灾毁保险 3'])
  history.back()
  await shows('统计')

  // Two ways to fail with different messages: a refusal tells the server's text, while two rows
  // make `ownSlices` throw and give the general one. After both, the chart must still hold the
  // figures from before.
  for (const [arrange, told] of [[() => refuse(COUNTS), '加载失败:统计服务繁忙'], [() => answer(7, 7), '加载失败啦~']] as const) {
    await arrange()
    await chooseMonth('2024-05')
    await says(told)
    await slices(OWN).toContain('灾毁保险 3')
  }
  // The month travels as the timestamp of its first moment in local time; month index 4 is May.
  await asked(COUNTS).toEqual({ yearMonth: new Date(2024, 4).getTime(), pageNo: 1, pageSize: 5 })
  await chooseMonth('2024-05')
  await says('暂无数据')
  // No rows are a valid answer: the figures become 0 instead of staying as they were.
  await texts('ul.card li').toEqual(['0养护', '0路政', '0灾毁保险', '0其它'])

  // Two rows would raise the failure message if the answer were still handled. It is held until
  // the page has been left, so silence shows that the load was dropped.
  await answer(7, 7)
  const slow = holdNext(COUNTS)
  await chooseMonth('2024-06')
  await slow.asked
  history.back()
  await shows('统计报表')
  await slow.release()
  // Waiting for one more exchange with the test client gives the released answer time to arrive
  // before the message is looked at.
  await calls()
  expect(said()).not.toBe('加载失败啦~')
})
