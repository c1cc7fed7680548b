/*
 * Plays the work order pages through the screen and compares what they send. Small helpers each
 * fill one field, and `steps` pairs them with the message that appears while that field is
 * missing, so that one list serves both the check of the messages and the quick filling of a form.
 * The tests cover the filters of the centre, sending and updating an order, the ties between kind,
 * object and handler, and the hand-over to the shell.
 */
import { expect, test, vi } from 'vitest'
import { EventAPI } from '@/packages/events/EventAPI'
import { topPage } from '@/platform/pages'
import { answerNext, asked, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { box, REPORT_FLOW, shownPage } from '@/testing/reports'
import { button, card, cards, cell, reads, says, settled, shows, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { chooseRow, openWith, search } from '@/testing/structures'
import { confirmWheel } from '@/testing/wheels'

const [CENTRE, FORM] = ['Center', 'Add'].map(name => `/packages/nsbd-work/pages/nsbdWork${name}`)
const LIST = 'road-event/commonFlow/getCommonFlowList'

/**
 * The place is not picked on a map: once the location page is up, the answer is given on its
 * behalf.
 */
async function choosePlace() {
  await cell('所在位置').click()
  await shownPage('currentLocation')
  await topPage()!.answer('mapLocation', { address: '石塘水库大坝', longitude: 118.76, latitude: 24.92 })
}
async function chooseKind(kind: string) {
  await cell('类别').click()
  await confirmWheel(kind)
}
/**
 * Needs the kind 水库 to be chosen before, as the picker's title and rows follow the kind.
 */
async function chooseObject() {
  await cell('名称').click()
  await shows('选择水库')
  await chooseRow('石塘水库')
  await reads('名称*石塘水库')
}
/**
 * Taps one name per level and confirms. With no names it confirms an empty choice, which the test
 * of empty answers relies on.
 */
async function walkDown(row: string, title: string, ...names: string[]) {
  await cell(row).click()
  await shows(title)
  for (const name of names) await cell(name).last().click()
  await button('确定').click()
  await shownPage('nsbdWorkAdd')
}
const chooseType = () => walkDown('工单类型', '工单类型', '水库管护', '闸门检修')
const chooseHandler = () => walkDown('工单处理人', '选择处理人', '县级单位', '云溪县路长办公室', '卢舟望')
async function addPhoto() {
  // The file has to be ready before the tap that opens the chooser.
  answerChooser([await pictureFile()])
  await button('添加').first().click()
  // Waits until the picture is in the form, so that a following submit does not run ahead of it.
  await expect.element(button('删除')).toBeVisible()
}

/** Each step of the form, after what is said while it is missing. */
const steps: [missing: string, fill: () => Promise<void>][] = [
  ['请选择所在位置', choosePlace], ['请完善类别', () => chooseKind('水库')], ['请选择名称', chooseObject],
  ['请选择工单类型', chooseType], ['请选择工单处理人', chooseHandler], ['请上传现场图片', addPhoto],
]
/**
 * Runs one after another, because object and handler can be picked only after the kind.
 */
async function fillForm() {
  for (const [, fill] of steps) await fill()
}

test('each tab asks by its own mode, the kinds and the word, whatever becomes of the count', async () => {
  // The request for the count is dropped, yet the list below must still load.
  await answerNext({ path: 'road-event/commonFlow/getCommonFlowCount', drop: true })
  await openClient('county-1', CENTRE)
  await settled()
  expect(await lastBody(LIST)).toEqual({ pageNo: 1, pageSize: 10, flowStatus: 1, orderType: null })

  for (const tag of ['预约派单', '河流', '干渠']) await button(tag).click()
  // The mode is a single code, while several kinds are joined by commas: 河流 and 干渠 give '1,3'.
  await asked(LIST).toMatchObject({ orderType: 2, stateTypeInt: '1,3' })
  await expect.poll(() => cards().elements().map(row => /类别(河流|干渠)工单模式预约派单/.test(row.textContent!))).toEqual([true, true])

  await tab('已办').click()
  // The other tab starts without the mode and kinds chosen on the first.
  await asked(LIST).toEqual({ pageNo: 1, pageSize: 10, flowStatus: 2, orderType: null })
  await search('SK')
  await asked(LIST).toMatchObject({ flowStatus: 2, keyword: 'SK' })
  await tab('待办').click()
  await button('预约派单').click()
  // Back on the first tab its filters still stand, so the second tap on 预约派单 clears the mode and
  // the kinds remain. The word 'SK' stays with the other tab.
  await asked(LIST).toEqual({ pageNo: 1, pageSize: 10, flowStatus: 1, orderType: null, stateTypeInt: '1,3' })
})

test('an order is checked field by field, sent, and found by its author and its handler', async () => {
  await openClient('county-1', CENTRE)
  const roadEvents = async () => (await EventAPI.getCommonWebFlowList({ pageNo: 1, pageSize: 1 })).data.total
  // Counted before and after, to show that a work order does not turn up among the road events.
  const before = await roadEvents()
  await tab('已办').click()
  await button('新增').click()
  await shows('新增工单')
  // Submitting names the first missing field only, so the steps have to stand in the order of the
  // form.
  for (const [missing, fill] of steps) {
    await button('提交').click()
    await says(missing)
    await fill()
  }
  // After a refused submit the form keeps its content: the second attempt succeeds without filling
  // anything again.
  await answerNext({ path: REPORT_FLOW, body: { code: 500 } })
  await button('提交').click()
  await says('提交失败')
  await button('提交').click()
  await shows('工单中心')

  // Mode 1, `eventSign` 2 and the empty description come from presets that the steps never touch.
  // `mapAxis` joins longitude and latitude, in that order.
  expect(await lastBody(REPORT_FLOW)).toEqual({
    location: '石塘水库大坝', mapAxis: '118.76,24.92', longitude: 118.76, latitude: 24.92, orderType: 1, stateTypeInt: 2,
    roadName: '石塘镇石塘水库', roadCode: '990123SK0002', roadId: 2, regionName: '云溪县-石塘镇', code: 'SK0002',
    eventTypeId: 10883609, eventSign: 2, toUserId: 102, sceneDesc: '', flowType: 3, regionId: 990123,
    sceneImage: [expect.objectContaining({ base64Code: expect.any(String) })], sceneVideo: [],
  })
  const order = /^石塘水库.*SK0002.*水库.*固定派单.*水库管护-闸门检修.*丁静雨/
  await expect.element(cards().first()).toHaveTextContent(order)
  // The second user finds the order on the tab that a fresh centre opens with, the one for orders
  // to do.
  await openClient('county-3', CENTRE)
  await expect.element(cards().first()).toHaveTextContent(order)
  expect(await roadEvents()).toBe(before)
})

test('object and handler belong to the kind, and an empty answer of a picker changes nothing', async () => {
  await openClient('county-1', FORM)
  for (const row of ['名称', '工单处理人']) {
    await cell(row).click()
    await says('请先选择类别！')
    await button('提交').click()
    // Puts a different message between the two identical ones, and shows that the form still lacks
    // its first field.
    await says('请选择所在位置')
  }
  await chooseKind('水库')
  await chooseObject()
  await chooseType()
  await chooseHandler()
  expect(await lastBody('road-event/commonFlow/getNodeList')).toEqual({ stateTypeInt: 2 })
  // The numbers come back as strings because this request is a GET with its values in the query.
  expect(await lastBody('road-inspect/stream/eventType/getStreamEventTypeList')).toMatchObject({ flowType: '3', eventTypeCode: '108836' })

  // Both choosers are confirmed without a pick, then the same kind is chosen again: none of the
  // three may alter the form.
  await walkDown('名称', '选择水库')
  await walkDown('工单类型', '工单类型')
  await chooseKind('水库')
  await reads(/石塘水库.*水库管护-闸门检修.*卢舟望/)
  await expect.element(box('编码')).toHaveValue('SK0002')

  // A different kind clears object, code and handler, but the order's type survives.
  await chooseKind('干渠')
  await reads(/名称\*请选择.*水库管护-闸门检修.*工单处理人\*请选择/)
  await expect.element(box('编码')).toHaveValue('')
})

// The server's id 77 is stored as the text '77' in state '1', and not at all in state '0'. The
// shell is told to close in both.
test.each([['1', true], ['0', false]])('in the shell with the patrol state %s the order joins the patrol: %s', async (state, joins) => {
  await openClient('county-1', FORM)
  await fillForm()
  const { store, told } = playShell()
  store.patrol_status = state
  await answerNext({ path: REPORT_FLOW, body: { code: 200, data: 77 } })
  await button('提交').click()
  await says('提交成功')
  await expect.poll(() => told('CLOSE_WEBVIEW')).toHaveLength(1)
  expect(store.patrol_event_ids_key).toBe(joins ? '77' : undefined)
  await expect.element(button('提交')).toBeDisabled()
})

// The received `id` has to travel with the saved order, as it is what makes the server update
// instead of add. The opener must be told to reload exactly once.
test('a received order is updated under its id', async () => {
  const reload = vi.fn()
  await openWith('county-1', FORM, { senderModel: { item: { id: 50036 } } }, { reload })
  await fillForm()
  await top().getByRole('radio', { name: '是' }).click()
  await button('提交').click()
  await expect.poll(() => reload.mock.calls).toHaveLength(1)
  expect(await lastBody(REPORT_FLOW)).toMatchObject({ id: 50036, eventSign: 1 })
  await openClient('county-3', CENTRE)
  await expect.element(card('紧急')).toHaveTextContent('石塘水库')
})
