/*
 * Mounts the rows of a form in a browser and checks how picking, typing and choosing files change
 * the row objects, and which events the page hears. The row objects are the shared state: the
 * drawn rows write to them, a test may change them from outside, and `collectAssembleForm` makes
 * the request from them. Pages that a row would open are replaced by a record of the call, and the
 * test gives their answers itself.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page as screen, userEvent } from 'vitest/browser'
import { nextTick, reactive } from 'vue'
import { channelPair } from '@/platform/pages'
import { answerChooser, pictureFile } from '@/testing/files'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import AssembleAddRows from './AssembleAddRows.vue'
import { collectAssembleForm } from './collect'
import type { AreaRow, AssembleAddDescriptor, GroupRow, UploadRow } from './types'

// A row of type 4 takes its first value from the signed-in user, so this has to come before any
// row is drawn.
beforeEach(() => signIn('county-3'))

/** The rows of a form on a page, everything that they tell, and the pages that they open. */
function show(...given: AssembleAddDescriptor[]) {
  // The returned rows are the reactive ones, so a change made to them by a test is drawn, and
  // events can be compared with them.
  const adds = reactive(given) as AssembleAddDescriptor[]
  const told: [string, any][] = []
  const names = ['valueWatch', 'change', 'blur', 'open', 'routeSelected', 'confirm', 'popup']
  // Vue passes listeners as props: "valueWatch" becomes "onValueWatch". All events go into one
  // log, which keeps their order across names.
  const listeners = Object.fromEntries(names.map(name => [`on${name[0].toUpperCase()}${name.slice(1)}`, (payload: any) => told.push([name, payload])]))
  const { page, unmount } = mountOnPage(AssembleAddRows, { adds, ...listeners })
  const opened: { url: string; heard: any[]; answer: Record<string, (payload: any) => void> }[] = []
  // Must be in place before a row is pressed. The row gets one end of a channel, and the other end
  // records each section that the row sends to the opened page.
  page.open = async (url, answer = {}) => {
    const [ours, theirs] = channelPair()
    const heard: any[] = []
    theirs.on('currentRoadSection', section => heard.push(section))
    opened.push({ url, heard, answer })
    return ours
  }
  return { adds, told, opened, unmount, hear: (name: string) => told.filter(([other]) => other === name).map(([, payload]) => payload) }
}
const press = (name: string) => screen.getByRole('button', { name, exact: true }).click()
const confirm = () => press('确定')

test('the page may keep a picker closed, and hears when a sheet stands open', async () => {
  const { adds, hear, told } = show(
    { type: 10, label: '项目性质', options: [{ name: '公路工程' }, { name: '桥梁工程' }], optionKey: 'name', isWatch: 1 },
    { type: 10, label: '项目名称', options: ['甲', '乙'], isConfirm: true, isContinue: false },
    { type: 10, label: '锁定', options: ['甲'], disabled: true },
  )
  await screen.getByText('项目名称').click()
  // `splice(0)` reads the log and empties it. With `isContinue` false the press tells "confirm"
  // and nothing else: no sheet opens.
  expect(told.splice(0)).toEqual([['confirm', adds[1]]])
  Object.assign(adds[1], { isContinue: true })
  await screen.getByText('项目名称').click()
  await confirm()
  expect(adds[1]).toMatchObject({ value: '甲' })
  // These options are plain texts. The index is expected further down, on the row with an
  // `optionKey`.
  expect(adds[1]).not.toHaveProperty('optionIdx')
  expect(hear('popup')).toEqual([true, false])

  await screen.getByText('锁定').click()
  await screen.getByText('项目性质').click()
  await press('取消')
  // The disabled row adds nothing; the second pair comes from opening and cancelling the other
  // picker, which also leaves `valueWatch` silent.
  expect(hear('popup')).toEqual([true, false, true, false])
  expect(hear('valueWatch')).toEqual([])
  await screen.getByText('项目性质').click()
  await confirm()
  expect(adds[0]).toMatchObject({ value: '公路工程', optionIdx: 0 })
  // Polled, because the event may come a moment after the value has been written.
  await expect.poll(() => hear('valueWatch')).toEqual([adds[0]])
})

test('two dates are asked for one after the other; the pattern decides how fine a date is', async () => {
  // Months count from 0, so 11 is December.
  const now = new Date(2026, 11, 26, 9, 12, 40)
  // Only `Date` is faked. Timers stay real, so waits and sheets that depend on them still come to
  // an end.
  vi.useFakeTimers({ now, toFake: ['Date'] })
  onTestFinished(() => { vi.useRealTimers() })
  const { adds, hear } = show(
    { type: 1, label: '合同时间', value: '旧', dateMultiple: true, pickerTitles: ['请选择合同开工时间', '请选择合同竣工时间'] },
    { type: 1, label: '巡查时间', format: 'YYYY-MM-DD HH:mm:ss' },
  )
  await screen.getByText('合同时间').click()
  await expect.element(screen.getByText('请选择合同开工时间')).toBeVisible()
  await confirm()
  await expect.element(screen.getByText('请选择合同竣工时间')).toBeVisible()
  // The first date alone is not written: the old value stays until both have been confirmed, and
  // then they are joined by a comma.
  expect(adds[0].value).toBe('旧')
  // The first sheet closes before the second opens, so the page hears true, false, true.
  await expect.poll(() => hear('popup')).toEqual([true, false, true])
  await confirm()
  expect(adds[0].value).toBe('2026-12-26,2026-12-26')
  expect(hear('popup')).toEqual([true, false, true, false])
  await expect.element(screen.getByRole('button', { name: '确定' })).not.toBeInTheDocument()

  // Each wait has moved the clock on.
  vi.setSystemTime(now)
  await screen.getByText('巡查时间').click()
  await confirm()
  // The pattern asks for seconds, and `now` has no milliseconds, so the timestamp matches it
  // exactly.
  expect(adds[1]).toMatchObject({ value: '2026-12-26 09:12:40', timestamp: now.getTime() })
})

test('a route is kept by its row, a section by the page, which gets it shown the next time; a place brings its point', async () => {
  const { adds, opened, hear } = show({ type: 11, label: '所在路线', isSelectRoad: false }, { type: 11, label: '路段 100%&' }, { type: 13, label: '位置' })
  const road = { name: '云溪—石塘', code: 'X214' }
  await screen.getByText('所在路线').click()
  // The answer that the route page would give. A route arrives as `line` and is kept in the row,
  // its name as the value and its code as `rdPathCode`.
  opened[0].answer.selectedRoad({ line: road })
  expect(adds[0]).toMatchObject({ value: '云溪—石塘', rdPathCode: 'X214' })

  await screen.getByText('路段').click()
  const picker = '/packages/events/eventAdd/routeSelection/routeSelection'
  // The title holds "%" and "&". Unless the row encodes it, the decoding here would throw on "%&".
  expect(opened.map(({ url }) => decodeURIComponent(url))).toEqual([`${picker}?isSelectRoad=false&title=所在路线`, `${picker}?isSelectRoad=true&title=路段 100%&`])
  const roadSection = { code: 'X214350100' }
  opened[1].answer.selectedRoad({ road, roadSection })
  // A section is not written to the row; the page has to do that when it hears "routeSelected".
  expect(adds[1].value).toBeUndefined()
  await screen.getByText('路段').click()
  // Only the third page gets a section: the row remembers the one chosen in the second and sends
  // it when it opens the picker again.
  expect(opened.map(({ heard }) => heard)).toEqual([[], [], [roadSection]])
  expect(hear('routeSelected')).toEqual([{ road, item: adds[0] }, { road, roadSection, item: adds[1] }])

  await screen.getByText('位置').click()
  opened[3].answer.mapLocation({ address: '', longitude: 118.5, latitude: 24.8 })
  expect(opened[3].url).toBe('/packages/events/eventAdd/currentLocation/currentLocation')
  // The address is empty, yet `mapAxis` is set, longitude first. That is what lets a required
  // place without an address count as filled.
  expect(adds[2]).toMatchObject({ value: '', longitude: 118.5, latitude: 24.8, mapAxis: '118.5,24.8' })
  await expect.element(screen.getByText('无位置描述')).toBeVisible()
})

test('the own area is there from the start, and another can be chosen', async () => {
  const { adds, hear } = show({ type: 4, label: '行政区划', key: 'areaName', isWatch: 1 })
  const own = (adds[0] as AreaRow).areaid
  expect(adds[0].value).toBe('云溪县')
  await nextTick()
  // The user's own area is set while the row starts and must not be reported as a change, even
  // after the next tick.
  expect(hear('valueWatch')).toEqual([])
  await screen.getByText('行政区划').click()
  await press('云溪县')
  await press('石塘镇')
  await confirm()
  expect(adds[0].value).toBe('石塘镇')
  expect((adds[0] as AreaRow).areaid).not.toBe(own)
  await expect.poll(() => hear('valueWatch').length).toBe(1)
  expect(hear('popup')).toEqual([true, false])
})

test('new files and photos are sent with their content, the others by their paths, also after the row was folded away', async () => {
  const note = new File(['甲'], '说明.txt')
  // One list of files for each time a chooser is opened, in the order of the presses below: two
  // texts, one photo, three texts.
  answerChooser([note, new File(['乙'], '方案.txt')], [await pictureFile('a.jpg', 400, 300)], [note, note, note])
  const { adds, hear } = show(
    { type: 12, label: '附件', key: 'files', key2: 'urls', value: '/b/旧.pdf;/b/blob.txt' },
    { type: 14, label: '照片', key: 'pics', key2: 'picUrls', value: '/a/1.jpg' },
    { type: 102, key: 'tender', maxCount: 2 },
  )
  await press('选择文件，最多8个')
  await press('删除旧.pdf')
  await press('添加')
  await press('选择文件，最多2个')
  // Three files were chosen, but `maxCount` is 2, so the third is dropped.
  await expect.poll(() => (adds[2] as UploadRow).files?.length).toBe(2)
  // One event for each step: two files chosen, one stored file removed, a photo added, and files
  // chosen for the last row.
  expect(hear('change')).toEqual([true, true, true, true])

  // Taking the row out of the list removes its component. Collecting must still work, as the row
  // object keeps what is needed to read its files.
  const [folded] = adds.splice(0, 1)
  await nextTick()
  const names = (files: any[]) => files.map(file => file.fileName)
  const request = (await collectAssembleForm([folded, ...adds]))!
  expect(request.files).toEqual([{ fileName: '说明.txt', base64Code: '55Sy' }, { fileName: '方案.txt', base64Code: '5LmZ' }])
  // The removed "旧.pdf" is missing from the stored paths, while the untouched photo path is sent
  // as it was. New files travel apart from these, under `key`.
  expect([request.urls, request.picUrls, names(request.pics), names(request.tender)]).toEqual(['/b/blob.txt', '/a/1.jpg', ['a.jpg'], ['说明.txt', '说明.txt']])
  expect(request.pics[0].base64Code).toMatch(/^\/9j/)

  adds.unshift(folded)
  await expect.element(screen.getByText('方案.txt')).toBeVisible()
  // Drawn and collected a second time, the row still gives two files: reading again must not add
  // them twice.
  expect((await collectAssembleForm(adds))!.files).toHaveLength(2)
})

test('texts are taken as typed; tables, choices, groups and buttons keep the record up to date', async () => {
  const buttonFun = vi.fn()
  const { adds, hear } = show(
    { type: 2, label: '标段划分', textType: 'number', unit: '个', isBlur: 1 },
    { type: 2, label: '完成进度', value: '140', isProgress: 1 },
    { type: 6, label: '是否完工' },
    { type: 9, label: '一标段信息' },
    { type: 101, header: ['公司', '电话'], placeholders: ['请输入公司', '请输入电话'], value: [['', '', 12]] },
    { type: 103, label: '没有项目', button: '+ 新建', buttonFun },
    { type: 2, label: '不显示', show: false },
  )
  await userEvent.fill(screen.getByRole('textbox', { name: '标段划分' }), '2.7')
  await userEvent.tab()
  // The type "number" chooses a keypad and does not round: "2.7" stays as typed, as a text.
  expect([adds[0].value, hear('blur')]).toEqual(['2.7', [adds[0]]])
  // A progress of 140 is drawn as a full bar, limited to 100.
  expect(screen.getByRole('progressbar').element().getAttribute('aria-valuenow')).toBe('100')

  await screen.getByRole('radio', { name: '否' }).click()
  // A second press on the same answer must not clear it.
  await screen.getByRole('radio', { name: '否' }).click()
  expect(adds[2].value).toBe('否')
  await screen.getByText('一标段信息').click()
  expect([hear('open'), (adds[3] as GroupRow).isOpen]).toEqual([[adds[3]], true])

  const before = hear('change').length
  // Whatever is pasted stays one line.
  await userEvent.fill(screen.getByPlaceholder('请输入电话'), '0591\n8888')
  // The line break is dropped. The third cell, 12, has no column in the two-part header and is
  // kept untouched.
  expect(adds[4].value).toEqual([['', '05918888', 12]])
  expect(hear('change').length).toBe(before + 1)
  await press('+ 新建')
  expect(buttonFun).toHaveBeenCalledOnce()
  await expect.element(screen.getByText('不显示')).not.toBeVisible()
})
