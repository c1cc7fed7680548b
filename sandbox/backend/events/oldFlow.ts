/*
 * Carries a road event from its report to its archiving: it can be handed on, given back,
 * withdrawn, closed and read in detail. Each event keeps its list of steps and its present holder
 * in handlerId, and the two together decide which buttons a caller has. `action` checks the button
 * before a handler runs; takeStep then appends the step and moves the holder. An event made from a
 * disease carries its gatherId, and the handleStatue of the disease moves along: 1 waiting, 2
 * reported, 3 archived.
 */
import { HOUR, readTime } from '../clock.ts'
import { diseasesOf, findDisease } from '../diseases/diseaseRecords.ts'
import { drop, fail, ok, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { readPoint } from '../lines.ts'
import { nearestSection, sectionsOf } from '../roads/sections.ts'
import { eventsIn } from '../statistics/eventCounts.ts'
import { statisticsDetail } from '../statistics/eventRows.ts'
import type { World } from '../world.ts'
import { handlerTree } from './commonFlow.ts'
import { actorOf, findPerson } from './commonFlowRecords.ts'
import type { Actor } from './commonFlowShapes.ts'
import { oldEventRow, oldEventsOf, placeOn, stepBy, type OldEvent, type OldFlowStep } from './oldEvents.ts'

/** Uploads come as bare texts: their names are the server's. */
const keep = (world: World, fileName: string, texts?: string[] | null) =>
  keepUploads(world, texts?.map(base64Code => ({ fileName, base64Code }))).split(';').filter(Boolean)

/** By its own id, or by a key of the disease that it was reported for. */
function eventOf(world: World, key: unknown) {
  // A disease wins over an event id: once the key finds one with a gatherId, only that is
  // compared. Otherwise the key is read as a number, and a text that is none becomes NaN and
  // matches nothing.
  const gatherId = findDisease(world, key)?.gatherId
  return oldEventsOf(world).find(event => gatherId ? event.gatherId === gatherId : event.eventId === Number(key))
}

/**
 * These two texts must stay equal to the ones that `report` and the `down` path write, since
 * withdrawal and feedback both depend on them.
 */
const handsOn = (step?: OldFlowStep) => step?.opinionValuse === '上报给' || step?.opinionValuse === '派发给'

/** A feedback goes to whoever handed the event to the user. */
function senderOf(event: OldEvent, userId: number): Actor | null {
  // Only the latest hand-over to this user counts, and a feedback is no hand-over. If A hands to
  // B, B to C, and C feeds back to B, then B's own feedback still goes to A.
  const handed = event.steps.filter(step => handsOn(step) && step.toUserId === userId).at(-1)
  return handed ? { id: handed.approvalUserId, name: handed.approvalUserName } : null
}

function buttonsOf(event: OldEvent, { user: { loginData: { userId } } }: Call) {
  // The holder may pass on, give back or archive. Someone else may withdraw only while the
  // hand-over of their own is the last step, so any further step takes that right away. After
  // archiving there is no holder and the last step is no hand-over, so nobody has a button.
  const last = event.steps.at(-1)
  const buttons = event.handlerId === userId
    ? [['0004', '派发'], ['0003', '反馈'], ['0005', '归档']]
    : handsOn(last) && last?.approvalUserId === userId ? [['0002', '撤回']] : []
  return buttons.map(([buttonCode, buttonName]) => ({ buttonCode, buttonName }))
}

/** An action is open to those who have its button. */
const action = (code: string, take: (event: OldEvent, call: Call) => Answer) => (call: Call) => {
  // The buttons are worked out anew from the event at each call, so a page that was opened before
  // the event moved on gets the refusal.
  const event = eventOf(call.world, call.input.eventId)
  if (!event) return fail(500, '事件不存在')
  return buttonsOf(event, call).some(({ buttonCode }) => buttonCode === code) ? take(event, call) : fail(500, '事件已流转，当前无权执行该操作')
}

/** Adds the step that a call takes. With `to` the event goes to that person. */
function takeStep(event: OldEvent, { world, input, user }: Call, what: string, to: Actor | null, more: Partial<OldFlowStep> = {}) {
  // Photos count as showing finished work only with handleMark 1; with any other mark they go
  // under the unfinished ones. They are spread after the step, so they replace its own lists.
  const photos = { [Number(input.handleMark) === 1 ? 'fileComplatePicture' : 'fileNoComplatePicture']: keep(world, 'photo.jpg', input.picture) }
  event.steps.push({ ...stepBy(actorOf(user), what, to, input.opinion ?? '', Date.now()), ...photos, ...more })
  // Without `to` the holder stays as it was. Archiving and withdrawing therefore set handlerId
  // themselves, and have to do it after this call.
  Object.assign(event, { isHandle: 3, updateTime: Date.now(), handlerId: to?.id ?? event.handlerId })
}

function report({ world, input, user }: Call) {
  const handler = findPerson(world, input.userList?.[0]?.treeId)
  if (!handler) return fail(500, '请选择事件处理人')
  const disease = findDisease(world, input.diseaseGatherId)
  // Only a waiting disease can be reported. An unknown one has no state and fails the same test,
  // but gets its own message.
  if (input.diseaseGatherId && disease?.handleStatue !== 1) return fail(500, disease ? '该病害已上报' : '病害不存在')
  const sections = sectionsOf(world)
  // A section code that matches nothing falls back to the section nearest to the point on the map.
  const section = sections.find(({ code }) => code === input.roadSectionCode) ?? nearestSection(sections, readPoint(input.mapAxis))!.section
  const { eventName, eventCode, eventTypeId, eventLevel, eventObjectType, eventSign, faultFile, perstion, mapAxis, reason } = input
  const [reporter, now] = [actorOf(user), Date.now()]
  // A withdrawn event leaves a gap: its id is never given again.
  const eventId = ++world.table('oldEventIds', () => ({ last: 31_000 })).last
  // The newest event goes to the front. The counter starts at 31000 and is raised before it is
  // read, so the first id is 31001. A cleaning time sets the term 12 hours later; without one the
  // term is 0.
  oldEventsOf(world).unshift({
    eventId, gatherId: disease?.gatherId, ...placeOn(section), eventName, eventCode, eventTypeId, eventTypeCode: Number(input.eventTypeCode) || null,
    eventLevel, eventObjectType, eventSign, faultFile, perstion, mapAxis, reason, title: '', eventState: 1, isHandle: 1,
    applyUserId: reporter.id, applyUserName: reporter.name, handlerId: handler.id,
    createTime: now, updateTime: now, termTime: input.cleanTime ? readTime(input.cleanTime)! + 12 * HOUR : 0,
    picture: [...keep(world, 'photo.jpg', input.picture), ...input.gatherImageList ?? []],
    audio: keep(world, 'voice.mp3', input.audio), video: keep(world, 'video.mp4', input.video),
    steps: [stepBy(reporter, '上报给', handler, reason, now)],
  })
  // State 2 blocks a second report of this disease and tells withdrawDisease that there is an
  // event to take back.
  if (disease) disease.handleStatue = 2
  return ok(eventId, '上报成功')
}

function detail(call: Call) {
  const { world, input, user: { loginData } } = call
  const event = eventOf(world, input.gatherId ?? input.eventId)
  // The statistics ask here for the events of the common flow too.
  const counted = eventsIn(world).find(({ eventId }) => eventId === (event?.eventId ?? Number(input.eventId)))
  // An id that is counted but has no event of this flow belongs to the other one and is answered
  // from the statistics alone.
  if (!counted) return fail(500, '事件不存在')
  if (!event) return ok(statisticsDetail(counted))
  // Paths that are already full addresses stay as they are; the others need the domain in front
  // before a client can load them.
  const whole = (paths: string[]) => paths.map(path => path.startsWith('http') ? path : loginData.systemDomain + path)
  // Where both rows have a field of the same name, the one from oldEventRow wins because it is
  // spread later.
  return ok({
    ...statisticsDetail(counted), ...oldEventRow(event),
    picture: whole(event.picture), audio: whole(event.audio), video: whole(event.video),
    flowEventDetailVOS: event.steps.map(step =>
      ({ ...step, eventId: event.eventId, fileComplatePicture: whole(step.fileComplatePicture), fileNoComplatePicture: whole(step.fileNoComplatePicture) })),
    buttonList: buttonsOf(event, call),
    feedPerson: senderOf(event, loginData.userId)?.name ?? '',
  })
}

/** A disease loses its event and waits again; one that has none is deleted. */
function withdrawDisease(world: World, key: unknown) {
  const disease = findDisease(world, key)!
  // State 1 means that no event hangs on the disease, so the record itself goes. State 3 is final.
  // In state 2 only the event is removed, and the disease can be reported again.
  if (disease.handleStatue === 1) return ok(drop(diseasesOf(world), [disease.id]), '删除成功')
  if (disease.handleStatue === 3) return fail(500, '事件已归档，无法撤回')
  const events = oldEventsOf(world)
  events.splice(events.indexOf(eventOf(world, key)!), 1)
  disease.handleStatue = 1
  return ok(null, '撤回成功')
}

const withdrawEvent = action('0002', (event, call) => {
  // The caller has to name the present holder, whose id withdrawByUser gives out. Ids may arrive
  // as texts, hence the conversion.
  if (!call.input.currentUserIdS?.map(Number).includes(event.handlerId)) return fail(500, '请选择被撤回人')
  // A single step means that nothing has happened since the report, so the event of a disease is
  // undone altogether. With more steps the event and its history stay, and it only returns to the
  // user.
  if (event.gatherId && event.steps.length === 1) return withdrawDisease(call.world, event.gatherId)
  takeStep(event, call, '撤回', null)
  event.handlerId = call.user.loginData.userId
  return ok(null, '撤回成功')
})

export default {
  'road-event/event/report': report,
  'road-event/event/getEventDetail': detail,
  'road-event/event/upwardAndDownPoewr': ({ world }) => ok(handlerTree(world)),

  'road-event/event/down': action('0004', (event, call) => {
    const to = findPerson(call.world, call.input.userList?.[0]?.treeId)
    if (!to) return fail(500, '请选择事件处理人')
    if (to.id === call.user.loginData.userId) return fail(500, '不能派发给自己')
    takeStep(event, call, '派发给', to)
    return ok(null, '派发成功')
  }),

  'road-event/event/upward': action('0003', (event, call) => {
    // The first reporter may have nobody to feed back to. The step is then written without a
    // receiver and the event stays with its holder.
    const to = senderOf(event, call.user.loginData.userId)
    takeStep(event, call, to ? '反馈给' : '反馈', to)
    return ok(null, '反馈成功')
  }),

  'road-event/event/passAudit': action('0005', (event, call) => {
    takeStep(event, call, '归档', null, { emergencyMeasure: call.input.emergencyMeasure, orSuggestions: call.input.orSuggestions })
    // This must follow takeStep, which has just set isHandle to 3 and kept the holder. Clearing
    // the holder is what closes the event to further actions.
    Object.assign(event, { eventState: 5, isHandle: 2, handlerId: null })
    const disease = findDisease(call.world, event.gatherId)
    if (disease) disease.handleStatue = 3
    return ok(null, '归档成功')
  }),

  'road-event/event/withdrawByUser': ({ world, input }) => {
    // An archived event has no holder, so the list of people to withdraw from is empty.
    const handler = findPerson(world, eventOf(world, input.eventId)?.handlerId)
    return ok(handler ? [{ currentUserId: handler.id, currentUserName: handler.name }] : [])
  },

  'road-event/event/withdraw': call => findDisease(call.world, call.input.eventId) ? withdrawDisease(call.world, call.input.eventId) : withdrawEvent(call),
} satisfies Feature
