/*
 * Drives the list, form and detail pages as different accounts, and checks both what the screen
 * shows and what was requested. `openList` starts a client for an account, and `openForm` goes on
 * from there. Within a test the steps build on each other, since a task issued by one account is
 * what the next one signs or forwards. Failures and delays are arranged just before the action
 * that meets them.
 */
import { expect, test } from 'vitest'
import { useApplication, useToken } from '@/core/session'
import { topPage } from '@/platform/pages'
import { settings } from '@/settings'
import { answerNext, asked, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { answerChooser } from '@/testing/files'
import { confirmWheel, inFilter, openFilter } from '@/testing/office'
import { barButtons, button, card, cards, cell, reads, says, settled, tab, top } from '@/testing/screen'
import { SendFileApi } from './page/SendFileApi'

const [CITY, COUNTY, TOWN] = [990100, 990123, 990123101]
const route = (name: string) => `/packages/sendFile/page/${name}`
const path = (action: string) => `road-way/dispatch/${action}`
/**
 * Gives the latest body sent to that action, so it is read after the screen has confirmed the
 * step.
 */
const sent = (action: string) => lastBody(path(action))
/**
 * Compares the whole query, so a filter left over from another tab fails the check as much as a
 * missing one.
 */
const asksFor = (query: object) => asked(path('getTaskList')).toEqual({ pageNo: 1, pageSize: 10, taskState: 1, ...query })
/**
 * Yields the route only once the page has its root element, so a page that is still opening
 * doesn't pass.
 */
const on = (name: string) => expect.poll(() => topPage()?.root.value && topPage()!.route).toContain(name)
const tabs = () => top().getByRole('tab').elements().map(element => element.textContent)
const field = (placeholder: string) => top().getByPlaceholder(placeholder)
const choose = (name: string) => top().getByRole('radio', { name }).click()
const receipt = (area: string) => top().getByRole('row').filter({ hasText: area })
const crumbs = () => top().getByRole('navigation')

async function openList(account: string, query = '') {
  await openClient(account, route(`SendFilePage${query}`))
  await settled()
}
/**
 * Goes through the list, which gives the form a page to return to.
 */
async function openForm(account: string) {
  await openList(account)
  await button('新增下发').click()
  await reads('立即下发')
}

// One task passes through all stages: the city issues it, the county signs and forwards, a town
// signs, and the city reads the result. No stage works without the one before.
test('a call-out goes from the city down to a town, and the city sees who has signed', async () => {
  await openForm('city-1')
  await reads('云溪县、平澜县、东渚区')
  // Submitting the blank form must stop at the first required field, the issuing unit.
  await button('立即下发').click()
  await says('请输入下发单位')
  await field('请输入下发单位').fill('市公路中心')
  await field('请输入标题').fill('冰冻叫应')
  await choose('橙色预警')
  // The answer has to be waiting before the button opens the file chooser.
  answerChooser([new File(['plan'], '预案.txt')])
  await button('上传附件').click()
  await reads('预案.txt')
  await button('立即下发').click()
  await says('下发成功')
  // The three receivers were preselected, and the orange level is sent as 2. With no deadline
  // chosen, the body has no `endTime`, and as a new task it has no `enclosure`.
  expect(await sent('addTask')).toEqual({
    sendUnit: '市公路中心', title: '冰冻叫应', fileType: 1, urgencyLevel: 2, content: '', executeLevel: 2, paramAreaid: CITY,
    receiveAreaids: [COUNTY, 990124, 990125], startTime: expect.stringMatching(/^[\d-]{10} [\d:]{8}$/),
    files: [{ fileName: '预案.txt', filePath: '/预案.txt', base64Code: btoa('plan') }],
  })
  await on('SendFilePage')
  await card('冰冻叫应').click()
  await reads(/签收情况.*0 \/ 3.*预案.txt/)
  await button('催办', receipt('云溪县')).click()
  await reply('是否催办云溪县？')
  await says('已发送催办')

  // The `isUrge` query must open the list of pending tasks, type 2, with the urge filter already
  // set.
  await openList('county-1', '?isUrge=1')
  await asksFor({ type: 2, paramAreaid: COUNTY, urgeType: 1 })
  await button('签收', card('冰冻叫应')).click()
  await reads(/文件详情.*催办.*未签收.*未转发.*0 \/ 1/)
  await button('签收').click()
  await reply('是否确认签收该文件？')
  await reads(/已签收.*签收时间：.*1 \/ 1.*100%/)
  await button('转发').click()
  await button('确定').click()
  await reads(/已转发.*转发时间：/)
  // Nobody was picked by hand, so all ten receivers come from the preselection.
  expect((await sent('forward')).targetAreaids).toHaveLength(10)
  expect(barButtons()).toEqual([])
  await button('返回').click()
  await on('SendFilePage')
  // Waiting for the load matters, as a list that isn't there yet would also show no card.
  await settled()
  expect(card('冰冻叫应').elements()).toEqual([])

  await openList('town-1')
  await tab('待签收').click()
  await card('冰冻叫应').click()
  await expect.poll(barButtons).toEqual(['签收'])
  await button('签收').click()
  await reply('是否确认签收该文件？')
  await reads('1 / 1')
  // The id is given out during the test, so it is taken from the open page.
  const id = Number(topPage()!.query.id)
  // Sends directly what the page no longer offers: a second signature, a deletion and an urge by a
  // mere receiver. A refusal arrives as a code in a normal answer, not as a rejection.
  expect((await SendFileApi.signReceipt(id)).code).toBe(500)
  expect((await SendFileApi.deleteTask(id)).code).toBe(500)
  expect((await SendFileApi.urgeTask({ taskId: id, targetAreaids: [TOWN + 1] })).code).toBe(500)

  await openList('city-1')
  // One of three counties has signed, hence 33%; the towns' signatures count only one level down.
  await expect.element(card('冰冻叫应')).toHaveTextContent(/1 \/ 3\s*33%/)
  await card('冰冻叫应').click()
  await reads('签收明细')
  await button('云溪县').click()
  await expect.element(receipt('云溪镇')).toHaveTextContent('已签收')
  await expect.element(receipt('石塘镇')).toHaveTextContent('未签收')
})

test('each tab keeps its filter; the word is one for all, the area counts on "全部" alone', async () => {
  await openList('city-1')
  await tab('已签收').click()
  await button('筛选').click()
  await button('应急叫应').click()
  await button('确定').click()
  await asksFor({ type: 4, paramAreaid: CITY, fileType: 1 })
  await field('请输入标题').fill(' 预警 ')
  // The spaces around the word are trimmed before it is sent.
  await asksFor({ type: 4, paramAreaid: CITY, fileType: 1, title: '预警' })
  await tab('全部').click()
  // The file type stays behind with its tab while the word comes along.
  await asksFor({ type: 3, paramAreaid: CITY, title: '预警' })
  // The area chooser starts a moment after its page.
  await expect.poll(async () => {
    // Clicks again only as long as the chooser is missing, so an open one is left alone.
    if (!top().getByText('请选择区域').elements().length) await button('临澜市').click()
    return top().getByText('请选择区域').elements().length
  }).toBe(1)
  // Narrowed to the list, because the button that opened the chooser bears the same name.
  await button('临澜市', top().getByRole('list')).click()
  await button('平澜县').click()
  await asksFor({ type: 3, paramAreaid: 990124, title: '预警' })
  await tab('已签收').click()
  // The chosen county is gone and the file type is back, as each belongs to its own tab.
  await asksFor({ type: 4, paramAreaid: CITY, fileType: 1, title: '预警' })
})

test('a chosen day belongs to its tab, and a change of tab closes the filter', async () => {
  await openList('county-1')
  await openFilter()
  await inFilter('开始时间').click()
  await confirmWheel('请选择时间')
  await tab('全部').click()
  await expect.element(inFilter('重置')).not.toBeInTheDocument()
  // No start time is sent here, since the day was chosen on the first tab; going back below brings
  // it out again.
  await asksFor({ type: 3, paramAreaid: COUNTY })
  await tab('已下发').click()
  await asksFor({ type: 1, paramAreaid: COUNTY, queryStartTime: expect.stringMatching(/^[\d-]{10} 00:00:00$/) })
})

test('a deadline before the start is refused, a later one is sent', async () => {
  await openForm('county-1')
  await reads('云溪镇、石塘镇')
  await field('请输入下发单位').fill('县养护中心')
  await field('请输入标题').fill('限期清障')
  // The start defaults to the present, so deadlines are set relative to the current year to keep
  // one before it and one after.
  const year = new Date().getFullYear()
  async function sendWithDeadlineIn(chosen: number) {
    await cell('任务截止时间').click()
    await confirmWheel('请选择任务截止时间', `${chosen}年`)
    await button('立即下发').click()
  }
  await sendWithDeadlineIn(year - 1)
  await says('任务截止时间必须晚于下发起始时间')
  await sendWithDeadlineIn(year + 1)
  await on('SendFilePage')
  // Exactly one request with this title shows that the refused attempt sent nothing.
  const issued = (await calls(path('addTask'))).filter(({ body }) => body.title === '限期清障')
  expect(issued).toMatchObject([{ body: { endTime: expect.stringMatching(`^${year + 1}-[\\d-]{5} [\\d:]{8}$`) } }])
})

test('the province has two tabs and no urge view, also with its level as a text; a patroller issues nothing', async () => {
  await openList('province-1', '?isUrge=1')
  // The query asks for urged tasks, yet the request has type 1 and no `urgeType`.
  await asksFor({ type: 1, paramAreaid: 990000 })
  // Turns the level into a text in the running session; the preset issuing unit below proves that
  // the province is still recognised.
  useToken().loginData.level = '0'
  await button('新增下发').click()
  await on('SendFileAddPage')
  await expect.element(field('请输入下发单位')).toHaveValue(settings.provinceSendUnit)
  await button('取消').click()
  await on('SendFilePage')
  expect(tabs()).toEqual(['已下发', '全部'])
  await openList('county-3')
  // The patroller sees all four tabs but gets no button to issue a task.
  expect([tabs(), barButtons()]).toEqual([['已下发', '待签收', '已签收', '全部'], []])
})

test('unsigned tasks never stand under "已签收" when its load fails', async () => {
  await openList('county-1', '?isUrge=1')
  await answerNext({ path: path('getTaskList'), body: { code: 500 } })
  await tab('已签收').click()
  await says('列表获取失败')
  await expect.element(button('重试')).toBeVisible()
  // The pending cards were on screen before the switch, so they have to be cleared even though no
  // new rows came.
  expect(cards().elements()).toEqual([])
})

test('areas that are chosen late by themselves are no change, and hide none', async () => {
  // The blank run must leave without a question, as areas that arrive by themselves are no input;
  // the typed run must still ask.
  for (const typed of ['', '防汛']) {
    await openList('county-1')
    // Dropping the stored list makes the form request it again, and holding that answer lets the
    // title be filled in first.
    useApplication().p2vList = undefined as never
    const areas = await holdNext('district/getP2VList')
    await button('新增下发').click()
    await areas.asked
    await on('SendFileAddPage')
    await field('请输入标题').fill(typed)
    await areas.release()
    await reads('云溪镇、石塘镇')
    await button('取消').click()
    if (typed) await reply('是否取消上报，已填写的信息将不会保存')
    await on('SendFilePage')
  }
})

test('an edit keeps an attachment with a comma, drops the hidden level, and ends on the list of issued tasks', async () => {
  await openList('city-1')
  await tab('全部').click()
  await card('桥梁安全隐患').click()
  await reads('签收明细')
  // The form's own load of the task fails here: it offers no buttons until the retry succeeds.
  await answerNext({ path: path('getTaskProgress'), body: { code: 500 } })
  await button('编辑').click()
  await says('详情获取失败')
  expect(barButtons()).toEqual([])
  await button('重试').click()
  // Leaves the attachment whose name contains a comma, which must not be split into two.
  await button('删除排查方案.docx').click()
  await choose('应急叫应')
  // Picks a level and then a type that hides it, so the request has a value to leave out.
  await choose('黄色预警')
  await choose('通知公告')
  // Hiding the area field and showing it again must bring back the same three counties.
  await choose('全省')
  await expect.element(top().getByText('分发范围')).not.toBeVisible()
  await choose('下级')
  await expect.element(cell('分发范围')).toHaveTextContent('云溪县、平澜县、东渚区')
  await button('保存修改').click()
  await on('SendFilePage')
  const update = await sent('updateTask')
  expect(update).toMatchObject({ id: 5, fileType: 3, taskState: 1, files: [], enclosure: '/dispatch/5/隐患台账（一,二季度）.xlsx' })
  expect(update).not.toHaveProperty('urgencyLevel')
  // The edit began on 全部, so the selected tab shows that saving has moved to the issued tasks.
  await expect.element(tab('已下发')).toHaveAttribute('aria-selected', 'true')
  await expect.element(card('桥梁安全隐患')).toHaveTextContent(/通知公告.*2 \/ 3/)
})

test('path and table of the drill change together, and a load returns to the first level', async () => {
  await openClient('province-1', route('SendFileInfoPage?id=4'))
  await button('北屏市').click()
  // An area without receipts below it gives a message instead of an empty table.
  await says('暂无下级签收情况')
  await button('临澜市').click()
  await button('云溪县').click()
  await expect.element(crumbs()).toHaveTextContent(/全部\s*→\s*临澜市\s*→\s*云溪县/)
  await answerNext({ path: path('getProgressDrill'), body: { code: 500 } })
  await button('临澜市').click()
  await says('签收情况获取失败')
  // The step back failed, so the path and the table must both still stand at the county.
  await expect.element(crumbs()).toHaveTextContent('云溪县')
  await expect.element(receipt('石塘镇')).toBeInTheDocument()
  await button('临澜市').click()
  await expect.element(crumbs()).not.toHaveTextContent('云溪县')
  await button('催办', receipt('东渚区')).click()
  await reply('是否催办东渚区？')
  // Urging reloads the task, which brings back the first level and removes the path.
  await expect.element(receipt('北屏市')).toBeInTheDocument()
  expect(crumbs().elements()).toEqual([])

  // Only who has issued a task urges, and only in the view of its progress.
  for (const [account, view] of [['province-7', 'progress'], ['province-1', 'detail']]) {
    await openClient(account, route(`SendFileInfoPage?id=4&pageType=${view}`))
    // The row is awaited first; before it is drawn, a missing button would prove nothing.
    await expect.element(receipt('北屏市')).toHaveTextContent('未签收')
    expect(button('催办').elements()).toEqual([])
  }
})

test("a task to one's own area has four buttons; a failed sign-off leaves it unsigned", async () => {
  await openList('county-1')
  await card('值班安排').click()
  // The county is issuer and receiver at once, so it gets the buttons of both roles.
  await expect.poll(barButtons).toEqual(['删除', '编辑', '转发', '签收'])
  await answerNext({ path: path('signReceipt'), body: { code: 500 } })
  await button('签收').click()
  await reply('是否确认签收该文件？')
  await says('签收失败')
  // Looks only at the summary region, as the same words may stand elsewhere on the page.
  await expect.element(top().getByRole('region', { name: '任务概况' })).toHaveTextContent('未签收')
  await button('转发').click()
  // Clears the preselected areas, so confirming meets an empty choice and must be refused.
  await button('取消全选').click()
  await button('确定').click()
  await says('请选择转发区域')
  await button('删除').click()
  await reply('是否确认删除该下发文件？')
  await on('SendFilePage')
  await settled()
  expect(card('值班安排').elements()).toEqual([])
})
