/*
 * Walks through the old flow in a browser page as different users: the list with its tabs, the way
 * of one event through its actions, and the detail on its own. The account given to `openClient`
 * decides the role, and its number is the user's type, as in `county-7`. Most checks look at both
 * the pages on the stack and the last request to a path. The actions on the event build on each
 * other, so their order within that test matters.
 */
import { describe, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { readAsBase64 } from '@/platform/files'
import { goBack, openPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { drag } from '@/testing/drag'
import { answerChooser, pictureFile } from '@/testing/files'
import { arrivesAt, barButtons, cards, chooseFromOffice, shows, tap, top } from '@/testing/oldFlow'
import { box, button } from '@/testing/reports'
import { says } from '@/testing/screen'
import { EventAPI } from './EventAPI'

const LIST = '/packages/events/event'
const server = (action: string) => `road-event/event/${action}`
const DETAIL = server('getEventDetail')
const tabs = () => top().getByRole('tab').elements().map(tab => tab.textContent)

/**
 * The word is both the button's label and part of the question in the dialog, which tells this
 * dialog from another one.
 */
async function confirm(word: string) {
  await tap(word)
  await page.getByRole('alertdialog').filter({ hasText: `是否${word}` }).getByRole('button', { name: '确定' }).click()
}

describe('the list', () => {
  test('under a patrol\'s menu an office has the records too; each tab starts anew', async () => {
    await openClient('county-7', `${LIST}?menuUrl=108832`)
    await expect.poll(tabs).toEqual(['待办', '已办', '事件记录'])
    await asked('event/getInspFlowList').toMatchObject({ pageNo: 1, eventType: 1, eventTypeCode: '108832' })
    await top().getByRole('searchbox').fill('照明')
    // The search goes out when the box loses the focus, not while typing.
    await userEvent.tab()
    await asked('event/getInspFlowList').toMatchObject({ keyWord: '照明', searchContent: '照明' })
    await top().getByRole('tab', { name: '事件记录' }).click()
    // The records come from `event` even under a patrol's menu, while the other tabs use
    // `event/getInspFlowList`. The empty `keyWord` shows that the search was dropped with the tab.
    await asked('event').toMatchObject({ eventType: 4, isAll: 1, keyWord: '' })
    await expect.element(cards().first()).toHaveTextContent('夜间')
    await top().getByRole('tab', { name: '待办' }).click()
    await asked('event/getInspFlowList').toMatchObject({ keyWord: '' })
    await expect.element(button('上报事件')).not.toBeInTheDocument()
    for (const [account, many] of [['town-4', 3], ['village-11', 3], ['county-1', 2], ['county-3', 2]] as const) {
      // The account is polled together with the number of tabs so that a failure names the
      // account.
      await openClient(account, `${LIST}?menuUrl=108832`)
      await expect.poll(() => [account, tabs().length]).toEqual([account, many])
    }
  })

  test('a swipe over the list leads to the neighbouring tab, and no further than the last', async () => {
    await openClient('county-7', LIST)
    // A negative distance leads to the next tab, a positive one to the previous. Rows without an
    // `eventType` are swipes past the end: the tab stays, and no request is looked for.
    for (const [across, name, eventType] of [[-120, '已办', 2], [-120, '已办'], [120, '待办', 1], [120, '待办']] as const) {
      await expect.element(cards().first()).toBeVisible()
      drag(cards().first().element(), across)
      await expect.element(top().getByRole('tab', { selected: true })).toHaveTextContent(name)
      if (eventType) await asked('event').toMatchObject({ eventType })
    }
  })

  test('a menu entry names the page and its code, for the list and for the report', async () => {
    // Counted before the list opens, so that the check further down can prove that no request went
    // to the plain list before the menu entry arrived.
    const before = await timesCalled('event')
    const list = await openClient('county-3', LIST)
    list.emit('menuItem', { menuName: '日间事件', menuUrl: 108831 })
    await shows('日间事件')
    await expect.poll(tabs).toEqual(['未解决', '已解决'])
    await tap('筛选')
    await button('待跟进').click()
    await button('确定').click()
    await asked('event/getInspFlowList').toMatchObject({ eventTypeCode: 108831, eventIsHandleList: [3] })
    expect(await timesCalled('event')).toBe(before)
    await tap('上报事件')
    await button('事件类型').click()
    // The code was emitted as a number but reads as text here, because it travels in the address
    // of the request.
    await expect.poll(async () => (await calls('road-event/stream/eventType/getStreamEventTypeList')).at(-1)?.query.eventTypeCode).toBe('108831')
  })
})

describe('the way of an event', () => {
  const event = { eventId: 30001, eventLevel: 1 }
  async function openEvent(account: string, tab = '待办') {
    await openClient(account, LIST)
    await top().getByRole('tab', { name: tab }).click()
    await cards().filter({ hasText: 'K828+600' }).filter({ hasText: '紧急' }).first().click()
    await arrivesAt('event', 'eventDetail')
    await shows('最新流程记录')
    // Compared as a whole: the detail sends the two key fields and nothing else of the row.
    expect(await lastBody(DETAIL)).toEqual(event)
  }
  async function dispatchTo(job: string) {
    await button('派发至').click()
    await chooseFromOffice(job)
    // Choosing a handler closes the picker by itself, so the dispatch page must be on top again
    // before confirming.
    await arrivesAt('event', 'eventDetail', 'eventDispatch')
    await confirm('派发')
  }
  /** The action ends on the list, which loads anew. */
  async function endsOnList(action: () => Promise<unknown>) {
    // Taken before the action, so that exactly one reload is counted, whether it starts before or
    // after the pages close.
    const before = await timesCalled('event')
    await action()
    await arrivesAt('event')
    await expect.poll(() => timesCalled('event')).toBe(before + 1)
  }

  test('dispatched, withdrawn, dispatched again, fed back and archived', async () => {
    await openEvent('county-7')
    expect(barButtons()).toEqual(['派发', '反馈', '归档'])
    await tap('派发')
    await arrivesAt('event', 'eventDetail', 'eventDispatch')
    // Sent on purpose without a handler: the form does not check, so the request goes out with
    // group 0 and an empty list, and the refusal leaves the page open.
    await confirm('派发')
    await says('请选择事件处理人')
    expect(await lastBody(server('down'))).toEqual({ ...event, picture: null, opinion: '', groupId: 0, userList: [] })
    // After a lost connection the dispatch page is still there, and the same event can be
    // dispatched from it.
    await answerNext({ path: server('down'), drop: true })
    await confirm('派发')
    await says('网络异常')
    await endsOnList(() => dispatchTo('巡查员'))
    expect(await lastBody(server('upwardAndDownPoewr'))).toEqual({ appStart: 1, eventLevel: 1, rdSectionCode: expect.stringMatching(/^G371/) })
    expect(await lastBody(server('down'))).toMatchObject({ groupId: 1, userList: [{ treeId: 102, userAuthType: 3 }] })

    // After the dispatch the event is found under 已办 for the one who dispatched it, which is where
    // it can be withdrawn.
    await openEvent('county-7', '已办')
    await tap('撤回')
    await page.getByRole('checkbox', { name: '卢舟望' }).click()
    await endsOnList(() => button('确定').click())
    // 102 is the `treeId` that the dispatch above was sent to.
    expect(await lastBody(server('withdraw'))).toEqual({ ...event, currentUserIdS: [102], opinion: '' })

    await openEvent('county-7')
    await tap('派发')
    await endsOnList(() => dispatchTo('巡查员'))

    // A patroller's tabs bear other names, so the default 待办 would not be found.
    await openEvent('county-3', '未解决')
    await tap('反馈')
    await arrivesAt('event', 'eventDetail', 'eventFeedback')
    await shows('陆青越')
    // Turns completion off, hence `handleMark` 2 below. Archiving leaves the switch alone and
    // sends 1.
    await page.getByRole('switch').click()
    await box('现场描述').fill('还差标线')
    await endsOnList(() => confirm('反馈'))
    expect(await lastBody(server('upward'))).toEqual({ ...event, picture: null, opinion: '还差标线', handleMark: 2 })

    await openEvent('county-7')
    await tap('归档')
    await box('应急措施').fill('摆放锥桶')
    const photo = await pictureFile()
    answerChooser([photo])
    await tap('添加图片')
    await expect.element(button('图片1')).toBeVisible()
    // `endsOnList` does not fit here, as archiving steps back to the detail only. The list
    // underneath must still load anew, so its requests are counted by hand.
    const lists = await timesCalled('event')
    await confirm('归档')
    await arrivesAt('event', 'eventDetail')
    expect(await lastBody(server('passAudit')))
      .toEqual({ ...event, picture: [await readAsBase64(photo)], emergencyMeasure: '摆放锥桶', orSuggestions: '', opinion: '', handleMark: 1 })
    // The pattern is anchored at both ends to show that the suggestions, left empty, get no line
    // of their own.
    await expect.element(top().getByRole('region', { name: '修复后' })).toHaveTextContent(/^修复后应急措施摆放锥桶$/)
    await shows('修复前')
    // The head is still that of the list's row.
    await shows('待跟进')
    expect(barButtons()).toEqual([])
    await expect.poll(() => timesCalled('event')).toBe(lists + 1)

    await tap('查看所有记录')
    await arrivesAt('event', 'eventDetail', 'eventFlowDetail')
    // Takes the second word of each step, after the leading one that starts with a digit. The
    // withdrawn dispatch stays in the history, so 派发给 appears twice.
    await expect.poll(() => top().getByRole('listitem').elements().map(step => /^\d\S+ (\S+)/.exec(step.textContent!)![1]))
      .toEqual(['上报给', '派发给', '撤回', '派发给', '反馈给', '归档'])
  })
})

describe('the detail', () => {
  const record = { eventId: 1, eventLevel: 1, applyUserName: '林宁', eventState: 1 }
  const buttonList = [{ buttonCode: '0005', buttonName: '归档' }]
  const flowEventDetailVOS = [{ approvalUserName: '林宁', opinionValuse: '上报给' }]

  async function open(next: object, query = '') {
    await openClient('county-7', '/t/Start', [{ path: '/t/Start', title: '起点', load: async () => ({ default: { render: () => '' } }) }])
    // Must be prepared before the record is emitted, because the record sets off the request for
    // the detail.
    await answerNext({ path: DETAIL, ...next })
    const detail = await openPage(`/packages/events/eventDetail/eventDetail${query}`)
    detail.emit('senderModel', record)
    await arrivesAt('Start', 'eventDetail')
    // The heading comes from the record handed over, so it shows even when the request fails.
    await shows('林宁的上报事件')
    return detail
  }
  const answer = (data: object | null) => ({ body: { code: 200, data } })

  test.each([
    ['with a flow record', { buttonList, flowEventDetailVOS, applyUserName: '别人' }, '?record=false', ['归档']],
    ['without one', { buttonList }, '', []],
    ['in record mode', { buttonList, flowEventDetailVOS }, '?record=true', []],
    ['without data', null, '', []],
  ])('the buttons %s', async (_, data, query, names) => {
    // Buttons appear only if the answer has a flow record and the page is not in record mode. The
    // first case also answers with another name, which must not replace the one in the heading.
    await open(answer(data), query)
    await shows('现场拍摄（图片，视频，语音）')
    await shows('林宁的上报事件')
    expect(barButtons()).toEqual(names)
  })

  test('without an answer the record stands, and the rest can be asked again', async () => {
    await open({ drop: true })
    await answerNext({ path: DETAIL, ...answer({ buttonList, flowEventDetailVOS }) })
    await tap('加载失败，点击重试')
    await expect.poll(barButtons).toEqual(['归档'])
  })

  test('the answer to the newest request counts', async () => {
    const before = await timesCalled(DETAIL)
    const overtaken = holdNext(DETAIL)
    const detail = await open(answer({ buttonList, flowEventDetailVOS }))
    // The first request must be out before the second is prepared. Otherwise the hold could catch
    // the wrong one.
    await expect.poll(() => timesCalled(DETAIL)).toBe(before + 1)
    await answerNext({ path: DETAIL, ...answer({}) })
    detail.emit('senderModel', { ...record, eventId: 2 })
    await shows('现场拍摄')
    // The overtaken answer does carry a button, so an empty bar shows that it was ignored although
    // it came last.
    await overtaken.release()
    expect(barButtons()).toEqual([])
  })

  test('a sound is played or told to be broken, and a video opens the player', async () => {
    await openClient('county-7', LIST)
    const [sound] = (await EventAPI.getEventDetail({ eventId: 30001, eventLevel: 1 })).data!.audio!
    // Real sound addresses are bent to fit: `.lost` leads to nothing playable, and `.MP4` among
    // the pictures must be taken for a video despite its capitals.
    await open(answer({ audio: [sound, sound.replace('.mp3', '.lost')], picture: [sound.replace('.mp3', '.MP4')] }))
    await button('播放录音').first().click()
    await expect.element(button('停止录音')).toBeVisible()
    await button('播放录音').last().click()
    await says('音频播放失败')
    // Starting the second sound has to stop the first, even though the second cannot be played.
    await expect.element(button('停止录音')).not.toBeInTheDocument()
    await tap('播放视频')
    await arrivesAt('Start', 'eventDetail', 'videoPalyer')
    await goBack()
  })
})
