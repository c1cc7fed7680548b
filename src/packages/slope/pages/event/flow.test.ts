/*
 * Drives the event pages in a browser as a user would, and checks what is shown, which pages are
 * open and which bodies reach the server. Longer tests sign in through `openWork` and go on by
 * `openCard` and `openAction`; `openAlone` puts one page over two bare ones and feeds it through
 * its channel. An answer set with `answerNext` must be in place before the step that sends the
 * request.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { pageBus } from '@/platform/bus'
import { readAsBase64 } from '@/platform/files'
import { goBack, openPage, openPages, topPage } from '@/platform/pages'
import { answerNext, asked, calls, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { says } from '@/testing/messages'

const pages = '/packages/slope/pages/event/'
const server = (action: string) => `road-event/commonFlow/${action}`
const bodies = async (action: string) => (await calls(server(action))).map(({ body }) => body)

/** Covered pages stay in the document: everything is looked for on the one that is shown. */
function top() {
  // Marks the root of the page that is on top at this moment and looks only inside it. The result
  // stays bound to that page, so call `top` again after each change of page. It fails if no page
  // is open or the page has no root element yet.
  const { root, id } = topPage()!
  root.value!.dataset.testid = id
  return screen.getByTestId(id)
}
const stack = () => openPages().map(({ route }) => route.split('/').at(-1))
/**
 * Compares the whole stack from the bottom up, so a page left open by mistake fails the check as
 * surely as a wrong one on top.
 */
const arrivesAt = (...names: string[]) => expect.poll(stack).toEqual(names)
/**
 * `exact` keeps a short name such as `反馈` from matching a longer button name that contains it.
 */
const tap = (name: string) => top().getByRole('button', { name, exact: true }).click()
const card = (text: string | RegExp) => top().getByRole('article').filter({ hasText: text })
/** An event's code is the day of its report and its id. */
const numbered = (id: number) => new RegExp(`SJ\\d{8}00${id}`)
const shownCards = () => top().getByRole('article').elements().map(element => element.textContent!)
const tabTitles = () => top().getByRole('tab').elements().map(element => element.textContent)
/**
 * A snapshot of the footer in document order, taken without waiting. Buttons outside the footer,
 * such as photos, are not counted. Poll it where the buttons may still change.
 */
const buttonNames = () => [...topPage()!.root.value!.querySelectorAll('footer button')].map(element => element.textContent!.trim())

/**
 * Needs a form that passes its checks, since otherwise no question appears; use `tap` alone to
 * provoke the complaint. The dialog is looked for on the whole screen, not inside the page that
 * `top` picks.
 */
async function confirm(word: string) {
  await tap(word)
  await screen.getByRole('alertdialog').filter({ hasText: `是否${word}` }).getByRole('button', { name: '确定' }).click()
}

/** Signs in on the work lists and gives their counts. */
async function openWork(account: string) {
  await openClient(account, `${pages}EventTabs`)
  // The titles carry no number until the counts have arrived, and without this wait the `exec`
  // below could give null. A title `待办(12)` then yields 12.
  await expect.poll(() => tabTitles()[0]).toMatch(/\d/)
  return tabTitles().map(title => Number(/\d+/.exec(title!)![0]))
}
const countsAre = (toDo: number, done: number) => expect.poll(tabTitles).toEqual([`待办(${toDo})`, `已办(${done})`])

async function openCard(text: string | RegExp, detail = 'EventDetail') {
  await card(text).click()
  // The bottom page is taken from the stack itself, so this serves the work lists and the record
  // lists alike.
  await arrivesAt(stack()[0]!, detail)
  await expect.element(top().getByText(/的上报事件/)).toBeVisible()
}

async function openAction(word: string, page: string) {
  await tap(word)
  await arrivesAt('EventTabs', 'EventDetail', page)
}

/**
 * Goes down two groups to a person and returns to the hand-on page. It looks only at the topmost
 * page, so it works both over the work lists and over the bare pages of `openAlone`.
 */
async function choosePatroller() {
  await top().getByText('请选择', { exact: true }).click()
  await expect.poll(() => stack().at(-1)).toBe('EventHandlePeople')
  for (const choice of ['县级单位', '云溪县路长办公室', '卢舟望(云溪县 巡查员)']) await top().getByText(choice, { exact: true }).click()
  await tap('确定')
  await expect.poll(() => stack().at(-1)).toBe('EventSubmitted')
}

/** Opens a page by itself over a list and a detail, and notes what it tells and which page is on top then. */
async function openAlone(name: string, message: string, payload: unknown) {
  const plain = (path: string) => ({ path, title: path, load: async () => ({ default: { render: () => path } }) })
  await openClient('county-7', '/t/List', [plain('/t/List'), plain('/t/Detail')])
  await openPage('/t/Detail')
  const told: string[] = []
  // The stack is read when the message is heard, not when the page is opened, so each note proves
  // whether the page was still on top as it told.
  const note = (heard: string) => () => { told.push(`${heard} on ${stack().at(-1)}`) }
  const channel = await openPage(pages + name, { refresh: note('refresh'), handleSuccess: note('handleSuccess') })
  channel.emit(message, payload)
  return { told, channel }
}

describe('the way of an event', () => {
  const event = '【路段】西墩-望岭'

  test('handed on, fed back and archived, with lists and counts following', async () => {
    const photo = await pictureFile('坑槽.jpg')
    const base64Code = await readAsBase64(photo)
    // Both accounts are counted before anything moves. If `county-7` starts at 5 to do and 3 done,
    // handing on gives 4 and 4, the feedback brings back 5 and 3, and archiving gives 4 and 4
    // again. `county-3` gains the event in its to-do list by the hand-on and returns to its first
    // counts by the feedback.
    const [patrollerToDo, patrollerDone] = await openWork('county-3')
    const [toDo, done] = await openWork('county-7')
    // The other list is there already, and must follow too.
    await top().getByRole('tab', { name: /已办/ }).click()
    await expect.poll(() => shownCards().length).toBeGreaterThan(0)
    await top().getByRole('tab', { name: /待办/ }).click()

    await openCard(event)
    expect(buttonNames()).toEqual(['派发', '反馈', '归档'])
    await openAction('派发', 'EventSubmitted')
    await expect.element(top().getByRole('heading', { name: '派发' })).toBeVisible()
    // Without a handler the page complains instead of asking, so this tap sends nothing and the
    // single body expected further down still holds.
    await tap('派发')
    await says('请选择事件处理人')
    await choosePatroller()
    expect(await lastBody(server('getNodeList'))).toEqual({ id: 60, stateTypeInt: 1 })
    await top().getByLabelText('说明').fill('请今天处理')
    // Two answers for two openings of the chooser: the first serves this page, the second the
    // archive page near the end of the test.
    answerChooser([photo], [photo])
    await tap('添加图片')
    await expect.element(top().getByRole('button', { name: '图片1' })).toBeVisible()
    await confirm('派发')
    await arrivesAt('EventTabs')
    expect(await bodies('getReport')).toEqual([{ imagePathFileList: [{ fileName: '坑槽.jpg', base64Code }], flowId: 60, opinion: '请今天处理', toUserId: 102 }])
    await countsAre(toDo - 1, done + 1)
    await expect.element(card(event)).not.toBeInTheDocument()
    await top().getByRole('tab', { name: /已办/ }).click()
    await expect.element(card(event)).toBeVisible()

    expect(await openWork('county-3')).toEqual([patrollerToDo + 1, patrollerDone - 1])
    await openCard(event)
    await expect.element(top().getByRole('region', { name: '最新流程记录' })).toHaveTextContent(/陆青越 报送 卢舟望.*请今天处理/)
    // Noted before the feedback page opens. The feedback tells both `handleSuccess` and `refresh`,
    // yet only one more load of the detail may be counted afterwards.
    const loads = (await calls(server('getFlowDetail'))).length
    await openAction('反馈', 'EventFeedback')
    await tap('反馈')
    await says('请输入处理措施')
    // One space is enough, because the check only refuses an empty text. It arrives at the server
    // untrimmed, and the absent photos go as null.
    await top().getByLabelText('处理建议').fill(' ')
    await confirm('反馈')
    await arrivesAt('EventTabs')
    expect(await bodies('getFeedback')).toEqual([{ imagePathFileList: null, flowId: 60, suggest: ' ', emergency: '', remark: '' }])
    expect(await calls(server('getFlowDetail'))).toHaveLength(loads + 1)
    await countsAre(patrollerToDo, patrollerDone)

    expect(await openWork('county-7')).toEqual([toDo, done])
    await openCard(event)
    await openAction('归档', 'EventHandle')
    await tap('归档')
    await says('请输入处理措施')
    await top().getByLabelText('处理措施').fill('已修补')
    // The checks run in order: with the measure filled in, the same tap now complains of the
    // missing photo.
    await tap('归档')
    await says('请上传处理后图片')
    // The page has a like-named button for videos too. The first one belongs to the photos, as the
    // body below shows.
    await top().getByRole('button', { name: '添加' }).first().click()
    await expect.element(top().getByRole('button', { name: /图片/ }).first()).toBeVisible()
    await confirm('归档')
    await arrivesAt('EventTabs')
    // Unlike the hand-on and the feedback, archiving sends an empty list, not null, where nothing
    // was picked. The photo also carries its `filePath` here.
    expect(await bodies('getArchive')).toEqual([
      { imagePathFileList: [{ fileName: '坑槽.jpg', filePath: '/坑槽.jpg', base64Code }], videoPathFileList: [], flowId: 60, suggest: '已修补' },
    ])
    await countsAre(toDo - 1, done + 1)

    await top().getByRole('tab', { name: /已办/ }).click()
    await expect.element(card(event)).toHaveTextContent('已完结')
    await openCard(event)
    await expect.element(top().getByRole('region', { name: '修复后' })).toHaveTextContent(/^修复后处置建议已修补$/)
    // Three photos and a video; its voice note is not among them.
    expect(top().getByRole('region', { name: '修复前' }).getByRole('button').elements()).toHaveLength(4)
    expect(buttonNames()).toEqual([])
    await tap('查看所有记录')
    await arrivesAt('EventTabs', 'EventDetail', 'EventFlowDetail')
    // The steps are numbered from the oldest, so the archiving comes last as the fourth.
    await expect.poll(() => top().getByRole('listitem').elements().map(step => step.textContent)).toEqual([
      expect.stringMatching(/^1卢舟望 报送 陆青越/), expect.stringMatching(/^2陆青越 报送 卢舟望/),
      expect.stringMatching(/^3卢舟望 处理反馈 陆青越/), expect.stringMatching(/^4陆青越 归档 处置措施 {2}已修补提交时间 \d{4}-/),
    ])
  })

  test('withdrawn: a failure keeps the panel and its remark, a success ends on the list', async () => {
    const [toDo, done] = await openWork('county-7')
    await top().getByRole('tab', { name: /已办/ }).click()
    await openCard(numbered(57))
    expect(buttonNames()).toEqual(['撤回'])
    await tap('撤回')
    await top().getByPlaceholder('请填写备注信息').fill('派错了')
    // A lost answer gives the page's own words, a refusal the server's `desc`. The next tap on
    // `确定` works only if the panel is still open after each failure.
    for (const [next, text] of [[{ drop: true }, '撤回失败'], [{ body: { code: 500, desc: '对方已处理' } }, '对方已处理']] as const) {
      await answerNext({ path: server('getWithdraw'), ...next })
      await tap('确定')
      await says(text)
    }
    await tap('确定')
    await arrivesAt('EventTabs')
    // The remark was typed once, before the two failures, so finding it here proves that it
    // survived them.
    expect(await lastBody(server('getWithdraw'))).toEqual({ remark: '派错了', flowId: 57 })
    // The withdrawn event goes back from the done list to the to-do list.
    await countsAre(toDo + 1, done - 1)
    await top().getByRole('tab', { name: /待办/ }).click()
    await expect.element(card(numbered(57))).toBeVisible()
  })
})

describe('lists', () => {
  test('the work lists ask for routes of the chosen origin; their counts cover both origins and follow "reload"', async () => {
    await openWork('county-1')
    await asked(server('getCommonFlowList')).toEqual({
      pageNo: 1, pageSize: 10, areaid: 990123, keyWord: '', stateTypeInt: 1, flowType: 2, solveStatue: 1, startTime: null, endTime: null,
    })
    await asked(server('getCommonFlowCount')).toEqual({ solveStatue: 1, flowType: 2, startTime: null, endTime: null })
    // The counts are asked for both origins together. Switching to `群众上报` therefore changes
    // `flowType` in the list request from 2 to 1 but must not add another request for counts.
    const counted = await bodies('getCommonFlowTypeCount')
    expect(counted.at(-1)).toEqual({ flowTypes: [1, 2] })
    await tap('群众上报')
    await asked(server('getCommonFlowList')).toMatchObject({ flowType: 1 })
    expect(await bodies('getCommonFlowTypeCount')).toHaveLength(counted.length)

    // Prepared before `reload` is emitted, as that message sets off the request. The tabs can then
    // show 0 and 77 only if they took this new answer.
    await answerNext({ path: server('getCommonFlowTypeCount'), body: { code: 200, data: { dbCount: 0, ybCount: 77 } } })
    pageBus.emit('reload')
    await countsAre(0, 77)
  })

  test('the records follow word, area and days, count the own area, and open without buttons', async () => {
    await openClient('county-7', `${pages}EventRecordTabs?title=台账`)
    await expect.element(top().getByRole('heading', { name: '台账' })).toBeVisible()
    // Waiting for the cards comes first because `every` on an empty list is true, and the next
    // check would pass with nothing shown.
    await expect.poll(() => shownCards().length).toBe(10)
    expect(shownCards().every(text => text.includes('未完结'))).toBe(true)
    await openCard(numbered(48))
    // Event 48 has three buttons when its detail is opened by itself in a later test; here, opened
    // from the records, it has none.
    expect(buttonNames()).toEqual([])
    await goBack()

    await top().getByPlaceholder('搜索名称或路线名称/编码').fill('C028')
    await expect.poll(shownCards).toEqual([expect.stringContaining('古坑至后洋公路')])
    await tap('筛选')
    await tap('开始时间')
    // The date picker and the filter each have a `确定`. The last one belongs to the picker, which
    // must close before the filter itself is confirmed below.
    await top().getByRole('button', { name: '确定' }).last().click()
    await expect.element(top().getByRole('button', { name: '开始时间' })).not.toBeInTheDocument()
    await top().getByRole('dialog', { name: '筛选' }).getByRole('button', { name: '确定' }).click()
    // Only a start was chosen: it is sent as the first second of its day, while the end stays
    // null.
    await asked(server('getCommonWebFlowList'))
      .toMatchObject({ keyWord: 'C028', solveStatue: 2, startTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/), endTime: null })

    // An open filter goes with its tab.
    await tap('筛选')
    await top().getByRole('tab', { name: /已完结/ }).click()
    await expect.element(top().getByRole('dialog', { name: '筛选' })).not.toBeInTheDocument()
    await expect.poll(() => shownCards().length > 0 && shownCards().every(text => text.includes('已完结'))).toBe(true)
    // The area can be chosen a moment after its header has appeared.
    await vi.waitFor(async () => {
      // Taps only while the prompt is absent, so a further attempt does not tap the header again
      // once the chooser is open.
      if (!top().getByText('请选择区域').query()) await tap('云溪县')
      expect(top().getByText('请选择区域').query()).not.toBeNull()
    })
    for (const name of ['云溪县', '云溪镇']) await top().getByRole('dialog').getByRole('button', { name }).last().click()
    await asked(server('getCommonWebFlowList')).toMatchObject({ paramAreaid: 990123101, solveStatue: 1 })
    // The list follows the chosen town, 990123101, but the count still asks for the account's own
    // area, 990123.
    await asked(server('getCommonWebFlowCount')).toEqual({ paramAreaid: 990123, flowType: 2, solveStatue: 1 })
  })
})

describe('details', () => {
  test('a public report plays its voice note and opens its feedback', async () => {
    await openClient('county-1', `${pages}EventRecordTabs`)
    await tap('群众上报')
    await top().getByRole('tab', { name: /已完结/ }).click()
    await openCard(numbered(50), 'EventDetailCrowd')
    await expect.element(top().getByRole('list', { name: '图例' })).toHaveTextContent(/上报位置\s*路段轨迹/)
    await expect.element(top().getByRole('img', { name: '路段轨迹' })).toBeInTheDocument()
    await expect.element(top().getByRole('region', { name: '处理信息' })).toHaveTextContent(/处理措施已.+处理后视频-/)
    await top().getByText('群众上报').click()
    await top().getByText('点击可查看反馈信息').click()
    await arrivesAt('EventRecordTabs', 'EventDetailCrowd', 'EventFeedbackDetail')
    await expect.element(top().getByRole('heading', { name: '[卢舟望]反馈的处理建议' })).toBeVisible()
    expect(top().getByRole('region', { name: '图片' }).getByRole('button').elements()).toHaveLength(2)
    await goBack()
    await top().getByRole('region', { name: '语音' }).getByRole('button').click()
    // The request for the sound file stands as proof of playing, so the test needs no audible
    // output.
    await expect.poll(async () => (await calls('files/event/50-1.mp3')).length).toBeGreaterThan(0)
  })

  test('of two archivings the public report shows the first', async () => {
    // Two archivings in an event that is still open: the page must show the measure of the first
    // and no word of completion.
    const detailList = ['先', '后'].map(suggest => ({ handleStatus: '归档', suggest }))
    await answerNext({ path: server('getFlowDetail'), body: { code: 200, data: { id: 1, solve: 0, detailList } } })
    await openAlone('EventDetailCrowd', 'uid', { uid: 1 })
    await expect.element(top().getByRole('region', { name: '处理措施' })).toHaveTextContent('处理措施先')
    // `query` does not wait, so this absence means something only after the measure above has
    // appeared.
    expect(top().getByText(/完结/).query()).toBeNull()
  })

  test('a failed load says so and keeps what is shown; the newest request counts; a large map hides the buttons', async () => {
    await answerNext({ path: server('getFlowDetail'), drop: true })
    const { channel } = await openAlone('EventDetail', 'uid', { uid: 48 })
    await says('获取详情数据失败')
    // With no event loaded there is nothing to act on, so the footer stays empty until the retry
    // succeeds.
    expect(buttonNames()).toEqual([])
    await tap('重试')
    await expect.element(top().getByText('古坑-后洋')).toBeVisible()
    await tap('放大')
    await expect.poll(buttonNames).toEqual([])
    await tap('缩小')
    await expect.poll(buttonNames).toHaveLength(3)

    // Records each answer text that is read. Without it the test could end before the slow answer
    // arrives and would pass even if that answer replaced the newer event.
    const answered = vi.spyOn(Response.prototype, 'text')
    onTestFinished(() => answered.mockRestore())
    await answerNext({ path: server('getFlowDetail'), delay: 800, body: { code: 200, data: { id: 1, subName: '迟到的' } } })
    const asked = (await calls(server('getFlowDetail'))).length
    channel.emit('uid', { uid: 1 })
    // The slow request must be out before the next `uid` is sent, or the request for event 60
    // could take the delayed answer instead.
    await expect.poll(() => calls(server('getFlowDetail'))).toHaveLength(asked + 1)
    channel.emit('uid', { uid: 60 })
    await expect.element(top().getByText('西墩-望岭')).toBeVisible()
    await expect.poll(() => answered.mock.settledResults.some(({ value }) => String(value).includes('迟到的'))).toBe(true)
    // An unknown event is answered with a refusal. The page reports the failure in its own words
    // and leaves event 60 in place.
    channel.emit('uid', { uid: 9999 })
    await expect.poll(() => answered.mock.settledResults.some(({ value }) => String(value).includes('事件不存在'))).toBe(true)
    await says('获取详情数据失败')
    await expect.element(top().getByText('西墩-望岭')).toBeVisible()
  })
})

describe('action pages', () => {
  test('a refusal or a lost answer keeps the form; a success is told at once and sent once', async () => {
    const { told } = await openAlone('EventFeedback', 'senderModel', { eventId: 48 })
    // Remembers how many feedbacks were already sent, so that the last check sees only those of
    // this test.
    const before = (await bodies('getFeedback')).length
    await top().getByLabelText('处理建议').fill('尽快修补')
    await tap('反馈')
    await screen.getByRole('alertdialog').getByRole('button', { name: '取消' }).click()
    // A refusal without `desc` is worded from the button, one with `desc` uses the server's text,
    // and a lost answer is called a network error.
    for (const [next, text] of [[{ body: { code: 500 } }, '反馈失败'], [{ body: { code: 500, desc: '已流转' } }, '已流转'], [{ drop: true }, '网络异常']] as const) {
      await answerNext({ path: server('getFeedback'), ...next })
      await confirm('反馈')
      await says(text)
    }
    expect(told).toEqual([])
    await answerNext({ path: server('getFeedback'), body: { code: 200 } })
    // The element is fetched in advance so that it can be clicked directly right after the
    // success, while the page is still there, without the waiting of a locator.
    const button = top().getByRole('button', { name: '反馈' }).element() as HTMLElement
    await confirm('反馈')
    await says('反馈成功')
    button.click()
    await arrivesAt('List')
    // Both messages are told in this order while the feedback page is still on top, before it goes
    // back two pages.
    expect(told).toEqual(['handleSuccess on EventFeedback', 'refresh on EventFeedback'])
    // Three failures and one success make four sendings. The cancelled question and the extra
    // click after the success must add none.
    expect((await bodies('getFeedback')).slice(before).map(({ suggest }) => suggest)).toEqual(Array(4).fill('尽快修补'))
  })

  test('a button of another name words the hand-on page', async () => {
    // The name of the button travels in the message. With `上报` instead of `派发` it changes the
    // heading, the question and the failure text.
    await openAlone('EventSubmitted', 'senderModel', { eventId: 48, stateTypeInt: 3, name: '上报' })
    await expect.element(top().getByRole('heading', { name: '事件报送' })).toBeVisible()
    await expect.element(top().getByText('事件处理人')).toBeVisible()
    await choosePatroller()
    await answerNext({ path: server('getReport'), body: { code: 500 } })
    await confirm('上报')
    await says('上报失败')
    expect(await lastBody(server('getReport'))).toEqual({ imagePathFileList: null, flowId: 48, opinion: '', toUserId: 102 })
  })

  test('a dispatch names the group and sends bare photos, tells after the pause and goes back one page', async () => {
    const photo = await pictureFile()
    const { told } = await openAlone('EventDispatch', 'senderModel', { eventId: 36 })
    await top().getByText('派发至').click()
    // The groups open in a layer and not as a page, which is why they are sought on the whole
    // screen and the stack below is unchanged.
    for (const name of ['县级单位', '云溪县路长办公室', '卢舟望', '确定']) await screen.getByRole('button', { name }).click()
    await arrivesAt('List', 'Detail', 'EventDispatch')
    expect(await lastBody('road-event/event/upwardAndDownPoewr')).toMatchObject({ rdSectionCode: '' })
    answerChooser([photo])
    await tap('添加图片')
    await expect.element(top().getByRole('button', { name: '图片1' })).toBeVisible()
    await confirm('派发')
    await arrivesAt('List', 'Detail')
    expect(told).toEqual(['refresh on EventDispatch'])
    // Here `toUserId` is the id of the group, 1, and the chosen person goes as `treeId` 102 in
    // `userList`. The photo is a bare base64 text without a file name.
    expect(await lastBody(server('getReport'))).toEqual({
      imagePathFileList: [await readAsBase64(photo)], flowId: 36, opinion: '', toUserId: 1, userList: [{ treeId: 102, userAuthType: 3 }],
    })
  })

  test('the picker answers with a person and the group that listed them', async () => {
    const { channel } = await openAlone('EventHandlePeople', 'data', { stateTypeInt: 2 })
    const picked = vi.fn()
    channel.on('selectedCallback', picked)
    for (const choice of ['乡镇路长办', '云溪镇路长办公室']) await top().getByText(choice, { exact: true }).click()
    expect(await lastBody(server('getNodeList'))).toEqual({ stateTypeInt: 2 })
    await tap('确定')
    await says('请选择事件处理人')
    await top().getByText('吴舟静(云溪镇 副主任)').click()
    await tap('确定')
    // `groupId` 10 is the group under which the person was listed; it comes back beside the
    // person's own id, 1001.
    await expect.poll(() => picked.mock.calls).toMatchObject([[{ data: { id: 1001, userAuthType: 4 }, groupId: 10 }]])
  })
})
