/*
 * Serves road events as they pass from person to person: lists and counts, the detail with its
 * buttons, the actions and the search for similar events nearby. Two things on an event carry the
 * flow: `handlerId` says whose turn it is, and `detailList` is the history of steps. An action
 * finds its event, asks buttonsOf whether the caller has the matching button and only then changes
 * the event. The buttons shown and the actions allowed therefore come from the same rule.
 */
import { areaWithin } from '../areas/areas.ts'
import { between, timeText } from '../clock.ts'
import { fail, having, ok, page, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { metres, readPoint } from '../lines.ts'
import { peopleOf, type Office, type Person } from '../people/people.ts'
import { gradeOf } from '../roads/sections.ts'
import { workOrderPage } from '../water/workOrders.ts'
import type { World } from '../world.ts'
import { actorOf, findPerson, flowEventsOf, takeStep } from './commonFlowRecords.ts'
import type { FlowEvent } from './commonFlowShapes.ts'

const waitsFor = (event: FlowEvent, userId: number) => event.handlerId === userId
/**
 * An event that has come back to the user counts as to do and not as done, so it is never in both
 * lists.
 */
const handledBy = (event: FlowEvent, userId: number) => !waitsFor(event, userId) && event.detailList.some(step => step.fromUserId === userId)

/** The events that a query asks for, whatever it means by their state. What it leaves out narrows nothing. */
function matching(world: World, { flowType, stateTypeInt, keyWord, startTime, endTime }: Call['input'], areaid?: unknown) {
  // Without an area nothing is narrowed. An event can belong to several areas, and one of them
  // within the asked area is enough.
  const within = areaid ? areaWithin(world, areaid) : undefined
  return having(flowEventsOf(world), keyWord, 'subName', 'rdPathName', 'rdPathCode').filter(event =>
    (!flowType || Number(event.flowType) === Number(flowType))
    && (!stateTypeInt || event.stateTypeInt === Number(stateTypeInt))
    && (!within || event.areaIds.some(id => within.has(id)))
    && between(event.createTime, startTime, endTime))
}

/** The user's own work: 1 to do, 2 done. Asked for the own area, it also holds what was handed in from outside. */
function work({ world, input, user: { loginData } }: Call) {
  // Any `solveStatue` other than 1 gives the work already done.
  const isMine = Number(input.solveStatue) === 1 ? waitsFor : handledBy
  return matching(world, input, Number(input.areaid) === loginData.areaid ? undefined : input.areaid).filter(event => isMine(event, loginData.userId))
}

/** The records of an area: 1 finished, 2 not. */
const records = ({ world, input }: Call, solve = input.solveStatue) =>
  matching(world, input, input.paramAreaid).filter(event => !solve || event.solve === Number(solve))

/**
 * The history, the areas and the current handler stay out of lists; the detail adds the history
 * again.
 */
const row = ({ detailList, areaIds, handlerId, ...told }: FlowEvent) => told

function byKind(events: FlowEvent[]) {
  const count = (kind: number) => events.filter(event => event.stateTypeInt === kind).length
  // Events of other kinds are in none of these counts, so the sum can be smaller than the list.
  return { sectionCount: count(1), slopeCount: count(2), bridgeCount: count(3), tunnelCount: count(4) }
}

function buttonsOf(event: FlowEvent, { user: { loginData } }: Call) {
  // A finished event offers nothing, not even to its last sender.
  if (event.solve === 1) return []
  const last = event.detailList.at(-1)
  // The county's offices send work down, everybody else sends it on.
  const handOn = loginData.level <= 2 && loginData.userAuthType !== 3 ? '派发' : '报送'
  // The current handler gets all three actions. Otherwise only the sender of the latest step may
  // withdraw it; once the receiver acts, another step is last and the button is gone.
  const buttons = waitsFor(event, loginData.userId)
    ? [['0004', handOn], ['0003', '反馈'], ['0005', '归档']]
    : last?.handleStatus === '报送' && last.fromUserId === loginData.userId ? [['0002', '撤回']] : []
  return buttons.map(([buttonCode, buttonName]) => ({ buttonCode, buttonName }))
}

const eventOf = (world: World, id: unknown) => flowEventsOf(world).find(event => event.id === Number(id))

/** An action is open to those who have its button. */
const action = (code: string, take: (event: FlowEvent, call: Call) => Answer) => (call: Call) => {
  // The id must come in `flowId`, unlike the detail, which reads `id`.
  const event = eventOf(call.world, call.input.flowId)
  if (!event) return fail(500, '事件不存在')
  return buttonsOf(event, call).some(({ buttonCode }) => buttonCode === code) ? take(event, call) : fail(500, '事件已流转，当前无权执行该操作')
}

/**
 * A 副主任 in an area below the county gets 4 in handlerTree instead of this 7. A job missing here
 * gives an undefined role.
 */
const roles: Record<string, number> = { 主任: 1, 副主任: 7, 巡查员: 3, 养护员: 10 }

/** The county's own offices, and those of its towns, each with its people. */
export function handlerTree(world: World) {
  const { offices, areas } = world.table('flowOffices', ({ offices, areas }) => ({ offices, areas }))
  const areaOf = (id: number) => areas.find(({ areaid }) => areaid === id)!
  const entry = ({ id, name, job, areaid }: Person) => ({
    id, displayName: name, job, townName: areaOf(areaid).name, userAuthType: job === '副主任' && areaOf(areaid).level > 2 ? 4 : roles[job],
    nextNodeList: null, nextAdminUserList: null,
  })
  // People hang only on the groups, and branches have null in place of people. An office without
  // people still appears, with an empty list.
  const group = ({ id, name }: Office) =>
    ({ nodeName: name, groupId: id, nextNodeList: null, nextAdminUserList: peopleOf(world).filter(({ officeId }) => officeId === id).map(entry) })
  // The level also makes the id, 902 for the county's offices and 903 for those of the towns.
  const level = (nodeName: string, at: number) =>
    ({ nodeName, groupId: 900 + at, nextNodeList: offices.filter(({ areaid }) => areaOf(areaid).level === at).map(group), nextAdminUserList: null })
  return { nodeName: '云溪县', groupId: 900, nextNodeList: [level('县级单位', 2), level('乡镇路长办', 3)], nextAdminUserList: null }
}

/** An event as the comparison of reports names its fields. */
function similar(event: FlowEvent) {
  const time = timeText(event.createTime)
  // The origin picks one set of names for the reporter: 1 gives `nickName`, 2 `reporter` with
  // `reportTime`, 3 `issueByName` with `issueTime`. Another number adds none of them.
  const origin = Number(event.flowType)
  return {
    id: event.id, mapAxis: event.mapAxis, regionName: event.areaName, roadName: event.rdPathName, roadType: gradeOf(event.rdPathCode).name, roadCode: event.rdPathCode,
    location: event.positionStr, locationDesc: `${event.subName} ${event.faultFile}`, eventTypeName: event.eventName,
    sceneImage: event.imagePath.replaceAll(';', ','), sceneVideo: event.videoPath, sceneDesc: event.describeStr,
    stateType: origin, createByName: event.createUserName, createTime: time,
    ...[{ nickName: event.createUserName }, { reporter: event.createUserName, reportTime: time }, { issueByName: event.createUserName, issueTime: time }][origin - 1],
  }
}

export default {
  // Water work orders come by the same path, asked for with a `flowStatus`.
  'road-event/commonFlow/getCommonFlowList': call => call.input.flowStatus ? workOrderPage(call) : page(work(call).map(row), call.input),
  'road-event/commonFlow/getCommonFlowCount': call => ok(byKind(work(call))),
  'road-event/commonFlow/getCommonWebFlowList': call => page(records(call).map(row), call.input),
  'road-event/commonFlow/getCommonWebFlowCount': call => ok({ ...byKind(records(call)), dbCount: records(call, 2).length, ybCount: records(call, 1).length }),

  'road-event/commonFlow/getCommonFlowTypeCount': ({ world, input, user: { loginData: { userId } } }) => {
    // A query without `flowTypes` counts nothing, unlike the lists, where a missing filter keeps
    // everything.
    const events = flowEventsOf(world).filter(event => (input.flowTypes ?? []).includes(Number(event.flowType)))
    return ok({ dbCount: events.filter(event => waitsFor(event, userId)).length, ybCount: events.filter(event => handledBy(event, userId)).length })
  },

  'road-event/commonFlow/getFlowDetail': (call) => {
    const event = eventOf(call.world, call.input.id)
    return event ? ok({ ...row(event), detailList: event.detailList, buttonList: buttonsOf(event, call) }) : fail(500, '事件不存在')
  },

  'road-event/commonFlow/getNodeList': ({ world }) => ok(handlerTree(world)),

  'road-event/commonFlow/getReport': action('0004', (event, { world, input, user }) => {
    // The older dispatch page names the group as `toUserId`, and the person in a list.
    const to = findPerson(world, input.userList?.[0]?.treeId ?? input.toUserId)
    // Checked before the uploads are kept, so a refused hand-on stores no photos.
    if (!to) return fail(500, '请选择事件处理人')
    if (to.id === user.loginData.userId) return fail(500, '不能报送给自己')
    // Photos sent as bare strings are wrapped into the object form; a null or missing list becomes
    // undefined.
    const photos = input.imagePathFileList?.map((photo: string | object) => typeof photo === 'string' ? { fileName: 'photo.jpg', base64Code: photo } : photo)
    takeStep(event, actorOf(user), '报送', to, { opinion: input.opinion, fileUrls: keepUploads(world, photos) })
    return ok()
  }),

  // Feedback goes to whoever handed the event to the user. A public report that nobody handed on stays where it is.
  'road-event/commonFlow/getFeedback': action('0003', (event, { world, input: { suggest, emergency, remark, imagePathFileList }, user }) => {
    // The same person can have received the event more than once, and the latest hand-on counts.
    // If A hands it to B, B's feedback goes back to A.
    const handed = event.detailList.filter(step => step.handleStatus === '报送' && step.toUserId === user.loginData.userId).at(-1)
    const back = handed && { id: handed.fromUserId!, name: handed.fromUserName }
    takeStep(event, actorOf(user), '处理反馈', back, { opinion: suggest, suggest, emergency, remark, fileUrls: keepUploads(world, imagePathFileList) })
    return ok(null, '反馈成功')
  }),

  'road-event/commonFlow/getArchive': action('0005', (event, { world, input, user }) => {
    const media = { fileUrls: keepUploads(world, input.imagePathFileList), videoPath: keepUploads(world, input.videoPathFileList) }
    takeStep(event, actorOf(user), '归档', undefined, { suggest: input.suggest, ...media })
    // Both are needed: `solve` removes the buttons and moves the event to the finished records,
    // and the null handler takes it off the user's list of work to do.
    Object.assign(event, { solve: 1, handlerId: null })
    return ok(null, '归档成功')
  }),

  'road-event/commonFlow/getWithdraw': action('0002', (event) => {
    // The hand-on is removed from the history and its sender becomes the handler again. The button
    // guarantees that the last step exists, is a hand-on and came from the caller.
    event.handlerId = event.detailList.pop()!.fromUserId
    return ok(null, '撤回成功')
  }),

  'event/flowReportEventSimilar/mapAxisEventList': ({ world, input }) => ok(flowEventsOf(world)
    .filter(event => event.solve !== 1 && event.id !== Number(input.eventId) && metres(readPoint(event.mapAxis), readPoint(input.mapAxis)) <= 200)
    .map(similar)),
} satisfies Feature
