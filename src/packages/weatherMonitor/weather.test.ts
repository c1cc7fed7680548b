/*
 * Checks the weather pages from the screen down to the request bodies, along with the pure helpers
 * for choosing a station, bounding a period and shaping chart data. Failures are prepared for a
 * path just before the step that asks it, so the order of those lines decides which request fails.
 * Since calls accumulate, several cases look only at the newest ones or at those after a
 * remembered count.
 */
import dayjs from 'dayjs'
import { describe, expect, test } from 'vitest'
import { walkAreas } from '@/testing/areas'
import { choose, hasChosen } from '@/testing/choices'
import { answerNext, calls, holdNext, openClient } from '@/testing/client'
import { pull } from '@/testing/pull'
import { button, card, cards, reads, root, shows, tab, top } from '@/testing/screen'
import { periodQuery } from './rain/periods'
import { rainSpec } from './rain/useRainChart'
import { pickByCode } from './useStations'

const [STATIONS, STATION, NODES, HISTORY, RAIN] = ['getPage', 'findById', 'getDevideNodes', 'getHistoryPage', 'getDevideStatics']
  .map(name => `road-open/Meteorology/${name}`)
const open = (name: string) => openClient('county-1', `/packages/weatherMonitor/page/${name}`)
const answers = (path: string, data: unknown) => answerNext({ path, body: { code: 200, data } })

async function pullDown() {
  // Several lists may be in the document at once, and only the visible one can be pulled.
  const list = [...root().querySelectorAll<HTMLElement>('.paged-list')].find(area => area.checkVisibility())!
  // The list must have sprung back from an earlier pull before a new one begins.
  await expect.poll(() => list.querySelector<HTMLElement>('.van-pull-refresh__track')!.style.transform).toBe('')
  await pull(list, 200)
}

test('the last row with the first code that is there, compared as texts', () => {
  const rows = [{ code: 1 }, { code: 2 }, { code: '2' }, { code: 3 }]
  // Pairs the codes with the index of the expected row. '2' takes the later of two matches, 9 is
  // nowhere and gives way to '3', and 3 wins over '2' because the order of the codes counts, not
  // that of the rows. Without a match the first row is taken.
  const cases = [[['2'], 2], [[9, '3'], 3], [[3, '2'], 3], [[undefined, 'x'], 0]] as const
  // Compared by identity, since rows 1 and 2 would both pass for the code 2.
  for (const [codes, at] of cases) expect(pickByCode(rows, 'code', ...codes)).toBe(rows[at])
})

describe('the monitor', () => {
  test('a node has one value beside its name, or two below it', async () => {
    // Equal names mean a single value, captioned with the node's name rather than the value's. An
    // empty text then shows nothing, whereas in a pair it shows as a dash.
    const deviceDataEntityList = [
      { id: 1, nodeName: '雨量', temName: '雨', humName: '雨', temUnit: 'mm', temValueStr: '1.2' },
      { id: 2, nodeName: '状态', temName: '状态', humName: '状态', temValueStr: '' },
      { id: 3, nodeName: '风', temName: '风速', temUnit: 'm/s', temValueStr: '', humName: '风向', humValueStr: '北' },
    ]
    await answers(STATION, { deviceDataEntityList })
    await open('WeatherMonitor?title=气象')
    await shows('气象')
    await expect.poll(() => cards().elements().map(node => node.textContent)).toEqual(['雨量（mm）1.2', '状态', '风风速（m/s）-风向北'])
    expect((await calls(STATIONS))[0].body).toEqual({ pageNo: 1, pageSize: 10000, paramAreaid: 990123 })
  })

  test('cards go with their station, and outlast a failed refresh of it', async () => {
    await open('WeatherMonitor')
    await expect.poll(() => cards().elements()).toHaveLength(5)
    // The station's own request fails here, not the list, so the new station is selected but must
    // not show the cards of the former one.
    await answerNext({ path: STATION, drop: true })
    await choose('气象站', '石塘镇气象站')
    await reads('加载失败')
    expect(cards().elements()).toHaveLength(0)
    await pullDown()
    await expect.poll(() => cards().elements()).toHaveLength(4)
    await hasChosen('气象站', '石塘镇气象站')

    // Now the list fails: selection and cards both stay.
    await answerNext({ path: STATIONS, drop: true })
    await pullDown()
    await reads('加载失败，点击重试')
    expect(cards().elements()).toHaveLength(4)
    // An empty list is an answer, unlike a failure, and so clears the selection.
    await answers(STATIONS, { list: [] })
    await button('加载失败，点击重试').click()
    await hasChosen('气象站', '-')
    await reads('暂无内容')
  })
})

describe('the history', () => {
  // The list may ask for further pages by itself, so only first pages tell which query is in
  // force.
  const asked = async () => (await calls(HISTORY)).filter(({ body }) => body.pageNo === 1).at(-1)?.body
  const heads = () => top().getByRole('columnheader').elements().map(head => head.textContent)

  test('opens on the tapped node of a station whose code is a number; node and times outlast a change of station', async () => {
    await open('WeatherMonitor')
    await hasChosen('气象站', '云溪镇气象站')
    await choose('气象站', '石塘镇气象站')
    await card('风速风向').getByRole('button').click()
    await shows('历史记录')
    await expect.poll(heads).toEqual(['节点名称', '风速（m/s）', '风向', '记录时间'])
    await hasChosen('气象站', '石塘镇气象站')
    const today = dayjs().format('YYYY-MM-DD')
    // The codes go out as numbers, as the lists hold them, and the untouched times span the whole
    // day.
    const query = { pageNo: 1, pageSize: 10, addressCode: 40230102, nodeId: 2, startTime: `${today} 00:00:00`, endTime: `${today} 23:59:59` }
    await expect.poll(asked).toEqual(query)
    await reads(new RegExp(`风速风向[\\d.]+.{1,2}风${today}`))

    await choose('节点', '雨量')
    // A node with a single value loses the second value column.
    await expect.poll(heads).toEqual(['节点名称', '雨量（mm）', '记录时间'])
    await choose('开始时间', '2分')
    await choose('结束时间', '22时')
    await choose('气象站', '青坪乡气象站')
    // Only the chosen part of each time changes: 2 minutes turns 00:00:00 into 00:02:00, and 22
    // hours turns 23:59:59 into 22:59:59.
    await expect.poll(asked).toEqual({ ...query, addressCode: 40230103, nodeId: 3, startTime: `${today} 00:02:00`, endTime: `${today} 22:59:59` })
  })

  test.each([{ drop: true }, { status: 502, body: '<html>' }])('each failure on the way can be tried again, and no row stands under another node: %j', async (failure) => {
    // One failure for each of two requests in a row; the nodes can be asked for only after the
    // stations have come, hence two retries.
    for (const path of [STATIONS, NODES]) await answerNext({ path, ...failure })
    // Neither code is listed, so the station falls back to the first one.
    await open('WeatherHistory?deviceAddressCode=1&nodeId=99')
    await button('重试').click()
    await hasChosen('气象站', '云溪镇气象站')
    await button('重试').click()
    await hasChosen('节点', '空气温湿度')
    await expect.element(top().getByRole('cell').first()).toBeVisible()

    // Waits until the loading foot is gone or far below the screen. Otherwise a request for the
    // next page could use up the failure meant for the change of node.
    await expect.poll(() => root().querySelector('.foot.van-loading')?.getBoundingClientRect().top ?? Infinity).toBeGreaterThan(innerHeight + 150)
    await answerNext({ path: HISTORY, body: { code: 500 } })
    await choose('节点', '雨量')
    await expect.element(button('重试')).toBeVisible()
    expect(top().getByRole('cell').elements()).toEqual([])

    await answers(NODES, [])
    await choose('气象站', '石塘镇气象站')
    await reads('暂无内容')
    await hasChosen('节点', '-')
  })
})

describe('the rain', () => {
  const block = (name: string) => top().getByRole('region', { name })
  const drawn = (name: string) => expect.poll(() => block(name).query()?.querySelector('canvas, svg')).toBeTruthy()
  // The total is the `b` element of the block; a block that is not there yet counts as no match
  // and is polled again.
  const total = (name: string, text: string | RegExp) => expect.poll(() => block(name).query()?.querySelector('b')?.textContent).toMatch(text)
  const FIGURE = /^\d+\.\d$/

  test('periods and categories', () => {
    // Months count from 0, so this is 10 February of a leap year, whose month has to end on the
    // 29th.
    const leap = new Date(2028, 1, 10, 9).getTime()
    expect((['day', 'month', 'year'] as const).map(type => Object.values(periodQuery(type, leap)))).toEqual([
      [1, '2028-02-10 00:00:00', '2028-02-10 23:59:59'], [2, '2028-02-01 00:00:00', '2028-02-29 23:59:59'], [3, '2028-01-01 00:00:00', '2028-12-31 23:59:59'],
    ])
    // The total is no category and drops out. A trend is labelled by `showStr`, a summary by
    // `name`; null becomes an empty label and an empty amount becomes 0.
    const rows = [{ name: '甲站', showStr: '1时', humStr: '0.5' }, { name: '总计', humStr: '0.5' }, { name: null, showStr: null, humStr: '' }]
    expect(rainSpec(1, rows).data).toEqual([{ values: [{ type: '1时', value: '0.5' }, { type: '', value: 0 }] }])
    expect(rainSpec(2, rows).data[0].values.map(({ type }) => type)).toEqual(['甲站', ''])
  })

  test('each tab asks for its period, and keeps its own area and station', async () => {
    // Requests of earlier cases are still in the record, so only those after this count matter.
    const before = (await calls(RAIN)).length
    const asked = async () => (await calls(RAIN)).slice(before).map(({ body }) => `${body.timeType} ${body.type} ${body.addressCode}`)
    await open('RainStatistics')
    // All three periods ask at once, each for a trend by station and a summary by area. Their
    // order is not fixed, hence the sorting.
    await expect.poll(async () => (await asked()).sort()).toEqual([1, 2, 3].flatMap(time => [`${time} 1 40230101`, `${time} 2 990123`]))
    await choose('气象站', '青坪乡气象站')
    await expect.poll(async () => (await asked()).at(-1)).toBe('1 1 40230103')

    await tab('年统计').click()
    await hasChosen('时间', `${dayjs().year()}年`)
    await drawn('变动趋势')
    await drawn('数据汇总')
    await (await walkAreas('云溪县', '沙溪镇')).getByRole('button', { name: '确定' }).click()
    // The new area has no station, so the summary is the last request, and the trend is left with
    // neither chart nor total.
    await expect.poll(async () => (await asked()).at(-1)).toBe('3 2 990123110')
    await hasChosen('气象站', '-')
    await total('变动趋势', /^-$/)
    await expect.element(block('变动趋势')).toHaveTextContent('无数据')

    await tab('日统计').click()
    // The day tab asks again with its own station and the first area, untouched by the walk in the
    // year tab.
    await expect.poll(async () => (await asked()).slice(-2).sort()).toEqual(['1 1 40230103', '1 2 990123'])
  })

  test('a total outlasts a failed refresh, but not its station or period; an overtaken answer is dropped', async () => {
    const before = (await calls(RAIN)).length
    await open('RainStatistics')
    // All six opening requests must be out, or they would take the failures prepared next.
    await expect.poll(async () => (await calls(RAIN)).length).toBe(before + 6)
    await total('变动趋势', FIGURE)
    // Two failures, because a refresh asks for both charts.
    await answerNext({ path: RAIN, body: { code: 500 }, times: 2 })
    await pullDown()
    await expect.poll(async () => (await calls(RAIN)).length).toBe(before + 8)
    await total('变动趋势', FIGURE)
    await expect.element(block('数据汇总')).toHaveTextContent('无数据')

    const late = holdNext(RAIN)
    await choose('气象站', '石塘镇气象站')
    await late.asked
    await total('变动趋势', /^-$/)
    // The summary covers the area, so its total survives a change of station while that of the
    // trend is cleared.
    await total('数据汇总', FIGURE)
    await answerNext({ path: RAIN, drop: true })
    await answerNext({ path: STATIONS, drop: true })
    await choose('时间', `${dayjs().year() - 1}年`)
    // The held answer comes when the period has already changed. If it were still accepted, the
    // trend would show its total instead of a dash.
    await late.release()
    await total('数据汇总', /^-$/)
    await total('变动趋势', /^-$/)
  })
})
