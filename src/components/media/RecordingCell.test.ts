/*
 * Records through the cell in both of its ways: with the microphone of the browser in the mode
 * `manual`, and through the native shell in `androidh5`. `show` mounts the cell on a page with the
 * first mode, and tests for the shell change it afterwards. The microphone and the shell are
 * replaced by versions that answer when the test says so, which makes it possible to tap, save or
 * leave while an answer is still on its way. What counts in the end is the list of recordings and
 * whether the tracks of the microphone have ended.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { reactive } from 'vue'
import { useApplication } from '@/core/session'
import { getNativeBridge } from '@/core/shell'
import { goBack, openPage } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { longPress } from '@/testing/longPress'
import { says } from '@/testing/messages'
import { speak } from '@/testing/microphone'
import { openRecorder } from './recorder'
import RecordingCell from './RecordingCell.vue'

type Cell = InstanceType<typeof RecordingCell>
const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * One button whose name changes with its state; the pattern finds it in each of the three.
 */
const control = () => page.getByRole('button', { name: /开始录音|准备中|结束录音/ })

async function show(given: Record<string, unknown> = {}) {
  let cell!: Cell
  // Vue calls the ref with null when the cell goes. Keeping the last instance lets a test call
  // `finish` after the page has closed. The props are reactive, so a change to them later reaches
  // the mounted cell.
  const props = reactive<Record<string, any>>({ ref: (instance: Cell) => { cell = instance ?? cell }, ...given })
  const path = `/test/recordings/${Math.random()}`
  const load = async () => ({ default: RecordingCell })
  await openClient('county-3', '/test/first', [{ path: '/test/first', title: '首页', load: async () => ({ default: { render: () => '' } }) }, { path, title: '录音', load, props }])
  // Set before the page opens, so the cell is mounted in this mode.
  useApplication().mode = 'manual'
  await openPage(path)
  return { props, cell }
}

afterEach(() => {
  vi.restoreAllMocks()
})

test('the recorder is fetched before the first tap, but not where the shell records or nothing can be recorded', async () => {
  // These entries stay once a script has been loaded, so the check for "not fetched" has to come
  // before anything that records with the microphone.
  const fetched = () => performance.getEntriesByType('resource').some(({ name }) => name.includes('recorder-core'))
  const { props } = await show({ onlyPreview: true })
  useApplication().mode = 'androidh5'
  props.onlyPreview = false
  await expect.element(button('开始录音')).toBeVisible()
  // Nothing signals that a fetch did not happen, so time is given in which it would have.
  await new Promise(done => setTimeout(done, 2500))
  expect(fetched()).toBe(false)

  props.onlyPreview = true
  await expect.element(control()).not.toBeInTheDocument()
  useApplication().mode = 'manual'
  props.onlyPreview = false
  await expect.poll(fetched).toBe(true)
})

test('records with the microphone, plays, and hands over what was recorded', async () => {
  const { cell, props } = await show({ medias: ['/old.mp3'] })
  await expect.element(button('播放录音1')).toHaveTextContent('00:04')
  await speak()
  await control().click()
  await says('录音成功')
  await expect.element(button('播放录音2')).toHaveTextContent(/00:0[1-9]/)

  // Only the new recording is handed over with its content; the old one stays an address and is
  // told by `getAudioURLs`.
  const [upload] = cell.getAudioMedias()
  expect(upload.fileName).toMatch(/^[\w-]+\.mp3$/)
  expect(upload.filePath).toBe(`/${upload.fileName}`)
  const bytes = Uint8Array.from(atob(upload.base64Code!), sign => sign.charCodeAt(0))
  // Decoding proves that the bytes are a sound that can be played, and not only named so.
  const { duration } = await new AudioContext().decodeAudioData(bytes.buffer)
  expect(duration).toBeGreaterThan(1)
  expect(cell.getAudioURLs()).toBe('/old.mp3')

  // Drawn anew with an equal list, the new note stays.
  props.medias = ['/old.mp3']
  await button('播放录音1').click()
  await expect.element(button('停止录音1')).toBeVisible()
  await button('播放录音2').click()
  await expect.element(button('停止录音2')).toBeVisible()
  // Starting the second has stopped the first, which shows its full length again.
  await expect.element(button('播放录音1')).toHaveTextContent('00:04')

  // One old and one new recording reach the limit of 2 that holds without `maxNum`.
  await control().click()
  await says('录音最多2条')
  await expect.element(button('开始录音')).toBeVisible()
})

test('a long press asks to remove a recording and does not play it', async () => {
  const { cell } = await show({ medias: ['/a.mp3', '/b.mp3'] })
  await longPress(button('播放录音1'))
  await page.getByText('取消', { exact: true }).click()
  await expect.element(button('播放录音2')).toBeVisible()
  // After the first removal /b.mp3 moves up to place 1, so the same button is pressed again. An
  // empty list gives null, not an empty string.
  for (const left of ['/b.mp3', null]) {
    await longPress(button('播放录音1'))
    await page.getByText('删除', { exact: true }).click()
    await expect.poll(() => cell.getAudioURLs()).toBe(left)
  }
  expect(document.querySelector('[aria-label^="停止"]')).toBeNull()
})

test('a refused microphone, or a tap while it opens, leaves nothing recording', async () => {
  const { cell } = await show()
  const media = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException('no', 'NotAllowedError'))
  await control().click()
  await says('无法录音')
  await expect.element(button('开始录音')).toBeVisible()

  media.mockRestore()
  // Taken after the mock is gone, and bound because the browser refuses the call without its
  // owner.
  const real = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
  const streams: MediaStream[] = []
  let allow = () => {}
  // Each opening waits for its own `allow`, so the test decides when the microphone is granted.
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async (wish) => {
    await new Promise<void>(done => allow = done)
    streams.push(await real(wish))
    return streams.at(-1)!
  })
  await control().click()
  await expect.element(button('准备中...')).toBeVisible()
  // The tap calls the recording off while the microphone is still being opened. The stream that
  // comes afterwards has no use, and its track must be ended or the microphone stays on.
  await control().click()
  allow()
  await expect.poll(() => streams[0]?.getTracks()[0].readyState).toBe('ended')
  await expect.element(button('开始录音')).toBeVisible()

  // Who saves in that moment may have spoken already.
  await control().click()
  await expect.element(button('准备中...')).toBeVisible()
  await expect(cell.finish()).rejects.toThrow('录音')
  await says('录音失败')
  // `allow` is replaced only when the microphone is asked for, so it is called again until the
  // second stream is there; calling an old one twice does nothing.
  await vi.waitFor(() => { allow(); expect(streams).toHaveLength(2) })
  await expect.poll(() => streams[1].getTracks()[0].readyState).toBe('ended')
  // The failure was told once and does not stick: with nothing under way, `finish` goes through.
  await cell.finish()

  // The microphone closes with the page.
  await control().click()
  await vi.waitFor(() => { allow(); expect(streams).toHaveLength(3) })
  await expect.element(button('结束录音')).toBeVisible()
  await goBack()
  await expect.poll(() => streams[2].getTracks()[0].readyState).toBe('ended')
  // A save that goes on without the page must not take this for a form without a recording.
  await expect(cell.finish()).rejects.toThrow('录音')
})

test('the shell records in its modes', async () => {
  const { cell } = await show({ maxNum: 5 })
  useApplication().mode = 'androidh5'
  const answers: Record<string, unknown> = {}
  const asked: string[] = []
  // While this is null the shell answers at once; otherwise the next answer is kept here for the
  // test to give.
  let late: (() => void) | null = null
  vi.spyOn(getNativeBridge(), 'callFuncAsync').mockImplementation((text, callback) => {
    const { type } = JSON.parse(text)
    asked.push(type)
    const answer = () => callback(JSON.stringify(answers[type]))
    if (late) late = answer
    else answer()
  })

  // An answer without data is a plain failure, one with an error points to the permission.
  for (const [answer, message] of [[{}, '录音失败'], [{ data: { error: 'x' } }, '无法录音，请检查权限']] as const) {
    answers.START_RECORDING = answer
    await control().click()
    await says(message)
    await expect.element(button('开始录音')).toBeVisible()
  }

  answers.START_RECORDING = { data: {} }
  // A sound without content counts as a failure and must not join the list.
  answers.END_RECORDING = { data: { base64Code: '' } }
  await control().click()
  await control().click()
  await says('录音失败')
  expect(cell.getAudioMedias()).toEqual([])

  // The length comes in milliseconds, 5300 being shown as 00:05, and the upload carries the
  // content without its "data:" head.
  answers.END_RECORDING = { data: { base64Code: `data:audio/mp3;base64,${btoa('sound')}`, duration: 5300 } }
  await control().click()
  await control().click()
  await expect.element(button('播放录音1')).toHaveTextContent('00:05')
  expect(cell.getAudioMedias()).toMatchObject([{ base64Code: btoa('sound') }])

  // Ended before the shell had begun: it is told to stop, and nothing joins the list.
  late = () => {}
  asked.length = 0
  await control().click()
  await control().click()
  const begin = late
  // Cleared before the start is answered, so that the order to stop gets its answer at once.
  late = null
  begin()
  await expect.poll(() => asked).toEqual(['START_RECORDING', 'END_RECORDING'])
  expect(cell.getAudioMedias()).toHaveLength(1)
})

test('no recording is begun when the one before, still on its way, fills the list', async () => {
  const { cell } = await show({ maxNum: 1 })
  useApplication().mode = 'androidh5'
  let hand = () => {}
  vi.spyOn(getNativeBridge(), 'callFuncAsync').mockImplementation((text, callback) => {
    if (JSON.parse(text).type === 'START_RECORDING') callback('{"data":{}}')
    else hand = () => callback(JSON.stringify({ data: { base64Code: `data:audio/mp3;base64,${btoa('sound')}`, duration: 1000 } }))
  })
  // Clicks the element directly. The taps below then follow each other without a pause, which a
  // click of the locator, being awaited, would not allow.
  const tap = () => (control().element() as HTMLElement).click()
  tap()
  await expect.element(button('结束录音')).toBeVisible()
  tap()
  // Asks for a new recording while the sound of the first is not yet handed over. Once it arrives
  // the list holds 1 of 1, so the new one has to be refused.
  tap()
  hand()
  await says('录音最多1条')
  await expect.element(button('开始录音')).toBeVisible()
  expect(cell.getAudioMedias()).toHaveLength(1)
})

test('the recorder hands out the sound while it runs', async () => {
  const heard = vi.fn()
  const recorder = await openRecorder({ heard })
  recorder.start()
  // Several calls before `close` show that the sound comes in the course of the recording and not
  // at its end.
  await vi.waitFor(() => expect(heard.mock.calls.length).toBeGreaterThan(2))
  recorder.close()
  const [blocks, power, sampleRate] = heard.mock.calls.at(-1)!
  expect(blocks.at(-1)).toBeInstanceOf(Int16Array)
  expect(power).toBeGreaterThanOrEqual(0)
  expect(sampleRate).toBeGreaterThanOrEqual(16000)
})
