/*
 * Drives the add form through its fields in a real browser page and compares what it would send,
 * or the message it gives instead. `show` mounts a form over a reactive model, so a test can
 * change a field afterwards as a page would, and `collect` asks the form for its parameters. The
 * tables go through the kinds of field one by one; the later tests follow a single kind through
 * picking, removing, recording or redrawing. The card layout is checked without a form.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page as screen, userEvent } from 'vitest/browser'
import { nextTick, reactive } from 'vue'
import { RoadAPI } from '@/core/roads/RoadAPI'
import { useApplication } from '@/core/session'
import { getNativeBridge } from '@/core/shell'
import { silentChannel } from '@/platform/pages'
import { answerChooser, pictureFile } from '@/testing/files'
import { said } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import { cardsOf } from './cards'
import NxAddView from './NxAddView.vue'
import type { AddDescriptor, AddModel, FormParams, PickerField } from './types'

/** A form with these fields; `collect` gives what it would send. */
function show(adds: AddDescriptor[], more: Partial<AddModel> = {}) {
  // Set by the ref while the form is mounted, so `collect` can be called as soon as `show`
  // returns. Vue calls the ref with null on unmounting, which is passed over.
  let view!: { generateViewParams(): Promise<FormParams | null> }
  const form = reactive<AddModel>({ adds, ...more })
  const host = mountOnPage(NxAddView, { modelValue: form, ref: (made: any) => { if (made) view = made } })
  return { ...host, form, collect: () => view.generateViewParams() }
}

const modes = [{ label: '固定派单', value: 1 }, { label: '预约派单', value: 2 }]
/**
 * The code is bare, without a "data:" prefix. A picked text file with the content "road" and the
 * same name comes out just like this.
 */
const note = { fileName: '说明.txt', filePath: '/说明.txt', base64Code: btoa('road') }
const yesNo = [{ name: '是', value: 1 }, { name: '否', value: 2 }]

test('each kind of field gives its parameters', async () => {
  // `item` is the record being edited, whose keys are sent unless a field overwrites them. The
  // picker text 预约派单 matches one column and gives 2; 随机派单 matches none, so the record's 9 stays,
  // or without a record the text itself goes. The handler's `{ userId: 3 }` is both appended to
  // the record's list and merged into the request, hence the second `userId`.
  const cases: [name: string, field: AddDescriptor, sent: object, item?: object][] = [
    ['text', { type: 1, rkey: 'name', value: '石塘桥' }, { name: '石塘桥' }],
    ['a field without a name', { type: 1, value: '自动' }, {}],
    ['several parameters at once', { type: 14, value: '甲', data: { id: 7 }, rkey: 'no', rkeyFun: field => ({ id: field.data.id }) }, { id: 7 }],
    ['an untouched picker', { type: 2, rkey: 'mode', value: '预约派单', columns: modes }, { mode: 2 }],
    ['a picker with an old text', { type: 2, rkey: 'mode', value: '随机派单', columns: modes }, { mode: 9 }, { mode: 9 }],
    ['a picker with an old text, new record', { type: 2, rkey: 'mode', value: '随机派单', columns: modes }, { mode: '随机派单' }],
    ['a chosen column', { type: 2, rkey: 'mode', value: '固定派单', pickerItem: modes[0], columns: modes }, { mode: 1 }, { mode: 9 }],
    ['a date', { type: 3, rkey: 'day', value: '2026-12-26' }, { day: '2026-12-26' }],
    ['a stake number', { type: 5, rkey: 'pile', value: 12.345 }, { pile: 12.345 }],
    ['one option', { type: 6, rkey: 'urgent', value: yesNo[1], columns: yesNo }, { urgent: 2 }],
    ['an option taken away', { type: 6, rkey: 'urgent', value: null, columns: yesNo }, { urgent: undefined }, { urgent: 1 }],
    ['a place', { type: 7, value: '石塘', latlng: '118.5,26.4' }, { location: '石塘', mapAxis: '118.5,26.4', longitude: 118.5, latitude: 26.4 }],
    ['no place', { type: 7, rkey: 'where' }, { location: '', mapAxis: '', where: undefined }],
    ['a handler', { type: 13, rkey: 'handlers', rkeyFun: () => ({ userId: 3 }) }, { handlers: [{ userId: 1 }, { userId: 3 }], userId: 3 }, { handlers: [{ userId: 1 }] }],
    ['stored files', { type: 16, rkey: 'file', value: 'a.pdf;b.pdf' }, { file: 'a.pdf,b.pdf' }],
    ['stored files given as a list', { type: 16, rkey: 'file', files: ['a.pdf', 'b.pdf'] }, { file: 'a.pdf,b.pdf' }],
    [
      'a new file given at the start',
      { type: 16, value: 'a.pdf', files: [note], rkeyFun: ({ files, fileUrl }) => ({ files, fileUrl }) }, { files: [note], fileUrl: 'a.pdf' },
    ],
    ['stored photos', { type: 8, value: 'a.jpg;b.jpg', rkeyFun: ({ files, picUrl }) => ({ files, picUrl }) }, { files: [], picUrl: 'a.jpg;b.jpg' }],
    ['a card', { type: 26, rkey: 'level', value: { name: 'I级', value: 1 }, columns: [{ name: 'I级', value: 1 }] }, { level: 1 }],
    ['a separator', { type: 0 }, {}],
  ]
  for (const [name, field, sent, item] of cases) {
    const { collect, unmount } = show([field], { item })
    // `toEqual` treats a key that is undefined like an absent one. For the option taken away it
    // matters that the record's 1 does not survive.
    expect(await collect(), name).toEqual(sent)
    if (item) expect(item, name).not.toBe(sent)
    unmount()
  }
})

test('a missing value is told in the words of its kind; a hidden, disabled or shown field says nothing', async () => {
  // Not all of these are empty: "12." is refused for its format, a blank description counts as
  // missing, and a place with a text but no point is still not chosen. A handler needs two things,
  // first the person and then the deadline.
  const cases: [field: AddDescriptor, message: string][] = [
    [{ type: 1, label: '名称', require: true, placeholder: '写名称' }, '请输入名称'],
    [{ type: 1, label: '资金', require: true, patternType: 'money_y', value: '12.' }, '格式错误，请重新输入'],
    [{ type: 2, label: '类型', require: true }, '请选择类型'],
    [{ type: 3, label: '日期', require: true }, '请选择日期'],
    [{ type: 4, label: '描述', require: true, value: ' ' }, '请输入描述'],
    [{ type: 5, label: '桩号', require: true }, '请输入桩号'],
    [{ type: 6, label: '紧急', require: true, columns: yesNo }, '请勾选紧急'],
    [{ type: 7, label: '位置', require: true, value: '有字无点' }, '请选择位置'],
    [{ type: 8, label: '图片', require: true }, '请上传图片'],
    [{ type: 13, label: '处理', require: true }, '请选择处理人'],
    [{ type: 13, label: '处理', require: true, handler: [{ name: '林' }] }, '请选择完成截止日期'],
    [{ type: 14, label: '桥梁', require: true }, '请选择桥梁'],
    [{ type: 14, label: '单位', require: true, placeholder: '请选择下属单位' }, '请选择下属单位'],
    [{ type: 16, label: '附件', require: true }, '请完善附件'],
    [{ type: 22, label: '标签', require: true }, '请完善标签'],
    [{ type: 25, label: '范围', require: true, requireTip: '请选范围' }, '请选范围'],
    [{ type: 26, label: '级别', require: true }, '请选择级别'],
  ]
  for (const [field, message] of cases) {
    // The second field is always fit to send: it shows that one refusal holds back the whole
    // request, and that a hidden field does not.
    const { form, collect, unmount } = show([field, { type: 1, rkey: 'after', value: 1 }])
    expect(await collect(), message).toBeNull()
    expect(said()).toBe(message)
    form.adds[0].hidden = true
    // An exact match: a hidden place that refuses must not even leave its `location` and
    // `mapAxis`.
    expect(await collect(), message).toEqual({ after: 1 })
    form.adds[0].hidden = false
    form.adds[0].disabled = true
    // A looser match, since a disabled field is still collected: the place adds its text as
    // `location`.
    expect(await collect(), message).toMatchObject({ after: 1 })
    // The refusal's message was read above, so this covers both the hidden and the disabled round.
    expect(said(), message).toBeUndefined()
    unmount()
  }
})

test('photos are kept, added and read; what was taken away no longer counts as given', async () => {
  await signIn('county-1')
  const { form, collect } = show([{ type: 8, label: '图片', value: '/old.jpg', require: true, rkey: 'pics' }])
  const field = form.adds[0] as Extract<AddDescriptor, { type: 8 }>
  await collect()
  // The stored photo stays a path in `picUrl` and is not counted in `files`, which take the new
  // picks.
  expect(field).toMatchObject({ files: [], picUrl: '/old.jpg', urls: '/old.jpg' })

  answerChooser([await pictureFile('new.jpg')])
  await screen.getByRole('button', { name: '添加' }).click()
  await expect.poll(() => field.files?.length).toBe(1)
  const { pics } = await collect() as FormParams
  expect(pics).toMatchObject([{ fileName: 'new.jpg', filePath: '/new.jpg' }])
  // The length shows that the picture's content was read, not just its name.
  expect(pics[0].base64Code.length).toBeGreaterThan(100)

  // The locator is looked up again at each click, so two clicks remove two photos, the stored one
  // and the new one.
  const remove = screen.getByRole('button', { name: '删除' }).first()
  await remove.click()
  await remove.click()
  expect(await collect()).toBeNull()
  expect(said()).toBe('请上传图片')

  field.value = '/again.jpg'
  // The mounted field supplies `refreshFun`; it makes the field take up the `value` set just
  // before.
  field.refreshFun!()
  await collect()
  expect(field.picUrl).toBe('/again.jpg')
})

test('attachments that the page names later are shown and sent beside the picked ones, also by a field that is drawn anew', async () => {
  const { form, collect } = show([{ type: 16, rkeyFun: ({ files, fileUrl }) => ({ files, fileUrl }) }])
  const [field] = form.adds
  answerChooser([new File(['road'], '说明.txt')])
  await screen.getByRole('button', { name: '上传附件' }).click()
  // The pick has to be in place before the page names its stored paths, as the test is about paths
  // that come later.
  await expect.element(screen.getByText('说明.txt')).toBeVisible()
  field.value = '/a.pdf;/b.pdf'
  await screen.getByRole('button', { name: '删除a.pdf' }).click()
  // Takes the field out of the form and puts the same object back. The wait after each step
  // matters: Vue would otherwise join both changes into one update and the field would not be
  // drawn anew.
  for (const adds of [[], [field]]) {
    form.adds = adds
    await nextTick()
  }
  // The picked file outlives the redraw, and the removed a.pdf does not come back with it.
  expect(await collect()).toEqual({ files: [note], fileUrl: '/b.pdf' })
})

// Every row starts from the choice 固定派单 with code 1. Another text drops that choice and finds the
// column with code 2. With other columns the text is the same but its code is now 7, so the column
// wins over the old choice. An empty text matches nothing, and no code is sent.
test.each<[name: string, change: Partial<PickerField>, sent: object]>([
  ['nothing else', {}, { mode: 1, own: 1 }],
  ['another value', { value: '预约派单' }, { mode: 2, own: 2 }],
  ['no value', { value: '' }, {}],
  ['other columns', { columns: [{ label: '固定派单', value: 7 }] }, { mode: 7, own: 7 }],
])('after a choice the page sets %s: the picker sends the code of what it shows', async (_, change, sent) => {
  const chosen: PickerField = { type: 2, value: '固定派单', pickerItem: modes[0], columns: modes }
  // The second picker reads `pickerItem` itself, so the choice must be put right on the field
  // before `rkeyFun` is asked.
  const { form, collect } = show([{ ...chosen, rkey: 'mode' }, { ...chosen, rkeyFun: ({ pickerItem }: PickerField) => ({ own: pickerItem?.value }) }])
  for (const field of form.adds) Object.assign(field, change)
  expect(await collect()).toEqual(sent)
})

test('a voice note that is still being recorded is ended and sent; one that is lost stops the save', async () => {
  await signIn('county-1')
  const { collect } = show([{ type: 9, rkey: 'voices' }])
  useApplication().mode = 'androidh5'
  // The application state is shared, so the mode is put back even if the test fails.
  onTestFinished(() => { useApplication().mode = '' })
  // One answer for each call to the shell: start and end of the first recording, then of the
  // second. The first end brings no sound and so counts as lost.
  const answers = [{}, {}, {}, { base64Code: `data:audio/mp3;base64,${btoa('sound')}`, duration: 2000 }]
  const shell = vi.spyOn(getNativeBridge(), 'callFuncAsync').mockImplementation((_, answer) => answer?.(JSON.stringify({ data: answers.shift() })))
  onTestFinished(() => shell.mockRestore())

  await screen.getByRole('button', { name: '开始录音' }).click()
  // The list is evaluated from left to right, so the message is read after the collecting has
  // ended.
  expect([await collect(), said()]).toEqual([null, '录音失败'])
  await screen.getByRole('button', { name: '开始录音' }).click()
  // The sound goes without the "data:audio/mp3;base64," that the shell put before it.
  expect(await collect()).toMatchObject({ voices: [{ base64Code: btoa('sound') }] })
})

test('the page hears choices, changes and the loss of focus', async () => {
  // All hooks write into one list, so their order is checked as well.
  const heard: string[] = []
  const { form } = show([
    { type: 1, label: '名称', value: '', isWatch: 1, isBlur: true },
    { type: 6, label: '紧急', columns: yesNo, pickerFun: field => heard.push(`选${field.pickerItem?.name}${field.value?.name ?? '无'}`) },
    { type: 22, tabs: [{ name: '边坡', busType: 'slope' }, { name: '桥梁', busType: 'bridge' }], changeFun: (_, tab) => heard.push(tab.name + tab.busType) },
    { type: 14, label: '桥梁', clickFun: (field) => { field.value = '石塘桥' } },
  ], {
    valueWatchFun: field => heard.push(`变${field.value}`),
    valueBlurFun: field => heard.push(`离${field.label}`),
  })
  await userEvent.fill(screen.getByRole('textbox', { name: '名称' }), '甲')
  // This tap also takes the focus from the text box, which is why 离名称 is heard before the choice.
  await screen.getByRole('radio', { name: '是' }).click()
  // A second tap takes the choice back: `value` is empty, while `pickerItem` still names the
  // tapped option.
  await screen.getByRole('radio', { name: '是' }).click()
  await screen.getByRole('tab', { name: '桥梁' }).click()
  await screen.getByRole('button', { name: '桥梁' }).click()
  // The tab given to `changeFun` carries its `busType` as its name too, hence "bridgebridge".
  expect(heard).toEqual(['变甲', '离名称', '选是是', '选是无', 'bridgebridge'])
  expect(form.adds[3].value).toBe('石塘桥')
})

test('a chosen place is marked on the map and finds its road; the latest place counts, and a road that is there stays', async () => {
  await signIn('county-1')
  const { form, page } = show([
    { type: 7, label: '位置', changeFun: (field, place) => { field.data = place } },
    { type: 14, label: '路线', isRoadGet: true },
    { type: 14, label: '旧路线', isRoadGet: true, value: '旧', data: {} },
  ], { isMap: true, markers: [{ id: 1, latitude: 1, longitude: 1, iconPath: '', width: 1, height: 1 }] })
  let answer!: (place: object) => void
  // Stands in for opening the map: the listener is kept, so the test can answer as the map would,
  // as often as it likes.
  page.open = async (_, listeners) => {
    answer = listeners!.mapLocation
    return silentChannel()
  }
  await screen.getByRole('button', { name: '位置' }).click()
  answer({ address: '甲', longitude: 118.4, latitude: 24.7 })
  // Sent without waiting, so the road of the first place may still be on its way; it must not win
  // over this one.
  answer({ address: '乙', longitude: 118.544, latitude: 24.8177 })
  expect(form.adds[0]).toMatchObject({ value: '乙', data: { address: '乙', latlng: '118.544,24.8177' } })
  expect(form.location).toEqual({ longitude: 118.544, latitude: 24.8177 })
  // The page's own marker 1 stays, and the chosen place has a single marker, 999, which moves with
  // the latest choice.
  expect(form.markers!.map(({ id, latitude }) => [id, latitude])).toEqual([[1, 1], [999, 24.8177]])
  await expect.poll(() => form.adds[1].value).toBeTruthy()
  // Asks for the same point directly, so the test does not depend on a certain road name.
  const { data } = await RoadAPI.findNearestRoadComplete({ point: '118.544,24.8177' })
  expect([form.adds[1].value, form.adds[1].data, form.adds[2].value]).toEqual([data.roadName, data, '旧'])
})

test('a date may start with today, and a given one stays', async () => {
  // Months count from 0, so 11 is December. Only `Date` is faked; real timers go on running for
  // the page.
  vi.useFakeTimers({ now: new Date(2026, 11, 26, 9), toFake: ['Date'] })
  const { form } = show([{ type: 3, isToday: true, rkey: 'a' }, { type: 3, isToday: true, value: '2020-01-02' }])
  // The clock is real again before the wait, so the day must have been taken while the form was
  // mounted.
  vi.useRealTimers()
  await nextTick()
  expect(form.adds.map(field => field.value)).toEqual(['2026-12-26', '2020-01-02'])
})

test('rows share a card, larger fields and separators begin a new one', () => {
  // A negative number makes a hidden field.
  const fields = (...types: number[]) => types.map(type => ({ type, hidden: type < 0 })) as AddDescriptor[]
  // 1 and 2 are both rows and share a card. 14 is a row too, but 4 after it is large, so each of
  // them stands alone, as do 8 and the last 1.
  expect(cardsOf(fields(1, 2, 0, 14, 4, 8, 1))).toEqual(['first', 'last', '', 'first last', 'first last', 'first last', 'first last'])
  expect(cardsOf(fields(22, 24, 24))).toEqual(['first', '', 'last'])
  // The rows 1 and 3 join across the hidden field, which gets no edge.
  expect(cardsOf(fields(1, -1, 3))).toEqual(['first', '', 'last'])
})

test('a one-line text takes no line break, "-" is no photo, and disabled voice notes and checklists are locked', async () => {
  const { collect, form } = show([
    { type: 1, label: '名称', rkey: 'name' },
    { type: 9, label: '语音', disabled: true },
    { type: 24, label: '内容', disabled: true, typeData: [], inspectData: [{ id: 1, inspectContent: '落石' }] },
    { type: 8, label: '图片', value: '-', require: true },
  ])
  await userEvent.fill(screen.getByRole('textbox', { name: '名称' }), '石塘\n桥')
  expect(form.adds[0].value).toBe('石塘桥')
  // Waits until the checklist is drawn; the next line looks just once, and would also pass on a
  // form not yet drawn.
  await expect.element(screen.getByText('落石')).toBeVisible()
  for (const absent of [screen.getByRole('checkbox'), screen.getByText('开始录音'), screen.getByText('加载失败')]) expect(absent.elements()).toEqual([])
  expect(await collect()).toBeNull()
  expect(said()).toBe('请上传图片')
})
