/*
 * Drives the news pages from the list through the form and the detail to deletion, in a test
 * client whose answers can be replaced one at a time. Each test opens its own client, and a queued
 * answer is used up by the next request to its path, so it has to be queued just before the step
 * that should meet it. Requests are then read back to check what was really sent, not only what
 * the screen shows.
 */
import { expect, test } from 'vitest'
import { openPages, topPage } from '@/platform/pages'
import { answerNext, calls, lastBody, openClient, timesCalled } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { barButtons, button, card, cards, offered, reads, says, settled, swipe, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'

const route = (name: string) => `/packages/news/page/${name}`
const path = (action: string) => `message/news/${action}`
const sent = (action: string) => lastBody(path(action))
/**
 * Yields the route only once the page has a root and is no longer masked; until then the value is
 * falsy, the match fails and the poll tries again. Clicking without this wait could hit a page
 * that is still coming or going.
 */
const on = (name: string) => expect.poll(() => topPage()?.root.value && !topPage()!.mask.value && topPage()!.route).toContain(name)
/**
 * Exact, because 请输入标题 is also the beginning of the list's search placeholder 请输入标题搜索.
 */
const field = (placeholder: string) => top().getByPlaceholder(placeholder, { exact: true })
const LEAVE = '您填写的信息尚未保存，退出后将丢失，是否继续？'

async function openList(account = 'county-1') {
  await openClient(account, route('NewsPage'))
  await settled()
}

test('a town reads and searches, but neither adds nor manages', async () => {
  await openList('town-1')
  expect(await sent('getNewsPage')).toEqual({ pageNo: 1, pageSize: 10, areaid: null })
  // Neither the add button nor any swipe action may exist for this account; being merely disabled
  // would not do.
  expect([button('新增').elements(), await offered(cards().first())]).toEqual([[], []])
  await field('请输入标题搜索').fill('防滑')
  await expect.poll(() => cards().elements().length).toBe(1)
  expect(await sent('getNewsPage')).toEqual({ pageNo: 1, pageSize: 10, title: '防滑', areaid: null })
  await card('防滑').click()
  await reads(/新闻详情.*创建人：路长办公室/)
  expect([barButtons(), button('停止发布').elements(), top().getByText('链接').elements()]).toEqual([[], [], []])
})

test('a refused list says why and can be tried again; rows named `records` are paged too', async () => {
  // The reason comes under `msg` here and under `desc` in the refusals further down; both have to
  // reach the user.
  await answerNext({ path: path('getNewsPage'), body: { code: 500, msg: '服务繁忙' } })
  await openClient('county-1', route('NewsPage'))
  await says('服务繁忙')
  // Ten rows fill one page of ten while the total says 11, so the list must ask for a second page
  // when its last card scrolls into view.
  const records = Array.from({ length: 10 }, (_, i) => ({ id: 100 + i, title: `旧闻${i}` }))
  await answerNext({ path: path('getNewsPage'), body: { code: 200, data: { records, total: 11 } } })
  await button('重试').click()
  await expect.element(card('旧闻9')).toBeInTheDocument()
  card('旧闻9').element().scrollIntoView()
  // None of the ten made-up rows has this title, so it proves that a further request was made and
  // its rows appended.
  await expect.element(card('年度养护工作总结')).toBeInTheDocument()
})

test('a news item is added, stopped, edited and deleted from its list', async () => {
  await openList()
  await button('新增').click()
  await on('NewsAddPage')
  await button('提交').click()
  await says('请输入标题')
  await field('请输入标题').fill('石塘大桥通车')
  await field('请输入内容').fill('今日通车')
  // The refused form keeps what was typed, which is why the second click can send it without
  // filling anything in again.
  await answerNext({ path: path('add'), body: { code: 500, desc: '标题重复' } })
  await button('提交').click()
  await says('标题重复')
  await button('提交').click()
  await says('提交成功')
  // Level 3 and the empty link were never typed; they are what a new item begins with.
  expect(await sent('add')).toEqual({ title: '石塘大桥通车', level: 3, url: '', content: '今日通车' })
  await on('NewsPage')
  await settled()
  expect(await offered(card('石塘大桥通车'))).toEqual(['停止发布', '编辑', '删除'])

  await swipe(card('石塘大桥通车'), '停止发布')
  await reply('是否停止发布', '停止发布')
  await says('停止发布成功')
  await expect.element(card('石塘大桥通车')).toHaveTextContent('未发布')

  await swipe(card('石塘大桥通车'), '编辑')
  await on('NewsAddPage')
  // A query travels as text, hence '13' here and the number 13 in the body of the deletion.
  await expect.poll(async () => (await calls(path('findById'))).at(-1)?.query.id).toBe('13')
  // A recorded request does not mean that its answer has arrived, so typing waits until the form
  // is unmasked.
  await on('NewsAddPage')
  await field('请输入标题').fill('石塘大桥明日通车')
  await button('保存').click()
  await on('NewsPage')
  await settled()
  await swipe(card('石塘大桥明日通车'), '删除')
  await reply('删除不可恢复，是否确认删除？', '删除')
  await says('删除成功')
  expect(await sent('delete')).toEqual({ id: 13 })
  await expect.element(card('石塘大桥')).not.toBeInTheDocument()
})

test('the form asks before leaving only while it differs from how it began', async () => {
  await openList()
  await button('新增').click()
  await on('NewsAddPage')
  await field('请输入链接').fill('x')
  history.back()
  await reply(LEAVE, '取消')
  await button('返回').click()
  await reply(LEAVE, '取消')
  // Emptying the link makes the form equal to its beginning again, so the cancel below leaves
  // without a question.
  await field('请输入链接').fill('')
  await button('取消').click()
  await on('NewsPage')
})

test('an edit whose load fails has no form, unless it was handed its record', async () => {
  // Opened by its address alone, the form has no record to fall back on, and without one it must
  // not offer to save.
  await answerNext({ path: path('findById'), body: { code: 500 } })
  await openClient('county-1', route('NewsAddPage?id=2&mode=edit'))
  await says('详情获取失败')
  expect(barButtons()).toEqual([])
  await button('重试').click()
  await expect.poll(barButtons).toEqual(['取消', '保存'])

  await openList()
  await answerNext({ path: path('findById'), body: { code: 500, desc: '稍后再试' } })
  await swipe(card('防滑'), '编辑')
  await says('稍后再试')
  await button('保存').click()
  await says('保存成功')
  // A new item would begin with level 3, so the 1 shows that the row handed over by the list was
  // saved.
  expect(await sent('update')).toMatchObject({ id: 2, level: 1 })
})

test('a detail that has missed the last edit offers the next one only once it has read that', async () => {
  await openList()
  // The reads made so far are the baseline; the detail and then the form add one each.
  const before = await timesCalled(path('findById'))
  await card('防滑').click()
  await on('NewsInfoPage')
  await button('编辑').click()
  // The form has read the record as well, and nothing takes the title back.
  await expect.poll(() => timesCalled(path('findById'))).toBe(before + 2)
  await on('NewsAddPage')
  await field('请输入标题').fill('路面结冰')
  // Queued only now that the form has read the record, so the failure meets the detail's reload
  // after the save.
  await answerNext({ path: path('findById'), body: { code: 500, desc: '服务繁忙' } })
  await button('保存').click()
  await on('NewsInfoPage')
  const retry = button('加载失败，点击重试')
  await expect.element(retry).toBeVisible()
  await button('编辑').click()
  await says('记录已修改，请刷新后再操作')
  await retry.click()
  await reads('路面结冰')
  await button('编辑').click()
  await on('NewsAddPage')
  await expect.element(field('请输入标题')).toHaveValue('路面结冰')
})

test('a link that is no web address is only text', async () => {
  // As a link this address would run script when clicked, so it has to stay plain text.
  await answerNext({ path: path('findById'), body: { code: 200, data: { id: 1, url: 'javascript:alert(1)' } } })
  await openClient('county-1', route('NewsInfoPage?id=1'))
  await reads('javascript:alert(1)')
  expect(top().getByRole('link').elements()).toEqual([])
})

test('alone in a web view of the shell, the detail opens its link there and closes it after a deletion', async () => {
  await openClient('county-1', route('NewsInfoPage?id=1'))
  const shell = playShell()
  await top().getByRole('link').click()
  expect(shell.told('OPEN_WEB')).toMatchObject([{ url: 'https://example.com/news/x205' }])
  await button('删除').click()
  await reply('删除不可恢复', '删除')
  // With no page behind the detail to go back to, the shell is asked to close the view, and the
  // page itself stays open.
  await expect.poll(() => shell.told('CLOSE_WEBVIEW').length).toBe(1)
  expect(openPages()).toHaveLength(1)
})
