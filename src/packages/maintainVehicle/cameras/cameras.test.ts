/*
 * Covers the camera pages in a browser: live picture, direction pad, playback and captured
 * pictures. Tests queue or hold backend answers, act on the page as a user would, then compare
 * what is shown with the requests that were sent. `open` supplies the camera list and `watchCalls`
 * counts requests from the moment it is called, so both its place and that of `answerNext` in a
 * test matter. Several tests hold an answer back to check what happens when the user moves on
 * before it arrives.
 */
import dayjs from 'dayjs'
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openPage, openPages } from '@/platform/pages'
import { choice, choose, hasChosen } from '@/testing/choices'
import { answerNext, calls, closePages, holdNext, lastBody, openClient } from '@/testing/client'
import { button, cards, reads, root, says, settled, shows, top } from '@/testing/screen'
import { moves, video, watches } from '@/testing/streams'
import { confirmWheel } from '@/testing/wheels'

const LIST = 'road-open/openVideo/getDevicePage'
const LIVE = 'road-open/openVideo/getDeviceIdUrl'
const CLOSE = 'road-open/unify/closeVideo'
const TURN = 'road-open/unify/getDevicePtz'
const SEGMENTS = 'road-open/unify/getPlaybackVideoList'
const RECORDING = 'road-open/unify/getGbPlaybackUrl'
const SNAP = 'road-open/capture/getCaptureImage'
const CAPTURES = 'road-open/capture/getPage'

/**
 * The second name marks a construction site camera, which the pages opened through `open` are
 * expected to leave out. 离线桥 is listed like the others but can't be played.
 */
const cameras = [{ id: 70001, deviceName: '甲桥' }, { id: 70007, deviceName: '在建项目乙' }, { id: 70002, deviceName: '丙桥' }, { id: 70004, deviceName: '离线桥' }]
/**
 * Checks the icon too, because a success and an error could carry similar words.
 */
const tells = async (text: string, icon: string) => expect((await says(text)).icon).toBe(icon)

async function open(name: string, list: object[] = cameras) {
  // Queued before the client opens, as the page asks for its cameras on its own.
  await answerNext({ path: LIST, body: { code: 200, data: { list } } })
  await openClient('county-1', `/packages/maintainVehicle/pages/${name}?title=公路&menuUrl=111401`)
}

/** Counts from now on. */
async function watchCalls(path: string) {
  const before = (await calls(path)).length
  // Drops the two session parameters, which the expectations don't list. A body is preferred to
  // the query, so ids sent by POST stay numbers while those in a query come back as text.
  return async () => (await calls(path)).slice(before).map(({ query: { authKey, sessionId, ...query }, body }) => body ?? query)
}

describe('the live picture', () => {
  test('plays the first camera of its kind, then a chosen one, and closes only that on leaving', async () => {
    await open('deviceMonitor')
    await hasChosen('摄像头', '甲桥')
    expect(await lastBody(LIST)).toEqual({ pageNo: 1, pageSize: 1000, level: 2, areaid: 990123, isExcel: 2 })
    await moves()
    await watches('camera-70001')
    // Started once the first camera plays, so it covers both the change of camera and the leaving.
    const closed = await watchCalls(CLOSE)
    await choose('摄像头', '丙桥')
    expect(root().textContent).not.toContain('在建项目乙')
    await watches('camera-70002')
    await moves()
    await closePages()
    await watches()
    // One entry proves that changing from 70001 sent no close request; only the camera playing at
    // the end is closed.
    await expect.poll(closed).toEqual([{ openVideoId: '70002' }])
  })

  test('a camera that doesn\'t open gives the choice back to the one that plays', async () => {
    await open('deviceMonitor')
    await watches('camera-70001')
    // Three ways to fail: a camera the backend itself reports as offline, which needs no prepared
    // answer, a refusal with its own message, and a dropped connection, which gets the general
    // text.
    for (const [name, fault, text] of [['离线桥', null, '摄像头已离线'], ['丙桥', { body: { code: 500, msg: '取流失败' } }, '取流失败'], ['丙桥', { drop: true }, '数据加载失败']] as const) {
      if (fault) await answerNext({ path: LIVE, ...fault })
      await choose('摄像头', name)
      await tells(text, 'error')
      await hasChosen('摄像头', '甲桥')
    }
    // After three failed choices the first camera must still be the one watched.
    await watches('camera-70001')
  })

  test('a refused list can be asked for again; without a camera of the kind nothing is sent', async () => {
    await answerNext({ path: LIST, body: { code: 500, msg: '无权限' } })
    // Opened without title or menu number, unlike in `open`; 甲桥, the sole camera in the second
    // answer, is then not of the page's kind.
    await openClient('county-1', '/packages/maintainVehicle/pages/deviceMonitor')
    await tells('无权限', 'error')
    const [snapped, closed] = [await watchCalls(SNAP), await watchCalls(CLOSE)]
    await answerNext({ path: LIST, body: { code: 200, data: { list: [cameras[0]] } } })
    await button('加载失败，点击重试').click()
    await says('数据加载失败')
    await hasChosen('摄像头', '-')
    await button('抓拍').click()
    await closePages()
    // With no camera selected, neither the snapshot button nor leaving the page may send a
    // request.
    expect([await snapped(), await closed()]).toEqual([[], []])
  })

  test('a snapshot tells its outcome, and heads the captured pictures of its kind', async () => {
    await open('deviceMonitor')
    await hasChosen('摄像头', '甲桥')
    // An empty message falls back to a fixed text, and `desc` isn't shown here. A message from the
    // server wins over the fixed text, while a dropped connection reads like a refusal without
    // one.
    const outcomes = [
      [{ body: { code: 200, msg: '' } }, '抓拍成功', 'success'], [{ body: { code: 500, msg: '', desc: '内部' } }, '抓拍失败', 'error'],
      [{ body: { code: 500, msg: '存储已满' } }, '存储已满', 'error'], [{ drop: true }, '抓拍失败', 'error'],
    ] as const
    for (const [answer, text, icon] of outcomes) {
      await answerNext({ path: SNAP, ...answer })
      await button('抓拍').click()
      await tells(text, icon)
    }
    await choose('摄像头', '丙桥')
    await button('抓拍').click()
    await says('抓拍成功')
    await button('抓拍记录').click()
    await shows('抓拍记录')
    await settled()
    // The snapshot just taken must stand first, even though other records exist.
    await expect.element(cards().first()).toHaveTextContent(/99012300001320000002.*抓拍人-/)
    expect(root().textContent).not.toContain('在建项目')
  })

  test('a snapshot on its way keeps nobody, and is told all the same', async () => {
    await open('deviceMonitor')
    // A second page on top of the first gives the back button somewhere to go.
    await openPage('/packages/maintainVehicle/pages/deviceMonitor')
    await moves()
    const snapping = holdNext(SNAP)
    await button('抓拍').click()
    // Waits until the request is really out; going back earlier could mean that nothing was
    // pending.
    await snapping.asked
    await button('返回').click()
    await expect.poll(openPages).toHaveLength(1)
    await snapping.release()
    // The page that asked is gone by now, yet the outcome still has to be told.
    await tells('抓拍成功', 'success')
  })
})

describe('the pad', () => {
  // Offsets count from the pad's centre, as in `directionOf`: positive `dx` is right, positive
  // `dy` is down.
  function touch(type: string, dx = 0, dy = 0) {
    const pad = button('云台方向').element()
    const { x, y, width, height } = pad.getBoundingClientRect()
    pad.dispatchEvent(new PointerEvent(type, { isPrimary: true, clientX: x + width / 2 + dx, clientY: y + height / 2 + dy }))
  }
  // The release lands on the centre, so only the point of the press can decide the direction.
  const tap = (dx: number, dy: number) => [touch('pointerdown', dx, dy), touch('pointerup')]
  const picture = () => button('云台方向').element().querySelector('img')!.src

  test('sends one command a touch, however long it lasts', async () => {
    await open('monitorOperate')
    await shows('公路')
    await watches('camera-70001')
    const sent = await watchCalls(TURN)
    // 30 across outweighs 10 down, so this is right, code 4.
    tap(30, 10)
    await tells('操作成功', 'success')

    await answerNext({ path: TURN, body: { code: 500, desc: '已到极限' } })
    // Here the vertical part is larger and negative, so this is up, code 1.
    touch('pointerdown', 10, -30)
    // Gives Vue one microtask to redraw before the pressed picture is read.
    await Promise.resolve()
    expect(picture()).toContain('icon_kv_sc_up.png')
    await tells('已到极限', 'error')
    // The pad is back at rest once the answer is in, although the pointer is still down.
    expect(picture()).toContain('icon_kv_sc_nor.png')
    touch('pointerup')

    await answerNext({ path: TURN, drop: true })
    touch('pointerdown', -40, 0)
    // A cancelled touch, such as one the browser takes over for scrolling, still counts as one
    // command.
    touch('pointercancel')
    await tells('监控角度调整失败', 'error')
    // Three touches, three commands: the one held down through its answer wasn't repeated.
    expect(await sent()).toEqual([4, 1, 3].map(direction => ({ openVideoId: 70001, direction })))
  })

  test('never turns a camera that isn\'t seen', async () => {
    await open('monitorOperate')
    await watches('camera-70001')
    const sent = await watchCalls(TURN)
    // Keeps the new camera between chosen and opened; the tap made meanwhile must be swallowed.
    const opening = holdNext(LIVE)
    await choose('摄像头', '离线桥')
    tap(0, -30)
    await opening.release()
    await hasChosen('摄像头', '甲桥')
    tap(0, 30)
    await says('操作成功')
    // Only the downward tap arrives, and it goes to the camera that came back after the failed
    // choice.
    expect(await sent()).toEqual([{ openVideoId: 70001, direction: 2 }])
  })
})

describe('playback', () => {
  const segment = (playbackTime: string, hour: string) =>
    ({ playbackTime, channelId: '1', deviceId: 'd', startTime: `2026-03-01 ${hour}:00:00`, endTime: `2026-03-01 ${hour}:59:59` })

  test('plays the day\'s first segment, then a chosen one; a camera keeps the day, a day the camera and its picture', async () => {
    // Both watchers start before the page opens, because it loads the segments and plays the first
    // without being asked.
    const [lists, played] = [await watchCalls(SEGMENTS), await watchCalls(RECORDING)]
    await answerNext({ path: SEGMENTS, body: { code: 200, data: [segment('早', '08'), segment('午', '12')] } })
    await open('monitorBack')
    await hasChosen('时段', '早')
    await moves()
    // Playback has to start at the beginning of the recording, not somewhere inside it.
    expect(video()!.played.start(0)).toBeLessThan(0.5)
    const first = video()
    await choose('时段', '午')
    // Another segment brings a new video element, so comparing elements shows that the picture was
    // replaced.
    await expect.poll(() => video() !== first).toBe(true)
    expect((await played())[1]).toEqual({ channel: '1', deviceId: 'd', beginTime: '2026-03-01 12:00:00', endTime: '2026-03-01 12:59:59' })

    await answerNext({ path: RECORDING, body: { code: 500, desc: '录像已过期' } })
    await choose('时段', '早')
    await tells('录像已过期', 'error')
    // A recording that can't be had clears the choice of segment; otherwise its name would stand
    // beside the picture of another.
    await hasChosen('时段', '-')

    // The fifth exists in every month and lies one press of 下个月 away. Being in the future, the day
    // has no recordings.
    const day = dayjs().add(1, 'month').date(5).format('YYYY-MM-DD')
    await choice('日期').click()
    await button('下个月').click()
    await button(day).click()
    await top().getByRole('dialog').getByRole('button', { name: '确定' }).click()
    // A day without segments is told with the same text as a failed request.
    await says('数据加载失败')
    await hasChosen('时段', '-')
    // The camera is unchanged, so its earlier recording keeps playing while the segments are
    // empty.
    await moves()
    await choose('摄像头', '丙桥')
    await expect.poll(lists).toEqual([
      { openVideoId: '70001', playbackTime: dayjs().format('YYYY-MM-DD') }, { openVideoId: '70001', playbackTime: day }, { openVideoId: '70002', playbackTime: day },
    ])
    // Another camera takes the picture away at once, and this one has nothing to replace it.
    await expect.poll(video).toBeNull()
  })

  test('the segments of one camera never stand under another, and a late address plays nothing', async () => {
    // Holds the address of the first segment, so that it arrives only after the other camera has
    // been chosen.
    const late = holdNext(RECORDING)
    await open('monitorBack')
    await late.asked
    await answerNext({ path: SEGMENTS, drop: true })
    await choose('摄像头', '丙桥')
    await says('数据加载失败')
    await late.release()
    // The late answer belongs to a choice already given up, and must restore neither segment nor
    // picture.
    await hasChosen('时段', '-')
    expect(video()).toBeNull()
    await choice('时段').click()
    await expect.element(page.getByText('暂无可选项')).toBeVisible()
    // Confirming an empty wheel must do no harm; the next choice has to work as usual.
    await confirmWheel()
    await choose('摄像头', '离线桥')
    await tells('设备不在线', 'error')
  })
})

test('captured pictures: a page without a site camera doesn\'t end the list; word and days are sent', async () => {
  const row = (deviceName: string) => ({ deviceName, createTime: '2026-03-01 08:00:00' })
  // A full page of ten road cameras, none of which is kept here, tells the list that the server
  // may have more.
  await answerNext({ path: CAPTURES, body: { code: 200, data: { list: Array.from({ length: 10 }, () => row('甲桥')) } } })
  await answerNext({ path: CAPTURES, body: { code: 200, data: { list: [row('丙桥'), row('在建项目乙')] } } })
  const asked = await watchCalls(CAPTURES)
  // Two holds stop the list between its pages, so the state after a first page without matches can
  // be seen.
  const second = [holdNext(CAPTURES), holdNext(CAPTURES)]
  await openClient('county-1', '/packages/maintainVehicle/pages/deviceCapturePage')
  await second[0].release()
  await second[1].asked
  // Still loading, not empty: no matching row on one page says nothing about the next.
  await reads('加载中...')
  await second[1].release()
  await vi.waitFor(() => expect(cards().elements().map(card => card.textContent)).toEqual(['在建项目乙-行政区划-抓拍人-抓拍时间2026-03-01 08:00:00']))
  const query = { pageNo: 1, pageSize: 10, keyWord: '', areaid: 990123, level: 2, startTime: null, endTime: null }
  // The second page was asked for without scrolling, with the same query apart from its number.
  expect(await asked()).toEqual([query, { ...query, pageNo: 2 }])

  await button('筛选').click()
  await page.getByRole('button', { name: '开始时间' }).click()
  await confirmWheel()
  await top().getByPlaceholder('请输入设备搜索').fill('石塘')
  // Confirming the wheel untouched picks today, sent without dashes. The end stays null, and
  // polling allows for the search being sent a little after the typing.
  await expect.poll(async () => (await asked()).at(-1)).toEqual({ ...query, keyWord: '石塘', startTime: dayjs().format('YYYYMMDD') })
})
