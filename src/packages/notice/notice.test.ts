/*
 * Follows a notice with its attachments through the list, form and detail, checking both the
 * screen and the recorded request bodies. The attachment tests pin down the order of a save:
 * deletions go first, and only then the notice itself. Failures are queued for single requests, so
 * the same click can fail once and succeed when repeated.
 */
import { expect, test } from 'vitest'
import { getUserInfo } from '@/core/user'
import { topPage } from '@/platform/pages'
import { answerNext, calls, openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { answerChooser, watchDownloads } from '@/testing/files'
import { confirmWheel, inFilter, openFilter } from '@/testing/office'
import { barButtons, button, card, reads, says, settled, swipe, top } from '@/testing/screen'
import { NoticeUtils } from './page/NoticeUtils'

const path = (action: string) => `message/notice/${action}`
/**
 * Holds the bodies of all calls recorded for the action, oldest first; tests that care about one
 * step remember the length beforehand and slice from there.
 */
const bodies = async (action: string) => (await calls(path(action))).map(call => call.body)
const on = (name: string) => expect.poll(() => topPage()?.root.value && topPage()!.route).toContain(name)

async function openList() {
  await openClient('county-1', '/packages/notice/page/NoticePage')
  await settled()
}
async function edit(title: string, file: string) {
  await openList()
  await swipe(card(title), '编辑')
  // The file name comes only with the detail, so seeing it means that the form has finished
  // loading.
  await reads(file)
}

test('a text of addresses is split, a list is not', () => {
  // Text is cut at commas and semicolons, trimmed and rid of empty parts. A list loses only its
  // empty entries, so 'a,b' stays one address.
  expect(['a; b,,c', ['a,b', ''], null].map(NoticeUtils.splitUrlList)).toEqual([['a', 'b', 'c'], ['a,b'], []])
})

test('an end day alone is asked for up to its last second', async () => {
  await openList()
  await openFilter()
  await inFilter('结束时间').click()
  await confirmWheel('请选择')
  await inFilter('确定').click()
  // No start key is expected, since only the end was chosen, and the bare day is widened to
  // 23:59:59 so that notices of that day are included.
  await expect.poll(async () => (await bodies('getNotice')).at(-1))
    .toEqual({ pageNo: 1, pageSize: 10, areaid: null, endCreatTime: expect.stringMatching(/^[\d-]{10} 23:59:59$/) })
})

test('a notice with two files is edited to lose one, stopped and deleted', async () => {
  await openList()
  await button('新增').click()
  await reads('公告通知添加')
  await top().getByPlaceholder('请输入标题').fill('封路公告')
  await top().getByPlaceholder('请输入内容').fill('明日封路')
  answerChooser([new File(['one'], '甲.txt'), new File(['two'], '乙.txt')])
  await button('上传附件').click()
  await reads('乙.txt')
  await button('取消').click()
  // Declining the question must keep both the typed text and the picked files, which the
  // submission then proves.
  await reply('退出数据将会消失', '取消')
  await button('提交').click()
  await on('NoticePage')
  // The content is bare base64 without its data prefix, and a file without a path of its own gets
  // a slash and its name.
  expect((await bodies('add'))[0]).toEqual({
    title: '封路公告', content: '明日封路', level: 3, url: '',
    enclosureParams: [['甲.txt', 'one'], ['乙.txt', 'two']].map(([name, text]) =>
      ({ enclosureName: name, enclosureSize: '', filePath: `/${name}`, enclosureBase64: btoa(text) })),
  })
  await expect.element(card('封路公告')).toHaveTextContent('2个附件')

  await card('封路公告').click()
  await reads(/公告通知详情.*甲.txt.*乙.txt/)
  await button('编辑').click()
  await reads(/公告通知编辑.*乙.txt/)
  await button('删除甲.txt').click()
  await button('保存').click()
  await says('保存成功')
  await on('NoticeInfoPage')
  await expect.element(top().getByText('甲.txt')).not.toBeInTheDocument()
  const downloads = watchDownloads()
  await top().getByText('乙.txt').click()
  await reply('乙.txt', '下载')
  await says('下载成功')
  // The downloaded bytes are compared too, as a file name alone would not show that the right
  // attachment survived the edit.
  expect(await downloads[0].content).toBe('two')

  await button('停止发布').click()
  await reply('是否停止发布', '停止发布')
  await reads('未发布')
  await button('删除').click()
  await reply('删除不可恢复', '删除')
  await on('NoticePage')
  // Comparing the whole list also proves that one deletion was sent, carrying the creator's id
  // beside that of the notice.
  expect(await bodies('delete')).toEqual([{ id: 13, createUserId: getUserInfo().userId }])
  await expect.element(card('封路公告')).not.toBeInTheDocument()
})

test('a save deletes only what was removed, not an address with a comma; a second try is no failure', async () => {
  await edit('二十四小时值班', '值班表（七,八月）.xlsx')
  const before = (await bodies('deleteEnclosure')).length
  await button('删除汛期值班制度.pdf').click()
  // Only the update is refused; the attachment has already been deleted by then.
  await answerNext({ path: path('update'), body: { code: 500, desc: '稍后再试' } })
  await button('保存').click()
  await says('稍后再试')
  await button('保存').click()
  await says('保存成功')
  // The second try asks to delete attachment 1 again, and the refusal that meets it is not
  // reported because the first try had succeeded. The kept address contains a comma, yet no
  // deletion was sent for it.
  expect((await bodies('deleteEnclosure')).slice(before)).toEqual([{ enclosureId: 1 }, { enclosureId: 1 }])
  await on('NoticePage')
  await expect.element(card('二十四小时值班')).toHaveTextContent('1个附件')
})

test('a deletion without an answer stops the save; a refused one is told with it', async () => {
  await edit('统计报表', '报表填写说明.docx')
  const before = (await bodies('update')).length
  await button('删除报表填写说明.docx').click()
  // A dropped request throws out of the save before the notice is sent, so the number of updates
  // stays as it was.
  await answerNext({ path: path('deleteEnclosure'), drop: true })
  await button('保存').click()
  await says('提交失败')
  expect(await bodies('update')).toHaveLength(before)
  // A refusal, unlike a lost answer, lets the save go on and is only mentioned in its message.
  await answerNext({ path: path('deleteEnclosure'), body: { code: 500 } })
  await button('保存').click()
  await says('保存成功，部分附件未能删除')
})

test('a notice whose detail fails to come has no attachments yet, and no form that would save it without them', async () => {
  await openList()
  await answerNext({ path: path('getAppNoticeDetail'), body: { code: 500, desc: '服务繁忙' } })
  await card('统计报表').click()
  await says('服务繁忙')
  await expect.element(button('加载失败，点击重试')).toBeVisible()
  // An empty-list text here would pass off a failed load as a notice without files.
  expect(top().getByText('暂无附件').elements()).toEqual([])
  await button('加载失败，点击重试').click()
  await reads('报表填写说明.docx')

  await openList()
  // The body is not JSON and holds no reason, so a general message has to be shown.
  await answerNext({ path: path('getAppNoticeDetail'), status: 502, body: 'Bad Gateway' })
  await swipe(card('统计报表'), '编辑')
  await says('服务暂时不可用，请稍后重试')
  // A row of the list has only the number of attachments, so the form may not start from it when
  // the detail fails.
  expect(barButtons()).toEqual([])
  await button('重试').click()
  await reads('报表填写说明.docx')
  await button('保存').click()
  await says('保存成功')
  expect((await bodies('update')).at(-1).enclosureEntities).toHaveLength(1)
})
