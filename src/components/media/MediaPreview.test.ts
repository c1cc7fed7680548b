/*
 * Checks `MediaPreview` and the sorting of its entries by kind, with the component as a page of
 * the running client. `show` gives back both the instance, whose collecting methods are called
 * directly, and reactive props, which a test may change while the page is open. The first group
 * follows entries from the chooser or the given list to upload records and kept paths; the second
 * opens pictures, videos and sounds and watches which page or popup appears. The file chooser is
 * answered in advance, in the order in which it will be opened.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { reactive } from 'vue'
import { useApplication, useToken } from '@/core/session'
import { getNativeBridge } from '@/core/shell'
import { openPage, openPages } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { answerChooser, pictureFile, watchObjectUrls } from '@/testing/files'
import { mediaKind } from './entries'
import MediaPreview from './MediaPreview.vue'

type Media = InstanceType<typeof MediaPreview>
/**
 * Exact names matter: '播放' is also the beginning of '播放音频' and '播放视频'.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const files = () => useToken().loginData.systemDomain

/** The component as the only thing on a page of the running client. */
async function show(given: Record<string, unknown> = {}) {
  let media!: Media
  // Reactive, so that assigning `props.mediaList` later reaches the mounted component as a changed
  // prop.
  const props = reactive<Record<string, any>>({ onlyPreview: false, ref: (instance: Media) => { media = instance ?? media }, ...given })
  const path = `/test/media/${Math.random()}`
  const load = async () => ({ default: MediaPreview })
  await openClient('county-3', '/test/first', [{ path: '/test/first', title: '首页', load: async () => ({ default: { render: () => '' } }) }, { path, title: '媒体', load, props }])
  await openPage(path)
  return { props, media }
}

test('the kind of an entry', () => {
  const photo = (name: string, path = 'blob:x') => Object.assign(new File([], name), { path })
  // Endings count in either case, and the path's own ending goes before one in the query:
  // `1.jpg?from=1.mp4` is an image, while `get?file=1.mkv` is a video. A picked file whose name
  // does not settle it is 'local' with a `blob:` path and 'other' with `content:1`.
  const kinds = [
    ['/a/road.MP4', 'video'], ['/a/road.jpeg', 'image'], ['/disease/draw/12', 'image'], ['/disease/draw/1.mov', 'video'], ['/a/voice.M4a', 'audio'],
    ['blob:http://x/1', 'local'], ['blob:http://x/1.png', 'image'], ['/a/notice.pdf', 'other'], ['/a/road.webp', 'image'], ['/a/road.3gp', 'video'],
    ['http://x/1.flv?sign=2', 'video'], ['http://x/1.ico#a', 'image'], ['http://x/1.jpg?from=1.mp4', 'image'], ['http://x/get?file=1.mkv', 'video'],
    [photo('a.PNG'), 'image'], [photo('a.heic'), 'local'], [photo('a.heic', 'content:1'), 'other'], [photo('a.mp3'), 'local'],
    [{ tempFilePath: 'blob:x', tempFile: photo('v.mov'), name: 'v.mov' }, 'video'], [{ tempFiles: [photo('b.jpg')] }, 'image'],
  ] as const
  // The entry is the failure message; for a bare `File` it shows just the added `path`, as the
  // name is no own property.
  for (const [entry, kind] of kinds) expect(mediaKind(entry as any), JSON.stringify(entry)).toBe(kind)
})

describe('collecting', () => {
  beforeEach(() => {
    vi.restoreAllMocks()
  })

  test('photos and a video become upload records; stored paths stay apart', async () => {
    const asked = vi.spyOn(getNativeBridge(), 'callFuncSync')
    const heard = vi.fn()
    const opened = answerChooser(await Promise.all([1, 2, 3, 4].map(() => pictureFile('same.jpg'))), [new File(['film'], 'v.mp4', { type: 'video/mp4' })])
    // The null and the empty string take no place: one stored photo leaves room for three of four.
    const { media } = await show({ mediaList: ['/a.jpg', null, ''], maxCount: 4, handleChange: heard })
    await button('添加').click()
    await page.getByText('图片', { exact: true }).click()
    await expect.poll(() => heard).toHaveBeenCalledOnce()
    // The chooser let four be marked; three had room.
    expect(heard.mock.lastCall![0]).toHaveLength(4)
    // The shell hears what is already there and the full limit, not the places left.
    expect(JSON.parse(asked.mock.lastCall![0])).toMatchObject({ type: 'CHOOSE_FILE_COUNT', data: { selectFilePaths: ['/a.jpg'], maxCount: 4 } })
    await expect.element(button('添加')).not.toBeInTheDocument()

    // Index 1 is the first picked photo, since the stored one stands first; its removal makes room
    // for the video.
    await button('删除').nth(1).click()
    await button('添加').click()
    await expect.element(page.getByText('请选择添加的类型')).toBeVisible()
    await page.getByText('视频', { exact: true }).click()
    // One call for the photos, one for the removal, one for the video.
    await expect.poll(() => heard).toHaveBeenCalledTimes(3)
    expect(opened.map(({ accept }) => accept)).toEqual(['image/*', 'video/*'])

    const saved = await media.getFinalUrlOrBase64()
    // `getImageBaseInfo` returns nothing used here; it sorts the saved entries into the two arrays
    // it is given.
    const [uploads, kept]: [any[], string[]] = [[], []]
    media.getImageBaseInfo(saved, uploads, kept)
    expect(kept.join(';')).toBe('/a.jpg')
    // Photos with the same name both stay, as nothing is merged by name.
    expect(uploads.map(upload => upload.filePath)).toEqual(['/same.jpg', '/same.jpg', '/v.mp4'])
    expect(uploads[2]).toEqual({ fileName: 'v.mp4', filePath: '/v.mp4', base64Code: btoa('film') })
    expect(saved[1]).toMatchObject({ file: { name: 'same.jpg' }, base64: expect.not.stringContaining('data:') })
  })

  test('a file that can no longer be read stops the save with a message', async () => {
    // An empty file plays the one that can't be read, and the error must name it so that the user
    // knows which to remove.
    const { media } = await show({ mediaList: [Object.assign(new File([], '空.jpg'), { path: 'blob:x' })], videoEnable: false })
    await expect(media.getFinalUrlOrBase64()).rejects.toThrow('空.jpg')
    await expect(media.getFinalUrlOrBase64ImgComporessor()).rejects.toThrow('空.jpg')
    // After the failure the list can be emptied, and collecting works again.
    media.clearUrl()
    expect(await media.collect()).toEqual({ files: [], kept: [] })
  })

  test('photos are made smaller where a field asks for it', async () => {
    const noise = await pictureFile('a.jpg', 1500, 1200)
    const { media } = await show({ mediaList: ['/old.jpg', Object.assign(noise, { path: 'blob:x' })] })
    // `collect` also takes the promise of an already started reading, here the one that makes
    // photos smaller.
    const { files: [small], kept } = await media.collect(media.getFinalUrlOrBase64ImgComporessor())
    expect(kept).toEqual(['/old.jpg'])
    expect(small.fileName).toBe('a.jpg')
    // Decoded before comparing, because base64 text is about a third longer than its bytes.
    expect(atob(small.base64Code!).length).toBeLessThan(noise.size)
  })

  test('a stored file that can not be shown can be removed', async () => {
    const { media } = await show({ mediaList: ['/a.heic', '/b.jpg'] })
    await expect.element(page.getByText('加载失败')).toBeVisible()
    await button('删除').first().click()
    expect((await media.collect()).kept).toEqual(['/b.jpg'])
  })

  test('only a list with other files replaces what was picked', async () => {
    answerChooser([await pictureFile()])
    const { props, media } = await show({ mediaList: ['/a.jpg'], videoEnable: false })
    await button('添加').click()
    await expect.element(button('查看图片').nth(1)).toBeVisible()
    // A new array with the same paths, as a parent's redraw may pass, must not drop the picked
    // photo.
    props.mediaList = ['/a.jpg']
    // Nothing visible marks that no change took place, so the test gives the watcher time before
    // it looks.
    await new Promise(done => setTimeout(done, 50))
    expect((await media.collect()).files).toHaveLength(1)
    props.mediaList = ['/a.jpg', '/b.jpg']
    await expect.poll(() => media.collect()).toEqual({ files: [], kept: ['/a.jpg', '/b.jpg'] })
    media.refreshUrl(['/c.jpg'])
    // The second call shows that the list is replaced, not added to.
    media.refreshUrl(['/c.jpg'])
    expect((await media.collect()).kept).toEqual(['/c.jpg'])
  })

  test('fifty photos come and go and leave no address behind', async () => {
    // Holds the object URLs that are still open, so its size shows whether each one made was also
    // revoked.
    const open = watchObjectUrls()
    const photo = await pictureFile()
    // Ten answers of five files, one for each round; all share one picture's bytes but are
    // separate files.
    answerChooser(...Array.from({ length: 10 }, () => Array.from({ length: 5 }, () => new File([photo], 'a.jpg', { type: photo.type }))))
    await show({ videoEnable: false, maxCount: 5 })
    for (let round = 0; round < 10; round++) {
      ;(button('添加').element() as HTMLElement).click()
      await expect.poll(() => open.size).toBe(5)
      for (let left = 5; left > 0; left--) {
        // Waits until the last removal is drawn, otherwise the click could hit a button that is
        // about to go.
        await expect.poll(() => document.querySelectorAll('[aria-label="删除"]').length).toBe(left)
        document.querySelector<HTMLElement>('[aria-label="删除"]')!.click()
      }
      await expect.poll(() => open.size).toBe(0)
    }
  })
})

describe('on a page', () => {
  test('the second of two pictures opens as 2 / 2, in one shell on a page of its own', async () => {
    await show({ onlyPreview: true, mediaList: ['/a.jpg', '/b.mp4', '/c.jpg'] })
    // The video has no such button, so index 1 is `/c.jpg`: third in the list but second of the
    // pictures.
    await button('查看图片').nth(1).click()
    await expect.element(page.getByText('2 / 2')).toBeVisible()
    expect([...document.querySelectorAll<HTMLImageElement>('.van-image-preview img')].at(-1)!.src).toBe(`${files()}/c.jpg`)
    // The back key closes the pictures, not the page.
    history.back()
    await expect.element(page.getByText('2 / 2')).not.toBeInTheDocument()
    // The first page and this one: going back took neither away.
    expect(openPages()).toHaveLength(2)

    useApplication().mode = 'ohh5'
    await button('查看图片').nth(1).click()
    await expect.poll(() => openPages().at(-1)!.route).toBe('pages/general/ImageToPreview')
    await expect.element(page.getByText('2 / 2')).toBeVisible()
    useApplication().mode = 'manual'
  })

  test('a video opens on its page and a sound in a popup', async () => {
    await show({ onlyPreview: true, mediaList: ['/b.mp4', '/voice.mp3'] })
    // The back key closes the popup, not the form behind it.
    await button('播放音频').click()
    await expect.element(page.getByRole('dialog')).toBeVisible()
    history.back()
    await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
    expect(openPages()).toHaveLength(2)

    await button('播放音频').click()
    await expect.element(page.getByText('播放音频')).toBeVisible()
    await button('播放').click()
    await expect.element(page.getByText('音频正在播放中')).toBeVisible()
    await button('暂停').click()
    await expect.element(page.getByText('音频暂停播放')).toBeVisible()
    // The last button of the dialog closes it, and the state of the sound goes with it.
    await page.getByRole('dialog').getByRole('button').last().click()
    await expect.element(page.getByText('音频暂停播放')).not.toBeInTheDocument()

    await button('播放视频').click()
    await expect.poll(() => openPages().at(-1)!.route).toBe('pages/general/VideoToPlayer')
    // The width stays 0 until the browser has read the film's metadata, so 480 proves that it was
    // really loaded.
    await expect.poll(() => document.querySelector('video')?.videoWidth).toBe(480)
    expect(document.querySelector('video')!.src).toBe(`${files()}/b.mp4`)
  })
})
