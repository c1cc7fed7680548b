/*
 * Drives the pages for regular bridge inspections in a browser and compares what they show with
 * the request bodies they send. Small helpers at the top open a page, choose a bridge or tick
 * damages, and the tests chain them the way a user would move between list, form, chooser and
 * detail. Scripted answers, held requests and download watchers have to be set up before the click
 * or page opening that triggers them. The tests share constants but no records: each opens its own
 * pages and fetches the stored record it needs.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { monthBounds } from '@/components/date/useRecordCalendar'
import { useApplication } from '@/core/session'
import { getUserInfo } from '@/core/user'
import { readAsBase64 } from '@/platform/files'
import { goBack, openPages } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, timesCalled } from '@/testing/client'
import { answerChooser, pictureFile, watchDownloads } from '@/testing/files'
import { longPress } from '@/testing/longPress'
import { speak } from '@/testing/microphone'
import { confirmWheel } from '@/testing/office'
import { shownPage } from '@/testing/reports'
import { barButtons, button, card, cards, cell, confirm, offered, says, settled, shows, swipe, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { chooseRow, chooseTown, onTop, openWith, search, submitForm, titled, topText } from '@/testing/structures'
import { BridgeApi } from '../../BridgeApi'

const often = '/packages/bridge/pages/often'
/**
 * The names are bound by position, so the two lists must keep the same order. `INSERT`, for
 * example, is the third action and becomes `roadBridgeExamineRecord/insert`.
 */
const [PAGE, DETAIL, INSERT, UPDATE, DELETE] = ['getUserBridgeExaminePage', 'getExamineIdDetail', 'insert', 'updateExamineIdDetail', 'delete']
  .map(action => `roadBridgeExamineRecord/${action}`)
const TEMPLATE = 'bridgeTemplate/getTemplate'
/**
 * The area and type that `county-1` sends with its list and export requests. Several checks spread
 * it into `toEqual`, so a further field in a request fails them.
 */
const OWN_AREA = { areaid: 990123, level: 2, areaName: '云溪县', mainType: 2, detailType: 201 }

/**
 * The exact match keeps a short part name from also finding a region whose longer name contains
 * it.
 */
const part = (name: string) => top().getByRole('region', { name, exact: true })
/**
 * Looks inside the dialog, because the page beneath can carry a button with the same word, as the
 * detail does with 删除.
 */
const agree = (word: string) => button(word, page.getByRole('alertdialog')).click()

/**
 * The account decides what a row offers: `county-1` can delete, while `county-3` gets only 编辑.
 */
async function openRecords(account = 'county-1') {
  await openWith(account, `${often}/BridgeOftenPatrol`)
  await tab('巡查记录').click()
  await settled()
}

/**
 * The bridge is picked on another page, so the form must be on top again before its cell is read.
 */
async function chooseBridge(name: string) {
  await cell('桥梁名称').click()
  await chooseRow(name)
  await shownPage('BridgeOftenPatrolAdd')
  await expect.element(cell('桥梁名称')).toHaveTextContent(name)
}

async function fillHead() {
  await chooseBridge('北桥大桥')
  await top().getByLabelText('管养单位').fill('云溪镇养护站')
}

/**
 * 1.完好 does not count as a damage. Ticked beside others it is missing from the result, and ticked
 * alone it brings the message 请选择缺损类型.
 */
async function tickDamages(name: string, ...damages: string[]) {
  await part(name).getByRole('button', { name: '缺损类型' }).click()
  await shows(name)
  for (const damage of damages) await top().getByRole('checkbox', { name: damage }).click()
  await button('确定').click()
  await shownPage('BridgeOftenPatrolAdd')
}

/** A stored record with a recording, a video and pictures, as the list hands it on. */
async function storedRecord() {
  await openWith('county-1', '/first')
  // Ids are tried upwards from 1 until a record has both a sound and a video path. The loop has no
  // limit of its own; an id without data throws at `recordEntity` and so ends the test.
  for (let id = 1; ; id++) {
    const data = (await BridgeApi.getExamineIdDetail(id)).data!
    if (data.recordEntity!.audioPath && data.recordEntity!.videoPath) return { ...data, id }
  }
}

test('an inspection with media is refused once, sent again, read, corrected and exported', async () => {
  await openWith('county-1', `${often}/BridgeOftenPatrol`)
  await button('开始巡查').click()
  await titled('添加桥梁经常检查')
  await button('提交').click()
  await says('请选择桥梁')
  await fillHead()
  // The query of this list carries the type as text, whereas the bodies checked below carry the
  // number 201.
  expect((await calls('road-inspect/road/assign/bridge/getBaseList'))[0].query.detailType).toBe('201')
  await topText().toMatch(/桥梁编码G371990123L0001中心桩号K838\+906/)

  // Clicked in the order 3, 2, 1 but shown as 2, 3: the result follows the numbering, not the
  // clicks.
  await tickDamages('桥面铺装', '3.坑槽', '2.裂缝', '1.完好')
  await expect.element(part('桥面铺装')).toHaveTextContent('2.裂缝,3.坑槽')
  await tickDamages('支座', '1.完好', '3.脱空')
  await part('支座').getByLabelText('缺损范围').fill('2号墩')
  // The large picture is compared with its own file content further down, so it has to reach the
  // server unscaled.
  const photos = [await pictureFile('a.jpg', 2400, 1800), await pictureFile('b.jpg')]
  const film = new File(['film'], 'site.mp4', { type: 'video/mp4' })
  // Both choices are prepared in advance: the first list answers the picture button, the second
  // the video button.
  answerChooser(photos, [film])
  await button('添加图片', part('支座')).click()
  await expect.element(button('图片2', part('支座'))).toBeVisible()
  await button('添加视频').click()
  await expect.element(button('添加视频')).not.toBeInTheDocument()
  // A recording that still runs is ended and taken along.
  await speak()

  // Applies to the next insert alone, so the second submit gets the normal answer.
  await answerNext({ path: INSERT, body: { code: 500, desc: '保存繁忙' } })
  await submitForm()
  await says('保存繁忙')
  await submitForm()
  await says('提交成功')
  const [refused, sent] = (await calls(INSERT)).map(call => call.body)
  // Equal bodies show that a refusal loses no input, and that the time of the inspection is not
  // taken anew for the second attempt.
  expect(sent).toEqual(refused)
  const { displayName, userId } = getUserInfo()
  // The parts are reduced to their number here, 12, and two of them are checked in detail below.
  // New media travel inside the body as base64, hence `btoa('film')`.
  expect({ ...sent, diseasePart: sent.diseasePart.length }).toEqual({
    examineId: 1, examineTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/), examineHour: '0', bridgeName: '北桥大桥', bridgeCode: 'G371990123L0001',
    manageUnit: '云溪镇养护站', mainType: 2, detailType: 201, recordPerson: displayName, recordPersonId: userId, diseasePart: 12,
    video: btoa('film'), audio: expect.stringMatching(/^[\w+/=]{500,}$/), dutyPerson: '',
  })
  // Damages are joined with `$` in the body, though the form shows a comma and the detail page a
  // full-width one.
  expect(sent.diseasePart[0]).toMatchObject({ templateId: 1, damageType: '2.裂缝$3.坑槽', bridgePicture: '', pictures: [] })
  expect(sent.diseasePart[6]).toMatchObject({
    damageType: '3.脱空', damageScope: '2号墩',
    pictures: [{ fileName: 'a.jpg', base64Code: await readAsBase64(photos[0]) }, { fileName: 'b.jpg', base64Code: await readAsBase64(photos[1]) }],
  })
  // One request comes from opening the page, the second from the return after the successful
  // submit.
  await expect.poll(() => timesCalled('road-inspect/assign/getUserBridgeInspect')).toBe(2)

  await tab('巡查记录').click()
  await search('北桥大桥')
  // `isExcel` tells the two uses of this endpoint apart: 2 for the list, 1 for the export.
  await asked(PAGE).toEqual({ ...OWN_AREA, isExcel: 2, pathNameCode: '北桥大桥', pageNo: 1, pageSize: 10 })
  await card(displayName!).click()
  await topText().toMatch(/北桥大桥K838\+906.*管养单位云溪镇养护站.*桥面铺装2.裂缝，3.坑槽/)
  await button('播放录音').click()
  await topText().toMatch(/录音00:0\d/)
  await button('播放视频').click()
  await shownPage('videoPalyer')
  await goBack(2)
  await titled('桥梁经常检查')

  await swipe(card(displayName!), '编辑')
  await titled('编辑桥梁经常检查')
  // Removes a.jpg, which leaves b.jpg as the one stored picture of the part.
  await longPress(button('图片1', part('支座')))
  await agree('删除')
  await submitForm()
  const update = await lastBody(UPDATE)
  // Media that were already stored go back as their server paths, not as base64, and the time of
  // the inspection stays that of the first submit.
  expect(update).toMatchObject({
    examineId: 1, examineTime: sent.examineTime, audio: expect.stringMatching(/^\/upload\/.+mp3$/), video: expect.stringMatching(/^\/upload\/.+mp4$/),
  })
  // Stored pictures stand in `bridgePicture`; `pictures` holds newly chosen files, and is empty
  // because this edit adds none.
  expect(update.diseasePart[6]).toMatchObject({ damageScope: '2号墩', bridgePicture: expect.stringMatching(/^\/upload\/\d+\/b.jpg$/), pictures: [] })

  await titled('桥梁经常检查')
  const saved = watchDownloads()
  await button('导出').click()
  await expect.poll(() => saved[0]?.name).toBe('桥梁经常检查记录表.xlsx')
  // An xlsx file is a zip archive, which begins with PK. The `s` flag lets `.*` run across line
  // breaks in the content.
  expect(await saved[0].content).toMatch(/^PK.*桥面铺装：2.裂缝，3.坑槽；支座：3.脱空/s)
  // The export takes over the search word but asks for one page of 1000000 rows, so it does not
  // depend on how far the list was scrolled.
  expect((await calls(PAGE)).map(call => call.body)).toContainEqual({ ...OWN_AREA, pathNameCode: '北桥大桥', isExcel: 1, pageNo: 1, pageSize: 1000000 })
})

test('an edit with another bridge sends that bridge; a save without an answer loses nothing; removed media go as empty texts', async () => {
  const info = await storedRecord()
  // A deep copy, taken before the form gets the record. A shallow one would share the nested parts
  // and hide a change that the form makes to them.
  const before = structuredClone(info)
  await openWith('county-1', `${often}/BridgeOftenPatrolAdd`, { info })
  await chooseBridge('西墩一号桥')
  await part('其他').getByLabelText('处治建议').fill('清理桥下杂物')
  await answerNext({ path: UPDATE, drop: true })
  await submitForm()
  await says('网络异常')
  const { audioPath, videoPath } = info.recordEntity!
  // `id` stays that of the record while `examineId` moves to the newly chosen bridge.
  expect(await lastBody(UPDATE)).toMatchObject({ id: info.id, examineId: 4, bridgeName: '西墩一号桥', audio: audioPath, video: videoPath })
  expect(info).toEqual(before)

  await button('删除录音').click()
  await agree('删除')
  await longPress(button('视频1'))
  await agree('删除')
  await submitForm()
  await says('提交成功')
  const { audio, video, diseasePart } = await lastBody(UPDATE)
  // A removed recording or video is sent as an empty text; a field left out would fail here.
  expect([audio, video]).toEqual(['', ''])
  // The parts must come back in number and order as they were stored, with the advice under 其他 as
  // the one difference.
  expect(diseasePart).toMatchObject(info.structures!.map(stored => stored.partName === '其他' ? { ...stored, advise: '清理桥下杂物' } : stored))
})

test('the arrow asks after a change of the form or in an edit, but not after one inside a part', async () => {
  const info = await storedRecord()
  // `info: null` opens the form for a new record. The tick on 1.完好 leaves nothing to lose at the
  // form level, so the arrow goes back without a question.
  await openWith('county-1', `${often}/BridgeOftenPatrolAdd`, { info: null })
  await tickDamages('支座', '1.完好')
  await says('请选择缺损类型')
  await button('返回').click()
  await shownPage('first')

  // Eight paths joined with `;` fill the part, so the button for adding a picture is gone.
  info.structures![0].bridgePicture = Array.from({ length: 8 }, (_, i) => `/examines/${i}.jpg`).join(';')
  await openWith('county-1', `${often}/BridgeOftenPatrolAdd`, { info })
  await expect.element(button('图片8', part('桥面铺装'))).toBeInTheDocument()
  expect(button('添加图片', part('桥面铺装')).query()).toBeNull()
  await button('返回').click()
  await expect.element(page.getByText('是否取消上报，已填写信息将不会保存')).toBeVisible()
  await confirm()
  await shownPage('first')
})

test('in the shell the page records by itself and leaves through the shell; it waits for its parts, unless the server refuses them', async () => {
  // A tap on the arrow before the shell has stepped back.
  const onResult = vi.fn((_: unknown) => (button('返回').element() as HTMLElement).click())
  // Has to be queued before the page opens, since the form asks for its parts on opening.
  await answerNext({ path: TEMPLATE, drop: true })
  await openWith('county-1', `${often}/BridgeOftenPatrolAdd`, { info: null }, { onResult })
  await topText().toContain('加载失败，点击重试')
  await fillHead()
  const shell = playShell('iosh5')
  await speak()
  await button('结束录音').click()
  await says('录音成功')
  await button('提交').click()
  await says('巡查内容加载失败，请点击重试')
  // A lost answer blocks the submit, but a refusal by the server does not: the record then goes
  // out with an empty `diseasePart`.
  await answerNext({ path: TEMPLATE, body: { code: 500 } })
  await button('加载失败，点击重试').click()
  await expect.element(button('加载失败，点击重试')).toBeVisible()
  await submitForm()
  await expect.poll(() => onResult.mock.calls).toEqual([[{ status: true }]])
  // The page recorded without asking the shell. It told the shell to step back once, although
  // `onResult` taps the arrow as well.
  expect([shell.told('START_RECORDING').length, shell.told('WEB_BACKWARD').length]).toEqual([0, 1])
  expect((await lastBody(INSERT)).diseasePart).toEqual([])
  await expect.element(button('提交')).toBeDisabled()
})

test('parts that hang can be asked for again after half a minute, then after a whole one; what comes later still counts', async () => {
  // Holds the latest callback for each delay, so the test can run the one for 30 or 60 seconds at
  // once instead of waiting.
  const timers: Record<number, () => void> = {}
  // Bound to `window`, because the native function fails when called on another object, and kept
  // here because the spy replaces it.
  const start = window.setTimeout.bind(window)
  const spy = vi.spyOn(window, 'setTimeout').mockImplementation(((run: () => void, ms: number) => start(timers[ms] = run, ms)) as never)
  onTestFinished(() => spy.mockRestore())
  const retry = () => button('加载失败，点击重试')
  // The holds are used in order: `first` takes the request made on opening, `second` the one made
  // by the retry.
  const [first, second] = [holdNext(TEMPLATE), holdNext(TEMPLATE)]
  await openWith('county-1', `${often}/BridgeOftenPatrolAdd`, { info: null })
  await first.asked
  await fillHead()
  expect(retry().query()).toBeNull()
  timers[30_000]()
  await retry().click()
  await second.asked
  await expect.element(retry()).not.toBeInTheDocument()
  timers[60_000]()
  await expect.element(retry()).toBeVisible()
  await button('提交').click()
  await says('巡查内容加载失败，请点击重试')
  // This answer comes after its own time limit and still fills the parts.
  await second.release()
  await part('支座').getByLabelText('缺损范围').fill('2号墩')
  // The older answer arrives last. It must neither bring back the retry button nor wipe out the
  // 2号墩 just entered, which the insert body proves.
  await first.release()
  expect(retry().query()).toBeNull()
  await submitForm()
  await says('提交成功')
  expect((await lastBody(INSERT)).diseasePart[6]).toMatchObject({ damageScope: '2号墩' })
})

test('a refused detail opens nothing; without an answer even "编辑" shows the bare row', async () => {
  await openRecords('county-3')
  expect(await offered(cards().first())).toEqual(['编辑'])
  await answerNext({ path: DETAIL, body: { code: 400, desc: '记录不存在' } })
  await cards().first().click()
  await says('记录不存在')
  // Still the two pages from before the tap, so no detail was opened.
  expect(openPages()).toHaveLength(2)

  // Unlike a refusal, a lost answer does open a page: the detail, built from the list row, with
  // `-` for what the row lacks and without buttons to edit or delete.
  await answerNext({ path: DETAIL, drop: true })
  await swipe(cards().first(), '编辑')
  await shows('桥梁经常检查详情')
  await topText().toMatch(/桥.*检查时长\(分钟\)-桥梁编码\w+.*桥长- m.*负责人-/)
  expect(barButtons()).toEqual([])
})

test('the records follow area and days; a day that was not confirmed reaches neither a further page nor the export', async () => {
  // The Swedish locale writes a date as year-month-day, such as 2024-05-09, which is the form the
  // requests use.
  const today = new Date().toLocaleDateString('sv')
  await openRecords()
  await button('筛选').click()
  await button('结束时间').click()
  await confirmWheel('取消')
  // The panel is still open.
  cards().last().element().scrollIntoView()
  // Scrolling asks for page 2 while the panel is open. The cancelled wheel has left no `endTime`
  // in it.
  await asked(PAGE).toEqual({ ...OWN_AREA, isExcel: 2, pageNo: 2, pageSize: 10 })
  const saved = watchDownloads()
  ;(button('导出').element() as HTMLElement).click()
  await expect.poll(() => saved).toHaveLength(1)
  expect((await calls(PAGE)).map(call => call.body).findLast(body => body.isExcel === 1)).not.toHaveProperty('endTime')

  await button('筛选').click()
  // Closing the panel with the same button applies the day that stood in it, and the list starts
  // again at page 1.
  await asked(PAGE).toMatchObject({ endTime: today, pageNo: 1 })
  await chooseTown('石塘镇')
  await asked(PAGE).toMatchObject({ areaName: '石塘镇', level: 3, endTime: today, pageNo: 1 })
})

test('an administrator deletes in the list and on the page of a record', async () => {
  await openRecords()
  // A function, so that each poll reads the list afresh.
  const first = () => onTop('article')[0]?.textContent
  const [one, two] = onTop('article').map(({ textContent }) => textContent)
  await swipe(cards().first(), '删除')
  await agree('删除')
  await expect.poll(first).toBe(two)

  await cards().first().click()
  await answerNext({ path: DELETE, body: { code: 400, desc: '记录已归档' } })
  // The first pass is refused and the detail stays open; the second deletes the record and returns
  // to the list.
  for (const outcome of ['记录已归档', '删除成功']) {
    await shows('桥梁经常检查详情')
    await button('删除').click()
    await agree('删除')
    await says(outcome)
  }
  await titled('桥梁经常检查')
  // `undefined` is among the rejected values, because a list that is empty while it reloads would
  // otherwise pass for one without the deleted row.
  await expect.poll(() => [undefined, one, two].includes(first())).toBe(false)
})

test('the calendar marks the days of a month, and hands a day to its page', async () => {
  const MONTH = 'road-inspect/assign/getBridgeInspectDetail'
  const today = new Date().toLocaleDateString('sv')
  // Two patrols on the same day, the later one first. The calendar is expected to name 15:20:30 as
  // the latest.
  const records = ['15:20:30', '08:05:00'].map((time, id) => ({ id, createTime: `${today} ${time}`, recordPerson: '林晓舟', maintainUnit: '养护中心' }))
  await openWith('county-1', `${often}/BridgeOftenPatrol`)
  await asked('road-inspect/assign/getUserBridgeInspect').toMatchObject({ detailType: 201, checkObjectType: '桥梁' })
  await answerNext({ path: MONTH, body: { code: 200, data: { bridgeRecordDetailVOList: records } } })
  await cell('G371990123L0001').click()
  await topText().toContain(`最近巡查时间: ${today} 15:20:30`)
  expect(await lastBody(MONTH)).toMatchObject({ detailType: 201, objectCode: 'G371990123L0001', ...monthBounds() })
  await button('确定').click()
  await topText().toMatch(/北桥大桥（K838\+906）.*经常.*1林晓舟.*15:20:30检查时长- 分钟.*管养单位养护中心.*2林晓舟.*08:05:00/)
})

test('an export is asked for once at a time; a refusal saves nothing; the plv host saves the file itself', async () => {
  await openWith('county-1', `${often}/BridgeOftenPatrol`)
  const saved = watchDownloads()
  const warn = vi.spyOn(console, 'warn')
  // Counted beforehand, so that the check below measures just the requests made by the two taps.
  const before = await timesCalled(PAGE)
  await answerNext({ path: PAGE, body: { code: 500, desc: '导出异常' } })
  // Keeps the first export pending during the second tap. Without it the answer could arrive in
  // between, and a second request would be legitimate.
  const held = holdNext(PAGE)
  await button('导出').click()
  await held.asked
  await button('导出').click()
  held.release()
  await expect.poll(() => warn.mock.calls.some(([text]) => text === '导出失败')).toBe(true)
  expect(await timesCalled(PAGE)).toBe(before + 1)
  expect(await lastBody(PAGE)).toEqual({ ...OWN_AREA, isExcel: 1, pageNo: 1, pageSize: 1000000 })

  const publicMethod = vi.fn()
  // Read before the mode is overwritten, so that the cleanup can put the old value back even if a
  // check fails.
  const { mode } = useApplication()
  vi.stubGlobal('plvApp', { link: { publicMethod } })
  useApplication().mode = 'plv'
  onTestFinished(() => {
    useApplication().mode = mode
    vi.unstubAllGlobals()
    warn.mockRestore()
  })
  await button('导出').click()
  await expect.poll(() => publicMethod.mock.calls[0]?.[0]).toMatchObject({ fileName: '桥梁经常检查记录表.xlsx', url: expect.stringMatching(/^blob:/) })
  // Covers both halves: neither the refused export nor the one handed to the host caused a
  // download in the browser.
  expect(saved).toEqual([])
})
