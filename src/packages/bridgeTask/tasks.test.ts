/*
 * Drives the pages for receiving tasks, reporting patrols, approving reports and viewing
 * statistics in a browser, and checks both what the screen shows and the request bodies that the
 * pages send. A client is opened under an account such as county-3 on a given page; answers to be
 * refused, dropped or held are arranged before the step that causes the request. Within a test the
 * steps build on each other: a report sent in one role is looked up, decided and counted in
 * another, so their order matters.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { topPage } from '@/platform/pages'
import { mayChangeArea, walkAreas } from '@/testing/areas'
import { answerNext, asked, calls, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { answerChooser, pictureFile } from '@/testing/files'
import { longPress } from '@/testing/longPress'
import { speak } from '@/testing/microphone'
import { box } from '@/testing/office'
import { barButtons, button, card, cards, offered, reads, root, says, settled, shows, swipe, tab, top } from '@/testing/screen'
import { openWith } from '@/testing/structures'
import { confirmWheel } from '@/testing/wheels'

const pages = '/packages/bridgeTask/pages'
const [RECEIVE, PATROL, APPROVE, STATISTICS] = ['taskReceive/TaskReceive', 'patrol/TaskPatrol', 'approve/PatrolApprove', 'statistical/TaskPatrolStatistical']
  .map(name => `${pages}/${name}`)
const path = (action: string) => `rca/submersible/special/${action}`
/**
 * Looks only at requests for page 1, so a further page loaded by the list cannot stand in for the
 * query that a filter has to trigger.
 */
const firstPage = (action: string) => asked(path(action), ({ body }) => body.pageNo === 1)
const paging = { pageNo: 1, pageSize: 10 }
/**
 * An answer that arrives but fails: its desc is what the user reads. A dropped answer shows 网络异常
 * instead.
 */
const refusal = { code: 500, desc: '服务器忙' }
const TYPHOON = '台风防御漫水点巡查'
const LEAVE = '是否取消上报，已填写信息将不会保存'

/**
 * The place counts from zero among the options whose names end in 查: place 1 leads to task 2,
 * place 2 to task 3. Confirming before the option is marked as selected could take the option that
 * stood there before.
 */
async function pickTask(opener: string, place: number) {
  await settled()
  await button(opener).click()
  const option = top().getByRole('dialog').getByRole('button', { name: /查$/ }).nth(place)
  await option.click()
  await expect.element(option).toHaveClass('van-picker-column__item--selected')
  await confirmWheel()
}

/**
 * The number is the place that the photo gets in the strip, counting those already there. The
 * chooser's answer is prepared before the click that needs it.
 */
async function addPhoto(number: number) {
  answerChooser([await pictureFile('water.jpg')])
  await button('添加图片').click()
  await expect.element(button(`图片${number}`)).toBeVisible()
}

async function submit() {
  await button('提交').click()
  await reply('是否提交？', '提交')
}

/**
 * The action is the button's name, part of the question and the name of the confirming button, so
 * one word such as 驳回 serves all three.
 */
async function decide(action: string, remark: string) {
  await top().getByPlaceholder('请输入审批备注').fill(remark)
  await button(action).click()
  await reply(`是否${action}？`, action)
}

test('a task is received, a flood reported, rejected, corrected, approved and withdrawn, and the statistics follow', async () => {
  const toReports = async () => {
    await openClient('county-3', PATROL)
    await card(TYPHOON).click()
    await shows('巡查列表')
  }
  // The page starts with its first task. Waiting for the query of task 2 keeps the click from
  // landing on a card of the task shown before.
  const toApproval = async () => {
    await openClient('county-1', APPROVE)
    await pickTask('其他任务', 1)
    await firstPage('getSpecialDetailPage').toMatchObject({ taskId: 2 })
    await card('云溪漫水点').click()
    await shows('巡查详情')
  }
  // The card's text is compared with labels and numbers run together: of 6 points, so many are
  // flooded, so many about to be, and none is reported as safe.
  const counts = async (flooded: number, rising: number) => {
    await openClient('county-1', STATISTICS)
    await pickTask('任务', 1)
    await expect.element(card('云溪镇')).toHaveTextContent(`总数6已出现漫水情况的数量(个)${flooded}即将漫水数量(个)${rising}安全水位的漫水桥数量(个)0`)
  }

  // The title in the query names the list 防汛任务 and its detail page 防汛任务详情. Opened without it, as
  // in the next test, the list is called 任务接收.
  await openClient('county-3', `${RECEIVE}?title=防汛任务&menuUrl=108512`)
  await card(TYPHOON).getByRole('heading').click()
  await shows('防汛任务详情')
  await button('接收').click()
  await reply('接收任务')
  await shows('防汛任务')
  await expect.element(card(TYPHOON)).toHaveTextContent('已接收')
  // Accepting sends status 1 with a fixed text; refusing a task, in the next test, sends status 2
  // with an empty one.
  expect(await lastBody(path('getTakeTask'))).toEqual({ id: 2, taskStatus: 1, keyWord: '已接收本次巡查任务' })
  await card(TYPHOON).getByRole('heading').click()
  await shows('防汛任务详情')
  expect(barButtons()).toEqual([])

  await toReports()
  await card('云溪漫水点').click()
  await shows('添加巡查填报')
  await top().getByRole('radio', { name: '已漫水' }).click()
  // A plain click instead of submit(), because the missing photo is reported before any question
  // is asked.
  await button('提交').click()
  await says('请上传现场图片')
  await addPhoto(1)
  await box('说明').fill('水深过膝')
  await speak()
  // The first attempt is refused and the second goes out without anything being entered again, so
  // the body checked below also proves that text, photo and recording survive a refusal.
  await answerNext({ path: path('addSpecialDetail'), body: refusal })
  await submit()
  await says('服务器忙')
  await submit()
  await shows('巡查列表')
  await expect.element(card('云溪漫水点')).toHaveTextContent('已巡查')
  // New files travel in the two lists, while the two URL fields hold files already stored and are
  // empty for a new report. Base64 of a JPEG begins with /9j/, so the content comes without a
  // data-URL prefix.
  expect(await lastBody(path('addSpecialDetail'))).toEqual({
    submersibleId: 1, taskId: 2, taskStatus: 2, submersibleStatus: 3, measure: '水深过膝', imageUrl: '', recordingUrl: '',
    imageParamList: [{ fileName: 'water.jpg', base64Code: expect.stringMatching(/^\/9j\//) }],
    recordingList: [{ fileName: expect.stringMatching(/^\d{13}\.mp3$/), base64Code: expect.stringMatching(/^[\w+/=]{100,}$/) }],
  })
  await counts(1, 0)

  await toApproval()
  // The missing remark is reported after the question has been confirmed, which is why decide()
  // can be used here too.
  await decide('驳回', '')
  await says('请输入审批备注')
  await decide('驳回', '请复核')
  await shows('巡查审批')
  await expect.element(card('云溪漫水点')).toHaveTextContent('审批驳回')

  await toReports()
  await button('填报记录').click()
  await shows('填报记录')
  await card('云溪漫水点').click()
  await reads('驳回备注 请复核')
  await button('编辑').click()
  await shows('编辑巡查填报')
  await top().getByRole('radio', { name: '即将漫水' }).click()
  await addPhoto(2)
  await submit()
  await shows('填报记录')
  await expect.element(card('云溪漫水点')).toHaveTextContent(/即将漫水\s*待审批/)
  // Now the first photo is a stored path in imageUrl and only the added one is in the list. The
  // recording was left alone, so it stays in recordingUrl with an empty list; arrays have to match
  // in length here.
  expect(await lastBody(path('updateSpecialDetail'))).toMatchObject({
    taskId: 2, submersibleId: 1, imageUrl: expect.stringMatching(/^\/upload\/\d+\/water.jpg$/), imageParamList: [{ fileName: 'water.jpg' }],
    recordingUrl: expect.stringMatching(/^\/upload\/.+\.mp3$/), recordingList: [],
  })

  await toApproval()
  await decide('通过', '属实')
  await shows('巡查审批')
  await expect.element(card('云溪漫水点')).toHaveTextContent('审批通过')
  await card('云溪漫水点').click()
  await shows('巡查详情')
  await button('撤回审批').click()
  await reply('是否撤回审批？', '撤回')
  await shows('巡查审批')
  await expect.element(card('云溪漫水点')).toHaveTextContent('待审批')
  // Type 1 rejects, 2 approves and 3 withdraws. Three entries also show that the rejection without
  // a remark was not sent.
  expect((await calls(path('operateSpecial'))).map(({ body }) => [body.operateType, body.explanation])).toEqual([[1, '请复核'], [2, '属实'], [3, '']])
  // The corrected report has moved from flooded to about to flood, and it counts although its
  // approval has just been withdrawn.
  await counts(0, 1)
})

test('the receipt list filters by receipt, and a task keeps its buttons until its refusal has arrived', async () => {
  await openClient('town-3', RECEIVE)
  await firstPage('getTakePage').toEqual({ ...paging, taskStatus: null })
  await button('全部').click()
  await confirmWheel('未接收')
  await firstPage('getTakePage').toEqual({ ...paging, taskStatus: 0 })

  // The lost answer must leave the card with its buttons, or the second click below would find
  // nothing.
  await answerNext({ path: path('getTakeTask'), drop: true })
  await button('不接收', card('水库')).click()
  await reply('不接收任务')
  await says('网络异常')
  await button('不接收', card('水库')).click()
  await reply('不接收任务')
  // The list still shows unreceived tasks (status 0), so the task leaves it once its status is 2.
  await expect.element(card('水库')).not.toBeInTheDocument()
  expect([topPage()!.title.value, await lastBody(path('getTakeTask'))]).toEqual(['任务接收', { id: 4, taskStatus: 2, keyWord: '' }])
})

test('the points of a task are asked by tab, area and name, and its text unfolds', async () => {
  await openClient('county-3', PATROL)
  await tab('往期任务').click()
  await firstPage('getTaskPage').toEqual({ ...paging, taskStatus: 2 })
  await card('汛期').click()
  await shows('巡查列表')
  const all = { ...paging, taskId: 6, status: null, areaid: 990123, keyWord: '' }
  await firstPage('getSpecialPage').toEqual(all)
  await top().getByRole('searchbox').fill('新湖')
  await walkAreas('云溪县', '白鹭镇')
  // The town's code is the county's 990123 followed by 106. The query has to carry the typed name
  // and the area together.
  await firstPage('getSpecialPage').toEqual({ ...all, areaid: 990123106, keyWord: '新湖' })
  // The tabs add a status while area and name stay in the query.
  for (const [name, status] of [['未巡查', 2], ['已巡查', 1]] as const) {
    await tab(name).click()
    await firstPage('getSpecialPage').toEqual({ ...all, areaid: 990123106, keyWord: '新湖', status })
  }
  await expect.element(card('新湖').getByText('新湖', { exact: true })).toHaveStyle({ color: '#64a45f' })

  const text = top().getByText('如实填报水位情况')
  await expect.element(text).not.toBeVisible()
  await top().getByText('汛期漫水点全面排查').click()
  await expect.element(text).toBeVisible()
})

test('the form asks before changes are lost, but not on the back key; removed photos and recordings leave the report', async () => {
  // The mapAxis is no pair of coordinates; the form has to open and close with it all the same.
  const poiInfo = { id: 7, submersibleId: 7, bridgeName: '北桥漫水点', mapAxis: '坏的' }
  const open = (messages: object) => openWith('county-3', `${pages}/patrol/TaskPatrolAdd`, { taskId: 1, ...messages })
  // A null "info" leaves the form a new one, and as nothing was entered, it closes without a
  // question.
  await open({ poiInfo, info: null })
  await button('取消').click()
  await reads('首页')

  await open({ poiInfo })
  await box('说明').fill('涨水')
  await button('返回').click()
  await reply(LEAVE, '取消')
  // The same changed form that has just asked on its own button goes back without a question here.
  history.back()
  await reads('首页')

  // A stored report asks before it closes even when nothing was changed, unlike the untouched new
  // form above.
  await open({ info: { ...poiInfo, id: 107, submersibleStatus: 1, imageUrl: '/a.jpg;/b.jpg', recordingUrl: '/a.mp3;/b.mp3' } })
  await button('取消').click()
  await reply(LEAVE, '取消')
  await longPress(button('播放录音').first())
  await reply('删除录音', '删除')
  // The second recording is still there, so no new one can be started.
  await expect.element(button('开始录音')).not.toBeInTheDocument()
  await longPress(button('图片1'))
  await reply('删除图片', '删除')
  // The answer is lost, but the body that was sent can still be read: the removed first files are
  // gone from both paths.
  await answerNext({ path: path('updateSpecialDetail'), drop: true })
  await submit()
  await says('网络异常')
  expect(await lastBody(path('updateSpecialDetail'))).toMatchObject({ id: 107, submersibleStatus: 1, imageUrl: '/b.jpg', recordingUrl: '/b.mp3' })
})

test('the records offer what the server allows, delete without a mask, and reload after a mere look', async () => {
  await openWith('county-3', `${pages}/patrol/reportRecord`, { taskId: 1 })
  // An isUserId of 2 asks for everybody's records, 1 for the user's own.
  const all = { ...paging, taskId: 1, status: null, areaid: 990123, isUserId: 2 }
  await firstPage('getSpecialDetailPage').toEqual(all)
  expect(await offered(card('前坪'))).toEqual([])
  await top().getByRole('checkbox', { name: '只看我填报' }).click()
  await firstPage('getSpecialDetailPage').toEqual({ ...all, isUserId: 1 })
  expect([await offered(card('北桥')), await offered(card('柳湾'))]).toEqual([[], ['编辑', '删除']])

  // Holding the answer keeps the deletion under way long enough to see that no mask covers the
  // page.
  const deleting = holdNext(path('deleteSpecialDetail'))
  await swipe(card('柳湾'), '删除')
  await reply('删除不可恢复，是否确认删除？', '删除')
  await deleting.asked
  expect(topPage()!.mask.value).toBeNull()
  await deleting.release()
  await says('删除成功')
  await settled()
  await expect.element(card('柳湾')).not.toBeInTheDocument()

  await card('新湖').click()
  await reads('审批中')
  // Counted before going back, so that the list has to load exactly once more, although the report
  // was only looked at.
  const loads = await timesCalled(path('getSpecialDetailPage'))
  await button('返回').click()
  await expect.poll(() => timesCalled(path('getSpecialDetailPage'))).toBe(loads + 1)

  await card('新湖').click()
  await shows('填报详情')
  await button('删除').click()
  await reply('删除不可恢复，是否确认删除？', '删除')
  await shows('填报记录')
  await settled()
  await expect.element(card('新湖')).not.toBeInTheDocument()
})

test('the approval list withdraws decisions only, and tells two tasks of one name apart', async () => {
  await openClient('county-1', APPROVE)
  // There is no operate in the first query, while the tab 全部 below sends null. The two differ for
  // toEqual, so the first load cannot pass for the one that the tab causes.
  const all = { ...paging, taskId: 1, status: null, areaid: 990123, keyWord: '', isUserId: 2 }
  await firstPage('getSpecialDetailPage').toEqual(all)
  expect(await lastBody(path('getTaskPage'))).toEqual({ taskStatus: 1 })
  // Without a state, waiting, and a device's rejected one.
  for (const text of ['YM009', '待审批', 'YM006']) expect(await offered(card(text))).toEqual([])
  await swipe(card('前坪'), '撤回')
  await reply('撤回不可恢复，是否确认撤回？', '撤回')
  await says('撤回成功')
  await expect.element(card('前坪')).toHaveTextContent('待审批')
  expect(await lastBody(path('operateSpecial'))).toEqual({ id: 102, operateType: 3, explanation: null })

  for (const [name, operate] of [['全部', null], ['待审批', 2], ['已审批', 3]] as const) {
    await tab(name).click()
    await firstPage('getSpecialDetailPage').toEqual({ ...all, operate })
  }
  // The refused query belongs to the task picked next. The tab's operate 3 is kept, and the rows
  // of the former task must not remain under the new one. The third option leads to taskId 3, so
  // the choice goes by task and not by name.
  await answerNext({ path: path('getSpecialDetailPage'), body: refusal })
  await pickTask('其他任务', 2)
  await says('服务器忙')
  await firstPage('getSpecialDetailPage').toEqual({ ...all, taskId: 3, operate: 3 })
  expect(cards().elements()).toEqual([])
})

test('who leaves a report in the middle of a decision gives it up, and the approval list reloads', async () => {
  await openClient('county-1', APPROVE)
  await card('待审批').click()
  await shows('巡查详情')
  // The decision stays unanswered while the user goes back, which brings up the question 正在提交.
  // Confirming it leads to the list, which loads once more.
  const operation = holdNext(path('operateSpecial'))
  await decide('通过', '属实')
  await operation.asked
  const loads = await timesCalled(path('getSpecialDetailPage'))
  history.back()
  await reply('正在提交')
  await shows('巡查审批')
  await expect.poll(() => timesCalled(path('getSpecialDetailPage'))).toBe(loads + 1)
})

test('the province decides nothing, and a town stays in its area; without a task no report is asked for, and the tasks can be asked again', async () => {
  // Set before the client opens, because the list asks for the tasks first. When that is refused
  // there is no current task and no report query follows; the retry then asks for the tasks again.
  await answerNext({ path: path('getTaskPage'), body: refusal })
  const before = await timesCalled(path('getSpecialDetailPage'))
  await openClient('province-1', APPROVE)
  await says('服务器忙')
  expect(await timesCalled(path('getSpecialDetailPage'))).toBe(before)
  await button('重试').click()
  expect(await offered(card('审批通过'))).toEqual([])
  expect(root().querySelector('[role=tab]')).toBeNull()
  await card('待审批').click()
  await expect.element(page.getByPlaceholder('请输入审批备注')).toBeVisible()
  expect(barButtons()).toEqual([])

  // A successful answer without data means no tasks, so the list is empty rather than failed and
  // offers 暂无内容.
  await answerNext({ path: path('getTaskPage'), body: { code: 200, data: null } })
  await openClient('county-1', APPROVE)
  await reads('暂无内容')
  await expect.element(top().getByRole('region', { name: '任务说明' })).not.toBeInTheDocument()
  expect(mayChangeArea()).toBe(true)

  await openClient('town-1', APPROVE)
  await expect.element(top().getByRole('searchbox')).toBeVisible()
  expect(mayChangeArea()).toBe(false)
})

test('the statistics send day and status as they are chosen, also from the page of an area', async () => {
  const TOTALS = path('SubmersibleExportTotal')
  const all = { taskId: 1, isExcel: 2, areaid: 990123, dataTime: '' }
  await openClient('county-1', STATISTICS)
  await asked(TOTALS).toEqual(all)
  expect(await lastBody(path('getTaskPage'))).toEqual({ taskStatus: null })
  await button('日期').click()
  // The day is whichever the wheel stands on, so only its form is checked.
  await confirmWheel()
  await asked(TOTALS).toEqual({ ...all, dataTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) })
  await button('清除日期').click()
  for (const [name, status] of [['全部', null], ['安全水位', 1], ['已漫水', 3]] as const) {
    await tab(name).click()
    await asked(TOTALS).toEqual({ ...all, status })
  }
  // The end anchor matters: with the status 已漫水 chosen, the text stops after the flooded count and
  // the other counts are missing.
  await expect.element(card('云溪镇')).toHaveTextContent(/总数6已出现漫水情况的数量\(个\)2$/)

  await card('云溪镇').click()
  // The area's page takes over task, day and the chosen status 3, with the town's own code as its
  // area.
  await asked('rca/submersibleOne/getCityWaterDetailByTime').toEqual({ taskId: 1, isPro: 2, areaid: 990123101, dataTime: '', status: 3 })
  await reads('云溪镇云溪漫水点漫水桥已漫水人工巡查')
})
