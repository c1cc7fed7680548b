/*
 * Plays files and camera streams through `VideoView` in a real browser, and tests separately the
 * rule that reads the address and the clock that evens out the times of a stream. The tests of the
 * view wait for the state of the `video` element. Whether a line was opened or closed is seen from
 * the server's `traffic` or from a spy on `fetch`. The clock needs no player: times or bytes go
 * in, and what comes out is compared. Spies on the browser are taken back when their test ends,
 * since the tests share one window.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { cdp, page } from 'vitest/browser'
import { h, nextTick } from 'vue'
import { settings } from '@/settings'
import { mountOnPage } from '@/testing/mountOnPage'
import { streams, traffic } from '@/testing/streams'
import { flvClock, steadyTimes } from './flvClock'
import KvVideoThumbnail from './KvVideoThumbnail.vue'
import { streamKind } from './stream'
import VideoView from './VideoView.vue'

const files = `${settings.backend}files`
/**
 * Looked up at each call, so it finds the element of the moment; keep the result if it is needed
 * after an unmount.
 */
const video = () => document.querySelector('video')!

test('the address tells how a stream is decoded', () => {
  // Only the path counts, whatever its case: "1.FLV?token=x.m3u8" is FLV, while "play?file=x.flv"
  // is left to the browser. A socket without an ending is taken for FLV.
  for (const [address, kind] of [
    ['https://a/live/1.FLV?token=x.m3u8', 'flv'], ['wss://a/live/1', 'flv'], ['http://a/1.m3u8?t=1', 'hls'], ['http://a/1.live.ts', 'mpegts'],
    ['/road.mp4', 'native'], ['blob:http://a/1', 'native'], ['http://a/play?file=x.flv', 'native'],
  ] as const) expect(streamKind(address), address).toBe(kind)
  // Told that it is a live stream, an address without an ending becomes FLV; an ending that is
  // known still decides.
  for (const [address, kind] of [['http://a/live/1', 'flv'], ['http://a/1.m3u8', 'hls'], ['http://a/1.mp4?t=1', 'native']] as const) {
    expect(streamKind(address, 'live'), address).toBe(kind)
  }
})

test('a live picture without an ending goes on beyond its clip, and its line closes with the view', async () => {
  const { unmount } = mountOnPage(VideoView, { src: `${streams}live/camera-1`, stream: 'live', muted: true, autoplay: true })
  await vi.waitFor(() => expect(video().currentTime).toBeGreaterThan(3))
  // A second wait has a time limit of its own, so the first seconds don't use up the time for the
  // rest.
  await vi.waitFor(() => expect(video().currentTime).toBeGreaterThan(6.5))
  expect((await traffic()).watched).toEqual(['camera-1'])
  unmount()
  await expect.poll(async () => (await traffic()).watched).toEqual([])
})

test('a live picture goes on when the clock of its camera is set back', async () => {
  const { unmount } = mountOnPage(VideoView, { src: `${streams}live/camera-1?leap=-3600000`, stream: 'live', muted: true, autoplay: true })
  await vi.waitFor(() => expect(video().currentTime).toBeGreaterThan(8))
  // Frames are counted as well, because a time that runs on does not prove that new pictures are
  // drawn.
  const seen = () => video().getVideoPlaybackQuality().totalVideoFrames
  const before = seen()
  await expect.poll(seen).toBeGreaterThan(before + 5)
  unmount()
})

/**
 * The type numbers that FLV gives to its pieces of sound and of picture.
 */
const [SOUND, PICTURE] = [8, 9]
// Pictures and pieces of sound take turns.
test.each([
  ['that is steady', [7_200_000, 7_199_900, 7_200_040, 7_199_940], [7_200_000, 7_199_900, 7_200_040, 7_199_940]],
  ['set back', [7_200_000, 7_199_990, 3_600_040, 3_600_030, 3_600_080], [7_200_000, 7_199_990, 7_200_040, 7_200_030, 7_200_080]],
  ['set ahead', [5000, 4990, 86_405_040, 86_405_030, 86_405_080], [5000, 4990, 5040, 5030, 5080]],
  ['set ahead for the picture alone', [5000, 4990, 3_605_040, 5030, 3_605_080, 5070], [5000, 4990, 5040, 5030, 5080, 5070]],
  ['that the sound alone has, beside a picture from 0 on', [0, 7_200_000, 40, 7_200_020], [0, 40, 40, 60]],
  ['that stumbles', [5000, 4990, 4995, 5030, 5080], [5000, 4990, 5000, 5030, 5080]],
  ['of a picture that misses ten seconds', [5000, 4990, 15_000, 5030, 15_040], [5000, 4990, 15_000, 5030, 15_040]],
])('the times of a live stream go on with a clock %s', (_, given, steady) => {
  // Remembers the times before, so each case needs a new one. Set back: after the picture at
  // 7,200,000 comes 3,600,040, which becomes 7,200,040. The same shift of 3,600,000 then turns the
  // sound at 3,600,030 into 7,200,030. A gap of ten seconds in the picture alone is no leap and
  // stays.
  const timeOf = steadyTimes()
  expect(given.map((time, at) => timeOf(at % 2 ? SOUND : PICTURE, time))).toEqual(steady)
})

test.each([
  ['AAC', SOUND, [0xAF, 0], [0xAF, 1]],
  ['Opus', SOUND, [0x90, 0x4F], [0x91, 0x4F]],
  ['H.264', PICTURE, [0x17, 0], [0x27, 1]],
  ['H.265', PICTURE, [0x90, 0x68], [0xA1, 0x68]],
  ['H.265 without an offset', PICTURE, [0x90, 0x68], [0xA3, 0x68]],
])('the settings of %s keep their time, while the frames go on when the clock leaps', (_, track, settings, frame) => {
  const pieces = [[0, settings], [5000, frame], [0, settings], [86_400_000, frame], [0, settings], [86_400_040, frame]] as const
  // One FLV piece: type, length in three bytes, the lower 24 bits of the time, its upper 8 bits,
  // three bytes of stream number, two of content and four for the size of the piece before, 17 in
  // all. 86,400,000 does not fit into 24 bits, so the upper byte is needed. The array cuts each
  // number down to its lowest byte.
  const bytes = pieces.flatMap(([time, content]) => [track, 0, 0, 2, time >> 16, time >> 8, time, time >> 24, 0, 0, 0, ...content, 0, 0, 0, 0])
  const passed = new DataView(flvClock().read(new Uint8Array([0x46, ...Array(12).fill(0), ...bytes])).buffer)
  // Skips the 13 bytes at the start and the type and length of each piece, then drops the fourth
  // byte read. The frame that leaps to 86,400,000 must follow 5000 at 5040, while the settings
  // stay at 0.
  expect(pieces.map((_, at) => passed.getUint32(13 + 17 * at + 4) >>> 8)).toEqual([0, 5000, 0, 5040, 0, 5080])
})

test('a steady stream reaches the player as it is, however it was cut', async () => {
  const file = new Uint8Array(await (await fetch(`${files}/drive.flv`)).arrayBuffer())
  const pieces = [13]
  // Collects where each piece begins, and the end of the file. The mask removes the type and
  // leaves the length; 15 is the head of 11 bytes and the 4 after the content. A length of 2 leads
  // 17 bytes on.
  for (let at = 13; at < file.length; pieces.push(at)) at += 15 + (new DataView(file.buffer, at).getUint32(0) & 0xFFFFFF)
  // Some cameras repeat what comes before the first frame, with the times that it had.
  const middle = pieces[pieces.length >> 1]
  // Cut at the start of a piece, and the first three pieces are put in once more.
  const stream = new Uint8Array([...file.slice(0, middle), ...file.slice(pieces[0], pieces[3]), ...file.slice(middle)])
  const clock = flvClock()
  const passed: number[] = []
  // Seven bytes are fewer than a head of eleven, so each head arrives in parts and the clock has
  // to carry them over.
  for (let at = 0; at < stream.length; at += 7) passed.push(...clock.read(stream.slice(at, at + 7)))
  expect(passed.every((byte, at) => byte === stream[at])).toBe(true)
  // No byte may be held back at the end, and the repeated beginning must not add to the six
  // seconds.
  expect([stream.length - passed.length, Math.round(clock.seconds())]).toEqual([0, 6])
})

test('a recording that arrives at once is played from its beginning, without a leap', async () => {
  mountOnPage(VideoView, { src: `${streams}recording/camera-2`, stream: 'recording', muted: true, autoplay: true })
  await vi.waitFor(() => expect(video().buffered.end(0)).toBeGreaterThan(60))
  await vi.waitFor(() => expect(video().currentTime).toBeGreaterThan(0.5))
  // One range played from the start means that nothing was skipped. With more than 60 seconds
  // buffered, a view that chased the end as for a live stream would be past 40.
  expect([video().played.length, video().played.start(0) < 0.5, video().currentTime < 40]).toEqual([1, true, true])
})

/** Lines that are opened to an address, from now on. */
function watchLines() {
  // The spy lets the calls through, so lines are really opened while they are counted.
  const opened = vi.spyOn(window, 'fetch')
  onTestFinished(() => opened.mockRestore())
  return (address: string) => opened.mock.calls.filter(([url]) => url === address).length
}

// The terminals of vehicles send a sound that no browser plays, the cameras by the water announce one that never comes.
test.each(['live', 'recording'] as const)('a %s stream is seen whatever its sound, and heard if that can be played', async (stream) => {
  const lines = watchLines()
  const failed = vi.fn()
  // Name, lines opened, and whether sound is decoded. Two lines mean that the stream was opened
  // again without its sound.
  const views = [['camera-1', 1, true], ['013990123001-1', 2, false], ['flood-1', 2, false]] as const
  const { unmount } = mountOnPage({ render: () => views.map(([name]) => h(VideoView, { id: name, src: `${streams}${stream}/${name}`, stream, autoplay: true, onError: failed })) })
  // A counter that Chromium adds to the element and the standard types don't know.
  type Seen = HTMLVideoElement & { webkitAudioDecodedByteCount: number }
  const videos = views.map(([name]) => document.getElementById(name)!.querySelector('video') as Seen)
  await vi.waitFor(() => expect(videos.every(({ currentTime }) => currentTime > 0.5)).toBe(true))
  expect(views.map(([name], at) => [name, lines(`${streams}${stream}/${name}`), videos[at].webkitAudioDecodedByteCount > 0])).toEqual(views)
  // The first attempt without success is a matter of the player and must not reach the page as an
  // error.
  expect(failed).not.toHaveBeenCalled()
  // Each camera is watched once, so the line of the first attempt has been closed.
  if (stream === 'live') await expect.poll(async () => (await traffic()).watched.sort()).toEqual(views.map(([name]) => name).sort())
  unmount()
})

test('a picture that takes long on a slow line is waited for', async () => {
  const address = `${streams}recording/camera-1`
  // Fetched before the spy is set, so this request is neither counted nor replaced.
  const bytes = new Uint8Array(await (await fetch(address)).arrayBuffer())
  const lines = watchLines()
  // The 15 seconds are longer than both limits of `PATIENCE` in demuxed.ts, 5 and 12. The test
  // therefore fails if patience is measured by the clock on the wall and not by what has arrived.
  const [began, FIRST_PICTURE, SLOW] = [performance.now(), 6400, 15_000]
  vi.mocked(window.fetch).mockImplementation(async () => new Response(new ReadableStream({
    async start(line) {
      let sent = 0
      // The old value of `sent` is read as the start before the new one is stored, so the slices
      // join without a gap.
      const send = (end: number) => line.enqueue(bytes.slice(sent, sent = end))
      for (let passed = 0; passed < SLOW; passed = performance.now() - began) {
        // Spreads the first 6400 bytes evenly over the time: after 7.5 seconds 3200 have been
        // sent.
        send(Math.ceil(passed / SLOW * FIRST_PICTURE))
        await new Promise(done => setTimeout(done, 100))
      }
      send(bytes.length)
    },
  })))
  mountOnPage(VideoView, { src: address, stream: 'live', autoplay: true })
  await expect.poll(() => video().currentTime, { timeout: 3 * SLOW }).toBeGreaterThan(0)
  // The picture came only after the slow part, and over the first line: it was not opened again in
  // between.
  expect([performance.now() - began > SLOW, lines(address)]).toEqual([true, 1])
})

test('a stream that stalls is hung up when it is left', async () => {
  const address = `${streams}recording/camera-1`
  const bytes = new Uint8Array(await (await fetch(address)).arrayBuffer())
  watchLines()
  // Sends a part and neither closes nor goes on, so a read waits until the line is aborted.
  vi.mocked(window.fetch).mockImplementation(async () => new Response(new ReadableStream({ start: line => line.enqueue(bytes.slice(0, 50_000)) })))
  const { props } = mountOnPage(VideoView, { src: address, stream: 'live', autoplay: true })
  await vi.waitFor(() => expect(video().currentTime).toBeGreaterThan(0))
  const { signal } = vi.mocked(window.fetch).mock.calls.find(([url]) => url === address)![1]!
  expect(signal!.aborted).toBe(false)
  props.src = `${streams}recording/camera-2`
  await vi.waitFor(() => expect(signal!.aborted).toBe(true))
})

test('a browser that ignores "autoplay" plays all the same, but not once the user has paused', async () => {
  // Stands for a browser in which setting the property has no effect, so the view must start the
  // video itself.
  const ignored = vi.spyOn(HTMLMediaElement.prototype, 'autoplay', 'set').mockImplementation(() => {})
  onTestFinished(() => ignored.mockRestore())
  mountOnPage(VideoView, { src: `${files}/drive.mp4`, autoplay: true, muted: true, controls: 'play' })
  // The button bears this name only while the video plays, so finding it already shows that it was
  // started.
  await page.getByRole('button', { name: '暂停' }).click()
  // Listens before the seek, which makes the video ready once more; that second "canplay" must not
  // start it against the user's wish.
  const ready = new Promise(done => video().addEventListener('canplay', done))
  video().currentTime = 4
  await ready
  expect([video().autoplay, video().paused]).toEqual([false, true])
})

test.each(['drive.mp4', 'drive.m3u8', 'drive.flv', 'drive.live.ts'])('plays %s and tells what happens', async (name) => {
  const told: string[] = []
  const hear = (event: string) => () => told.push(event)
  let view: any
  const { unmount, props } = mountOnPage(VideoView, {
    ref: (instance: unknown) => { view = instance ?? view }, src: `${files}/${name}`, muted: true, controls: false as boolean | string,
    onLoadedmetadata: hear('loadedmetadata'), onPlay: hear('play'), onPause: hear('pause'), onError: hear('error'),
  })
  await vi.waitFor(() => expect(video().videoWidth).toBe(480))
  view.play()
  await vi.waitFor(() => expect(video().currentTime).toBeGreaterThan(0.2))
  props.controls = 'play'
  await page.getByRole('button', { name: '暂停' }).click()
  // The whole list is compared, so an event told twice or an error on the way fails here too.
  await vi.waitFor(() => expect(told).toEqual(['loadedmetadata', 'play', 'pause']))
  // Kept because the element can't be found in the document after the unmount.
  const element = video()
  unmount()
  expect(element.src).toBe('')
})

test('a decoder that comes late leaves the next video alone', async () => {
  const { props } = mountOnPage(VideoView, { src: `${files}/drive.m3u8`, muted: true })
  props.src = `${files}/drive.flv`
  // Lets the view take up the second address; without this pause both changes would reach it as
  // one.
  await nextTick()
  props.src = `${files}/drive.mp4`
  await vi.waitFor(() => expect(video().videoWidth).toBe(480))
  // Time for the decoders of the two earlier addresses to arrive and do harm.
  await new Promise(done => setTimeout(done, 500))
  expect(video().src).toBe(`${files}/drive.mp4`)
})

test('starts at a second, at a rate, and tells a failure', async () => {
  const failed = vi.fn()
  const { props } = mountOnPage(VideoView, { src: `${files}/drive.mp4`, start: 3, rate: 2, onError: failed })
  // The view was not told to play, so the time can be compared exactly.
  await vi.waitFor(() => expect([video().currentTime, video().playbackRate]).toEqual([3, 2]))
  props.src = `${files}/none.mp4x`
  await vi.waitFor(() => expect(failed).toHaveBeenCalled())
})

test('a finger drawn sideways seeks, and the browser does not take it for scrolling', async () => {
  mountOnPage(VideoView, { src: `${files}/drive.mp4`, controls: false, seekGesture: true })
  await vi.waitFor(() => expect(video().readyState).toBeGreaterThan(1))
  // Sent through the browser's own input and not as an event on the element, so the browser also
  // decides whether the movement is scrolling. The end of a touch carries no points.
  const touch = (type: string, x?: number) => cdp().send('Input.dispatchTouchEvent' as never, { type, touchPoints: x === undefined ? [] : [{ x, y: 100 }] } as never)
  await touch('touchStart', 50)
  for (let x = 60; x <= 240; x += 20) await touch('touchMove', x)
  await touch('touchEnd')
  await vi.waitFor(() => expect(video().currentTime).toBeGreaterThan(2))
})

test('a thumbnail shows a photo, or a video that stands still, and hangs up when it goes', async () => {
  const { props } = mountOnPage(KvVideoThumbnail, { url: `${files}/a.jpg`, ismp4: false })
  await vi.waitFor(() => expect(document.querySelector('img')?.naturalWidth).toBe(480))
  // The ending in capitals makes it a video, although `ismp4` says no.
  props.url = `${files}/A.MP4`
  await vi.waitFor(() => expect(video().videoWidth).toBe(480))
  // The call may be rejected when the thumbnail pauses it; what matters is that it stands still
  // afterwards.
  await video().play().catch(() => {})
  await vi.waitFor(() => expect(video().paused).toBe(true))
  // Without a frame that can be drawn these are what is seen.
  const ground = video().parentElement!
  expect([getComputedStyle(ground).backgroundColor, !!ground.querySelector('i')]).toEqual(['rgb(27, 35, 51)', true])
  // Held on to, because an element that has left the document can go on loading; an empty network
  // state shows that it let go of its source.
  const gone = video()
  props.url = ''
  await vi.waitFor(() => expect(document.querySelector('video, img')).toBeNull())
  await expect.poll(() => gone.networkState).toBe(HTMLMediaElement.NETWORK_EMPTY)
})
