/*
 * Tests the facility page from opening to reload, against answers set up beforehand. The page has
 * two independent sources: one list request feeds the overview and the class tables, while a chain
 * of archive requests feeds the block of key structures. The tests check what is sent for each
 * choice, how rows turn into tables, and that either source can fail and be loaded again while the
 * other stands. Answers, refusals and watchers have to be in place before the action that triggers
 * the requests.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, calls, holdNext } from '@/testing/client'
import { answers, barsOf, block, figureCard, loaded, openDashboard, refuses, rowsOf, watchCalls } from '@/testing/dashboards'
import { button, says, top } from '@/testing/screen'
import { confirmWheel } from '@/testing/wheels'

const LIST = 'road-way/infrastructure/statistics/getList'
const [TOTALS, BY_AREA] = ['getArchiveStatistics', 'getArchiveByArea'].map(action => `road-slope-project/db/taskInspect/slope/${action}`)
const open = (account = 'county-1') => openDashboard(account, 'basic/BasicFacility')
const keyBlock = () => block('重点桥梁、隧道、边坡')
const year = dayjs().year()

test('the path shows the confirmed area, also after a cancelled walk, and each choice loads once', async () => {
  // Watching starts before the page opens, or the first request would be missing from the record.
  const [sent, keyTotals] = await Promise.all([LIST, TOTALS].map(watchCalls))
  await open('province-1')
  await expect.element(block('全省总览')).toBeVisible()
  // The button's name starts with the province whatever is chosen below it, so this finds it after
  // each walk.
  const path = () => top().getByRole('button', { name: '澜江省' }).first()
  const walk = async (...names: string[]) => {
    await path().click()
    for (const name of names) await button(name, page.getByRole('dialog', { name: '当前区域' })).first().click()
    await loaded()
  }
  await walk('临澜市', '云溪县', '确定')
  await expect.element(block('全区县总览')).toBeVisible()
  // A cancelled walk must leave both the path and the requests as they were.
  await walk('澜江省', '北屏市', '取消')
  await expect.element(path()).toHaveTextContent(/^澜江省临澜市云溪县$/)
  await button(`${year}年`).click()
  await confirmWheel(`${year - 1}年`)
  await loaded()

  // Opening, confirmed area and changed year make three loads; the cancelled walk adds none. The
  // totals of the key structures know no year, yet they are asked again when it changes.
  const asked = [[990000, year], [990123, year], [990123, year - 1]]
  expect(await sent()).toEqual(asked.map(([paramAreaid, year]) => ({ paramAreaid, statisticsYear: String(year), isExcel: 2 })))
  expect(await keyTotals()).toEqual(asked.map(([areaid]) => ({ areaid, isKeynote: 1 })))
})

test('the tables end with the totals and write 0 for what is missing; the overview leaves it out', async () => {
  // The first row holds the totals, so '云溪县' must turn up as '合计' at the end of each table.
  await answers(LIST, [
    { areaName: '云溪县', countyRoad: 12.5, bridgeTotalCount: 4, largeBridgeCount: 4, longTunnelCount: 2, unstableSlope: 5 },
    { areaName: '甲镇', townshipRoad: 3, smallBridgeCount: 1, mediumTunnelCount: null, basicallyStableSlope: 6 },
  ])
  await open()
  // '乡道公里' has no number between name and unit, because the totals lack that field.
  await expect.element(block('全区县总览')).toHaveTextContent('公路总里程公里县道12.5公里乡道公里')
  await expect.element(figureCard('桥梁总数', block('全区县总览'))).toHaveTextContent('4座')
  expect(['里程统计', '桥梁', '隧道', '边坡'].map(title => rowsOf(block(title)))).toEqual([
    ['区域|县道(公里)|乡道(公里)|村道(公里)', '甲镇|0|3|0', '合计|12.5|0|0'],
    ['区域|特大桥|大桥|中桥|小桥', '甲镇|0|0|0|1', '合计|0|4|0|0'],
    ['区域|长隧道(>3000m)|中隧道(1000-3000m)|短隧道(<1000m)', '甲镇|0|0|0', '合计|2|0|0'],
    ['区域|稳定|基本稳定|欠稳定|不稳定', '甲镇|0|6|0|0', '合计|0|0|0|5'],
  ])
})

// An empty list is no error and brings no toast. A refusal shows its code. A dropped request and
// an accepted answer that is no list look the same: '!' and the same toast.
test.each([
  ['no rows', { body: { code: 200, data: [] } }, '暂无数据', undefined],
  ['a refusal', { body: { code: 502 } }, '发生了点问题 502', '请求错误'],
  ['no answer', { drop: true }, '发生了点问题 !', '请求异常'],
  ['no list', { body: { code: 200, data: { total: 1 } } }, '发生了点问题 !', '请求异常'],
])('after %s the key structures stand, and the tables can be loaded again', async (_, answer, shown, toast) => {
  await answerNext({ path: LIST, ...answer })
  // Not awaited yet, so that the toast can be looked for while the page is still opening.
  const opening = open()
  if (toast) await says(toast)
  await opening
  await expect.element(top().getByText(shown)).toBeVisible()
  await expect.element(keyBlock()).toHaveTextContent('桥梁(座)')
  await expect.element(top().getByText('请求中...')).not.toBeInTheDocument()

  // Holding the answer keeps the page loading long enough to see the hint.
  const again = holdNext(LIST)
  await button('重新加载').click()
  await expect.element(top().getByText('请求中...')).toBeVisible()
  await again.release()
  await expect.element(block('里程统计')).toHaveTextContent('石塘镇')
  await expect.element(top().getByText('请求中...')).not.toBeInTheDocument()
})

test('the key structures are asked one after the other, and their bars are shares of the sum', async () => {
  const lists = await watchCalls(BY_AREA)
  // The tunnels are null and the slopes are missing; both must read 0 below.
  await answers(TOTALS, { bridgeNum: 3, tunnelNum: null })
  // The count is in `slopeNum` for every kind, here for bridges.
  await answers(BY_AREA, [{ areaName: '甲镇', slopeNum: 1 }, { areaName: '乙乡', slopeNum: 2 }])
  await answers(BY_AREA, null)
  const bridges = holdNext(BY_AREA)
  const opening = open()
  await bridges.asked
  await expect.element(block('里程统计')).toBeVisible()
  // While the bridges are held, no second list may have been asked for.
  expect(await lists()).toHaveLength(1)
  await bridges.release()
  await opening
  // The order is that of `structures`: bridges, tunnels, slopes.
  expect(await lists()).toEqual([2, 3, 1].map(zdType => ({ areaid: 990123, zdType, isKeynote: 1 })))
  await expect.element(keyBlock()).toHaveTextContent('桥梁总数3座隧道总数0座边坡总数0处')
  // 1 and 2 of the sum 3 are 33.3 and 66.7, rounded up to 34 and 67. The null list of the tunnels
  // gives no rows.
  expect([rowsOf(block('重点桥梁')), barsOf(block('重点桥梁')), rowsOf(block('重点隧道'))]).toEqual([['甲镇|1', '乙乡|2'], [34, 67], []])
})

test('the key structures fail with the code of the first refusal, and come back alone', async () => {
  // Taken in order: bridges succeed, tunnels get 403, slopes get 500. A refusal doesn't stop the
  // chain, but the first code is the one shown.
  await answers(BY_AREA, [])
  await refuses(BY_AREA, 403)
  await refuses(BY_AREA, 500)
  await open()
  await expect.element(keyBlock()).toHaveTextContent('发生了点问题 403')
  // Counted before the reload, to prove that it leaves the list request alone.
  const before = (await calls(LIST)).length
  await button('重新加载', keyBlock()).click()
  await expect.element(keyBlock()).toHaveTextContent('石塘镇')
  expect(await calls(LIST)).toHaveLength(before)
})
