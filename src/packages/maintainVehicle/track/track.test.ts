/*
 * Plays tracks on the real page while the test holds the clock: `open` replaces the page's
 * interval, so the car moves only when `tick` is called. What the user sees is then read from the
 * marker, the progress bar and the buttons, and the track requests show when a press fetches and
 * when it reuses the loaded track. Screen checks poll, because the page redraws after the state
 * has changed.
 */
import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'
import { liveMaps } from '@/platform/map'
import { topPage } from '@/platform/pages'
import { choose, hasChosen } from '@/testing/choices'
import { answerNext, calls, lastBody, openClient } from '@/testing/client'
import { barButtons, button, reads, root, says, top } from '@/testing/screen'

const TRACK = 'sky/808-1078/Interface/getHistoricalTrack'
/** East, on the spot, north, west. */
const corner = [[118.5, 24.8], [118.501, 24.8], [118.501, 24.8], [118.501, 24.801], [118.5, 24.801]]
  .map(([longitude, latitude]) => ({ longitude, latitude }))
const answers = (data: unknown) => answerNext({ path: TRACK, body: { code: 200, data } })
const car = () => (liveMaps()[0].map as any).getAllOverlays('marker')[0]

/** The page, with a timer that the test lets tick. */
async function open() {
  const opened = await openClient('county-1', '/packages/maintainVehicle/pages/trackPlayback')
  opened.emit('senderModel', { clientId: '013990123001', latitude: 24.7, longitude: 118.4 })
  await expect.element(top().getByAltText('车辆位置')).toBeVisible()
  const timers = new Set<{ tick: () => void; ms: number }>()
  // Replaced only now, when the top page is the one just opened. Stopping a timer takes it out of
  // the set, so the set holds just those that run.
  vi.spyOn(topPage()!, 'interval').mockImplementation((tick, ms) => {
    const timer = { tick, ms }
    timers.add(timer)
    return () => void timers.delete(timer)
  })
  // `runs()` without numbers expects that no timer is left.
  return { runs: (...ms: number[]) => expect.poll(() => [...timers].map(timer => timer.ms)).toEqual(ms), tick: () => timers.forEach(timer => timer.tick()) }
}
/**
 * The marker turns clockwise while the player counts from east towards north, so north is 90 there
 * and 270 here.
 */
const stands = (longitude: number, latitude: number, turned: number) =>
  expect.poll(() => [car().getPosition().lng, car().getPosition().lat, Math.round(car().getAngle())]).toEqual([longitude, latitude, turned])
const progress = (text: string) => expect.poll(() => top().getByRole('progressbar').element().textContent).toBe(text)

test('the car sits on its track and faces where it drives; pause, speed and the end', async () => {
  const { runs, tick } = await open()
  await stands(118.4, 24.7, 270)
  await answers(corner)
  await button('播放').click()
  await runs(500)
  await stands(118.5, 24.8, 0)
  await progress('0%')

  // Point 2 lies on point 1 and has no angle of its own, so the car keeps facing east.
  for (const [at, turned] of [[1, 0], [2, 0], [3, 270]]) {
    tick()
    await stands(corner[at].longitude, corner[at].latitude, turned)
  }
  await progress('75.00%')
  // The map follows the car: the centres of picture and map may differ by less than 3 pixels.
  const [picture, map] = [top().getByAltText('车辆位置').element(), root().querySelector('[aria-label=地图]')!].map(part => part.getBoundingClientRect())
  expect(Math.hypot(picture.x + picture.width / 2 - map.x - map.width / 2, picture.y + picture.height / 2 - map.y - map.height / 2)).toBeLessThan(3)

  await button('暂停').click()
  await runs()
  expect(barButtons()).toEqual(['继续', '重播'])
  // Choosing a speed while paused also resumes the playback, now every 500 / 2 = 250 ms.
  await choose('速度', '2x')
  await runs(250)
  tick()
  await stands(118.5, 24.801, 180)
  await progress('100.00%')
  // The car already stands on the last point; it takes one more tick to end the playback.
  tick()
  await says('回放结束')
  await runs()
  expect(barButtons()).toEqual(['播放'])

  const asked = (await calls(TRACK)).length
  await button('播放').click()
  // "0.00%" rather than "0%", because the same track is replayed and counts as moved already.
  await progress('0.00%')
  await button('暂停').click()
  await button('重播').click()
  await runs(250)
  expect(barButtons()).toEqual(['暂停', '重播'])
  expect(await calls(TRACK)).toHaveLength(asked)
})

test('another day is fetched with the next press, while the old playback goes on', async () => {
  const { runs, tick } = await open()
  await expect.element(top().getByText('后一天')).not.toBeVisible()
  await answers(corner)
  await button('播放').click()
  await runs(500)
  await button('前一天').click()
  const day = dayjs().subtract(1, 'day').format('YYYY-MM-DD')
  await hasChosen('结束时间', `${day} 23:59:59`)
  // The new day is only chosen, not fetched, so the old track advances to 1 of 4 steps.
  tick()
  await progress('25.00%')

  await choose('开始时间', '1时')
  await choose('结束时间', '58分')
  await button('重播').click()
  // Back to the bare "0%", which shows that a new track was taken.
  await progress('0%')
  expect(await lastBody(TRACK)).toEqual({ clientId: '013990123001', startTime: `${day} 01:00:00`, endTime: `${day} 23:58:59` })
  await button('后一天').click()
  await hasChosen('开始时间', `${dayjs().format('YYYY-MM-DD')} 01:00:00`)
})

test('a refused, a lost and an empty track, and a range over two days', async () => {
  const { runs, tick } = await open()
  await answerNext({ path: TRACK, body: { code: 500, msg: '终端不存在' } })
  await button('播放').click()
  await says('终端不存在')
  await answerNext({ path: TRACK, drop: true })
  await button('播放').click()
  await says('数据加载失败')
  await answers([])
  await button('播放').click()
  await says('暂无轨迹数据')
  await runs()
  await button('播放').click()
  await runs(500)
  // The playback ends on its first tick without a move. Progress stays at the fixed "0%", so a
  // track of one point never divides 0 by 0.
  tick()
  await says('回放结束')
  await reads('0%')

  const asked = (await calls(TRACK)).length
  // Start and end now lie on different days, which is refused before a request is sent.
  await choose('开始时间', `${dayjs().year() - 1}年`)
  await button('播放').click()
  await says('请不要跨天查询轨迹')
  expect(await calls(TRACK)).toHaveLength(asked)
})
