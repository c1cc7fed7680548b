/*
 * Walks the disease list, its detail and the report of a disease as an event through the running
 * client, in both editions. The helpers open a page and wait until it has settled; the tests then
 * tap as a user would, and check the screen, the stack of pages and the bodies of the requests.
 * Answers that are prepared or held with `answerNext` and `holdNext` count for the next request to
 * a path, so they are set before the tap that sends it.
 */
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick } from 'vue'
import { liveMaps } from '@/platform/map'
import { answerNext, asked, calls, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { answerChooser } from '@/testing/files'
import { arrivesAt, barButtons, cards, chooseFromOffice, shows, tap, top } from '@/testing/oldFlow'
import { box, button } from '@/testing/reports'
import { says } from '@/testing/screen'
import { aiDosease } from './aiDosease'
import { editions, type EditionName } from './editions'

const gather = (action: string) => `traffic/disease/gather/${action}`
const event = (action: string) => `road-event/event/${action}`
const TYPES = 'road-event/stream/eventType/getStreamEventTypeList'

/** Opens a list and gives the card of one of its first rows, which it knows by the time of the detection. */
async function openList(edition: EditionName, gatherId: number, account = 'county-3') {
  await openClient(account, `${editions[edition].folder}/diseaseList`)
  // The ids given to this helper are those of the plain rows, also for the tq edition. The time of
  // the detection leads to the same disease's card there, though its own id differs: 70001 is
  // reported as 80001 below.
  const { data } = await aiDosease.getDiseasePage({ pageNo: 1, pageSize: 30 })
  const card = cards().filter({ hasText: data!.list.find(row => row.gatherId === gatherId)!.createTimeStr! })
  await expect.element(card).toBeInTheDocument()
  return card
}
/**
 * The card given back belongs to the list underneath. As a locator it is looked up anew at each
 * use, so it still serves after the return to the list.
 */
async function openDetail(...which: Parameters<typeof openList>) {
  const card = await openList(...which)
  await card.getByRole('heading').click()
  await arrivesAt('diseaseList', 'diseaseDetail')
  await shows('行政区划')
  return card
}
async function chooseHandler() {
  await button('事件处理人').click()
  await chooseFromOffice('副主任')
  // The office is searched by post, but the field shows the person who holds it.
  await expect.element(button('事件处理人')).toHaveTextContent('陆青越')
}
async function withdraw() {
  await page.getByRole('checkbox').click()
  await button('确定').click()
}
const showEvent = () => top().getByRole('tab', { name: '事件信息' }).click()
/**
 * Kept to the dialog, because the page behind it can have a button of the same name.
 */
const confirmDelete = () => page.getByRole('alertdialog').getByRole('button', { name: '删除' }).click()

describe('the plain edition', () => {
  test('a disease is taken on from the list, which stays, and withdrawn there', async () => {
    const card = await openList('plain', 70002)
    await card.getByRole('button', { name: '去处理' }).click()
    // The address is filled in after the page opens; submitting earlier could stop at the missing
    // place instead of the missing handler.
    await expect.element(button('所在位置')).toHaveTextContent('云溪县')
    await tap('提交事件')
    await says('请选择事件处理人')
    await chooseHandler()
    expect(await lastBody('road-event/commonFlow/getNodeList')).toEqual({ id: null, stateTypeInt: 5 })
    // The file has to be ready before the tap that opens the chooser.
    answerChooser([new File(['film'], 'scene.mp4', { type: 'video/mp4' })])
    await tap('添加视频')
    await expect.element(button('视频1')).toBeInTheDocument()
    await tap('提交事件')
    await arrivesAt('diseaseList')
    const [type] = (await calls(TYPES)).slice(-1)
    expect(type.query).toMatchObject({ eventTypeCode: '108835', stateTypeInt: '5' })
    // The film goes as base64 inside the body. The reason is put together from the names of the
    // damage, their confidences and the time, and the disease is tied to the event by
    // `diseaseGatherId`.
    expect(await lastBody(event('report'))).toMatchObject({
      audio: [], picture: [], video: [btoa('film')], roadSectionCode: 'S218990123004', faultFile: 'K77+200', eventTypeCode: '108835',
      eventName: '路面病害', eventCode: '108835012', eventTypeId: 10883512, diseaseGatherId: 70002, stateTypeInt: 5,
      reason: expect.stringMatching(/^病害类型为纵向裂缝、坑槽，置信度0.9，0.77，发现时间：\d{4}-/), gatherImageList: [expect.any(String), expect.any(String)],
    })

    await card.getByRole('button', { name: '撤回' }).click()
    await withdraw()
    await expect.element(card).toHaveTextContent('未处理')
    await expect.element(page.getByText('被撤回名字')).not.toBeInTheDocument()
    await arrivesAt('diseaseList')
    // A withdrawal names the disease, not the event: `eventId` carries the gather's 70002. The
    // person ticked goes along as 101.
    expect(await lastBody(event('withdraw'))).toEqual({ currentUserIdS: [101], opinion: '', eventLevel: '0', eventId: 70002 })
  })

  test('who leaves in the middle of its report gives that up, or the disease could be reported twice', async () => {
    await (await openList('plain', 70002)).getByRole('button', { name: '去处理' }).click()
    await expect.element(button('所在位置')).toHaveTextContent('云溪县')
    await chooseHandler()
    await answerNext({ path: event('report'), body: { code: 500 } })
    const fetched = vi.spyOn(window, 'fetch')
    // Holding the report keeps it under way, so that leaving surely falls into the middle of it.
    const report = holdNext(event('report'))
    await tap('提交事件')
    // Going back before the request has left would test an ordinary departure.
    await report.asked
    history.back()
    await reply('正在提交')
    await arrivesAt('diseaseList')
    // The spy lets the request through and only records it; its options hold the signal that
    // leaving must abort.
    const [, options] = fetched.mock.calls.find(([url]) => String(url).includes(event('report')))!
    fetched.mockRestore()
    expect(options!.signal!.aborted).toBe(true)
  })

  test('the event is read anew with each visit of its tab, and its own button withdraws the disease', async () => {
    const card = await openDetail('plain', 70007, 'county-7')
    // The count taken here leaves out whatever was asked before the tab was first opened.
    const before = await timesCalled(event('getEventDetail'))
    await showEvent()
    await shows('最新流程记录')
    await top().getByRole('tab', { name: '病害信息' }).click()
    await shows('病害明细')
    // Set between the two visits, this answer shows only if the second visit asks again.
    await answerNext({
      path: event('getEventDetail'),
      body: { code: 200, data: { eventLevel: 1, applyUserName: '林宁', eventState: 5, flowEventDetailVOS: [{}], buttonList: [{ buttonCode: '0002', buttonName: '收回' }] } },
    })
    await showEvent()
    await shows('林宁的上报事件')
    await shows('现场拍摄（图片，视频，语音）')
    // Two visits make two requests, each by the id of the disease.
    expect((await calls(event('getEventDetail'))).slice(before).map(({ body }) => body)).toEqual([{ gatherId: 70007 }, { gatherId: 70007 }])
    // The button takes its label from the answer, yet its code leads to the same withdrawal as in
    // the list.
    await tap('收回')
    await withdraw()
    await arrivesAt('diseaseList')
    await expect.element(card).toHaveTextContent('未处理')
  })

  test('the event\'s tab has one bar, and the page\'s one map follows the tab', async () => {
    // The centres of all living maps are compared as a list, so a single entry also proves that no
    // second map was left behind.
    const centres = () => liveMaps().map(({ map }) => map.getCenter().lng.toFixed(3))
    await openDetail('plain', 70003, 'county-7')
    const { data } = await aiDosease.getDiseasePage({ pageNo: 1, pageSize: 30 })
    // `parseFloat` stops at the comma, so "118.123,24.8" gives the longitude 118.123 alone.
    const disease = Number.parseFloat(data!.list.find(row => row.gatherId === 70003)!.mapAxis!).toFixed(3)
    await expect.poll(centres).toEqual([disease])
    const buttonList = [{ buttonCode: '0005', buttonName: '归档' }]
    await answerNext({ path: event('getEventDetail'), body: { code: 200, data: { mapAxis: '118.123,24.8', flowEventDetailVOS: [{}], buttonList } } })
    await showEvent()
    // The whole bar is compared: the event's button takes the place of the disease's 撤回 and
    // doesn't join it.
    await expect.poll(barButtons).toEqual(['归档'])
    await expect.poll(centres).toEqual(['118.123'])
    await top().getByRole('tab', { name: '病害信息' }).click()
    await expect.poll(barButtons).toEqual(['撤回'])
    await expect.poll(centres).toEqual([disease])
  })

  test('an archiving in the event\'s tab turns it to before and after', async () => {
    await openDetail('plain', 70003, 'county-7')
    await showEvent()
    await tap('归档')
    await arrivesAt('diseaseList', 'diseaseDetail', 'eventHandle')
    await tap('归档')
    await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
    await arrivesAt('diseaseList', 'diseaseDetail')
    // No tap on a tab comes before this, so the tab must have read the event again by itself on
    // the return.
    await shows('修复前')
    // Here `eventId` is the event's own 30501 and not the disease's 70003, unlike in a withdrawal.
    expect(await lastBody(event('passAudit'))).toMatchObject({ eventId: 30501, eventLevel: 1 })
  })

  test('list and detail delete by the edition\'s key', async () => {
    const swiped = await openList('plain', 70006)
    // The button lies out of sight until the card is swiped, so it is clicked through the DOM,
    // which doesn't ask for visibility.
    swiped.element().closest('.van-swipe-cell')!.querySelector<HTMLElement>('.van-swipe-cell__right button')!.click()
    await confirmDelete()
    await asked(gather('remove')).toEqual({ ids: [70006] })
    const card = await openDetail('plain', 70009)
    await tap('删除')
    await confirmDelete()
    await arrivesAt('diseaseList')
    // The list has to be in view first, or the check that the card is gone could pass while
    // nothing is shown yet.
    await expect.element(cards().first()).toBeVisible()
    await expect.element(card).not.toBeInTheDocument()
    // Deleting from the detail shows in a withdrawal that holds nothing but the disease's id,
    // without the person, opinion and level that the list's 撤回 sends.
    expect(await lastBody(event('withdraw'))).toEqual({ eventId: 70009 })
  })

  test('a disease without a position can\'t be reported as it is', async () => {
    await (await openList('plain', 70008)).getByRole('button', { name: '去处理' }).click()
    await arrivesAt('diseaseList', 'diseaseEventAdd')
    await tap('提交事件')
    // No handler has been chosen either, but the missing place is named first.
    await says('请选择当前位置')
  })

  test('whoever may not report is offered no "去处理"', async () => {
    // The right is held from before the page opens, so the card is checked after a known answer.
    // Without this the button might be absent only because the answer was still on its way.
    const right = holdNext(event('checkReport'))
    const card = await openList('plain', 70008, 'county-7')
    await right.release()
    // Gives Vue a turn to render what the answer changed.
    await nextTick()
    await expect.element(card).toHaveTextContent('未处理')
    await expect.element(card.getByRole('button', { name: '去处理' })).not.toBeInTheDocument()
  })

  test('a detail that could not be read offers no buttons until it is', async () => {
    const card = await openList('plain', 70001)
    await answerNext({ path: gather('findById'), body: { code: 500, msg: '服务维护中' } })
    await card.getByRole('heading').click()
    await says('服务维护中')
    // The title alone is not enough for the bar: without the detail neither 删除 nor 去处理 is offered.
    expect(barButtons()).toEqual([])
    await tap('重试')
    await expect.poll(barButtons).toEqual(['删除', '去处理'])
  })
})

describe('the tq edition', () => {
  test('taken on from its detail, with the types asked for again, it ends on the list', async () => {
    const card = await openDetail('tq', 70001)
    // Both refusals are used up by the end of the first 提交事件, so the second one gets the types and
    // goes through.
    await answerNext({ path: TYPES, times: 2, body: { code: 500 } })
    await tap('去处理')
    await arrivesAt('diseaseList', 'diseaseDetail', 'diseaseEventAdd')
    // The name of a section, two places joined by a hyphen, shows that the lookup by section code
    // has ended; only then does the missing picker below mean anything.
    await expect.element(top().getByText(/^\S+-\S+$/).first()).toBeVisible()
    expect(await lastBody('road/section/getRoadSectionPage')).toEqual({ keyWord: 'G371990123004', pageNo: 1, pageSize: 20, areaid: 990123, level: 2 })
    await expect.element(button('所在路段')).not.toBeInTheDocument()
    await chooseHandler()
    await expect.element(button('所在位置')).toHaveTextContent('云溪县')
    await tap('提交事件')
    await says('获取事件类型失败')
    await tap('提交事件')
    await arrivesAt('diseaseList')
    // The tq edition sends its own id, the bare name of the damage without a confidence, and its
    // one picture as a list.
    expect(await lastBody(event('report'))).toMatchObject({ diseaseGatherId: 80001, reason: '横向裂缝', faultFile: 'K833+550', gatherImageList: ['/disease/0/1.jpg'] })

    await expect.element(card).toHaveTextContent('待解决')
    await card.getByRole('heading').click()
    await arrivesAt('diseaseList', 'diseaseDetail')
    await showEvent()
    await shows('路面病害事件')
    await shows('修复前')
    // Once the event is solved or under way with others, its tab can come without any button; the
    // empty bar is checked after the event's pictures are there.
    expect(barButtons()).toEqual([])
  })

  test('a disease without a section has one picked', async () => {
    await (await openList('tq', 70004)).getByRole('button', { name: '去处理' }).click()
    // Without a pile the field stays empty and doesn't show the text "null".
    await expect.element(box('所在桩号米')).toHaveValue('')
    await button('所在路段').click()
    await arrivesAt('diseaseList', 'diseaseEventAdd', 'routeSelection')
    await top().getByText('国道371线').first().click()
    await top().getByText(/西墩-望岭/).first().click()
    await chooseHandler()
    await expect.element(button('所在位置')).toHaveTextContent('云溪县')
    await tap('提交事件')
    await arrivesAt('diseaseList')
    // The section comes from the one picked. Both parts of the pile are empty, which leaves only
    // the "K" and the "+" between them.
    expect(await lastBody(event('report'))).toMatchObject({ roadSectionCode: expect.stringMatching(/^G371/), faultFile: 'K+' })
  })

  test('tags and filter narrow the list, and a refusal is a failed load', async () => {
    await openList('tq', 70001)
    // The word can stand on cards as well as on the tag, hence the first match.
    await top().getByText('已解决').first().click()
    await asked(gather('getPage')).toMatchObject({ handleStatue: '3' })
    await tap('筛选')
    await tap('否')
    await answerNext({ path: gather('getPage'), body: { code: 500 } })
    await tap('确定')
    await shows('加载失败')
    // The tag's status outlives the filter: both go in one query, which starts again at page 1,
    // and 否 becomes `isBind: 0` and isn't dropped as empty.
    expect(await lastBody(gather('getPage'))).toEqual({ pageNo: 1, pageSize: 10, areaid: 990123, paramAreaid: 990123, handleStatue: '3', isBind: 0 })
  })

  test('in to-do mode there are no tags', async () => {
    // A successful answer whose data is null counts as an empty list, not as a failed load.
    await answerNext({ path: gather('getPage'), body: { code: 200, data: null } })
    await openClient('county-3', `${editions.tq.folder}/diseaseList?todo=1`)
    // Waiting for the empty list first makes sure that the page has been drawn before the tag is
    // found missing.
    await shows('暂无')
    await expect.element(top().getByText('待解决')).not.toBeInTheDocument()
  })
})
