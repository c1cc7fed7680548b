/*
 * Drives `FilePreview` as a page of the running client: picking files, listing them, collecting
 * them for upload, saving stored ones and opening them. `show` starts the client, opens the page
 * and hands back the component instance, so a test can both tap and call its methods. Answers of
 * the file chooser are laid out before the taps that use them. The application's `mode` decides
 * whether the page or the shell shows a file, so it is put back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { useApplication, useToken } from '@/core/session'
import { getNativeBridge } from '@/core/shell'
import { openPage } from '@/platform/pages'
import { answerNext, openClient } from '@/testing/client'
import { answerChooser } from '@/testing/files'
import { says } from '@/testing/messages'
import { playShell } from '@/testing/shell'
import FilePreview from './FilePreview.vue'

type Files = InstanceType<typeof FilePreview>
const text = (text: string) => page.getByText(text, { exact: true })

async function show(given: Record<string, unknown> = {}) {
  let files!: Files
  // Vue calls a function ref with null when the component goes; `??` keeps the last instance.
  const props = { onlyPreview: false, ref: (instance: Files) => { files = instance ?? files }, ...given }
  // A random path keeps the pages of different tests apart.
  const path = `/test/files/${Math.random()}`
  const load = async () => ({ default: FilePreview })
  await openClient('county-3', '/test/first', [{ path: '/test/first', title: '首页', load: async () => ({ default: { render: () => '' } }) }, { path, title: '附件', load, props }])
  await openPage(path)
  return files
}

afterEach(() => {
  vi.restoreAllMocks()
  // Restoring mocks does not undo this plain assignment, and a shell mode left behind would change
  // the next test.
  useApplication().mode = 'manual'
})

test('lists names and sizes, takes nine at most, and gives upload records', async () => {
  const sized = (size: number, name: string) => new File([new Uint8Array(size)], name)
  // Two answers for two openings: 6 stored files and 2 picked make 8, so of the second pair just
  // `c.bin` fits.
  const opened = answerChooser([sized(1024, 'a.bin'), sized(1025, 'b.bin')], [sized(1048576, 'c.bin'), sized(2621440, 'd.bin')])
  const heard = vi.fn()
  const files = await show({ mediaList: Array.from({ length: 6 }, (_, i) => `/upload/${i}/通知${i}.docx`), handleChange: heard })
  await expect.element(text('通知0.docx')).toBeVisible()
  expect(document.body.textContent!.match(/网络文件，请下载后查看/g)).toHaveLength(6)
  await text('上传附件').click()
  await expect.element(text('1024.000 byte')).toBeVisible()
  // The unit changes above 1024, not at it: 1024 is still shown in bytes, while 1025 / 1024 gives
  // 1.001 KB.
  await expect.element(text('1.001 KB')).toBeVisible()
  await text('上传附件').click()
  // One had room.
  await expect.element(text('1024.000 KB')).toBeVisible()
  await text('上传附件').click()
  await says('已经达到最大数量了')
  // With one place left the chooser opens for a single file, and the third tap, at nine files,
  // opens none.
  expect(opened.map(({ multiple }) => multiple)).toEqual([true, false])
  await page.getByRole('button', { name: '删除通知0.docx' }).click()
  // Two picks and one removal.
  expect(heard).toHaveBeenCalledTimes(3)

  const { files: uploads, kept } = await files.collect()
  expect(kept[0]).toBe('/upload/1/通知1.docx')
  expect(uploads.map(upload => upload.filePath)).toEqual(['/a.bin', '/b.bin', '/c.bin'])
  // `atob` would throw on a data URL's head, so this also proves that the text is bare base64.
  expect(atob(uploads[0].base64Code!)).toHaveLength(1024)

  files.refreshUrl([])
  await expect.element(text('暂无附件')).toBeVisible()
})

test('a stored file is saved on the device; anything but status 200 is a failure; the shell shows it itself', async () => {
  const name = '1#桥完成率100%.docx'
  await show({ mediaList: [`/upload/${name}`], onlyPreview: true })
  const saved: string[] = []
  // The mock keeps the browser from really downloading; it needs a `function` because `this` is
  // the link whose name is noted.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) { saved.push(this.download) })
  const fetchIt = async () => {
    await text(name).click()
    await expect.element(text(`文件: ${name}`)).toBeVisible()
    await text('下载').click()
  }
  await fetchIt()
  await says('下载成功')
  expect(saved).toEqual([name])

  // The name holds `#` and `%`, which would break the address unless they are encoded.
  await answerNext({ path: `files/upload/${encodeURIComponent(name)}`, status: 404, body: {} })
  await fetchIt()
  await says('下载失败')
  expect(saved).toHaveLength(1)

  const told = vi.spyOn(getNativeBridge(), 'callFuncSync')
  useApplication().mode = 'iosh5'
  await fetchIt()
  // The shell gets a full address in which `#` and `%` are escaped but the Chinese signs stay as
  // they are.
  await expect.poll(() => told.mock.calls.map(([message]) => JSON.parse(message))).toContainEqual(
    expect.objectContaining({ type: 'PREVIEW_FILE', data: { filePath: `${useToken().loginData.systemDomain}/upload/1%23桥完成率100%25.docx` } }),
  )
})

test('a picked file is opened, or its type is refused', async () => {
  answerChooser([new File(['桥面防滑'], 'a.txt', { type: 'text/plain' }), new File(['x'], 'b.docx')])
  await show()
  await text('上传附件').click()
  await text('b.docx').click()
  // Without `direct` a notice has to be confirmed before the file is opened or refused.
  await text('知道了').click()
  await says('文件类型不支持')
  await text('a.txt').click()
  await text('知道了').click()
  await expect.element(text('桥面防滑')).toBeVisible()
})

test('with `direct` a tap shows a file at once: here, or in the viewer of the shell', async () => {
  answerChooser([new File(['桥面防滑'], 'a.txt', { type: 'text/plain' })])
  await show({ direct: true, mediaList: ['/upload/通知.txt', '/upload/图纸.dwg'] })
  await text('上传附件').click()
  // Going back must close the file and leave the list usable, since the next call taps in it
  // again.
  const opened = async (name: string, content: string) => {
    await text(name).click()
    await expect.element(page.getByText(content)).toBeVisible()
    history.back()
    await expect.element(page.getByText(content)).not.toBeInTheDocument()
  }
  await opened('通知.txt', '请各养护站')
  await opened('a.txt', '桥面防滑')
  // Nobody has this one: the mask goes, and nothing is said.
  await text('图纸.dwg').click()
  await expect.element(page.getByRole('status')).not.toBeInTheDocument()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()

  const { told } = playShell('iosh5')
  await text('通知.txt').click()
  await text('a.txt').click()
  expect(told('OPEN_FILE')).toEqual([{ filePath: `${useToken().loginData.systemDomain}/upload/通知.txt` }])
  // A picked file has no address on the server, so its content goes along: four signs of three
  // UTF-8 bytes make 12 bytes, or 16 base64 signs.
  await expect.poll(() => told('OPEN_FILE_BASE64')).toEqual([{ base64: '5qGl6Z2i6Ziy5ruR', fileName: 'a.txt' }])
  useApplication().mode = 'androidh5'
  await opened('a.txt', '桥面防滑')
})
