/*
 * Drives the crossing pages in a real browser, from the map and its alarms to the detail, the
 * pictures and the replay, and checks what they show and what they ask for. A test first lines up
 * special answers for a path, then opens a page and acts on it as a user would; other requests get
 * the test client's usual data. Held answers are released late to prove that an overtaken one
 * changes nothing. The refresh timer is run by hand, so no test waits for a period.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { liveMaps } from '@/platform/map'
import { settings } from '@/settings'
import { walkAreas } from '@/testing/areas'
import { answerNext, asked, calls, closePages, holdNext, openClient, timesCalled } from '@/testing/client'
import { button, card, cards, cell, reads, root, says, shows, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { moves, video, watches } from '@/testing/streams'
import { openWith } from '@/testing/structures'
import { confirmWheel } from '@/testing/wheels'

const pages = '/packages/mapCollection/pages'
const path = (action: string) => `rca/submersible/${action}`
const POINTS = path('getAppSubmersible')
const ok = (data: unknown) => ({ code: 200, data })
const refusal = { code: 500, desc: '' }

/**
 * The name is the title that `PointLayer` gives a marker, crossing and state together, so finding
 * a pin also proves its state.
 */
const pin = (name: string) => top().getByRole('img', { name, exact: true })
/**
 * Zoom and centre as one string, such as "7,118.5770,24.8270", so that two views can be compared
 * at once.
 */
const view = () => liveMaps().map(({ map }) => [map.getZoom(), map.getCenter().lng.toFixed(4), map.getCenter().lat.toFixed(4)].join())[0]
const cluster = () => root().querySelector<HTMLElement>('.map-count')
/**
 * The code depends on the id alone: `point(1)` in a later answer is the same crossing as
 * `point(3)` before, in another state.
 */
const point = (isSubmersible: number, id = 5) =>
  ({ id, subCode: `YM00${id}`, bridgeName: `${id}号桥`, mapAxis: `118.5${id},24.8`, hadEquild: 1, isSubmersible })

/** The page's refresh timer, in the hands of the test. */
function takeTimer() {
  const timer = { tick: undefined as (() => void) | undefined, id: 0, stopped: false }
  const [start, stop] = [window.setInterval.bind(window), window.clearTimeout.bind(window)]
  const spies = [
    vi.spyOn(window, 'setInterval').mockImplementation(((run: () => void, ms: number) => {
      // The refresh timer is known by its period alone, so this relies on the server's period
      // being 15 seconds. Other intervals run as usual.
      if (ms !== 15_000) return start(run, ms)
      timer.tick = run
      // A real interval that does nothing supplies a genuine id, by which the clearing is
      // recognised later.
      return timer.id = start(() => {}, ms)
    }) as never),
    vi.spyOn(window, 'clearTimeout').mockImplementation(((id: number) => {
      // Browsers draw the ids of timeouts and intervals from one pool, so either kind can be
      // cleared here. The check for 0 keeps a clearing before the start from matching the initial
      // id.
      timer.stopped ||= !!id && id === timer.id
      stop(id)
    }) as never),
  ]
  onTestFinished(() => spies.forEach(spy => spy.mockRestore()))
  return timer
}

async function openMap(points?: object[]) {
  // Must come before the page opens, or its interval would start unseen.
  const timer = takeTimer()
  if (points) await answerNext({ path: POINTS, body: ok(points) })
  await openClient('county-1', `${pages}/WaterBridge`)
  await reads('更新于')
  // The timer starts only after two further answers, those of `isShowIsPro` and `getRefreshTime`,
  // so it can come later than the points.
  await expect.poll(() => timer.tick && liveMaps()[0]?.complete).toBe(true)
  /** Lets a refresh ask; gives its answer to be released. */
  async function refresh(body: object) {
    await answerNext({ path: POINTS, body })
    // Held before the tick, so that the request can't slip through. The tick itself asks only
    // after the 500 ms of the debounce, hence the wait for `asked`.
    const answer = holdNext(POINTS)
    timer.tick!()
    await answer.asked
    return answer
  }
  return { timer, refresh }
}

async function find(name: string) {
  await top().getByRole('searchbox').fill(name)
  await cell(name).first().click()
}

test('seven groups are counted and six are drawn, each with its switch; a cluster opens on a tap', async () => {
  await openMap()
  // The sums agree: 2 + 2 + 3 are the 7 with equipment, 1 + 1 + 2 the 4 without, and the 2
  // unmonitored make 13.
  await reads(/总数 13未监测 2.*有设备 7 已漫水 2 即将漫水 2 未漫水 3无设备 4 已漫水 1 即将漫水 1 未漫水 2/)
  await asked(POINTS).toMatchObject({ areaid: '990123', isApp: '1', isPro: '1' })
  // One of the eleven has no position.
  await expect.poll(() => cluster()?.textContent).toBe('10')
  // Each state has one symbol however many points share it. The order is that of the groups,
  // because points are drawn group by group.
  expect([...cluster()!.querySelectorAll('img')].map(symbol => symbol.alt)).toEqual(['已漫水', '即将漫水', '未漫水'])
  expect(view()).toMatch(/^7,/)
  cluster()!.click()
  await expect.poll(() => root().querySelectorAll('.map-count').length).toBeGreaterThan(1)
  await button('重置视图').click()
  await expect.poll(view).toBe('7,118.5770,24.8270')

  // With every switch off no marker is left; then a single switch brings back its own group.
  for (const group of top().getByRole('checkbox').all()) await group.click()
  await expect.poll(() => root().querySelector('.map-picture')).toBeNull()
  await top().getByRole('group', { name: '无设备' }).getByRole('checkbox', { name: '已漫水' }).click()
  await expect.element(pin('新湖漫水点 已漫水')).toBeVisible()

  // An unmonitored point has no pin, but the search still finds it and opens its card.
  await find('新塘')
  await expect.element(card('新塘漫水点')).toHaveTextContent('未监测')
})

test('refreshes move neither view nor selection, block no tap and wait for each other; pin and card follow them', async () => {
  const { timer, refresh } = await openMap([point(3), point(3, 6)])
  await find('5号桥')
  await expect.element(pin('5号桥 未漫水')).toHaveAttribute('width', '50')
  await expect.element(card('5号桥')).toHaveTextContent(/液位 \d/)
  await asked(path('getEquipStatus')).toMatchObject({ subId: '5' })
  // Noted after the selection, so that the comparison further down covers the refreshes alone.
  const seen = view()

  // The refresh turns point 5 from dry to flooded. That selects it anew, which clears the old
  // readings and asks for these.
  await answerNext({ path: path('getEquipStatus'), body: ok({ liquid: 9.5, tall: 0 }) })
  const slow = await refresh(ok([point(1)]))
  await reads('刷新中...')
  await top().getByRole('checkbox').last().click()
  // A period passes without an answer: another refresh would overtake this one, and on a slow line none would ever count.
  timer.tick!()
  // Longer than the debounce of 500 ms, so a second request would have gone out by now.
  await new Promise(done => setTimeout(done, 700))
  await slow.release()
  await expect.element(pin('5号桥 已漫水')).toHaveAttribute('src', expect.stringMatching(/icon_msq_jb_m\.png$/))
  // A reading of 0 is shown as 0, and one that the answer leaves out as a dash.
  await expect.element(card('5号桥')).toHaveTextContent(/已漫水.*液位 9.5 m\s*空高 0 m\s*电池电压 - v/)

  await (await refresh(refusal)).release()
  await expect.element(pin('5号桥 已漫水')).toBeVisible()
  // An empty list is a valid answer, unlike the refusal before: the point leaves the map, but its
  // card stays with a note.
  await (await refresh(ok([]))).release()
  await expect.element(card('5号桥')).toHaveTextContent('最近一次刷新未包含此点')
  // The point is back under the same code, so the selection that was kept takes it up again.
  await (await refresh(ok([point(2)]))).release()
  expect(view()).toBe(seen)

  // A tap beside the pins ends the selection, and the pin shrinks from 50 to 30 wide.
  await top().getByRole('region', { name: '地图' }).click({ position: { x: 40, y: 120 } })
  await expect.element(card('5号桥')).not.toBeInTheDocument()
  await expect.element(pin('5号桥 即将漫水')).toHaveAttribute('width', '30')
  await pin('5号桥 即将漫水').click()
  await expect.element(card('5号桥')).toBeVisible()

  await closePages()
  expect([timer.stopped, liveMaps()]).toEqual([true, []])
})

test('the readings of a point that was selected before never reach the card of the next', async () => {
  await openMap([point(3), point(1, 6)])
  await answerNext({ path: path('getEquipStatus'), body: ok({ liquid: 7.77 }) })
  const late = holdNext(path('getEquipStatus'))
  await find('5号桥')
  // Without this wait both selections could fall within the 50 ms of the debounce, and no request
  // for the first point would ever go out.
  await late.asked
  await find('6号桥')
  await expect.element(card('6号桥')).toHaveTextContent('液位 2.36 m')
  await late.release()
  await expect.element(card('6号桥')).toHaveTextContent('液位 2.36 m')
})

test('area and list are chosen; the alarms stay those of the own area, and only their newest answer counts', async () => {
  await openMap()
  await cell('省级点位').click()
  await confirmWheel('否')
  await asked(POINTS).toMatchObject({ isPro: '2' })
  await find('北湾')
  const sheet = await walkAreas('云溪县', '柳湾镇')
  await button('确定', sheet).click()
  await reads('总数 4')
  // No card of the earlier choice is left open over the new area.
  expect(cards().elements()).toEqual([])

  const ALARMS = path('getAlarmList')
  await tab('警报信息').click()
  // The map now shows another area, yet the alarms are asked for with the user's own.
  await asked(ALARMS).toMatchObject({ areaid: '990123', dayType: '1', statusType: '0' })
  await expect.element(card('YM004')).toHaveTextContent(/即将漫水.*电池电压 - v/)
  // The answer for 72 hours is held while the state is changed twice, so it arrives after newer
  // ones.
  const late = holdNext(ALARMS)
  await tab('72小时').click()
  await late.asked
  await button('全部').click()
  await button('即将漫水').click()
  await expect.element(cards().first()).toBeVisible()
  await late.release()
  // The period chosen first still holds in the last request, together with the state chosen after
  // it.
  await asked(ALARMS).toMatchObject({ dayType: '3', statusType: '2' })
  expect(cards().filter({ hasNotText: '即将漫水' }).elements()).toEqual([])

  await answerNext({ path: ALARMS, drop: true })
  await tab('48小时').click()
  await expect.element(button('重试')).toBeVisible()
  await tab('漫水桥信息').click()
  await expect.element(top().getByText('总数 4')).toBeVisible()
})

test('counts that never came are not shown as 0, and without the first answer there is no choice and no timer', async () => {
  // `openMap` can't be used here: it waits for the time of a load and for the timer, and neither
  // comes.
  const timer = takeTimer()
  // When `isShowIsPro` fails, the start of the refreshing ends before the period is asked for. The
  // retry loads the points alone, so the timer stays unset.
  for (const failing of [POINTS, 'rca/submersibleOne/isShowIsPro']) await answerNext({ path: failing, drop: true })
  await openClient('county-1', `${pages}/WaterBridge`)
  await expect.element(button('加载失败，点击重试')).toBeVisible()
  await reads('已漫水 -')
  await button('加载失败，点击重试').click()
  await reads('总数 13')
  expect([timer.tick, cell('省级点位').query()]).toEqual([undefined, null])
})

test('a refresh that fails or hangs is silent, but the points of another choice do not pass for those of the new one', async () => {
  const { timer, refresh } = await openMap([point(3)])
  // The choice is unchanged, so the points already loaded still answer it and no retry is offered.
  await (await refresh(refusal)).release()
  await expect.element(top().getByText('刷新中...')).not.toBeInTheDocument()

  const minutes: (() => void)[] = []
  const start = window.setTimeout.bind(window)
  const spy = vi.spyOn(window, 'setTimeout').mockImplementation(((run: () => void, ms: number) => {
    // Collects the callback of the request's time limit of 60 seconds, so that the test can let
    // the minute pass at once.
    if (ms === 60_000) minutes.push(run)
    return start(run, ms)
  }) as never)
  const before = await timesCalled(POINTS)
  await answerNext({ path: POINTS, delay: 10_000 })
  timer.tick!()
  await expect.poll(() => timesCalled(POINTS)).toBe(before + 1)
  expect(minutes).toHaveLength(1)
  spy.mockRestore()
  minutes[0]()
  await expect.element(top().getByText('刷新中...')).not.toBeInTheDocument()
  // Giving up counts as a failed refresh: the older points of the same choice stay.
  expect(button('加载失败，点击重试').query()).toBeNull()

  // This refresh belongs to the choice before. It is released at the end, when its single point
  // must not replace the two of the new choice.
  const late = await refresh(ok([point(3)]))
  await answerNext({ path: POINTS, drop: true })
  await cell('省级点位').click()
  await confirmWheel('否')
  await expect.element(button('加载失败，点击重试')).toBeVisible()
  await answerNext({ path: POINTS, body: ok([point(1), point(1, 6)]) })
  await button('加载失败，点击重试').click()
  await reads('总数 2')
  await late.release()
  await expect.element(top().getByText('总数 2')).toBeVisible()
  expect(button('加载失败，点击重试').query()).toBeNull()
})

test.each([
  ['the map', { detail: point(1) }, /5号桥\s*已漫水.*液位 - m/],
  ['an alarm', { detail: { ...point(1), statusType: 1 }, fromWarn: true }, /5号桥\s*未监测.*无监测设备/],
])('what the detail of a point leaves out is known from %s', async (_, message, shown) => {
  // The answer names neither flood state nor equipment, so both depend on the message. A point
  // from the map brings them along; an alarm doesn't count as monitored, though this one carries
  // the same fields.
  await answerNext({ path: path('getMapSubDetail'), body: ok({ state: 1 }) })
  await openWith('county-1', `${pages}/WaterBridgeDetail`, { WaterBridgeDetail: message })
  await expect.element(top().getByRole('region', { name: '当前状态' })).toHaveTextContent(shown)
})

test('the shell keeps the outline, navigates and opens the weather; a browser opens that itself', async () => {
  // A browser returns null for a window it blocked, so an object stands for one that opened.
  const opened = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const fetched = vi.spyOn(window, 'fetch')
  onTestFinished(() => [opened, copied, fetched].forEach(spy => spy.mockRestore()))
  // Keeps the query strings of the district requests; other addresses have no second part and are
  // filtered out.
  const outlines = () => fetched.mock.calls.map(([url]) => String(url).split('config/district?')[1]).filter(Boolean)
  await openMap()
  await button('天气').click()
  await button('分享').click()
  await reads('链接已复制成功')
  expect([opened.mock.calls[0][0], copied.mock.calls]).toEqual([settings.map.weatherPage, [[settings.floodMap.shareAddress]]])
  await expect.poll(outlines).toEqual(['key=&keywords=990123&subdistrict=0&extensions=all'])

  const shell = playShell()
  // A stored outline that can't be parsed must be asked for again and overwritten, not block the
  // drawing.
  shell.store[990123] = '{broken'
  await openClient('', `${pages}/WaterBridge`)
  await expect.poll(() => shell.store[990123]).toMatch(/"status":"1".*"polyline"/)
  await closePages()
  await openClient('', `${pages}/WaterBridge`)
  // One read for each opening of the page. The second finds the repaired outline and asks no
  // server.
  await expect.poll(() => shell.told('READ_OBJECT').filter(({ key }) => key === '990123').length).toBe(2)
  await find('云溪漫水点')
  await button('导航').click()
  await button('天气').click()
  expect(shell.told('TO_NAVIGATION')).toEqual([{ lng: 118.547069, lat: 24.819448, title: '云溪漫水点' }])
  expect(shell.told('OPEN_WEB')).toMatchObject([{ url: settings.map.weatherPage }])
  // One request from the browser and one for the broken entry; the last opening added none.
  expect(outlines()).toHaveLength(2)
})

test('an alarm leads to its point, whose live picture plays on a tap and ends under the pictures of its device', async () => {
  await openMap()
  await tab('警报信息').click()
  await card('YM001').click()
  await shows('监测详情')
  for (const action of ['getMapSubDetail', 'getBridgeUrl']) await asked(path(action)).toMatchObject({ id: '1' })
  await expect.element(top().getByRole('region', { name: '当前状态' })).toHaveTextContent(/已漫水.*液位 2.31 m/)
  await expect.element(top().getByRole('region', { name: '警报记录' })).toBeVisible()
  expect(video()).toBeNull()
  await button('播放').click()
  await moves()
  await watches('flood-YM001')

  await cell('历史图片').click()
  await shows('历史图片')
  // No stream may be left running once the pictures cover the detail page.
  await watches()
  await expect.element(button('图片10')).toBeInTheDocument()
  // Pages hold ten pictures, so picture 12 exists only after scrolling to the tenth has loaded the
  // second page.
  button('图片10').element().scrollIntoView()
  await button('图片12').click()
  // The total counts the pictures loaded so far; scrolling may already have brought a third page.
  await expect.element(page.getByText(/^12 \/ [23]0$/)).toBeVisible()
  expect((await calls(path('getPictureHistoryPage')))[1].body).toEqual({ keyWord: 'SW-YM001', pageNo: 2, pageSize: 10 })
})

test('a replay plays the first slot of a day by itself, and goes on through failures and an empty day', async () => {
  const [LIST, ADDRESS] = ['getPlaybackVideoList', 'getPlaybackUrl'].map(action => `road-open/unify/${action}`)
  const slots = ['08', '09'].map(hour =>
    ({ playbackTime: `${hour}时`, channel: 1, file: `f${hour}`, beginTime: `2026-01-01 ${hour}:00:00`, endTime: `2026-01-01 ${hour}:59:59` }))
  const chooseSlot = async (slot: string) => {
    await button('时段').click()
    await confirmWheel(slot)
  }
  await answerNext({ path: LIST, body: ok(slots) })
  await openWith('county-1', `${pages}/WaterBridgeVideoReplay`, { WaterBridgeVideoReplay: { detail: { id: 26010, deviceId: 'SX', name: '上游' } } })
  await moves()
  await asked(LIST).toMatchObject({ deviceId: 'SX', openVideoId: '26010', playbackTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) })
  const first = video()
  await chooseSlot('08时')
  // Choosing the slot that is already playing asks for no new address.
  expect(await timesCalled(ADDRESS)).toBe(1)

  // A refusal and a lost connection have different messages, but after both the choice returns to
  // the slot still playing.
  for (const [failure, text] of [[{ body: refusal }, '获取回放地址失败'], [{ drop: true }, '获取回放地址异常']] as const) {
    await answerNext({ path: ADDRESS, ...failure })
    await chooseSlot('09时')
    await says(text)
    await expect.element(button('时段')).toHaveTextContent('08时')
  }
  // The same element, so the failures didn't interrupt the picture. A successful change below
  // replaces it.
  expect(video()).toBe(first)
  await chooseSlot('09时')
  await expect.poll(video).not.toBe(first)
  await asked(ADDRESS).toMatchObject({ channel: '1', file: 'f09', beginTime: slots[1].beginTime, endTime: slots[1].endTime })
  const second = video()!

  // Meant for the first of the two days below. The second, a month later, gets the usual answer, a
  // day without recordings.
  await answerNext({ path: LIST, body: refusal })
  for (const turn of [[], ['下个月']]) {
    await button('日期').click()
    for (const name of turn) await button(name).click()
    await top().getByRole('button', { name: /-15$/ }).click()
    await button('确定').click()
    if (!turn.length) await says('获取回放列表失败')
  }
  // The opening, the refused day and the empty day.
  await expect.poll(() => timesCalled(LIST)).toBe(3)
  await moves()
  expect([video(), button('时段').element().textContent]).toEqual([second, '09时'])
  await closePages()
  // Pausing alone could leave the browser loading, so the address has to be gone too.
  expect([second.paused, second.getAttribute('src')]).toEqual([true, null])
})

// In the first case both answers wait on the same path: the opening loses its list and the retry
// gets the slot. In the second the list arrives and only the address is lost.
test.each([
  ['getPlaybackVideoList', '获取回放列表异常'],
  ['getPlaybackUrl', '获取回放地址异常'],
])('a replay whose %s gets no answer is not called empty, and can be asked for again', async (action, text) => {
  const slot = { playbackTime: '08时', channel: 1, file: 'f08', beginTime: '2026-01-01 08:00:00', endTime: '2026-01-01 08:59:59' }
  await answerNext({ path: `road-open/unify/${action}`, drop: true })
  await answerNext({ path: 'road-open/unify/getPlaybackVideoList', body: ok([slot]) })
  await openWith('county-1', `${pages}/WaterBridgeVideoReplay`, { WaterBridgeVideoReplay: { detail: { id: 26010, deviceId: 'SX' } } })
  await says(text)
  expect(root().textContent).not.toContain('暂无回放')
  await button('加载失败，点击重试').click()
  await moves()
})
