/*
 * Drives the strip of photos and videos on a real page: the file chooser is given its answers
 * first, a tap on the tile then uses them, and the test reads back the tiles, the uploads and the
 * messages. `show` puts the strip on a page above a first one and hands out the same state that
 * the component draws from, so a test can act through either. Stamps are finished some time after
 * a tile appears, so a test that depends on one waits for `stamped`.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h } from 'vue'
import { getNativeBridge } from '@/core/shell'
import { loadPicture } from '@/platform/files'
import { useAction } from '@/platform/lock'
import { openPage, openPages } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { answerChooser, pictureFile, watchObjectUrls } from '@/testing/files'
import { longPress } from '@/testing/longPress'
import { said, says } from '@/testing/messages'
import { stampLines } from './AssetsUtil'
import MediaStrip from './MediaStrip.vue'
import { useMediaStrip, type MediaStripState, type StripOptions } from './useMediaStrip'

/**
 * Set anew by each `show`, because `useAction` is called in the setup of the form; read it only
 * after `show` has resolved.
 */
let action: ReturnType<typeof useAction>
const button = (name: string) => page.getByRole('button', { name, exact: true })

async function show(options: StripOptions) {
  let strip!: MediaStripState
  const form = defineComponent({
    setup() {
      // The setup runs when the page opens, so `strip` has its value only once `openPage` below is
      // through.
      strip = useMediaStrip(options)
      action = useAction()
      return () => h(MediaStrip, { strip })
    },
  })
  const path = `/test/strip/${Math.random()}`
  await openClient('county-3', '/test/first', [
    { path: '/test/first', title: '首页', load: async () => ({ default: { render: () => '' } }) },
    { path, title: '上报', load: async () => ({ default: form }) },
  ])
  await openPage(path)
  return strip
}
/**
 * Measures the decoded picture itself, so a photo under the wrong name is noticed.
 */
const widthOf = async (base64: string) => (await loadPicture(`data:image/jpeg;base64,${base64}`)).naturalWidth

test('each stamp lands on its own photo, also when another one goes meanwhile', async () => {
  // Three different widths tell the photos apart after they are encoded again.
  const [a, b, c] = await Promise.all([pictureFile('a.jpg', 2400, 1800), pictureFile('b.jpg', 500, 400), pictureFile('c.jpg', 600, 400)])
  // One answer for each tap: the first brings a and b, the second c.
  answerChooser([a, b], [c])
  const lines = vi.fn(() => stampLines('K12+300', '118.57,26.42'))
  const strip = await show({ most: 3, stamp: lines, stampAll: true, compress: true })
  strip.set([`${location.origin}/old.jpg`])
  await button('添加图片').click()
  await expect.element(button('图片3')).toBeVisible()
  // The old picture is item 0, so this takes a away while stamps may still be under way, and b
  // moves from place 2 to 1.
  strip.remove(strip.items[1])
  await vi.waitFor(() => expect(strip.items[1].stamped).toBeDefined())

  await button('添加图片').click()
  // The old picture, b and c make 3 of 3, which takes the tile for adding away.
  await expect.element(button('添加图片')).not.toBeInTheDocument()
  await vi.waitFor(() => expect(strip.items.slice(1).every(item => item.stamped)).toBe(true))
  const sent = await strip.uploads()
  // Only what was picked here is sent; the picture that came as an address is told by `kept`.
  expect(sent.map(({ fileName }) => fileName)).toEqual(['b.jpg', 'c.jpg'])
  expect(await Promise.all(sent.map(({ base64Code }) => widthOf(base64Code)))).toEqual([500, 600])
  expect(strip.kept()).toEqual([`${location.origin}/old.jpg`])
  expect(lines.mock.results[0].value).toEqual([expect.stringMatching(/^拍摄账号: \S+$/), '拍摄桩号: K12+300', '经 纬 度 : 118.57,26.42', expect.stringMatching(/^拍摄时间: \d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/)])
})

test('a picture that can not be decoded holds up no other; names fit the content; the shell hears paths only', async () => {
  // Has to watch before anything is picked, or the first addresses would be missed.
  const open = watchObjectUrls()
  answerChooser([new File(['no picture'], 'a.heic', { type: 'image/heic' }), await pictureFile('b.webp', 1600, 1200, 'image/webp')])
  const strip = await show({ stamp: () => ['拍摄桩号: K12+300'] })
  await button('添加图片').click()
  await vi.waitFor(() => expect(strip.items[1].stamped).toBeDefined())
  const sent = await strip.uploads()
  // Characters 6 to 9 of "no picture" are "ture": the undecodable file goes out with its own bytes
  // and name. A JPEG has "JFIF" there, so the stamped WebP is now a JPEG and is named .jpg.
  expect(sent.map(({ fileName, base64Code }) => [fileName, atob(base64Code).slice(6, 10)])).toEqual([['a.heic', 'ture'], ['b.jpg', 'JFIF']])
  // The tile holds a small copy, the viewer gets the whole photo.
  await expect.poll(() => button('图片2').element().querySelector('img')?.naturalWidth).toBe(400)
  expect((await loadPicture(strip.items[1].path)).naturalWidth).toBe(1600)

  const told = vi.spyOn(getNativeBridge(), 'callFuncSync')
  await button('添加图片').click()
  expect(JSON.parse(told.mock.lastCall![0]).data.selectFilePaths).toEqual(strip.items.map(item => item.file!.path))
  // Collected before the list is emptied, since afterwards the items can't be asked for their
  // addresses.
  const addresses = strip.items.flatMap(item => [item.path, item.file!.path])
  strip.set([])
  expect(addresses.filter(address => open.has(address))).toEqual([])
})

test('a photo without its stamp yet is sent smaller; a long press removes after a question', async () => {
  answerChooser([await pictureFile('a.jpg', 4000, 3000)])
  const strip = await show({ compress: true })
  await button('添加图片').click()
  await expect.element(button('图片1')).toBeVisible()
  // No stamp was asked for, so `compress` alone brings 4000 pixels down to 1440.
  expect(await widthOf((await strip.uploads())[0].base64Code)).toBe(1440)
  await longPress(button('图片1'))
  await expect.element(page.getByText('删除图片不可恢复，是否确认删除？')).toBeVisible()
  // Exact, because the question itself contains the same word.
  await page.getByText('删除', { exact: true }).click()
  await expect.element(button('图片1')).not.toBeInTheDocument()
  // The first page and the form: the long press has opened nothing on top of them.
  expect(openPages()).toHaveLength(2)
})

test('videos are picked one by one and open on their page', async () => {
  // The file has no name, so the upload gets one made from its place: video1.mp4.
  answerChooser([new File(['film'], '', { type: 'video/mp4' })])
  const strip = await show({ kind: 'video' })
  await button('添加视频').click()
  await expect.element(button('视频1')).toBeVisible()
  expect(await strip.uploads()).toEqual([{ fileName: 'video1.mp4', base64Code: btoa('film') }])
  await button('视频1').click()
  await expect.poll(() => openPages().at(-1)!.route).toBe('pages/general/VideoToPlayer')
})

test('a ninth video has no tile, and is refused when asked for all the same', async () => {
  const strip = await show({ kind: 'video' })
  strip.set(Array.from({ length: 8 }, (_, n) => `${location.origin}/${n}.mp4`))
  await expect.element(button('添加视频')).not.toBeInTheDocument()
  // Called directly, as there is no tile left to tap; the limit has to hold here too.
  await strip.add()
  expect(said()).toBe('最多可选择8个视频')
})

test('a photo that can not be read stops the sending and is named', async () => {
  // A file of zero bytes still gets its tile; the failure comes only when the uploads are read.
  answerChooser([new File([], '空.jpg', { type: 'image/jpeg' })])
  const strip = await show({})
  await button('添加图片').click()
  await expect.element(button('图片1')).toBeVisible()
  const send = vi.fn()
  // `uploads` rejects before `send` is reached, and its own message is shown in place of the
  // general one.
  await action.act({ send: async () => send(await strip.uploads()) as never, failed: '提交失败' })
  await says('文件“空.jpg”读取失败，请删除后重新选择')
  expect(send).not.toHaveBeenCalled()
  // The flag must fall after a failure too.
  expect(action.sending.value).toBe(false)
})
