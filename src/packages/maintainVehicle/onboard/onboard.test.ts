import dayjs from 'dayjs'
import { afterEach, describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { choice, choose, hasChosen } from '@/testing/choices'
import { answerNext, calls, closePages, holdNext, openClient } from '@/testing/client'
import { button, said, says } from '@/testing/screen'
import { cutTalks, moves, traffic, video, watches } from '@/testing/streams'
import { confirmWheel } from '@/testing/wheels'

const CAMERAS = 'road-open/openVideo/getDevicePage'
const CLOSE = 'road-open/unify/closeVideo'
const LIVE = 'sky/realTime/startRealtimePlay'
const SPEAK = 'sky/realTime/startSpeak'
const RESOURCES = 'sky/808-1078/Interface/9205'
const BACK = 'sky/back/startBackPlay'

/** The first has two road cameras, the second none. */
const truck = { clientId: '013990123001', deviceInfo: { plateNo: '澜A·6021Y' } }
const sweeper = { clientId: '013990123002', deviceInfo: { plateNo: '澜A·6158H' } }
const open = async (name: string, vehicle: object) => (await openClient('county-1', `/packages/maintainVehicle/pages/${name}`)).emit('senderModel', vehicle)

afterEach(() => vi.restoreAllMocks())

describe('live video', () => {
  test('road cameras come first; one is closed when another opens, or the page is left', async () => {
    const closed = async () => (await calls(CLOSE)).map(({ query }) => query.openVideoId)
    await open('vehicleMonitor', truck)
    await watches('camera-70010')
    await moves()
    expect((await calls(CAMERAS))[0].body).toEqual({ areaid: 990123, level: 2, isExcel: 2, keyWord: '', pageNo: 1, pageSize: 300 })
    for (const [entry, stream] of [['摄像头3', '013990123001-1.flv'], ['摄像头1', 'camera-70010'], ['摄像头2', 'camera-70011']]) {
      expect(await closed()).toEqual([])
      await choose('摄像头', entry)
      await watches(stream)
    }
    await expect.poll(closed).toEqual(['70010'])
    await choose('摄像头', '摄像头4')
    await watches('013990123001-2.flv')
    await moves()
    await closePages()
    await watches()
    await expect.poll(closed).toEqual(['70010', '70011'])
  })

  test('without the camera list the terminal plays; a refused channel gives the choice back', async () => {
    await answerNext({ path: CAMERAS, drop: true })
    await open('vehicleMonitor', truck)
    await watches('013990123001-1.flv')
    expect(said()).toBeUndefined()
    await answerNext({ path: LIVE, body: { code: 500, msg: '通道无信号' } })
    await choose('摄像头', '摄像头3')
    await says('通道无信号')
    await hasChosen('摄像头', '摄像头1')
    await watches('013990123001-1.flv')
  })

  test('a channel chosen before the road cameras are known stays, under its new number', async () => {
    const list = holdNext(CAMERAS)
    await open('vehicleMonitor', truck)
    await choose('摄像头', '摄像头2')
    await list.release()
    await hasChosen('摄像头', '摄像头4')
    await watches('013990123001-2.flv')
  })
})

describe('talkback', () => {
  const isOn = (on: boolean) => expect.element(button('对讲')).toHaveAttribute('aria-pressed', String(on))
  const lastTalk = async () => (await traffic()).talks.at(-1)
  const tracksOf = async (microphone: { mock: { results: { value: unknown }[] } }) =>
    (await Promise.all(microphone.mock.results.map(({ value }) => value as MediaStream))).flatMap(stream => stream.getTracks().map(track => track.readyState))
  function watchSpeaker() {
    const play = vi.spyOn(HTMLMediaElement.prototype, 'play')
    return () => play.mock.contexts.find(element => element instanceof HTMLAudioElement) as HTMLAudioElement | undefined
  }

  test('goes both ways on the channel played last, sends every sample once, and ends with the page', async () => {
    const [microphone, sent, speaker] = [vi.spyOn(navigator.mediaDevices, 'getUserMedia'), vi.spyOn(WebSocket.prototype, 'send'), watchSpeaker()]
    await open('vehicleMonitor', truck)
    await watches('camera-70010')
    await choose('摄像头', '摄像头4')
    await watches('013990123001-2.flv')
    await choose('摄像头', '摄像头2')
    const began = performance.now()
    await button('对讲').click()
    await isOn(true)
    await expect.poll(() => speaker()?.currentTime).toBeGreaterThan(0)
    await expect.poll(async () => (await lastTalk())!.messages).toBeGreaterThan(20)
    await closePages()
    const seconds = (performance.now() - began) / 1000

    await expect.poll(lastTalk).toMatchObject({ name: '013990123001-2', closed: { code: 1000, reason: '主动关闭' } })
    const { bytes } = (await lastTalk())!
    expect(bytes).toBe(sent.mock.calls.reduce((sum, [data]) => sum + (data instanceof ArrayBuffer ? data.byteLength : 0), 0))
    // Two bytes for each of 16,000 samples a second; the recorder pads a little after a stall.
    expect(bytes).toBeGreaterThan(32_000)
    expect(bytes).toBeLessThan((seconds + 1) * 32_000)
    expect([await tracksOf(microphone), speaker()!.paused]).toEqual([['ended'], true])
  })

  test('turns off when it is refused, gets no answer, or loses its line', async () => {
    const microphone = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
    await open('vehicleMonitor', sweeper)
    for (const [fault, text] of [[{ body: { code: 500, msg: '通道占用' } }, '通道占用'], [{ drop: true }, '数据加载失败']] as const) {
      await answerNext({ path: SPEAK, ...fault })
      await button('对讲').click()
      await says(text)
      await isOn(false)
    }
    expect(microphone).not.toHaveBeenCalled()
    await button('对讲').click()
    await expect.poll(lastTalk).toSatisfy(talk => talk?.name === '013990123002-1' && !talk.closed && talk.bytes > 0)
    await cutTalks()
    await isOn(false)
    expect(await tracksOf(microphone)).toEqual(['ended'])
  })

  test('once it is off, neither a late answer nor a late microphone goes on', async () => {
    const getUserMedia = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
    let allow!: () => void
    const allowed = new Promise<void>(done => allow = done)
    const microphone = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(wanted => allowed.then(() => getUserMedia(wanted)))
    await open('vehicleMonitor', sweeper)
    const before = (await traffic()).talks.length
    const late = holdNext(SPEAK)
    await button('对讲').click()
    await late.asked
    await button('对讲').click()
    await late.release()

    await button('对讲').click()
    await vi.waitFor(() => expect(microphone).toHaveBeenCalled())
    await expect.poll(async () => (await traffic()).talks).toHaveLength(before + 1)
    await button('对讲').click()
    allow()
    await expect.poll(() => tracksOf(microphone)).toEqual(['ended'])
    await expect.poll(async () => (await traffic()).talks.slice(before)).toMatchObject([{ bytes: 0, closed: { code: 1000 } }])
  })

  test('without the microphone the crew is still heard', async () => {
    vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException('Permission denied', 'NotAllowedError'))
    const speaker = watchSpeaker()
    await open('vehicleMonitor', sweeper)
    await button('对讲').click()
    await says('无法录音')
    await expect.poll(() => speaker()?.currentTime).toBeGreaterThan(0)
    await isOn(true)
  })
})

describe('recordings', () => {
  const items = [['08:00:00', '08:30:00'], ['09:00:00', '09:10:05']].map(([from, to]) => ({ startTime: `2026-03-01 ${from}`, endTime: `2026-03-01 ${to}` }))
  const lists = (data: object[]) => answerNext({ path: RESOURCES, body: { code: 200, data: { items: data } } })
  const played = async () => {
    const { channelNo, startTime, endTime } = (await calls(BACK)).at(-1)?.query ?? {}
    return [channelNo, startTime, endTime].join(' ')
  }

  test('the day\'s first plays; range, camera and speed are chosen without asking for the day again', async () => {
    await lists(items)
    await open('videoPlayback', truck)
    await hasChosen('时段', '08:00:00 - 08:30:00')
    await moves()
    await choose('速度', '2.5倍数')
    await hasChosen('速度', '2.5倍数')
    expect(video()!.playbackRate).toBe(2.5)
    await choose('时段', '09:00:00 - 09:10:05')
    await expect.poll(played).toBe('1 260301090000 260301091005')
    await choose('摄像头', '摄像头3')
    await expect.poll(played).toBe('3 260301090000 260301091005')
    await expect.element(page.getByLabelText('视频', { exact: true })).toHaveAttribute('aria-busy', 'false')
    await moves()
    expect([video()!.playbackRate, video()!.muted]).toEqual([2.5, true])

    const day = dayjs().format('YYMMDD')
    expect((await calls(RESOURCES)).map(({ body }) => body)).toEqual([{
      channelNo: 1, clientId: truck.clientId, startTime: `${day}000000`, endTime: `${day}235959`, mediaType: 0, storageType: 0, streamType: 1, warnBit1: 0, warnBit2: 0,
    }])
  })

  test('no recording is seen under the name of one that was refused', async () => {
    const isSeen = (seen: boolean) => expect.poll(() => !!video()).toBe(seen)
    await lists(items)
    await open('videoPlayback', truck)
    await moves()
    for (const [label, choices] of [['摄像头', ['摄像头3', '摄像头1']], ['时段', ['09:00:00 - 09:10:05', '08:00:00 - 08:30:00']]] as const) {
      await answerNext({ path: BACK, body: { code: 500, msg: '通道无录像' } })
      await choose(label, choices[0])
      await says('通道无录像')
      await hasChosen(label, choices[0])
      await isSeen(false)
      await choose(label, choices[1])
      await isSeen(true)
    }
    await lists([])
    await choose('日期')
    await says('暂无数据')
    await isSeen(false)
  })

  test('the ranges outlast a failed query of the same day, but not another day', async () => {
    await lists(items)
    await open('videoPlayback', truck)
    await moves()
    await answerNext({ path: RESOURCES, body: { code: 500, msg: '终端忙' } })
    await choose('日期')
    await says('终端忙')
    await hasChosen('时段', '08:00:00 - 08:30:00')

    await answerNext({ path: RESOURCES, drop: true })
    await choose('日期', `${dayjs().year() - 1}年`)
    await says('数据加载失败')
    await hasChosen('时段', '00:00:00 - 23:59:59')
    const asked = (await calls(BACK)).length
    await choose('摄像头', '摄像头2')
    await choice('时段').click()
    await expect.element(page.getByText('暂无可选项')).toBeVisible()
    await confirmWheel()
    await choose('日期')
    await says('暂无数据')
    expect(await calls(BACK)).toHaveLength(asked)
  })
})
