/*
 * Checks the overview page: its figures in steps, the roster of a kind, the analysis chips and the
 * bar under another host, besides the pure helpers for titles and rings. Held answers let a test
 * look at the page while a request waits, and dropped or refused ones show how the steps go on or
 * end. The loading mask is the common sign of open requests, so several tests close with `idle`.
 */
import { expect, test } from 'vitest'
import { topPage } from '@/platform/pages'
import { chooseInDialog } from '@/testing/areas'
import { answerNext, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { button, cards, reads, root, says, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { profiles, ringOf, slicesOf } from './profiles'
import { scopeWord } from './scopeWord'

const ROUTE = '/packages/onusBlock/pages/OnusBlockInfo'
const BLOCKS = 'road-way/static/getStaticGridList'
const ROADS = 'road-way/infrastructure/statistics/getList'
const PERSONS = 'road-way/static/getUserDictList'
const RANKING = 'road-way/intell/oneMap/getStaticDuty'
const PROFILES = 'road-way/static/getStaticPatrolList'
const ROSTER = 'road-way/intell/getIntellRoster'

const section = (name: string) => top().getByRole('region', { name, exact: true })
/**
 * The mask is null only when no line of requests on the page waits any longer.
 */
const idle = () => expect.poll(() => topPage()!.mask.value).toBeNull()

test('words for the scope, and the ring without totals', () => {
  // Levels come as numbers or as text, so 0 and '2' both find their word; 5, null and undefined
  // fall back to "区域".
  expect([0, '2', 4, 5, null, undefined].map(scopeWord)).toEqual(['全省', '全区县', '全村', '区域', '区域', '区域'])
  expect(slicesOf(profiles[0])).toEqual([{ type: '(无) 0', value: 0 }, { type: '(无) 0', value: 0 }])
  const label = ringOf([]).label!.formatMethod as (text: string, datum: object) => string
  // A slice of 0 gets no label, as "0%" would only clutter the ring.
  expect([label('', { value: 0, _percent_: 0 }), label('', { value: 3, _percent_: 100 })]).toEqual(['', '100%'])
})

test('the figures of the own area, then of the last one chosen; a row leads to its persons', async () => {
  await openClient('province-1', ROUTE)
  // The total comes from the area's own row, here 257, and agrees with the rows below it: 253 + 4.
  await expect.element(section('全省责任人员')).toHaveTextContent('257个临澜市253北屏市4')
  await reads(/全省农村公路总里程371.741公里.*桥梁\(座\)62.*全省责任区块48个临澜市48北屏市0.*全省七类责任人员257个.*1县路长6.*7保险风勘员10/)
  expect(await Promise.all([BLOCKS, ROADS, PERSONS].map(lastBody))).toEqual([
    { paramAreaid: 990000, isExcel: 2, staticRange: 2 }, { paramAreaid: 990000, statisticsYear: new Date().getFullYear(), isExcel: 2 }, { paramAreaid: 990000, isExcel: 2 },
  ])

  // Holds the roads of 北屏市, the second step of that load, while a newer load for 云溪县 runs through.
  const slow = holdNext(ROADS)
  await chooseInDialog('澜江省', '北屏市')
  await slow.asked
  expect(topPage()!.mask.value?.text).toBe('请求中...')
  await chooseInDialog('北屏市', '澜江省', '临澜市', '云溪县')
  await expect.element(section('全区县责任人员')).toHaveTextContent('云溪镇')
  // The late answer belongs to a load that has been replaced, so it may neither change the figures
  // nor leave the mask standing.
  await slow.release()
  await reads('全区县农村公路总里程371.741公里')
  await idle()

  await section('全区县责任人员').getByRole('button', { name: '石塘镇' }).click({ position: { x: 10, y: 10 } })
  // The area travels in the page's query, where its id is text and no longer a number.
  await expect.poll(() => topPage()!.query).toEqual({ areaId: '990123102', areaName: '石塘镇' })
})

test('a refusal is told and the next step follows; no answer ends the steps', async () => {
  // The refused blocks are told and stay "-". The empty road list gives no row, hence "-" too, and
  // the persons are still asked for as the third step.
  await answerNext({ path: BLOCKS, body: { code: 500, desc: '统计服务忙' } })
  await answerNext({ path: ROADS, body: { code: 200, data: [] } })
  await openClient('county-1', ROUTE)
  await says('请求错误:统计服务忙')
  await reads(/总里程-公里.*责任区块-个.*七类责任人员245个/)

  // Remembers how often the persons were asked, to prove below that the retry never got to them.
  const asked = (await calls(PERSONS)).length
  // There is no row for the whole area here, so the total is 0 even though 甲镇 has 3.
  await answerNext({ path: BLOCKS, body: { code: 200, data: [{ areaId: 1, areaName: '甲镇', gridCount: 3 }] } })
  await answerNext({ path: ROADS, drop: true })
  await button('加载失败，点击重试').click()
  await says('请求异常')
  // The persons keep their 245 from the first load, because a step that isn't reached leaves its
  // figures alone.
  await reads(/责任区块0个甲镇3.*七类责任人员245个/)
  await idle()
  expect(await calls(PERSONS)).toHaveLength(asked)
})

test('a kind\'s roster has an area of its own, and remembers its last total', async () => {
  await openClient('county-1', ROUTE)
  const kind = top().getByRole('button', { name: /村路长\s*60/ })
  await kind.click({ position: { x: 10, y: 10 } })
  await expect.element(cards().first()).toHaveTextContent(/^1北湾村.+\d{10}/)
  // This choice moves only the roster; when it is opened again below, it starts from 云溪县.
  await chooseInDialog('云溪县', '石塘镇', '上塘村')
  await reads('总人数1人')
  expect(await lastBody(ROSTER)).toEqual({
    pageNo: 1, pageSize: 10, enabled: 1, paramAreaid: 990123102200, keyWord: '', intellDictIdList: [4], systemId: 3, bizSystemCode: '5c1e8f3a90d74e26b1f05a9c3e7d2b64',
  })
  await button('关闭').click()

  await answerNext({ path: ROSTER, body: { code: 500 } })
  // The refusal prepared above is held back, so the roster can be seen while it waits: no rows
  // yet, but the total of 1 from the last time. Once the refusal arrives, the total drops to 0.
  const again = holdNext(ROSTER)
  await kind.click({ position: { x: 10, y: 10 } })
  await again.asked
  await expect.element(section('村路长')).toHaveTextContent(/云溪县.*总人数1人/)
  expect(cards().elements()).toEqual([])
  await again.release()
  await reads(/总人数0人.*加载失败/)
})

test('each chip asks for its own block only, and "请求中..." stays until both have their answer', async () => {
  await openClient('county-1', ROUTE)
  // With the profiles held, the ranking must appear by itself, and the mask must stay for the ring
  // that is still waiting.
  const slow = holdNext(PROFILES)
  await tab('统计分析').click()
  await reads(/责任里程\(公里\)1云溪县卢舟望119.965/)
  expect(topPage()!.mask.value).not.toBeNull()
  await slow.release()
  await expect.element(top().getByRole('img', { name: /^男性 \d+，女性 \d+$/ })).toBeVisible()
  await idle()

  const counts = async () => [(await calls(RANKING)).length, (await calls(PROFILES)).length]
  const [rankings, rings] = await counts()
  // A manager without an area or a slope count is shown with "-" and 0.
  await answerNext({ path: RANKING, body: { code: 200, data: [{ displayName: '甲' }] } })
  await button('边坡').click()
  await reads(/责任边坡\(处\)1-甲0/)
  expect(await lastBody(RANKING)).toEqual({ paramAreaid: 990123, sortType: 5, noMessage: true })
  await button('兼职其他岗位').click({ position: { x: 10, y: 10 } })
  await expect.element(top().getByRole('img', { name: /^兼职其他岗位 \d+，无兼职其他岗位 \d+$/ })).toBeVisible()
  // One tap on a chip of each block adds exactly one request to each, so neither block reloads the
  // other.
  expect(await counts()).toEqual([rankings + 1, rings + 1])

  await answerNext({ path: RANKING, body: { code: 200, data: [] } })
  await button('隧道').click()
  await reads('暂无数据')
})

test('under the plv host the bar keeps only the area; the floating button leads to the map', async () => {
  await openClient('county-1', ROUTE)
  playShell('plv')
  await openClient('', ROUTE)
  await expect.element(button('云溪县')).toBeVisible()
  expect([button('返回').query(), root().querySelector('h1')!.textContent]).toEqual([null, ''])
  // The button has to keep 8 pixels from the right edge of the page; polling gives the layout time
  // to settle, and rounding absorbs fractions.
  await expect.poll(() => Math.round(root().getBoundingClientRect().right - button('区块地图').element().getBoundingClientRect().right)).toBe(8)
  await button('区块地图').click()
  await expect.poll(() => topPage()!.route).toBe('/packages/dutyBlock/page/dutyBlock/DutyBlockPage')
})
