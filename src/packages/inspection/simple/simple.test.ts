/*
 * Plays an inspection of several routes on the screen, from the route choice over the map to its
 * end or cancel, and compares what the user sees with the requests sent and the progress stored.
 * The helpers build on one another: toMap goes through toChoice and leaves a countdown at 10,
 * while end only confirms and doesn't wait for the answer. Requests are watched, refused or held
 * before the step that sends them.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { goBack } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { answerNext, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import {
  answerWith, button, card, drawnLines, eventPage, holdRequest, isOn, leaveReport, playPosition, playSeconds, refuse, reply, reportEvent, route, sees, standIn,
  tap, tapArrow, watchCalls,
} from '../inspection.fixture'
import { InspectionAPI } from '../InspectionAPI'

const status = 'road-inspect/road/user/line/getStatus'
const insert = 'inspectInfo/insertInspectCache'
const save = 'inspectInfo/saveInspect'
const bridgePage = '/packages/bridge/pages/daily/BridgeDailyPatrolAdd'
const key = 'bralith_inspection'
let seconds: ReturnType<typeof playSeconds>

/**
 * Opens the client anew, so a call in the middle of a test plays a restart.
 */
async function toChoice() {
  await openClient('county-3', '/packages/inspection/simple/InspectionPage?title=多线巡检&menuUrl=108103', [eventPage, bridgePage].map(standIn))
  await tap('开始巡查')
  await isOn('simple/InspectionRoadChoice')
}
async function showAll() {
  await tap('筛选')
  await tap('全部')
  await tap('确定')
}
async function toMap() {
  await toChoice()
  await showAll()
  for (const name of ['省道218线', '国道371线', '石塘至枫林公路']) await card(name).click()
  await tap('开始巡查')
  await sees('开始巡查倒计时 10')
}
const codeList = ['S218', 'G371', 'X201']
const running = async () => (await InspectionAPI.getInspectCache()).data?.codeList
async function end() {
  await tap('结束巡查')
  await reply('结束巡查')
}

beforeEach(async () => {
  seconds = playSeconds()
  playPosition()
  await openClient('county-3', '/pages/other/Other')
  await InspectionAPI.deleteInspectCache()
  localStorage.clear()
})

test('three routes are started, paused, continued after a restart and ended with all their events', async () => {
  // Progress left from before, 500 seconds and event 9, has to vanish when a new inspection opens,
  // or a later resume would take it up.
  storage.set(key, { duration: 500, reportEventIds: [9], has: true, intervalId: 3 })
  const [starts, saves] = await Promise.all([insert, save].map(watchCalls))
  await toMap()
  await sees('省道218线,国道371线,石塘至枫林公路')
  expect(storage.get(key)).toBeUndefined()
  await seconds(3)
  await tap('开始巡查倒计时 7')
  await seconds(20)
  await sees('00:00:20')
  await expect.poll(running).toEqual(codeList)
  expect(await reportEvent(30001)).toEqual({ query: {}, message: null })
  await tap('暂停')
  await reply('暂停')
  await sees('当前有1条正在巡查任务')
  expect(storage.get(key)).toEqual({ distance: 0, duration: 20, reportEventIds: [30001], has: true, intervalId: null })

  // The filter hides the third route, which is inspected already.
  await toChoice()
  // The map is closed by now, so these hundred seconds must not count: the clock resumes at the
  // stored 20.
  await seconds(100)
  await reply('继续')
  await isOn('simple/InspectionMap')
  await sees('省道218线,国道371线,石塘至枫林公路')
  await sees('00:00:20')
  await vi.waitFor(() => expect(drawnLines()?.length).toBeGreaterThan(12))
  await reportEvent(30002)
  // Only the date is faked, because startTime is formatted from it when the save is sent. Month
  // index 2 is March, hence 2026.3.7.
  vi.useFakeTimers({ now: new Date(2026, 2, 7, 9), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  await end()
  await says('提交成功')
  await isOn('simple/InspectionPage')
  expect(await starts.bodies()).toEqual([{ codeList }])
  expect(await saves.bodies()).toEqual([{ codeList, startTime: '2026.3.7', reportEventIds: [30001, 30002] }])
  expect([storage.get(key), await running()]).toEqual([undefined, []])
})

test('another page freezes the countdown, but not the time of a started inspection', async () => {
  await toMap()
  // Hiding the page before the start stops its timer, so the countdown still shows 10 after 602
  // seconds. The tap then starts the inspection, and the second round counts 600 seconds under the
  // bridge page and 2 after it: 00:10:02.
  for (const [shown, then] of [['开始巡查倒计时 10', /倒计时/], ['00:10:02', '暂停']] as const) {
    await tap('桥梁巡查')
    await isOn(bridgePage)
    await seconds(600)
    await goBack()
    await seconds(2)
    await sees(shown)
    await tap(then)
  }
})

test('a start, an end or a cancel that is not accepted is told, and the inspection goes on', async () => {
  await toMap()
  await answerNext({ path: insert, drop: true })
  await seconds(10)
  await says('请检查网络，重新巡查')
  await refuse(save, '路线已停用')
  await end()
  await says('路线已停用')
  await answerNext({ path: 'inspectInfo/deleteInspectCache', drop: true })
  await tap('取消巡查')
  await reply('确认取消')
  await says('因网络问题取消失败')
  // The ten seconds above used up the countdown and left the clock at 0. Neither the refused end
  // nor the dropped cancel may stop or reset it, so two ticks give 00:00:02.
  await seconds(2)
  await sees('00:00:02')

  // The backend reports no running routes: those that were chosen stand in.
  const saves = await watchCalls(save)
  await goBack()
  await tap('继续')
  await isOn('simple/InspectionMap')
  await end()
  await expect.poll(saves.bodies).toMatchObject([{ codeList }])
})

test('events whose reports were left on their way go with their inspection, and not with the next one', async () => {
  const saves = await watchCalls(save)
  await toMap()
  await tap(/倒计时/)
  // Each function delivers its report later: with an id as an event, without one as a report that
  // came to nothing.
  const reports = [await leaveReport(), await leaveReport(), await leaveReport(), await leaveReport()]
  await seconds(3)
  await goBack()
  await isOn('InspectionRoadChoice')
  reports[0](30001)
  expect(storage.get(key)).toMatchObject({ duration: 3, reportEventIds: [30001] })
  await tap('继续')
  await isOn('simple/InspectionMap')
  reports[1](30002)
  await tap('结束巡查')
  await says('事件正在上报，请稍候')
  reports[2]()
  // The fourth report is still open here. That holds back an end, but not a cancel.
  await tap('取消巡查')
  await reply('确认取消')
  await isOn('simple/InspectionPage')

  await toMap()
  await tap(/倒计时/)
  // This reaches the run of the cancelled inspection, which is no longer the latest: nothing is
  // stored, and the save below carries 30004 alone.
  reports[3](30003)
  await reportEvent(30004)
  await end()
  await says('提交成功')
  expect(await saves.bodies()).toMatchObject([{ reportEventIds: [30004] }])
})

// In all three cases the run is still unregistered when the map is left, so the resumed map has to
// see to the start. One that is still on its way is found by its promise in the shared run and not
// sent twice.
test.each(['left in its countdown', 'refused at its start', 'left before its start was answered'])('an inspection that was %s is registered once it goes on', async (how) => {
  await toMap()
  const starts = await watchCalls(insert)
  const slow = how.includes('answered') ? holdRequest(insert) : undefined
  if (how.includes('refused')) await refuse(insert, '路线已停用')
  if (!how.includes('countdown')) await tap(/倒计时/)
  if (how.includes('refused')) await says('路线已停用')
  await goBack()
  await tap('继续')
  await isOn('simple/InspectionMap')
  await expect.element(button('结束巡查')).toBeVisible()
  slow?.release()
  await expect.poll(running).toEqual(codeList)
  await goBack()
  await tap('继续')
  await isOn('simple/InspectionMap')
  await end()
  await says('提交成功')
  // Two starts in the refused case, the refused one and that of the resume, and one in the others.
  // The second pause and resume adds none, as the run is registered by then.
  expect([await running(), await starts.bodies()]).toEqual([[], Array(how.includes('refused') ? 2 : 1).fill({ codeList })])
})

test.each([false, true])('a cancel waits for a start that is still on its way (paused meanwhile: %s)', async (paused) => {
  await toMap()
  const slow = holdRequest(insert)
  const cancels = await watchCalls('inspectInfo/deleteInspectCache')
  await tap(/倒计时/)
  if (paused) {
    await goBack()
    await tap('继续')
    await isOn('simple/InspectionMap')
  }
  await tap('取消巡查')
  await reply('确认取消')
  // The cancel waits for the start's promise, for five seconds at most. Sent earlier, it could be
  // overtaken by the start, which would leave an inspection running.
  expect(await cancels.queries()).toEqual([])
  slow.release()
  await isOn('simple/InspectionPage')
  expect([await running(), storage.get(key)]).toEqual([[], undefined])
})

test('an end that was left on its way is sent once', async () => {
  await toMap()
  await tap(/倒计时/)
  await expect.poll(running).toEqual(codeList)
  const saves = await watchCalls(save)
  const slow = holdRequest(save)
  await end()
  // The save must be on its way before the map is left, or the choice would have no closing to
  // wait for.
  await expect.poll(() => slow.asked).toBe(true)
  tapArrow()
  await reply('确定')
  await reply('继续')
  await says('上次巡查正在结束，请稍候')
  slow.release()
  await expect.element(button('开始巡查')).toBeVisible()
  expect(await saves.bodies()).toHaveLength(1)
})

test('ten routes at most are chosen, and they stay chosen through a reload', async () => {
  const loads = await watchCalls(status)
  const list = Array.from({ length: 11 }, (_, i) => route(`X${i}`))
  await answerWith(status, [{ roadTypeName: '县道', list }], 2)
  await toChoice()
  await tap('开始巡查')
  await says('请选择路线')
  for (const { name } of list) await card(name).click()
  await says('最多选择10条路线')
  await showAll()
  await expect.poll(loads.bodies).toEqual([{ typeList: [] }, { typeList: [] }])
  // Ten routes are still chosen after the reload, so X10 fits in only once X0 is taken off.
  await card('X0线').click()
  await card('X10线').click()
  for (const [name, checked] of [['X0线', 'false'], ['X1线', 'true'], ['X10线', 'true']]) await expect.element(card(name)).toHaveAttribute('aria-checked', checked)
  await expect.element(button('开始巡查')).toBeVisible()
})
