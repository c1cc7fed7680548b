/*
 * Plays the public reports through in a browser, from the list over the form and its pickers to
 * handling and the resolved detail. Tests prepare answers or hold them back, act on the page, and
 * then compare what was sent. `openList` gives each list test a fresh start, while the recorded
 * requests can reach back further, so some checks look at the last request or cut off the earlier
 * ones.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openPages, topPage } from '@/platform/pages'
import { settings } from '@/settings'
import { answerNext, calls, closePages, holdNext, openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { box, pickPlace, service, told } from '@/testing/office'
import { addFiles, addMedia, facts, fill, holds, isOn, pileBoxes } from '@/testing/roadReports'
import { barButtons, button, card, cards, cell, offered, says, settled, swipe, tab, top } from '@/testing/screen'
import { objection, publicDraftOf } from './rules'
import { routeOf } from './steps'

const server = service('road-pool/eventReport/')
const { openid } = settings.publicReports
/**
 * A complete record that meets no objection; tests override single fields of it. Its grade is a
 * code and its pile a decimal, which the edit test relies on.
 */
const stored = {
  id: 900, title: '样例', areaid: 990123102, areaName: '石塘镇', positionName: '桥头', position: '118.5,24.8', pathName: '云石线', grade: '3',
  contactName: '王五', mobile: '13000000000', remark: '碎裂', picUrls: '/a.jpg', rdPathPile: '12.5', reworkDeline: '2026-03-01 23:59:59', dealStatus: 2,
}

/**
 * Each given row is laid over `stored`; with no rows, nothing is prepared and the list shows what
 * the test server holds. The rows must be prepared before the client opens, because opening the
 * list asks for them.
 */
async function openList(account: string, ...rows: object[]) {
  await closePages()
  if (rows.length) await server.rows('getPage', rows.map(row => ({ ...stored, ...row })))
  await openClient(account, routeOf('publickReportList'))
  await settled()
}
async function chooseInSheet(label: string, name: string) {
  await cell(label).click()
  await page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
  await holds(label, name)
}

test.each([
  [{}, undefined],
  [{ title: '', contactName: '', mobile: '' }, '事件标题、联系人、联系电话不可为空'],
  [{ mobile: '12000000000' }, '联系电话有误，请重新输入!'],
  [{ mobile: '1300000000' }, '联系电话有误，请重新输入!'],
])('a report with %o meets %s', (change, text) => {
  // The second digit must lie between 3 and 9, so 12… fails, and 1300000000 has ten digits instead
  // of eleven.
  expect(objection(publicDraftOf({ ...stored, ...change }))).toBe(text)
})

test('the list asks by tab, by the word that was left, and by the grade\'s name', async () => {
  await openList('county-1')
  const first = { areaid: 990123, pageNo: 1, pageSize: 10, dealStatus: 2, keyWord: '', openid, grade: '', eventType: '', startTime: null, endTime: null }
  // The list may have asked for further pages by now, so the newest request for page 1 is the one
  // to compare.
  expect((await server.sent('getPage')).findLast(({ pageNo }) => pageNo === 1)).toEqual(first)
  await button('筛选').click()
  for (const name of ['乡道', '路基边坡', '确定']) await button(name, page.getByRole('dialog')).click()
  // The grade goes out by its name, the event type by its id.
  await server.asked('getPage').toEqual({ ...first, grade: '乡道', eventType: 32 })
  await top().getByRole('searchbox').fill('落石')
  // Leaving the box is what puts the word into the query; the next request carries it along with
  // the filters chosen before.
  await userEvent.tab()
  await tab('已解决').click()
  await server.asked('getPage').toEqual({ ...first, grade: '乡道', eventType: 32, keyWord: '落石', dealStatus: 1 })
})

test('a refused deletion keeps its row and the server\'s words to itself', async () => {
  // The second row may be edited but not deleted, so its `updateStatus` alone decides what it
  // offers.
  await openList('county-1', { delStatus: 1 }, { id: 901, title: '别人的', delStatus: 0, updateStatus: 1 })
  expect(await offered(card('别人的'))).toEqual(['编辑'])
  await swipe(card('样例'), '删除')
  await told('删除后无法恢复，确认删除？', '删除')
  await says('删除失败')
  // Deleting sends the openid as `currentOpenid`, whereas the other requests call it `openid`.
  expect(await server.last('delete')).toEqual({ id: 900, currentOpenid: openid })
  // Both cards are still there, so the row goes only after the server has agreed.
  expect(cards().elements()).toHaveLength(2)
})

test('a patroller sends a report empty, fills it through both pickers, handles it and reads it as resolved', async () => {
  await openList('county-3')
  await button('新增').click()
  await isOn('publickReportAdd')
  // The place is filled in before anything is touched. That is why the objection below names seven
  // of the eight required fields and leaves out 当前位置.
  await holds('当前位置', '云溪县')
  await button('提交').click()
  await says('事件标题、所在路线、行政等级、联系人、联系电话、现场描述、现场图片/视频不可为空')

  await fill({ 事件标题: '井盖缺失', 联系人: '王五', 联系电话: '13000000000', 现场描述: '路中间' })
  await cell('当前位置').click()
  await isOn('currentLocation')
  await expect.element(top().getByText('(长按地图想选择的位置切换事件位置)')).toBeVisible()
  // The picker has to show an address before it is confirmed, as the form takes its place from
  // there.
  await expect.element(top().getByText('云溪县', { exact: false }).last()).toBeVisible()
  await button('确定').click()
  await isOn('publickReportAdd')
  await cell('所在路线').click()
  await isOn('routeSelection')
  await top().getByText(/^[GSXYC]\d+$/).first().click()
  await top().getByRole('button').filter({ hasText: /\S-\S/ }).last().click()
  await isOn('publickReportAdd')
  // For a patroller the routes are asked with an empty body; the last test shows the other way, by
  // area.
  expect((await calls('road/section/getRoadSectionByPathCode')).map(({ body }) => body)).toEqual([{}])
  await chooseInSheet('行政等级', '县道')
  // The event types are fetched when the cell is clicked. After a failure the next click asks
  // again, so the choice then succeeds.
  await server.drop('getDictRandom')
  await cell('事件类型').click()
  await says('获取类型异常')
  await chooseInSheet('事件类型', '交通设施')
  await addMedia()
  await server.refuse('add', '忙')
  await button('提交').click()
  // The server's own 忙 is not shown; the user reads the general text.
  await says('提交失败')
  await button('提交').click()
  await says('提交成功')
  await isOn('publickReportList')
  // One refused and one accepted: the form stays filled after a refusal and can be sent again as
  // it is.
  expect(await server.sent('add')).toHaveLength(2)
  // `toEqual` compares the whole body, so a field that is newly sent has to be added here. The
  // picked media travel in `fileAndVedio`, while `picUrls` is empty for a new report.
  expect(await server.last('add')).toEqual({
    title: '井盖缺失', areaid: 990123, areaName: '云溪县', positionName: expect.stringContaining('云溪县'), position: expect.stringMatching(/^118\.\d{8},24\.\d{8}$/),
    pathName: expect.any(String), pathCode: expect.any(String), grade: '县道', rdPathPile: '0.000', eventType: 33, rdEventName: '交通设施',
    contactName: '王五', mobile: '13000000000', remark: '路中间', picUrls: '', fileAndVedio: [expect.anything()], openid,
  })

  await card('井盖缺失').click()
  await isOn('publickReportDetail')
  await button('处理').click()
  await isOn('publickReportToDeal')
  await fill({ 处理说明: '已补装' })
  // 已补装 has three characters.
  await expect.element(top().getByText('(3/1000)')).toBeVisible()
  // Two files share a name on purpose, so that removing one shows whether the right one goes.
  await addFiles(new File(['first'], '回单.txt'), new File(['second'], '回单.txt'), new File(['third'], '照片.txt'))
  // Three files are the limit, so another upload is turned down.
  await button('上传附件').click()
  await says('已经达到最大数量了')
  await button('删除回单.txt').last().click()
  await button('处理').click()
  await told('处理成功')
  // The last 回单.txt was removed, so the one that remains must hold the content `first`.
  expect(await server.last('dealFeedback')).toMatchObject({
    completed: 1, dealRemark: '已补装', dealFiles: [{ fileName: '回单.txt', filePath: '/回单.txt', base64Code: btoa('first') }, { fileName: '照片.txt' }],
  })

  await isOn('publickReportList')
  await tab('已解决').click()
  await cards().filter({ hasText: '井盖缺失' }).filter({ hasText: '已解决' }).click()
  // A resolved report opens its own page instead of the detail with the buttons.
  await isOn('publickReportHadDeal')
  await expect.poll(facts).toMatchObject({ 行政等级: '县道', 路线桩号: '0.000', 事件类型: '交通设施', 图片: '查看图片' })
  await tab('处理详情').click()
  await cell('回单.txt').click()
  await told('文件: 回单.txt', '下载')
  await expect.element(page.getByText('first')).toBeVisible()
})

test('an edit keeps pile and deadline, names a grade code, and follows a picked place into its area', async () => {
  await openList('county-1', { updateStatus: 1, eventType: 99 })
  await swipe(card('样例'), '编辑')
  await isOn('publickReportEdit')
  // The record holds the code 3, which the form shows by its name and later sends as that name.
  await holds('行政等级', '县道')
  // The pile 12.5 is split into two boxes and must be put together unchanged when it is sent.
  expect(pileBoxes()).toEqual(['12', '5'])
  await pickPlace(118.571, 24.821)
  await expect.element(top().getByText(/^澜江省-.+-云溪县$/)).toBeVisible()
  await answerNext({ path: 'road-pool/eventReport/update', body: { code: 200 } })
  await button('提交').click()
  await isOn('publickReportList')
  // Type 99 is not among the known types: its id is kept and its name goes out as a dash.
  expect(await server.last('update')).toMatchObject({
    id: 900, areaid: 990123, grade: '县道', rdPathPile: '12.5', reworkDeline: '2026-03-01 23:59:59', eventType: 99, eventTypeName: '-', picUrls: '/a.jpg',
  })
  await isOn('publickReportList')
})

/** Sends an edit while the area of its new place is still looked up. */
async function sendWithoutArea() {
  await swipe(card('样例'), '编辑')
  await isOn('publickReportEdit')
  // Kept now, because the picker will soon be the top page, and the mask to be checked belongs to
  // the form.
  const form = topPage()!
  await cell('当前位置').click()
  await isOn('currentLocation')
  // The picker's own look-up is not the one to be held.
  await expect.element(top().getByText('云溪县', { exact: false }).last()).toBeVisible()
  const address = holdNext('geocode/regeo')
  // Answers in the picker's place with a chosen point, which makes the form look up the area; that
  // look-up is the one held.
  await topPage()!.answer('mapLocation', { longitude: 118.571, latitude: 24.821, address: '县城' })
  await address.asked
  await isOn('publickReportEdit')
  await answerNext({ path: 'road-pool/eventReport/update', body: { code: 200 } })
  await button('提交').click()
  // The mask shows that sending has begun although the area is still unknown. The caller decides
  // when to release the look-up.
  await expect.poll(() => form.mask.value?.text).toBe('正在提交中...')
  return address
}

test('an edit that is sent right after a pick waits for the area of the place', async () => {
  await openList('county-1', { updateStatus: 1 })
  const address = await sendWithoutArea()
  // Until here the update can't have its area; after the release it must carry the area of the new
  // place.
  await address.release()
  await server.asked('update').toMatchObject({ positionName: '县城', areaid: 990123 })
  await isOn('publickReportList')
})

test('an edit that is given up while it waits for that area never goes out', async () => {
  // Earlier tests have sent updates too, so the later check skips as many as there are now.
  const before = await server.sent('update')
  await openList('county-1', { updateStatus: 1 })
  const address = await sendWithoutArea()
  await server.rows('getPage', [{ ...stored, updateStatus: 1 }])
  history.back()
  // Going back during the wait asks first, and the answer here gives the sending up.
  await reply('正在提交')
  await isOn('publickReportList')
  // The look-up ends only after the form has been left, which is when an update that was not
  // stopped would go out.
  await address.release()

  await swipe(card('样例'), '编辑')
  await isOn('publickReportEdit')
  await box('事件标题').fill('改过的')
  await answerNext({ path: 'road-pool/eventReport/update', body: { code: 200 } })
  await button('提交').click()
  await isOn('publickReportList')
  // One update in all, the one from the second edit, proves that the first was never sent.
  expect((await server.sent('update')).slice(before.length)).toMatchObject([{ title: '改过的' }])
})

test('rights that were lost on the way can be asked for again', async () => {
  await openList('county-1', { id: 24 })
  await server.drop('getDetail')
  await card('样例').click()
  await says('网络异常')
  // With the record not fetched there are no rights, hence no buttons, rather than those of the
  // list's row.
  expect(barButtons()).toEqual([])
  await answerNext({ path: 'road-pool/eventReport/getDetail', body: { code: 200, data: { delStatus: 0, dealOperateStatus: 1, updateStatus: 0 } } })
  await button('加载失败，点击重试').click()
  await expect.poll(barButtons).toEqual(['处理'])
  expect(button('加载失败，点击重试').query()).toBeNull()
})

test('the detail trusts only the record that it fetches; its edit ends on the list', async () => {
  await openList('county-1', { id: 24, delStatus: 1, dealOperateStatus: 1, updateStatus: 1 })
  const detail = holdNext('road-pool/eventReport/getDetail')
  // The row grants all three rights and the fetched record denies handling, so 处理 must not appear.
  // The text '1' counts like the number.
  await answerNext({ path: 'road-pool/eventReport/getDetail', body: { code: 200, data: { delStatus: '1', dealOperateStatus: 0, updateStatus: 1 } } })
  await card('样例').click()
  await isOn('publickReportDetail')
  await detail.asked
  // While the record is under way the row's rights must not show either.
  expect(barButtons()).toEqual([])
  await detail.release()
  await expect.poll(barButtons).toEqual(['删除', '编辑'])
  await button('编辑').click()
  await isOn('publickReportEdit')
  await box('事件标题').fill('改过的')
  await button('提交').click()
  await isOn('publickReportList')
  await expect.element(card('改过的')).toBeVisible()
  // Sending the edit closes both the form and the detail, so just the list is left.
  expect(openPages()).toHaveLength(1)
})

test('who is no patroller picks among the routes of the own area', async () => {
  await openClient('county-1', routeOf('routeSelection/routeSelection'))
  // `hadAll: 0` and the own area are what set this query apart from the patroller's empty one.
  await expect.poll(async () => (await calls('road/path/getRoadPathPageFree'))[0]?.body)
    .toEqual({ pageNo: 1, pageSize: 20, keyWord: '', areaid: 990123, hadAll: 0 })
})
