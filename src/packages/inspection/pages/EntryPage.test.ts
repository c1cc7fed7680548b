/*
 * Drives the inspection entry pages in a browser and checks both what the user sees and which
 * requests go out. Prepared answers serve the next request to their path, so they must be set
 * before the step that triggers it. `watchCalls` counts from the moment it is called, so its place
 * among the steps decides which requests a check sees. Where one page leads to another, the test
 * looks at the route on top and, for pages of other features, at the message their opener sent.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { goBack, topPage } from '@/platform/pages'
import { answerNext, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import { answerWith, button, heard, isOn, refuse, route, sees, standIn, tap, text, watchCalls } from '../inspection.fixture'

const status = 'road-inspect/road/user/line/getStatus'
const byTime = 'road-inspect/road/user/line/getDetailTypeByTime'
const passages = 'road/inspect/getSectionInspectRecord'
const docs = 'road/inspect/times/getAppInspectDoc'
const statistics = '/packages/statistics/pages/statistics/patrol/ZGYPatrolStatisticsDetailNotVL'
const form = '/packages/ncgl/pages/ncgl102detail'

const open = (name: string, menuUrl: number, account = 'county-3') =>
  openClient(account, `/packages/inspection/${name}?title=巡查&menuUrl=${menuUrl}`, [statistics, form].map(standIn))
const tab = (name: string) => page.getByRole('tab', { name }).click()

test('a night inspection starts only when the backend says that it is night', async () => {
  const entry = await openClient('county-3', '/packages/inspection/pages/DailyInspection')
  entry.emit('menuItem', { menuName: '夜间巡查', menuUrl: '108812' })
  await expect.element(page.getByRole('heading', { name: '夜间巡查' })).toBeVisible()
  // The backend names the day kind while the page is set to night (102), so the start is turned
  // down and the page stays.
  await answerWith(byTime, 101)
  await tap('开始巡查')
  await says('请注意当前巡查时间段与巡查类型不符！')
  await answerNext({ path: byTime, drop: true })
  await tap('开始巡查')
  await says('因网络问题无法开始巡查')

  // Watching starts after the entry page's own loading, so the single request expected below is
  // that of the route choice.
  const loads = await watchCalls(status)
  await answerWith(byTime, 102)
  await tap('开始巡查')
  await isOn('pages/InspectionRoadChoice')
  await expect.poll(loads.bodies).toEqual([{ detailType: 102, typeList: [] }])
})

test('the forward key opens a menu entry with its kind again, and no route choice without one', async () => {
  await openClient('county-3', '/pages/workbench/WorkbenchApp')
  await page.getByText('经常巡查', { exact: true }).click()
  await isOn('pages/DailyInspection')
  await goBack()
  history.forward()
  await isOn('pages/DailyInspection')
  const loads = await watchCalls(status)
  await tap('开始巡查')
  await isOn('pages/InspectionRoadChoice')
  // The empty `typeList` marks the request of the route choice; the entry page asks without one.
  await expect.poll(loads.bodies).toContainEqual({ detailType: 201, typeList: [] })

  // The route choice gets its kind through messages from its opener, so going forward to it can't
  // restore the kind as it does for a menu entry.
  await goBack()
  history.forward()
  await sees('页面已失效，请返回后重新打开')
})

test('tags narrow routes and totals without a request; the other shift loads anew', async () => {
  const loads = await watchCalls(status)
  // G1 has 3 of 4 and X1 has 0 of 4, so all routes together show 3 / 8 = 37.50% and the second tag
  // alone shows 0.00%. Routes without these figures add nothing.
  await answerWith(status, [
    { roadTypeName: '国道', list: [route('G1', { compleStandardCount: 3, needStandardCount: 4 }), route('G2'), route('G3')] },
    { roadTypeName: '县道', list: [route('X1', { hadCount: 1, needStandardCount: 4 }), route('X2')] },
  ])
  await open('pages/DailyInspection', 108814)
  await sees('达标次数/需达标次数：37.50%')
  await tap('县道(2)')
  await sees('负责路线：2条')
  await sees('达标次数/需达标次数：0.00%')
  await expect.element(text('G1线')).not.toBeInTheDocument()

  await tap('日间')
  await page.getByRole('button', { name: '夜间' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  // The prepared answer was used up by the first load, so these 12 routes are the backend's own.
  await sees('负责路线：12条')
  expect(await loads.bodies()).toEqual([{ detailType: 101 }, { detailType: 102 }])

  // What stays after a failed load belongs to the other shift, in the tags too.
  await answerNext({ path: status, drop: true })
  await tap('夜间')
  await page.getByRole('button', { name: '日间' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await sees('加载失败，点击重试')
  expect(button(/^国道\(/).element().closest('.opacity-50')).not.toBeNull()
})

test('a route leads through the calendar of a section to the passages of a day, inside its own variant', async () => {
  await open('simple/DailyInspection', 108813)
  await tap(/^省道218线/)
  await isOn('simple/DaiyInspectionDetail')
  const asked = await watchCalls(passages)
  // Going to the start of the month first makes the step back land in the previous month whatever
  // today is. The 9th differs from the 1st, which the calendar selects by itself in a past month.
  const day = dayjs().startOf('month').subtract(1, 'month').date(9).hour(8)
  await answerWith(passages, [])
  await tap(/S218990123002/)
  await sees('最近巡查时间: -')
  await expect.poll(asked.queries).toHaveLength(1)
  // Two answers are needed: one for the month in the calendar, one for the page that shows the
  // chosen day.
  await answerWith(passages, [{ startTime: day.valueOf(), duration: 60, latlnghitpercent: '1,0' }], 2)
  await tap('上个月')
  await sees(`最近巡查时间: ${day.format('YYYY-MM-DD')} 08:00`)
  await expect.element(button(day.format('YYYY-MM-01'))).toHaveAttribute('aria-pressed', 'true')
  await tap(`${day.format('YYYY-MM-DD')} 有记录`)
  await tap('确定')
  await isOn('simple/InspectionRoadSectionSituation')
  await sees('50.00%')
  const whose = { detailType: '201', userId: '102', sectionId: '13' }
  // The first request, for the present month, is skipped. Then come the whole past month and the
  // single day.
  expect((await asked.queries()).slice(1)).toMatchObject([
    { ...whose, startTime: day.format('YYYY-MM-01 00:00:00'), endTime: day.endOf('month').format('YYYY-MM-DD 23:59:59') },
    { ...whose, startTime: day.format('YYYY-MM-09 00:00:00'), endTime: day.format('YYYY-MM-09 23:59:59') },
  ])

  // The sheet has stayed; a failed load leaves nothing of the month before.
  await goBack()
  await answerNext({ path: passages, drop: true })
  await tap('下个月')
  await sees('最近巡查时间: -')
})

test('a class shows five routes and leads to all of them, and a route to its statistics', async () => {
  // The two periods differ on purpose: the dates in the heading come from the first, the count 1/3
  // from the last.
  const doc = (rdPathCode: string) => ({
    rdPathCode, rdPathName: `${rdPathCode}线`,
    docVoList: [{ statu: 1, dateSec: '2024-05-01//2024-05-07' }, { statu: 2, inspectedCount: 1, inspectCount: 3 }],
  })
  // G is present but empty and must not appear; X has more than the five routes that the entry
  // page shows.
  await answerWith(docs, { G: [], X: Array.from({ length: 12 }, (_, i) => doc(`X${i}`)) })
  await open('simple/InspectionPage', 108103)
  await sees('县道 12条')
  expect([text('1/3').elements().length, text('国道').elements().length]).toEqual([5, 0])
  await tap('查看更多')
  await isOn('/packages/inspection/pages/InspectionCompleteMore')
  await text('1号-7号').last().click()
  await says('2024-05-01至2024-05-07')
  await tap(/^X11线/)
  await isOn(statistics)
  const road = { ...doc('X11'), adminUserId: 102 }
  expect(await heard('ZGYPatrolStatisticsDetailNotVL')).toEqual({ item: road, road, name: '卢舟望', type: '县道', ntitle: '路段完成情况' })
})

test('opened by itself the whole table loads every class, and a refusal can be tried again', async () => {
  await refuse(docs)
  await open('pages/InspectionCompleteMore', 0)
  await tap('重试')
  await sees('国道371线')
  await sees('青坪至沙溪公路')
})

/**
 * A function, so that the day is taken when the check runs and not when the table of cases is
 * built.
 */
const week = () => ({ startTime: dayjs().subtract(7, 'day').format('YYYY-MM-DD 00:00:00') })
// For county-1 both pages ask for the menu's kind with its `mainType`. For county-3 only
// DailyInspection does; InspectionPage asks for records of all kinds.
test.each([
  ['DailyInspection', 108812, '全部', 'county-3', () => ({ detailType: 102, mainType: 1 })],
  ['DailyInspection', 108813, '全部', 'county-1', () => ({ detailType: 201, mainType: 2 })],
  ['InspectionPage', 108814, '全部', 'county-1', () => ({ detailType: 101, mainType: 1 })],
  ['InspectionPage', 108813, '全部', 'county-3', () => ({})],
  ['InspectionPage', 108814, '一周内', 'county-3', week],
])('the records of %s under %i, tab %s, for %s', async (name, menuUrl, tabName, account, terms) => {
  const asked = await watchCalls(`road/inspect/${account === 'county-3' ? 'getRoadInspectPage' : 'getUserRoadInspectPage'}`)
  await open(`pages/${name}`, menuUrl, account)
  await tab(tabName)
  await expect.poll(asked.bodies).toEqual([{ pageNo: 1, pageSize: 50, keyWord: '', areaid: 990123, level: 2, startTime: null, endTime: null, ...terms() }])
  expect(button('开始巡查').elements()).toHaveLength(name === 'InspectionPage' ? 1 : 0)
})

test('records are searched by shift and word; their button opens the form, the rest of the card the report', async () => {
  const path = 'road/inspect/getRoadInspectPage'
  await open('pages/DailyInspection', 108814)
  await tab('全部')
  // Waiting for the first list keeps its request out of the calls counted below.
  await sees('截止时间')
  const asked = await watchCalls(path)
  await tab('夜间')
  await expect.poll(asked.bodies).toMatchObject([{ detailType: 102 }])
  // The name contains markup and the search word an open bracket, which is invalid as a regular
  // expression. Both must be treated as plain text, in the card and in the highlighting.
  const record = (id: number, ncglId102: number) => ({ id, ncglId102, detailType: 501, rdPathCodeStr: `G${id}`, rdPathNameStr: '<b>路' })
  await answerWith(path, { list: [record(1, 0), record(2, 77)], total: 90 })
  await page.getByPlaceholder('请输入路线名称或路线编号').fill('(G')
  await userEvent.keyboard('{Enter}')
  await sees('(G1)<b>路')
  await expect.element(page.getByText('(G', { exact: true }).first()).toHaveStyle({ color: '#64a45f' })
  expect((await asked.bodies()).slice(1)).toMatchObject([{ detailType: 102, keyWord: '(G' }])

  // `tap` takes the first button, that of record 1, whose `ncglId102` of 0 means there is no form
  // to open. The last button belongs to record 2 and passes on 77.
  await tap('内页编辑')
  await says('无对应内页记录')
  expect(topPage()!.route).toMatch(/DailyInspection$/)
  await button('内页编辑').last().click()
  await isOn(form)
  expect(await heard('data')).toEqual({ uid: 77, status: 1 })
  await goBack()
  await text('(G1)<b>路').click()
  await isOn('/packages/nurture/pages/inspectionReport')
  await sees('应 用 端:')
})
