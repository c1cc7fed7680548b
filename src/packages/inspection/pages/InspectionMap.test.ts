/*
 * Drives the inspection pages in a browser against a backend whose requests can be watched, held,
 * refused or dropped. Helpers lead from the entry page over the choice of a route to the map, and
 * most tests start from an inspection that has run six seconds and sent two uploads. Time and
 * position are played, so a test decides when an upload falls due and where it is made. The tests
 * then compare what was sent, what the store keeps and what the user sees, above all when an
 * answer comes late or fails.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { goBack, openPages, topPage } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { answerNext, holdNext, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import {
  answerWith, button, card, drawnLines, eventPage, heard, holdRequest, isOn, leaveReport, playPosition, playSeconds, refuse, reply, reportEvent, route, sees,
  standIn, tap, tapArrow, text, watchCalls,
} from '../inspection.fixture'
import { InspectionAPI } from '../InspectionAPI'
import { openUploads } from '../run/useUploads'

const upload = 'road/inspect/inspectH5Cache'
const save = 'road/inspect/saveInspectH5'
const cancel = 'road/inspect/cancelInspectH5'
const bridgePage = '/packages/bridge/pages/daily/BridgeDailyPatrolAdd'

/**
 * Set anew before each test; the helpers below read them, so none may be called before the setup
 * has run.
 */
let seconds: ReturnType<typeof playSeconds>
let place: ReturnType<typeof playPosition>
let uploads: Awaited<ReturnType<typeof watchCalls>>

/**
 * The menu decides the kind of inspection: 108814 starts kind 501, 108813 kind 201. Opening the
 * client anew also drops the pages of the step before, so a test may call this midway.
 */
async function toChoice(menuUrl = 108814) {
  await openClient('county-3', `/packages/inspection/pages/DailyInspection?title=巡查&menuUrl=${menuUrl}`, [eventPage, bridgePage].map(standIn))
  await tap('开始巡查')
  await isOn('InspectionRoadChoice')
}
async function toMap() {
  await toChoice()
  await card('国道371线').click()
  await tap('开始巡查')
  await sees('开始巡查倒计时 10')
}
/** Lets seconds pass, and their uploads be answered. */
async function drive(time: number) {
  // The turn of the timer gives due uploads time to register in `openUploads`. `allSettled` also
  // accepts failed ones, but it waits for a held one, so tests that hold an upload call `seconds`
  // instead.
  await seconds(time)
  await new Promise(done => setTimeout(done))
  await Promise.allSettled(openUploads)
}
/** A started inspection with two positions, some 100 metres apart. */
async function onTheRoad() {
  await toMap()
  await tap(/倒计时/)
  await drive(1)
  // A thousandth of a degree of latitude is about 111 metres, which the map shows as 0.11 and one
  // more digit. The uploads fall at the seconds 1 and 6.
  place.latitude += 0.001
  await drive(5)
  await sees(/^0\.11\dKM$/)
}
/**
 * Works only while the backend holds a running inspection, since the choice offers to continue it
 * in a dialog.
 */
async function resume() {
  await toChoice()
  await sees('当前有1条正在日常巡查的路线国道371线')
  await reply('继续')
  await isOn('InspectionMap')
}
/**
 * The button and the confirmation in the dialog carry the same words, hence the tap and then the
 * reply.
 */
async function end() {
  await tap('结束巡查')
  await reply('结束巡查')
}
/**
 * The inspection that the backend regards as running, or null when there is none.
 */
const held = async () => (await InspectionAPI.getInspectComplate()).data

// The backend outlives a test, so an inspection left running is cancelled first; otherwise the
// next choice would open with its dialog. The uploads are watched last, which leaves the list
// empty at the start.
beforeEach(async () => {
  seconds = playSeconds()
  place = playPosition()
  await openClient('county-3', '/pages/other/Other')
  await InspectionAPI.cancelInspectH5()
  localStorage.clear()
  uploads = await watchCalls(upload)
})

test('counts down, uploads at the seconds 1, 6, 11, and ends on the entry page with its record', async () => {
  await toMap()
  await vi.waitFor(() => expect(drawnLines()).toEqual(Array(6).fill('#008FFF 8')))
  await seconds(9)
  await sees('开始巡查倒计时 1')
  // The tenth second ends the countdown and is not yet a second of the inspection, so nothing is
  // sent.
  await drive(1)
  expect(await uploads.bodies()).toEqual([])
  // Each pair is the seconds to pass and the uploads sent by then: second 1 gives one, second 5
  // still one, second 6 two and second 11 three.
  for (const [time, count] of [[1, 1], [4, 1], [1, 2], [5, 3]]) {
    place.latitude += 0.001
    await drive(time)
    expect(await uploads.bodies()).toHaveLength(count)
  }
  // The position is longitude before latitude, and the time has ten digits, so a time in
  // milliseconds would not match.
  expect((await uploads.bodies())[0]).toEqual({
    adminUserId: 102, position: expect.stringMatching(/^118\.\d+,24\.\d+$/), rdPathCode: 'G371', timeStr: expect.stringMatching(/^\d{10}$/),
    detailType: 501, reportEventIds: [],
  })
  await sees('00:00:11')

  // Watched from here on, so that only the load after the end counts, not the one of the first
  // visit.
  const loads = await watchCalls('road-inspect/road/user/line/getStatus')
  await end()
  await says('提交成功')
  await isOn('DailyInspection')
  expect([await held(), storage.get('inspection')]).toEqual([null, { distance: 0, duration: 0 }])
  await expect.poll(loads.bodies).toContainEqual({ detailType: 101 })
})

// Twice 60 seconds pass under another page and leave no trace: 3 seconds and 1 second on the map
// make 4. The single upload is that of second 1, as the next is due at second 6.
test('a covered map counts and sends nothing; shown again it runs, also out of its countdown', async () => {
  await toMap()
  await tap('桥梁巡查')
  await isOn(bridgePage)
  await drive(60)
  await goBack()
  await drive(3)
  await sees('00:00:03')
  await tap('桥梁巡查')
  await isOn(bridgePage)
  await drive(60)
  await goBack()
  await drive(1)
  await sees('00:00:04')
  expect(await uploads.bodies()).toHaveLength(1)
})

test('an event stays on the list through a lost upload, a refused one and a pause, until the backend accepts it', async () => {
  await onTheRoad()
  // The menu 108814 of the inspection becomes the code 108834 for its events, given both in the
  // query and as a message.
  expect(await reportEvent(30001)).toEqual({ query: { menuCode: '108834' }, message: '108834' })
  // The upload of second 11 gets no answer and that of second 16 is refused. Neither may take an
  // event off the list or change the distance.
  await answerNext({ path: upload, drop: true })
  await drive(5)
  await reportEvent(30002)
  await refuse(upload)
  await drive(5)
  await sees(/^0\.11\dKM$/)
  await tap('暂停')
  await reply('暂停')
  await isOn('InspectionRoadChoice')
  expect(storage.get('inspection')).toMatchObject({ duration: 16, reportEventIds: [30001, 30002] })

  await resume()
  await sees('00:00:16')
  await sees(/^0\.11\dKM$/)
  await drive(5)
  await drive(5)
  // The first two uploads belong to `onTheRoad`. The lost one carried 30001, the refused one both
  // events, the first after the pause both again, and once that is accepted the next carries none.
  expect((await uploads.bodies()).slice(2).map(body => body.reportEventIds)).toEqual([[30001], [30001, 30002], [30001, 30002], []])
})

// The upload is open while the user leaves, so the store must still list the event. Its answer has
// to clear the event from the store and from the map that continues, whichever of them is in use
// by then.
test.each(['while it is paused', 'once it goes on'])('an event of an inspection that the backend takes %s does not go again', async (when) => {
  await onTheRoad()
  await reportEvent(30012)
  const slow = holdNext(upload)
  await seconds(5)
  await slow.asked
  await tap('返回')
  await isOn('InspectionRoadChoice')
  expect(storage.get('inspection')).toMatchObject({ reportEventIds: [30012] })
  if (when === 'while it is paused') await slow.release()
  await tap('继续')
  await isOn('InspectionMap')
  // In the first case the request is already released, and this second call changes nothing.
  await slow.release()
  await expect.poll(() => storage.get('inspection')).not.toHaveProperty('reportEventIds')
  await drive(5)
  expect((await uploads.bodies()).slice(2).map(body => body.reportEventIds)).toEqual([[30012], []])
})

test('an event that the last upload has taken along does not go again after an end that failed behind the user', async () => {
  await onTheRoad()
  await reportEvent(30013)
  // The save will fail, but only after the held upload has been accepted with the event. The event
  // is then settled although the inspection goes on.
  await refuse(save, '保存出错')
  const slow = holdNext(upload)
  await end()
  await slow.asked
  tapArrow()
  await reply('确定')
  await isOn('InspectionRoadChoice')
  await slow.release()
  await says('保存出错')
  await reply('继续')
  await isOn('InspectionMap')
  await drive(5)
  expect((await uploads.bodies()).slice(2).map(body => body.reportEventIds)).toEqual([[30013], []])
})

test('waiting events go in a last upload, and the end fails with it', async () => {
  await onTheRoad()
  const saves = await watchCalls(save)
  await reportEvent(30003)
  // Without a position the end must still send an upload, because an event is waiting.
  place.longitude = undefined
  await refuse(upload, '位置保存失败')
  await end()
  await says('位置保存失败')
  // A refused last upload stops the end before the save; otherwise the record would be closed
  // without its event.
  expect(await saves.queries()).toEqual([])

  await end()
  await isOn('DailyInspection')
  // The newest record is the first of the list, here the one just ended.
  const [record] = (await InspectionAPI.getRoadInspectPage({ pageNo: 1, pageSize: 1 })).data.list
  expect((await InspectionAPI.newInspectVariableRecord(record.id)).data).toMatchObject([{ eventId: 30003 }])
})

// An answer with a `desc` shows that text. A lost connection, or a refusal without a text, shows
// the general words about the network.
test.each([
  ['结束巡查', '结束巡查', { path: save, drop: true }, '因网络问题结束失败'],
  ['结束巡查', '结束巡查', { path: save, body: { code: 500, desc: '保存出错' } }, '保存出错'],
  ['取消巡查', '确认取消', { path: cancel, body: { code: 500 } }, '因网络问题取消失败'],
])('when %s fails, the inspection goes on', async (action, confirm, fault, message) => {
  await onTheRoad()
  await answerNext(fault)
  await tap(action)
  await reply(confirm)
  await says(message)
  await drive(5)
  await sees('00:00:11')
  // Two uploads from the start and one at second 11: with no event waiting, the failed end has
  // added none.
  expect(await uploads.bodies()).toHaveLength(3)
})

// The limit is 20 metres: 19 leads to the warning and a cancellation, 20 to the plain question and
// a save. The distance is the one that the backend answers to the latest upload, not the 111
// metres driven.
test.each([[19, '巡查里程不足20米，结束巡查的话算此次巡查无效', cancel], [20, '是否要结束当前巡查', save]])(
  'the end at %i metres', async (metres, question, path) => {
    await onTheRoad()
    await answerWith(upload, metres)
    await drive(5)
    const sent = await watchCalls(path)
    await tap('结束巡查')
    await sees(question)
    await reply('结束巡查')
    await isOn('DailyInspection')
    expect(await sent.queries()).toHaveLength(1)
  },
)

test('the answer to an older upload never lowers the distance', async () => {
  await onTheRoad()
  const slow = holdRequest(upload)
  // `drive` would wait for the held upload and never come back, so the seconds pass alone until
  // the release.
  await seconds(5)
  await vi.waitFor(() => expect(slow.asked).toBe(true))
  await answerWith(upload, 900)
  await seconds(5)
  await sees('0.900KM')
  slow.release()
  // Lets the late answer arrive before the distance is looked at again.
  await drive(0)
  await expect.element(text('0.900KM')).toBeVisible()
})

test('the end waits for an open upload and sends no new one, so that nothing reopens the inspection', async () => {
  await onTheRoad()
  const saves = await watchCalls(save)
  const slow = holdRequest(upload)
  await seconds(5)
  await vi.waitFor(() => expect(slow.asked).toBe(true))
  await end()
  // Two more uploads would fall due in these ten seconds. The count of three at the end shows that
  // none was sent, and the save has to wait for the release.
  await seconds(10)
  expect(await saves.queries()).toEqual([])
  slow.release()
  await isOn('DailyInspection')
  expect([await held(), (await uploads.bodies()).length]).toEqual([null, 3])
})

test('an upload that hangs holds the end up for five seconds only', async () => {
  await onTheRoad()
  const hanging = holdRequest(upload)
  await seconds(5)
  await vi.waitFor(() => expect(hanging.asked).toBe(true))
  await end()
  await vi.waitFor(() => expect(topPage()?.route).toMatch(/DailyInspection$/))
  // Let go and awaited here, so that the held upload does not reach into the next test.
  hanging.release()
  await drive(0)
})

test('an inspection that ends before its first position since it was continued takes its last events along', async () => {
  await onTheRoad()
  // Each call leaves a report on its way and gives a function that lets it arrive with an event
  // id. The first arrives before the pause, the second after the inspection goes on without a
  // position.
  const arrive = [await leaveReport(), await leaveReport()]
  arrive[0](30010)
  await tap('返回')
  await isOn('InspectionRoadChoice')
  place.longitude = undefined
  await tap('继续')
  await isOn('InspectionMap')
  arrive[1](30011)
  await end()
  await says('提交成功')
  expect((await uploads.bodies()).at(-1)!.reportEventIds).toEqual([30010, 30011])
})

test('resumed without a stored distance and without a position, the end saves what the backend holds', async () => {
  await onTheRoad()
  await tap('返回')
  await isOn('InspectionRoadChoice')
  // Written after the pause, which stores its own figures, so that distance and duration are
  // really absent when the inspection resumes.
  storage.set('inspection', { reportEventIds: [30004] })
  place.longitude = undefined
  await resume()
  await sees('00:00:00')
  await drive(1)
  await tap('结束巡查')
  // An unknown distance does not count as less than 20 metres: the plain question comes, and the
  // end saves instead of cancelling.
  await sees('是否要结束当前巡查')
  await reply('结束巡查')
  await says('提交成功')
})

test('the locate button uploads before the start; after the back arrow the choice is fixed and resumes', async () => {
  await toMap()
  // During the countdown no upload is due by time, so this one comes from the button alone. It is
  // also what makes the route count as begun.
  await tap('定位')
  await expect.poll(uploads.bodies).toHaveLength(1)
  await tap('返回')
  await isOn('InspectionRoadChoice')
  // The tap on the other route must have no effect, since the inspection already belongs to the
  // first.
  await card('省道218线').click()
  await expect.element(card('国道371线')).toBeChecked()
  await tap('继续')
  await isOn('InspectionMap')
  await expect.element(button('结束巡查')).toBeVisible()
})

// The save is held, so the end stays open while the user tries to go on, first on the choice
// reached from the map, then on a new one. The release must lead on from there without a tap.
test('who leaves while the end is on its way can neither continue nor begin until it has ended, and is led to the entry page', async () => {
  await onTheRoad()
  const slow = holdRequest(save)
  await end()
  // This round leaves by the browser's own way back, the second by the arrow of the page; both ask
  // for confirmation.
  history.back()
  await reply('确定')
  await tap('继续')
  await says('上次巡查正在结束，请稍候')
  // Nor on a choice that is opened anew.
  await goBack()
  await tap('开始巡查')
  await isOn('InspectionRoadChoice')
  await reply('继续')
  await says('上次巡查正在结束，请稍候')
  slow.release()
  await expect.element(button('开始巡查')).toBeVisible()
  expect([await held(), openPages().length, storage.get('inspection')]).toEqual([null, 2, { distance: 0, duration: 0 }])

  await goBack()
  await onTheRoad()
  const second = holdRequest(save)
  await end()
  tapArrow()
  await reply('确定')
  await isOn('InspectionRoadChoice')
  second.release()
  await expect.element(button('开始巡查')).toBeVisible()
})

test('events whose reports were left on their way go with their inspection, also when it was paused meanwhile, and its end waits for them', async () => {
  await onTheRoad()
  const reports = [await leaveReport(), await leaveReport(), await leaveReport(), await leaveReport()]
  reports[0](30005)
  await tap('返回')
  await isOn('InspectionRoadChoice')
  // This report arrives while the inspection is paused, so its event has to go straight into the
  // store beside the one saved on leaving.
  reports[1](30006)
  expect(storage.get('inspection')).toMatchObject({ duration: 6, reportEventIds: [30005, 30006] })
  await tap('继续')
  await isOn('InspectionMap')
  reports[2](30007)
  await tap('结束巡查')
  await says('事件正在上报，请稍候')
  // Called without an id, the report is over but has brought no event. That is enough to let the
  // end proceed.
  reports[3]()
  await end()
  await isOn('DailyInspection')
  expect((await uploads.bodies()).at(-1)!.reportEventIds).toEqual([30005, 30006, 30007])
})

// `early` arrives when no inspection is running, `late` while the new one is paused, and `never`
// stays open until after the end, which must not wait for it.
test.each(['cancelled', 'paused and ended elsewhere'])('an inspection that begins anew neither gets nor awaits the events of one that was %s', async (how) => {
  await onTheRoad()
  const [early, late, never] = [await leaveReport(), await leaveReport(), await leaveReport()]
  if (how === 'cancelled') {
    await tap('取消巡查')
    await reply('确认取消')
    await isOn('DailyInspection')
  } else {
    await tap('返回')
    await isOn('InspectionRoadChoice')
    await InspectionAPI.cancelInspectH5()
  }
  early(30008)
  await onTheRoad()
  await tap('返回')
  await isOn('InspectionRoadChoice')
  late(30009)
  // The new inspection is on the same route, so the route alone cannot tell whose event it is.
  expect(storage.get('inspection')).not.toHaveProperty('reportEventIds')
  await tap('继续')
  await isOn('InspectionMap')
  await end()
  await isOn('DailyInspection')
  expect((await uploads.bodies()).flatMap(body => body.reportEventIds)).toEqual([])
  never()
})

test('an inspection of another kind leads to the entry page of its own menu', async () => {
  await onTheRoad()
  // The running inspection is of kind 501, while this menu would start kind 201. Declining the
  // dialog does not help: starting another route asks again.
  await toChoice(108813)
  await reply('返回')
  await card('省道218线').click()
  await tap('开始巡查')
  await sees('当前有1条正在日常巡查的路线国道371线')
  await reply('继续')
  await isOn('/packages/inspection/pages/DailyInspection')
  // The title follows the running kind, not the title under which the user came.
  expect(topPage()!.query).toEqual({ title: '日常巡查' })
  await expect.element(button('日间')).toBeVisible()
})

test('the choice hides inspected routes, does not offer a running one among them, and asks by grade', async () => {
  const status = 'road-inspect/road/user/line/getStatus'
  const checks = await watchCalls('road/inspect/getInspectComplate')
  const opened = await openClient('county-3', '/packages/inspection/pages/InspectionRoadChoice', [standIn(eventPage)])
  // The page is opened directly, so the test plays the opener that tells it the kind.
  opened.emit('detailType', 201)
  // The first check must be over before its answer is replaced, or it would already find the
  // running X1.
  await expect.poll(checks.queries).toHaveLength(1)

  await answerWith(status, [{ roadTypeName: '县道', list: [route('X1', { hadCount: 1 }), route('X2')] }])
  await answerWith('road/inspect/getInspectComplate', { rdPathCode: 'X1', rdRoadName: 'X1线', detailType: 201 })
  const loads = await watchCalls(status)
  place.longitude = undefined
  await tap('筛选')
  await tap('县道')
  await tap('国道')
  await tap('确定')
  await says('获取定位失败，请检查定位权限！')
  expect(await loads.bodies()).toEqual([{ detailType: 201, typeList: [1, 3] }])
  await expect.element(card('X2线')).toHaveTextContent('距离当前位置0公里')
  await expect.element(card('X1线')).not.toBeInTheDocument()
  // X1 is running but hidden as inspected, so no dialog offers it and the user is merely asked to
  // choose.
  await tap('开始巡查')
  await says('请选择路线')
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()

  await card('X2线').click()
  await tap('开始巡查')
  await isOn('InspectionMap')
  await tap(/倒计时/)
  await tap('事件上报')
  await isOn(eventPage)
  // No menu was given on the way here, so the event page gets neither a code in its query nor a
  // message.
  expect([topPage()!.query, await heard('senderModel')]).toEqual([{}, null])
})
