/*
 * Tries choosing, reading, previewing, opening and playing files in a real browser, with most
 * samples fetched from the backend's `files` address. The device's own chooser can't be worked
 * from a test, so `answerChooser` or a silenced click takes its place. Failures are checked by
 * their class or their `unsupported` flag, because callers act on the difference. The viewers lie
 * over the one page that the tests share, so a test closes its viewer before the next one looks
 * for texts and buttons.
 */
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Page } from '@/platform/pages'
import { answerChooser, pictureFile, watchObjectUrls } from '@/testing/files'
import { chooseFiles, chooseImages, chooseVideo, DocumentFault, openDocument, pictureInfo, previewPictures, readAsBase64, readAsDataUrl, SoundPlayer, UnreadableFile } from '.'
import { requestAddress } from '../request'
import { readAsText } from './read'

const files = `${(globalThis as any).veltradaSettings.backend}files`

describe('choosing', () => {
  test('takes no more than wished, opens nothing for none, and tells a closed chooser from a choice', async () => {
    const opened = answerChooser(await Promise.all(['a.jpg', 'b.jpg', 'c.jpg'].map(name => pictureFile(name))))
    expect((await chooseImages({ count: 2 })).map(file => file.name)).toEqual(['a.jpg', 'b.jpg'])
    expect(await chooseImages({ count: 0 })).toEqual([])
    // One entry only: a count of 0 returns before an input is made.
    expect(opened).toEqual([{ accept: 'image/*', multiple: true }])
    expect(await chooseVideo()).toBeNull()
    expect(await chooseFiles()).toEqual([])
  })

  test('a second chooser ends the wait for one that never answered', async () => {
    // With a click that does nothing, neither `onchange` nor `oncancel` comes, as in a web view
    // that doesn't tell that its chooser was closed.
    vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(() => {})
    const first = chooseImages()
    const second = chooseImages()
    expect(await first).toEqual([])
    vi.mocked(HTMLInputElement.prototype.click).mockRestore()
    answerChooser()
    // The third call is there only to end the second one's wait; its own answer doesn't matter.
    void chooseImages()
    expect(await second).toEqual([])
  })

  test('local addresses end with their page', async () => {
    const open = watchObjectUrls()
    // This page isn't the one on top, so the files must be handed to it by name; closing it then
    // has to release both addresses.
    const host = new Page('/form')
    answerChooser([await pictureFile('a.jpg')], [new File(['x'], 'v.mp4')])
    const [photo] = await chooseImages({ page: host })
    const video = await chooseVideo({ page: host })
    expect([...open]).toEqual([photo.path, video!.tempFilePath])
    expect(video).toMatchObject({ name: 'v.mp4', tempFile: { name: 'v.mp4' } })
    host.close()
    expect(open.size).toBe(0)
  })
})

// A # inside a name becomes %23 and a lone % becomes %25, while existing escapes, a query and a
// closing time mark such as #t=0.1 stay as they are. Addresses of files and data are left alone.
test.each([
  ['http://h/f/1#桥.txt', 'http://h/f/1%23桥.txt'], ['/f/完成率100%.txt?v=1', '/f/完成率100%25.txt?v=1'], ['http://h/a%20b%23.jpg', 'http://h/a%20b%23.jpg'],
  ['http://h/1#桥.mp4#t=0.1', 'http://h/1%23桥.mp4#t=0.1'], ['file:///a/1#桥.txt', 'file:///a/1#桥.txt'], ['data:text/plain,100%#', 'data:text/plain,100%#'],
])('the stored address %s is asked for as %s', (stored, asked) => expect(requestAddress(stored)).toBe(asked))

describe('reading', () => {
  test('gives data URL, payload and size, from a file as from an address', async () => {
    const note = new File(['路'], 'note.txt', { type: 'text/plain' })
    // The character takes three bytes in UTF-8, which make exactly four base64 letters without
    // padding.
    expect(await readAsDataUrl(note)).toBe('data:text/plain;base64,6Lev')
    expect(await readAsBase64(URL.createObjectURL(note))).toBe('6Lev')
    expect(await pictureInfo(`${files}/x.jpg`)).toMatchObject({ width: 480, height: 360 })
  })

  test('a file that is empty or gone is a failure with a name, never an empty text', async () => {
    await expect(readAsBase64(new File([], '空.jpg'))).rejects.toThrow('文件“空.jpg”读取失败')
    const path = URL.createObjectURL(new Blob(['x']))
    // A revoked address can no longer be fetched, which stands for a local file whose page has
    // closed.
    URL.revokeObjectURL(path)
    await expect(readAsBase64(path)).rejects.toBeInstanceOf(UnreadableFile)
    await expect(readAsBase64(`${files}/none`)).rejects.toBeInstanceOf(UnreadableFile)
    await expect(pictureInfo(`${files}/sound.mp3`)).rejects.toBeInstanceOf(UnreadableFile)
  })
})

test('the preview starts at the given picture and closes on a tap', async () => {
  await previewPictures({ urls: [1, 2, 3].map(n => `${files}/${n}.jpg`), current: `${files}/2.jpg` })
  await expect.element(page.getByText('2 / 3')).toBeVisible()
  // The natural width is 0 until the picture has loaded, so this waits for the picture itself and
  // not just for its element.
  await expect.poll(() => document.querySelector<HTMLImageElement>('img[src$="2.jpg"]')?.naturalWidth).toBe(480)
  const picture = document.querySelector<HTMLImageElement>('img[src$="2.jpg"]')!
  const finger = new Touch({ identifier: 1, target: picture, clientX: 180, clientY: 400 })
  // When a finger lifts, it is no longer among `touches` but only in `changedTouches`, so the end
  // of the tap is sent with an empty list.
  const tap = () => ['touchstart', 'touchend'].forEach(type => picture.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: type === 'touchstart' ? [finger] : [], changedTouches: [finger] })))
  await new Promise(done => setTimeout(done, 500))
  tap()
  await expect.element(page.getByText('2 / 3')).not.toBeInTheDocument()
})

test('the document viewer shows what it can and tells a strange type from a failure', async () => {
  await openDocument(`${files}/通知.txt`, { name: '通知.txt', menu: true })
  await expect.element(page.getByText('请各养护站于本周五前完成桥面防滑巡查')).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  // No name is given, so the type that came with the file decides. The file is fetched before its
  // kind is judged, so it must exist for this to be an unsupported type and not a failed read.
  const strange = await openDocument(`${files}/a.docx`).catch(fault => fault)
  expect(strange).toBeInstanceOf(DocumentFault)
  expect(strange.message).toContain('openDocument:fail filetype not supported')
  await expect(openDocument(`${files}/none`)).rejects.toMatchObject({ unsupported: false })
})

test('a note from an office computer is readable in its older encodings', async () => {
  // The same two characters, stored as bytes in three ways, must come out as the same text.
  for (const bytes of [[0xc7, 0xc5, 0xc3, 0xe6], [0xff, 0xfe, 0x65, 0x68, 0x62, 0x97], [0xef, 0xbb, 0xbf, 0xe6, 0xa1, 0xa5, 0xe9, 0x9d, 0xa2]]) {
    expect(await readAsText(new Blob([new Uint8Array(bytes)]))).toBe('桥面')
  }
})

/** How many dots of a drawing are dark. */
function ink(canvas: HTMLCanvasElement) {
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
  // The data holds four values for a dot, and only the first, red, is looked at. An unpainted dot
  // reads as 0 and would count as dark, so the number speaks of text only where the ground has
  // been painted.
  return data.filter((part, i) => i % 4 === 0 && part < 100).length
}

test('a PDF opens page by page and is drawn anew when it is enlarged', async () => {
  // The ending .pdf settles the kind, so the reader is started and fails on the content: a
  // failure, not an unsupported type.
  const failed = openDocument(URL.createObjectURL(new Blob(['no pdf'])), { name: '坏.pdf' })
  await expect(failed).rejects.toMatchObject({ unsupported: false })

  // A reader that can't start, or doesn't arrive on a poor network, is told and not waited for.
  const Own = Worker
  // This worker's script throws as soon as it runs, so the reader behind it never answers.
  vi.stubGlobal('Worker', class extends Own { constructor() { super('data:text/javascript,throw 1') } })
  // The real `Worker` is put back whether the opening fails or not. The next opening needs it, and
  // also shows that a failed start doesn't spoil later ones.
  await expect(openDocument(`${files}/防汛通知.pdf`, { name: '防汛通知.pdf' }).finally(vi.unstubAllGlobals)).rejects.toMatchObject({ unsupported: false })

  await openDocument(`${files}/防汛通知.pdf`, { name: '防汛通知.pdf' })
  const first = page.getByRole('img', { name: '第1页' })
  const canvas = () => first.element().querySelector('canvas')!
  await vi.waitFor(() => expect(canvas()).not.toBeNull())
  expect(page.getByRole('img', { name: /第.页/ }).elements()).toHaveLength(3)
  // The document names a Chinese font without bringing it along.
  expect(ink(canvas())).toBeGreaterThan(1000)
  // Kept from before the enlargement, to compare the new drawing with.
  const { width } = canvas()

  // The two fingers lie evenly about x = 180: at a distance of 100 they are at 130 and 230, at 200
  // they are at 80 and 280. Twice the distance asks for twice the size.
  const spread = (distance: number) => [0, 1].map(identifier => new Touch({ identifier, target: first.element(), clientX: 180 + (identifier - 0.5) * distance, clientY: 300 }))
  for (const [type, distance] of [['touchstart', 100], ['touchmove', 200], ['touchend', 0]] as const) {
    first.element().dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: distance ? spread(distance) : [] }))
    await new Promise(done => setTimeout(done, 50))
  }
  // Twice the window's width of 375.
  expect(first.element().clientWidth).toBe(750)
  // The page's box has grown already, but its sharper drawing comes later and has to be waited
  // for.
  await vi.waitFor(() => expect(canvas().width).toBe(width * 2))
  await page.getByRole('button', { name: '关闭' }).click()
})

test('the sound player tells what happens, and an end is no pause', async () => {
  const player = new SoundPlayer(`${files}/note.mp3`)
  const told: string[] = []
  for (const name of ['play', 'pause', 'stop', 'ended', 'error'] as const) player.on(name, () => told.push(name))
  // The length is known only once the sound's head has loaded, and the seek below reckons with it.
  await vi.waitFor(() => expect(player.duration).toBeCloseTo(4.1, 0))
  player.play()
  await vi.waitFor(() => expect(player.position).toBeGreaterThan(0))
  player.stop()
  // Stopping halts the sound as a pause does, yet only 'stop' may be told.
  await vi.waitFor(() => expect(told).toEqual(['play', 'stop']))
  expect(player.position).toBe(0)
  player.play()
  // A tenth of a second before the end, so that the end comes soon. Browsers send a pause of their
  // own just before it, which must not appear in the list.
  player.seek(player.duration - 0.1)
  await vi.waitFor(() => expect(told).toEqual(['play', 'stop', 'play', 'ended']))
  player.src = `${files}/none`
  await vi.waitFor(() => expect(told.at(-1)).toBe('error'))
  player.destroy()
})
