/*
 * Plays the workflow through the real pages, switching between the county's account and the town's
 * to see what a step of one does for the other. The tests check what is on screen, which pages are
 * open and what was sent to the service. Within a test the steps build on each other: ids read
 * from earlier requests are compared with later ones, and answers or files are planted before the
 * click that uses them.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { goBack } from '@/platform/pages'
import { answerChooser } from '@/testing/files'
import { button, drop, lastSent, openList, refuse, row, sees, sent, showTab, standsOn, swipe, told } from './testing'

const document = (name: string) => [new File(['内容'], name)]

test('a notice is published, reported on, returned, reported again, passed and ended', async () => {
  const title = '春运前排查急弯陡坡'
  // The files are handed out in this order, one for each upload below: the notice, the first
  // report, the report after the return.
  answerChooser(document('通知.txt'), document('台账.txt'), document('照片说明.txt'))
  await openList('county-7')
  await button('新增').click()
  await page.getByLabelText('主题').fill(title)
  await page.getByRole('radio', { name: '紧急' }).click()
  await page.getByText('请选择截止时间').click()
  await button('确定').click()
  await page.getByLabelText('内容').fill('请于节前完成。')
  await expect.element(button('保存')).toBeDisabled()
  await button('上传附件').click()
  await button('保存').click()
  await told('确定提交')
  await expect.element(row(title)).toHaveTextContent(/急.*进行中/)
  // The chosen time has no seconds of its own; they are sent as 00.
  const withSeconds = expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:00$/)
  expect(await sent('info')).toEqual([{
    title, priority: 3, documentNum: '', origin: expect.stringMatching(/./), startTime: withSeconds, endTime: withSeconds, content: '请于节前完成。',
    remark: '', description: '', receivers: '', urlUpdated: '', isPublish: 1, files: [{ fileName: '通知.txt', filePath: '/通知.txt', base64Code: '5YaF5a65' }],
  }])

  await openList('town-4', '我的接收')
  await row(title).click()
  await standsOn('List Detail')
  await sees('通知.txt')
  await button('呈报').click()
  await sees('云溪镇账号')
  await page.getByLabelText('说明').fill('已排查')
  await button('上传附件').click()
  await sees('台账.txt')
  await button('呈报').click()
  await told('确定呈报')
  await told('呈报成功')
  await standsOn('List')
  await expect.element(row(title)).toHaveTextContent('待审核')
  // Kept because the decisions and the second report must name this same receipt.
  const receipt = (await lastSent('reporting')).id

  await openList('county-7')
  await row(title).getByRole('button', { name: '执行情况' }).click()
  await row('云溪镇').click()
  await standsOn('List List Review')
  await sees('台账.txt')
  const notice = (await lastSent('implementation')).id
  // The order matters: the same action is asked first by the notice's id, then, from the review
  // page, by the receipt's. Mixing up the two ids would show here.
  expect((await sent('reporting_detail')).slice(-2)).toEqual([{ id: notice }, { id: receipt }])
  // The notice's tab has a record of its own: the decision below still names the receipt.
  await showTab('通知详情')
  await sees('通知.txt')
  expect(await lastSent('notice_detail')).toEqual({ id: notice, noticeType: 2 })
  await showTab('报送内容')
  await button('退回').click()
  await page.getByPlaceholder('请输入退回原因').fill('缺少照片')
  // The page behind has a button of the same name, hence the search within the dialog.
  await page.getByRole('dialog').getByRole('button', { name: '退回' }).click()
  await told('退回成功')
  await standsOn('List List')
  await expect.element(row('云溪镇')).toHaveTextContent('待反馈')

  await openList('town-4', '我的接收')
  await row(title).click()
  // The same row opened the detail before the report; now that it was returned, it leads to the
  // review page with the reason.
  await standsOn('List Review')
  await sees('缺少照片')
  await button('呈报').click()
  await standsOn('List Review Report')
  await expect.element(page.getByRole('textbox', { name: '说明' })).toHaveValue('已排查')
  await button('上传附件').click()
  await sees('照片说明.txt')
  await button('呈报').click()
  await told('确定呈报')
  await told('呈报成功')
  await standsOn('List')
  // No semicolon may precede the name, so exactly one stored file is left in the list: the one
  // from the first report. The new file travels in `files` instead.
  const stored = expect.stringMatching(/^[^;]+台账.txt$/)
  expect(await lastSent('reporting')).toEqual({
    reportAreaCode: 990123101, files: [expect.objectContaining({ fileName: '照片说明.txt' })], id: receipt,
    url: stored, reporte: '云溪镇', urlUpdated: stored, reportIllustrate: '已排查', noticeType: 2,
  })

  await openList('county-7')
  await row(title).getByRole('button', { name: '执行情况' }).click()
  await swipe('云溪镇', '前往审核')
  await standsOn('List List Review')
  await button('通过').click()
  await told('是否通过？', '通过')
  await told('提交成功')
  await expect.element(row('云溪镇')).toHaveTextContent('已完成')
  // Both decisions go to one action and one receipt: 0 with the typed reason, then 1 with an empty
  // one.
  expect(await sent('review')).toEqual([{ id: receipt, isPass: 0, reason: '缺少照片' }, { id: receipt, isPass: 1, reason: '' }])
  // Leaves the list of receipts for the county's own list, where the notice can be ended.
  await goBack()
  await swipe(title, '结束任务')
  await told('是否结束任务？', '结束')
  await told('结束任务成功')
  await expect.element(row(title)).toHaveTextContent('已结束')
})

test('from "我的发布" only the explanation is written; the whole notice is sent, and the reloaded list is shown', async () => {
  await openList('county-7')
  await row('寒潮').click()
  await standsOn('List Detail')
  await button('编辑').click()
  await standsOn('List Detail AddEdit')
  await sees('编辑通知管理')
  // One text box, no upload and no checkbox: the rest of the notice cannot be changed from here.
  expect([page.getByRole('textbox').elements().length, button('上传附件').query(), page.getByRole('checkbox').query()]).toEqual([1, null, null])
  await page.getByRole('textbox', { name: '说明' }).fill('夜间加密巡查')
  // Counted before saving, so that the wait below proves one reload and not two.
  const loads = (await sent('info_list')).length
  await button('保存').click()
  await told('确定提交')
  // The form was opened with a `delta` of 2, so saving also closes the detail, which would show
  // the old text.
  await standsOn('List')
  await vi.waitFor(async () => expect(await sent('info_list')).toHaveLength(loads + 1))
  const saved = await lastSent('info_modify')
  // No file was removed, so `urlUpdated` equals `url`, with both stored files still in it.
  expect(saved).toMatchObject({ description: '夜间加密巡查', title: '关于做好寒潮期间桥面防滑保畅工作的通知', state: 2, isPublish: 1, urlUpdated: saved.url })
  expect(saved.url.split(';')).toHaveLength(2)
})

test('from another tab the notice itself is edited; a failed save keeps the form, and it needs a file', async () => {
  answerChooser(document('新计划.txt'))
  await openList('county-7', '全部')
  await swipe('明年', '编辑')
  await standsOn('List AddEdit')
  await page.getByLabelText('主题').fill('后年的计划')
  await button('删除通知正文.pdf').click()
  await expect.element(button('保存')).toBeDisabled()
  await button('上传附件').click()
  // A refusal and a broken connection are worded differently. After either the form must still be
  // filled, as the next round and the final save click the same button without typing anything
  // again.
  for (const [fail, text] of [[() => refuse('info_modify'), '提交失败'], [() => drop('info_modify'), '提交异常']] as const) {
    await fail()
    await button('保存').click()
    await told('确定提交')
    await told(text)
  }
  await button('保存').click()
  await told('确定提交')
  await row('后年的计划').click()
  await standsOn('List Detail')
  await sees('新计划.txt')
  // The removed file must be gone from the notice as it was loaded anew, not just from the form.
  expect(page.getByText('通知正文.pdf').query()).toBeNull()

  await button('发布').click()
  await told('确定发布')
  await told('发布成功')
  await standsOn('List')
  await expect.element(row('后年的计划')).toHaveTextContent('进行中')
})

test('a forward reaches the level below, and its withdrawal takes it back', async () => {
  await openList('county-7', '我的接收')
  await swipe('路域环境', '转发')
  await standsOn('List Forward')
  await sees('通知正文.pdf')
  await button('转发').click()
  await told('确定转发')
  await told('转发成功')
  await expect.element(row('路域环境')).toHaveTextContent('已转发')
  // The id is kept for the withdrawal, which has to name the same notice.
  const { id, description } = await lastSent('forward')
  expect(description).toBe('')

  await openList('town-4', '我的接收')
  // The town sees the notice as its own open task, while the county's row reads "已转发".
  await expect.element(row('路域环境')).toHaveTextContent('待交办')
  await openList('county-7', '我的接收')
  await swipe('路域环境', '撤回')
  await told('是否撤回？', '撤回')
  await told('撤回成功')
  await expect.element(row('路域环境')).toHaveTextContent('待交办')
  // The 2 is the notice's type, which the row passes in the place of a description.
  expect(await lastSent('withdraw')).toEqual({ id, description: 2 })
})
