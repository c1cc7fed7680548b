/*
 * Drives the patrol form through the screen as a user would and checks both what is shown and what
 * is sent. Most helpers lead to an opened form or fill part of it; the tests then submit and
 * compare the last request body. Faults and held answers are arranged before the tap that triggers
 * the request, because they apply to the next one on that path. The cases cover the order of
 * saving, with the record first and its answers after, and what happens when either step, the
 * checklist or an event report fails.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { goBack, topPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { longPress } from '@/testing/longPress'
import { speak } from '@/testing/microphone'
import { chooseHandler, REPORT_FLOW, sentReports, shownPage } from '@/testing/reports'
import { barButtons, button, card, cell, confirm, root, said, says, shows, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { editions } from '../editions'
import type { CheckItemWord, FormMessage } from '../patrolRecords'
import {
  ADD_WORD, addMedia, CHECKLIST, countOf, key, openObjects, openRecords, question, radio, showKind, slope, TOWN,
} from '../patrolTesting'
import { drop, refuse, section, sees, sent } from '../testing'

const submit = () => button('提交').click()
const located = () => expect.element(cell('当前位置')).toHaveTextContent('云溪')
const marker = (name: string) => top().getByRole('img', { name })
const timesSent = async (path: string) => (await calls(path)).length

/** The form of an object in the list. It has had the answer for its checklist, before which it records nothing. */
async function openObject(code: string, title: string) {
  // Held before the tap, since the form asks for its checklist on opening. Releasing it at the end
  // gives the tests a known starting point.
  const checklist = holdNext(CHECKLIST)
  await card(code).click()
  await shows(title)
  await checklist.release()
}

async function openForm(edition: typeof key, kind: string, code: string) {
  await openObjects(edition, kind)
  await openObject(code, kind + edition.formTitle)
}

/**
 * The choice is looked up inside the radio group named after the question, because other questions
 * offer the same 是 and 否.
 */
async function answer(group: string, text: string, choice: string) {
  await radio('异常').click()
  await cell('巡查内容').click()
  await cell(group).click()
  await radio(choice, top().getByRole('radiogroup', { name: text })).click()
}

/** The device tells its position only when the test says so. */
function holdPosition() {
  const waiting: PositionCallback[] = []
  const spy = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found) => { waiting.push(found) })
  onTestFinished(() => spy.mockRestore())
  // `splice(0)` empties the queue, so a waiting request is answered once even if this is called
  // again.
  return () => waiting.splice(0).forEach(found => found({ coords: { longitude: 118.571, latitude: 24.821 } } as GeolocationPosition))
}

/**
 * Stops short of submitting, so that a test can decide how the report fares.
 */
async function fillReport() {
  await button('事件上报').click()
  await shownPage('EventAdd')
  await located()
  await cell('事件类型').click()
  await shownPage('EventType')
  for (const name of ['桥面系', '栏杆损坏', '确定']) await cell(name).last().click()
  await chooseHandler()
  // The file is lined up before the button that opens the chooser.
  answerChooser([await pictureFile()])
  await button('添加图片').click()
  await expect.element(button('图片1')).toBeVisible()
}

test('a bridge is recorded as abnormal, gets its advice and its measures, and is solved', async () => {
  await openObjects(key, '桥梁')
  // Waits for the totals to load; read too early, `before` would hold zeros and the later
  // comparison would fail.
  await expect.poll(() => countOf('已巡查')).toBeGreaterThan(0)
  const before = [countOf('未巡查'), countOf('已巡查')]
  await card('L0008').click()
  await shows('桥梁专项巡查')
  await located()
  await radio('雨中排查').click()
  // The checklist depends on the stage, so picking 雨中排查 asks for it again, now with `taskStatus`
  // 2.
  await asked(CHECKLIST).toEqual({ areaid: TOWN, taskType: 1, taskId: key.taskId, wordNo: 2, taskStatus: 2 })
  await answer('水情', '水位是否超过警戒线', '是')
  await addMedia('现场图片')
  await top().getByPlaceholder('请输入现在描述信息').fill('水位已过警戒线')
  await fillReport()
  await button('提交事件').click()
  await shows('桥梁专项巡查')
  await speak()
  await tab('基本信息').click()
  for (const name of ['桥梁位置', '巡查位置']) await expect.element(marker(name)).toBeInTheDocument()
  await button('放大').click()
  await expect.poll(barButtons).toEqual([])
  await button('缩小').click()

  // Holding the answers keeps the submit unfinished long enough for the progress message to be
  // seen.
  const storing = holdNext(ADD_WORD)
  await submit()
  await storing.asked
  await sees('正在提交中...')
  await storing.release()
  await says('添加成功')
  await shows('巡查列表')
  // One object moves from the first total to the second: 5 and 2 would become 4 and 3. It is
  // polled because the list reloads after the form has closed.
  await expect.poll(() => [countOf('未巡查'), countOf('已巡查')]).toEqual([before[0] - 1, before[1] + 1])
  // New files travel in the lists, while the `Url` fields name stored ones, of which a new record
  // has none. The two statuses are strings because the draft converts them.
  expect(await lastBody(key.add)).toMatchObject({
    id: null, taskId: key.taskId, specialType: 2, submersibleId: 8, subCode: 'G371990123L0008', taskStatus: '2', submersibleStatus: '2',
    measure: '水位已过警戒线', eventIds: [expect.any(Number)], imageParamList: [{ fileName: 'road.jpg' }], imageUrl: '', videoList: [], videoUrl: '',
    recordingList: [{ fileName: expect.stringMatching(/\.mp3$/) }], recordingUrl: null,
  })
  expect(await sentReports()).toMatchObject([{ subCode: 'G371990123L0008', taskId: key.taskId }])

  // From here another user, of the county, works on the record just made.
  await openClient('county-1', `${key.pages}PolicyTabs`)
  await showKind('桥梁')
  await button('反馈', card('L0008')).click()
  await shows('建议反馈')
  // Submitted empty on purpose, to see the required field named before it is filled.
  await submit()
  await says('请输入处理建议')
  await top().getByLabelText('处理建议').fill('立即封闭交通')
  await submit()
  await shows('处置建议反馈')
  await expect.element(card('L0008')).toHaveTextContent('已反馈')
  expect(await lastBody(key.addStep)).toEqual({
    baseType: 2, detailId: expect.any(Number), disType: 1, advise: '立即封闭交通', measure: '', remark: '', picFiles: [], videoFiles: [],
  })

  await openRecords(key, '桥梁', 'county-1')
  await button('三管三应三落实', card('L0008')).click()
  await shows('三管三应三落实')
  await submit()
  await says('请输入应对措施')
  await top().getByLabelText('应对措施').fill('已封闭并值守')
  await top().getByLabelText('备注').fill('水退后复查')
  await submit()
  // The photo is required as well, and is asked for after the measures are there.
  await says('请上传处理后图片')
  await addMedia('处理后图片')
  await submit()
  await shows(key.recordsTitle)
  await expect.element(card('L0008')).toHaveTextContent('已解决')
  // `recordList` offers this button just while the record is unsolved.
  expect(button('三管三应三落实', card('L0008')).query()).toBeNull()

  await card('L0008').click()
  await shows('巡查详情')
  await expect.poll(() => root().textContent).toContain('水位是否超过警戒线是')
  await expect.element(button('播放录音1')).toBeInTheDocument()
  expect(barButtons()).toEqual([])
  await tab('处理过程').click()
  // The pattern also fixes the order of the steps: report, advice, then disposal with its remark.
  await expect.element(top().getByRole('list')).toHaveTextContent(/巡查填报.*水位已过警戒线.*建议填写.*立即封闭交通.*险情处理.*已封闭并值守.*水退后复查/)
})

test.each([
  ['takes one along that has arrived', async () => {}, '上报成功', [expect.any(Number)]],
  ['goes without one that has failed', () => drop(REPORT_FLOW), '网络异常，内容未能保存', []],
])('a record waits for an event whose report was left on its way, and %s', async (_, fail, outcome, eventIds) => {
  await openForm(key, '桥梁', 'L0008')
  await located()
  await addMedia('现场图片')
  await fillReport()
  await fail()
  // With the report held, the record is submitted while its event is still on the way.
  const report = holdNext(REPORT_FLOW)
  await button('提交事件').click()
  await report.asked
  await goBack()
  await shows('桥梁专项巡查')
  await submit()
  await says('事件正在上报，请稍候')
  // Not awaited here; the next line waits for the message that shows how the report ended.
  void report.release()
  await says(outcome)
  // The earlier tap only led to the request to wait, so the record needs a second one.
  await submit()
  await says('添加成功')
  expect(await lastBody(key.add)).toMatchObject({ eventIds })
})

test('answers that get lost are sent again, the record never', async () => {
  await openForm(slope, '边坡', 'BP0007')
  expect(barButtons()).toEqual(['取消', '提交'])
  await asked(CHECKLIST).toMatchObject({ taskType: 2, wordNo: 1, taskStatus: null })
  await located()
  await answer('坡面', '坡面是否有裂缝、沉陷', '是')
  await addMedia('现场图片')
  await drop(ADD_WORD)
  said()
  const [records, words] = [await timesSent(slope.add), await timesSent(ADD_WORD)]
  await submit()
  await expect.element(question()).toHaveTextContent('巡查内容提交失败，是否重试？')
  expect(said()).toBeUndefined()
  await confirm()
  await says('添加成功')
  await shows(slope.objectsTitle)
  // The record goes out once. The answers go out twice, the lost attempt and the repeat, hence
  // plus 1 and plus 2.
  expect([await timesSent(slope.add), await timesSent(ADD_WORD)]).toEqual([records + 1, words + 2])
  expect((await lastBody(slope.add)).eventIds).toEqual([])
  // All six questions are answered in tree order, though just the first was touched. The others
  // send the value they came with, and null stands for a question that came without one.
  expect((await lastBody(ADD_WORD) as CheckItemWord[]).map(({ resultData }) => resultData)).toEqual(['是', '否', '是', '否', null, '是'])
  await expect.element(card('BP0007')).toHaveTextContent('1次')

  await button('巡查记录').click()
  await shows(slope.recordsTitle)
  await card('BP0007').click()
  await shows('巡查详情')
  await expect.element(section('巡查内容')).toHaveTextContent(/坡面是否有裂缝、沉陷是.*截水沟、边沟是否畅通是.*防护网、锚杆是否完好是/)
})

test('given up, the answers end on the reloaded list without a success; an empty list of them is no failure', async () => {
  await openForm(key, '边坡', 'BP0004')
  await located()
  await addMedia('现场图片')
  await refuse(ADD_WORD)
  said()
  const loads = await timesSent(key.objects)
  await submit()
  // The record is already stored when the answers are refused, so giving up still leads back to
  // the list, but no success may be claimed.
  await button('取消', question()).click()
  await shows(key.objectsTitle)
  await expect.poll(() => timesSent(key.objects)).toBeGreaterThan(loads)
  expect(said()).toBeUndefined()

  // A successful reply with null data is an empty checklist. The answers are then sent as an empty
  // list and the submit succeeds.
  await answerNext({ path: CHECKLIST, body: { code: 200, data: null } })
  await openObject('BP0004', '边坡专项巡查')
  await located()
  await addMedia('现场图片')
  await submit()
  await says('添加成功')
  await asked(ADD_WORD).toEqual([])
  await shows(key.objectsTitle)
})

test('the form needs a place and a photo, keeps a picked place from a late position, and stays after a failure', async () => {
  // Must come before the form opens, since `beginDraft` asks for the position at once.
  const tellPosition = holdPosition()
  await openForm(key, '桥梁', 'L0001')
  await submit()
  await says('请选择当前位置')
  await cell('当前位置').click()
  await shownPage('currentLocation')
  await expect.element(top().getByRole('img', { name: '标记' })).toBeInTheDocument()
  await topPage()!.answer('mapLocation', { address: '桥头', longitude: 118.5, latitude: 24.8 })
  await expect.element(cell('当前位置')).toHaveTextContent('桥头')
  // The late position arrives when `taskAxis` is already filled, so `beginDraft` leaves the picked
  // place alone.
  tellPosition()
  await submit()
  await says('请上传图片')
  await addMedia('现场图片')

  const words = await timesSent(ADD_WORD)
  // A refusal by the server and a lost connection have different messages; both must leave the
  // form open for another try.
  for (const [fault, text] of [[() => refuse(key.add), '添加失败'], [() => drop(key.add), '提交异常']] as const) {
    await fault()
    await submit()
    await says(text)
  }
  // Answers are sent only after the record has been stored, so two failed attempts add none.
  expect(await timesSent(ADD_WORD)).toBe(words)
  await submit()
  await shows(key.objectsTitle)
  // Longitude comes first in `taskAxis`: 118.5 and 24.8 give '118.5,24.8'. Both statuses are the
  // defaults of `beginDraft`.
  expect(await lastBody(key.add)).toMatchObject({ taskLocation: '桥头', taskAxis: '118.5,24.8', taskStatus: '1', submersibleStatus: '1', measure: null })
  // The checklist was never shown.
  expect(await lastBody(ADD_WORD)).toHaveLength(3)
})

test('without a position of its own, the object leaves the map to the patrol position', async () => {
  await openForm(slope, '边坡', 'BP0022')
  await located()
  await tab('基本信息').click()
  await expect.element(marker('巡查位置')).toBeInViewport()
  expect(marker('边坡位置').query()).toBeNull()
  const shell = playShell()
  await button('导航').click()
  // With no position of its own there is no target, and the patrol position must not take its
  // place.
  expect(shell.told('TO_NAVIGATION')).toEqual([])
})

test('the shell is asked to navigate to the object, not to the patrol position', async () => {
  await openForm(key, '桥梁', 'L0008')
  await located()
  await tab('基本信息').click()
  const shell = playShell()
  await button('导航').click()
  expect(shell.told('TO_NAVIGATION')).toMatchObject([{ title: '云溪镇云溪桥', lng: 118.547069, lat: 24.819448 }])
})

test('a video goes with the record, and is no photo', async () => {
  await openForm(slope, '边坡', 'BP0004')
  await located()
  await addMedia('现场视频', new File(['film'], 'slide.mp4', { type: 'video/mp4' }))
  // The video alone doesn't meet the demand for a photo, so this attempt is turned away.
  await submit()
  await says('请上传图片')
  await addMedia('现场图片')
  await submit()
  await shows(slope.objectsTitle)
  // `base64Code` is the bare encoded content, without a data URL prefix.
  expect(await lastBody(slope.add)).toMatchObject({
    imageParamList: [{ fileName: 'road.jpg' }], videoList: [{ fileName: 'slide.mp4', base64Code: btoa('film') }], videoUrl: '',
  })
})

test('a checklist that has failed says so and can be asked again; none is answered while the next is on its way', async () => {
  await drop(CHECKLIST)
  await openForm(key, '桥梁', 'L0001')
  await radio('异常').click()
  await cell('加载失败，点击重试').click()
  await cell('巡查内容').click()
  await sees('桥面系')

  const next = holdNext(CHECKLIST)
  await radio('雨中排查').click()
  await sees('加载中...')
  // The items of the former stage must be out of reach while the new ones load, or answers could
  // be given to the wrong questions.
  await expect.element(top().getByText('桥面系')).not.toBeVisible()
  await next.release()
  await sees('水情')
})

// A lost request blocks the submit in both editions. After the retry the first case has six
// answers to send; in the second the server's refusal counts as an outcome, so the record goes
// with none.
test.each([
  { edition: key, until: 'has come', refusal: async () => {}, answers: 6 },
  { edition: slope, until: 'is refused', refusal: () => refuse(CHECKLIST), answers: 0 },
])('in the $edition.name edition a normal object isn\'t recorded before its checklist $until', async ({ edition, refusal, answers }) => {
  await drop(CHECKLIST)
  await openForm(edition, '边坡', 'BP0004')
  await located()
  await addMedia('现场图片')
  const before = await timesSent(edition.add)
  await submit()
  await says('巡查内容加载失败，请点击重试')
  await refusal()
  const checklist = holdNext(CHECKLIST)
  await cell('加载失败，点击重试').click()
  await checklist.asked
  await submit()
  await says('巡查内容尚未加载，请稍后重试')
  await checklist.release()
  // Neither the submit after the failure nor the one during loading may have sent a record.
  expect(await timesSent(edition.add)).toBe(before)
  await submit()
  await says('添加成功')
  await asked(ADD_WORD).toHaveLength(answers)
})

test('a record doesn\'t go with the items of another stage when the service that lists them is away', async () => {
  await openForm(key, '桥梁', 'L0001')
  await located()
  await addMedia('现场图片')
  const before = await timesSent(key.add)
  // The first checklist has loaded by now; the 404 meets the request for the next stage. The old
  // items must not be sent in its place.
  await answerNext({ path: CHECKLIST, status: 404, body: { status: 404, error: 'Not Found' } })
  await radio('雨中排查').click()
  await radio('异常').click()
  await expect.element(cell('加载失败，点击重试')).toBeVisible()
  await submit()
  await says('巡查内容加载失败，请点击重试')
  expect(await timesSent(key.add)).toBe(before)
  await cell('加载失败，点击重试').click()
  await cell('巡查内容').click()
  await sees('水情')
  await submit()
  await says('添加成功')
})

test.each([key, slope])('in the $name edition a question in a group within a group is answered and sent', async (edition) => {
  // The empty `resultData` of the outer group must not hide its `child`, and the inner group keeps
  // its question under `chile`. The path is thus 坡体, 坡脚, question, and the chosen 是 replaces the
  // preset 否.
  const rockfall = { id: 3, typeCode: '3', inspectContent: '是否有落石', resultData: '否' }
  const data = [{ id: 1, typeName: '坡体', resultData: [], child: [{ id: 2, typeName: '坡脚', chile: [rockfall] }] }]
  await answerNext({ path: CHECKLIST, body: { code: 200, data } })
  await openForm(edition, '边坡', 'BP0004')
  await located()
  await radio('异常').click()
  for (const group of ['巡查内容', '坡体', '坡脚']) await cell(group).click()
  await radio('是', top().getByRole('radiogroup', { name: '是否有落石' })).click()
  await addMedia('现场图片')
  await submit()
  await shows(edition.objectsTitle)
  expect(await lastBody(ADD_WORD)).toMatchObject([{ typeCode: '3', resultData: '是' }])
})

test.each([key, slope])('an edit in the $name edition keeps the stored place, and the files that were not removed, and sends no answers', async (edition) => {
  await openRecords(edition)
  const query = { pageNo: 1, pageSize: 10, areaid: TOWN, baseType: 1 as const, taskId: edition.taskId, submersibleStatus: 2 }
  // Takes an abnormal record that has a video, since the test later removes one. The edition's own
  // call is used, so `item` has the shape the lists pass on.
  const item = (await editions[edition.name as 'key'].api.getSpecialDetailPage(query)).data.list.find(({ videoUrl }) => videoUrl)!
  const reload = vi.fn()
  // Opened directly with a spy as `reload`, to see that a saved edit tells its caller exactly
  // once.
  const form = await topPage()!.open(`${edition.pages}PatrolAddTabs`, { reload })
  form.emit('senderModel', { item, baseType: 1, taskId: edition.taskId, slopeTaskTypes: [], slopePatrolTypes: [], isEdit: true } satisfies FormMessage)
  await shows(`边坡${edition.formTitle}`)
  await expect.element(radio('异常')).toHaveAttribute('aria-checked', 'true')
  expect(barButtons()).toEqual(['取消', '提交'])
  await top().getByPlaceholder('请输入现在描述信息').fill('裂缝未再扩大')
  const words = (await sent(ADD_WORD)).length
  await refuse(edition.update)
  await submit()
  await says('编辑失败')
  const { id, taskLocation, taskAxis, imageUrl, videoUrl, recordingUrl, taskStatus } = item
  // After the refused edit the body still holds the stored place and files unchanged;
  // `imageParamList` is empty because no picture was added.
  expect(await lastBody(edition.update))
    .toMatchObject({ id, taskLocation, taskAxis, imageUrl, videoUrl, recordingUrl, taskStatus, measure: '裂缝未再扩大', imageParamList: [] })

  for (const label of ['现场图片', '现场视频']) await button('删除', top().getByRole('group', { name: label })).first().click()
  await longPress(button('播放录音1'))
  await button('删除', question()).click()
  await submit()
  await says('编辑成功')
  await expect.poll(() => reload).toHaveBeenCalledOnce()
  // Stored pictures are joined by semicolons: of 'a.jpg;b.jpg' the first was removed, which leaves
  // 'b.jpg'. The emptied video field becomes an empty string, the recording null.
  expect(await lastBody(edition.update)).toMatchObject({ imageUrl: imageUrl!.split(';')[1], videoUrl: '', recordingUrl: null })
  expect(await sent(ADD_WORD)).toHaveLength(words)
})
