/*
 * Runs the form page KvAddView in a browser, from the press of 保存 through the check for similar
 * events to what reaches `send`. `open` builds the shared `form`, starts the client on a list page
 * and opens the form page above it. Where a test needs a certain answer from the check, it queues
 * it with `answerNext` before the press. `send` refuses with code 500 unless a test says
 * otherwise, and its recorded calls are what the tests compare.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h, reactive, ref } from 'vue'
import type { ApiResponse } from '@/core/request'
import { pageBus } from '@/platform/bus'
import { openPage, openPages, topPage } from '@/platform/pages'
import { answerNext, calls, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import KvAddView from '../KvAddView.vue'
import type { AddModel, FormParams } from '@/components/form/types'
import { says } from '@/testing/messages'

const path = 'event/flowReportEventSimilar/mapAxisEventList'
const point = '118.571,24.821'
/**
 * What the two default fields of `open` give: the place becomes `location`, `mapAxis` and two
 * coordinates as numbers, and the description goes under its `rkey`.
 */
const filled = { location: '云溪镇东街', mapAxis: point, longitude: 118.571, latitude: 24.821, sceneDesc: '路面坑槽' }
/**
 * Chosen to tell the cases of `reportedBy` apart: kind '1' comes as text and carries two names, of
 * which `nickName` wins, and kind 2 has a `createTime` that must not show. The ids are out of
 * order, so a sorted list would be noticed.
 */
const three = [
  { id: 7, stateType: '1', nickName: '热心市民', createByName: '甲', createTime: '2026-03-01 08:00:00', mapAxis: '118.5714,24.8212', roadName: '国道371线', sceneImage: '/a.jpg,/b.jpg;/c.mp4' },
  { id: 5, stateType: 2, reporter: '卢舟望', reportTime: '2026-03-02 09:00:00', createTime: '-', mapAxis: '118.5704,24.8207', sceneVideo: '/d.mp4' },
  { id: 9, stateType: 3, issueByName: '陆青越', issueTime: '2026-03-03 10:00:00', mapAxis: '118.5718,24.8205', sceneDesc: '坑槽积水' },
]

let form: AddModel
const view = ref<InstanceType<typeof KvAddView>>()
const route = (path: string, component: object) => ({ path, title: path, load: async () => ({ default: component }) })
const routes = [route('/t/List', { render: () => '列表' }), route('/t/Form', { render: () => h(KvAddView, { ref: view, modelValue: form }) })]
const send = vi.fn<(params: FormParams) => Promise<ApiResponse>>()
beforeEach(() => { send.mockReset().mockResolvedValue({ code: 500, msg: '未保存', data: null }) })

/**
 * `form` must be set before the page opens, for the route reads it when it renders. `given` is
 * spread last and so replaces the defaults.
 */
async function open(given: Partial<AddModel> = {}) {
  form = reactive<AddModel>({
    adds: [{ type: 7, label: '位置', value: '云溪镇东街', latlng: point }, { type: 1, label: '描述', rkey: 'sceneDesc', value: '路面坑槽', require: true }],
    submitFun: send, ...given,
  })
  await openClient('county-3', '/t/List', routes)
  return openPage('/t/Form')
}
const save = () => screen.getByRole('button', { name: '保存' })
const sheet = () => screen.getByRole('dialog').filter({ hasText: '存在疑似相似事件' })

test('a place gives its keys beside those of its hook; a success is told by `desc`, and all lists hear of it', async () => {
  const heard: string[] = []
  const hear = (name: string) => heard.push(name)
  pageBus.on('*', hear)
  onTestFinished(() => pageBus.off('*', hear))
  const channel = await open({ handleParamsFun: params => ({ ...params, kind: 3 }) })
  channel.on('reload', () => heard.push('opener'))
  // The hook's `location` replaces the field's own text, while the point and its coordinates still
  // go out.
  form.adds[0].rkeyFun = () => ({ location: '桥头' })
  expect(form.moveCenterFun).toBeTypeOf('function')
  // The answer itself tells whether a mask lay over the page during the sending; with one, the
  // text awaited below would not come.
  send.mockImplementation(async () => ({ code: 200, desc: topPage()!.mask.value ? '有遮罩' : '已登记', data: null }))
  await save().click()
  await says('已登记')
  await expect.poll(() => heard).toEqual(['reload', 'listReload', 'opener'])
  expect(send.mock.calls).toEqual([[{ ...filled, location: '桥头', kind: 3 }]])
  expect(openPages()).toHaveLength(1)
})

test('the parameters are given through the page\'s hook, and not at all when a field refuses', async () => {
  await open({ handleParamsFun: params => ({ ...params, kind: 3 }) })
  // `view` is filled only once the page has loaded and mounted.
  await expect.element(save()).toBeVisible()
  expect(await view.value!.generateViewParams()).toEqual({ ...filled, kind: 3 })
  await screen.getByLabelText('描述').fill('')
  expect(await view.value!.generateViewParams()).toBeNull()
})

test('a failed check sends nothing; one that finds nothing sends at once, without the page\'s hook', async () => {
  await open({ isSimilar: true, stateType: 2, handleParamsFun: () => ({}) })
  for (const [next, text] of [[{ body: { code: 500 } }, '获取相似事件失败'], [{ body: { code: 500, msg: '位置有误' } }, '位置有误'], [{ drop: true }, '网络异常']] as const) {
    await answerNext({ path, ...next })
    await save().click()
    await says(text)
  }
  await save().click()
  // A single call proves that the three failures before it sent nothing. Had the page's hook run,
  // its `{}` would have wiped out the fields.
  await expect.poll(() => send.mock.calls).toEqual([[{ ...filled, similar: 2 }]])
  expect(await lastBody(path)).toEqual({ mapAxis: point, stateType: '2' })
})

test('three similar events are compared; only a confirmation sends, once', async () => {
  await open({ isSimilar: true, similarBtnTitle: '合并上报' })
  const asked = (await calls(path)).length
  await answerNext({ path, times: 3, delay: 200, body: { code: 200, data: three } })
  const button = save().element() as HTMLButtonElement
  await save().click()
  // A second press while the first answer is still held back by its 200 ms; it must not start a
  // check of its own.
  button.click()
  await expect.element(sheet()).toBeVisible()
  expect(button.disabled).toBe(true)

  const texts = (selector: string) => [...sheet().element().querySelectorAll(selector)].map(cell => cell.textContent!.trim())
  expect(texts('thead th')).toEqual(['基本参数', '本次事件信息', '热心市民 2026-03-01 08:00:00', '卢舟望 2026-03-02 09:00:00', '陆青越 2026-03-03 10:00:00'])
  expect(texts('tbody tr:last-child > *')).toEqual(['现场描述', '路面坑槽', '-', '-', '坑槽积水'])
  // '/a.jpg,/b.jpg;/c.mp4' splits into three paths, and this row drops the video, which leaves
  // two.
  expect(sheet().getByRole('row', { name: /现场图片/ }).getByRole('button').elements()).toHaveLength(2)
  const markers = () => sheet().getByRole('img', { name: '标记' }).elements().length
  // The new event's own point and the three listed ones.
  await expect.poll(markers).toBe(4)
  await sheet().getByRole('switch').click()
  await expect.poll(markers).toBe(0)

  await sheet().getByRole('button', { name: '取消' }).click()
  await save().click()
  await expect.element(sheet().getByRole('switch')).not.toBeChecked()
  history.back()
  await save().click()
  expect(send).not.toHaveBeenCalled()
  await sheet().getByRole('button', { name: '合并上报' }).click()
  await expect.poll(() => send.mock.calls).toEqual([[{ ...filled, similarEventIds: [7, 5, 9], similar: 1 }]])
  // One check for each opening of the sheet: cancelled, left by going back, confirmed. The quick
  // second press added none.
  expect(await calls(path)).toHaveLength(asked + 3)
})

test('the server finds the open event at the place, and the new event\'s own photo stands beside it', async () => {
  await open({ isSimilar: true })
  form.adds = [{ type: 7, label: '位置', value: '国道371线', latlng: '118.342101,24.756569' }, { type: 8, label: '照片', rkey: 'sceneImage' }]
  answerChooser([await pictureFile()])
  await screen.getByRole('button', { name: '添加' }).click()
  await expect.element(screen.getByRole('button', { name: /图片/ }).first()).toBeVisible()
  await save().click()
  await expect.element(sheet().getByRole('row', { name: /事件类型/ })).toHaveTextContent('坑槽')
  // The first cell is the new event's. Its photo is not stored yet, so it is shown from the base64
  // content of the form.
  expect(sheet().getByRole('row', { name: /现场图片/ }).getByRole('cell').first().getByRole('button').elements()).toHaveLength(1)
  await sheet().getByRole('button', { name: '确定' }).click()
  await expect.poll(() => send.mock.calls).toMatchObject([[{ similarEventIds: [60], sceneImage: [{ fileName: 'road.jpg' }] }]])
})
