/*
 * Turns a submitted report into an event of the common flow and records how events pass between
 * people. A new event starts with its reporter as handler and no steps; when the report names a
 * known recipient, the first handover follows at once. A handover writes both the history and the
 * handler, so the two stay in step.
 */
import { timeText } from '../clock.ts'
import { keepUploads } from '../files/files.ts'
import { peopleOf } from '../people/people.ts'
import { put } from '../feature.ts'
import { axis, readPoint } from '../lines.ts'
import { nearestSection, sectionsOf } from '../roads/sections.ts'
import type { User, World } from '../world.ts'
import { seedEvents } from './commonFlowSeeds.ts'
import { eventAt, objectsOf, type Actor, type FlowEvent, type Step } from './commonFlowShapes.ts'
import { eventTypes } from './eventTypes.ts'

/** The events of the common flow, the newest first. */
export const flowEventsOf = (world: World) => world.table('flowEvents', county => seedEvents(world, county))

export const actorOf = ({ loginData }: User): Actor => ({ id: loginData.userId, name: loginData.displayName })
/**
 * Ids from a request may be strings, so '101' finds person 101; a missing id becomes NaN, which
 * equals nothing, and gives undefined.
 */
export const findPerson = (world: World, id: unknown) => peopleOf(world).find(person => person.id === Number(id))

/** Adds a step to the history. With `to` the event goes to that person. */
export function takeStep(event: FlowEvent, from: Actor, handleStatus: string, to: Actor | undefined, more: Partial<Step> = {}) {
  // `more` is spread last, so it can override the defaults as well as add fields.
  event.detailList.push({
    fromUserId: from.id, fromUserName: from.name, toUserId: to?.id ?? null, toUserName: to?.name ?? '', handleStatus, createTime: timeText(Date.now()), ...more,
  })
  // Without `to` the step gets a null recipient, but handlerId keeps its value.
  if (to) event.handlerId = to.id
}

/** The names from below the root down to a type of the kind's tree. */
function typePath(kind: number, id: unknown) {
  type Node = ReturnType<typeof eventTypes>
  // Searches depth first. A match yields an empty array, which is truthy, and each level puts its
  // own name in front: for kind 1, id 10883604 gives 路面病害-坑槽.
  const below = (node: Node): string[] | undefined => {
    for (const child of node.child ?? []) {
      const rest = child.id === Number(id) ? [] : below(child)
      if (rest) return [child.name, ...rest]
    }
  }
  return below(eventTypes('108836', kind))?.join('-')
}

/** Makes an event of a report's body, in its handler's to-do list. One that names no object counts to the area of its place. */
export function addFlowEvent(world: World, reporter: User, report: Record<string, any>): FlowEvent {
  const kind = Number(report.stateTypeInt) || 1
  const object = world.table('flowObjects', objectsOf)[kind]?.find(({ code }) => code === report.subCode)
  const point = readPoint(report.mapAxis)
  const sections = sectionsOf(world)
  // The object's own section wins over the map position, which is used only when no object of this
  // kind has the code.
  const section = sections.find(({ id }) => id === object?.sectionId) ?? nearestSection(sections, point)!.section
  const events = flowEventsOf(world)
  // The newest event need not have the highest id: seeded ones start at 60, while the earlier ones
  // run up to 96. The table must not be empty, as Math.max would then give -Infinity.
  const id = Math.max(...events.map(event => event.id)) + 1
  const event = put(events, {
    ...eventAt(id, Date.now(), kind, section),
    flowType: Number(report.flowType), taskId: report.taskId ?? null,
    subCode: report.subCode ?? '', subName: report.subName ?? '', rdPathCode: report.rdPathCode ?? '', rdPathName: report.rdPathName ?? '',
    eventName: report.eventTypes?.map((type: { eventTypeName: string }) => type.eventTypeName).join('、') ?? typePath(kind, report.eventTypeId) ?? '',
    eventSign: Number(report.eventSign) || 2, describeStr: report.describeStr ?? '', faultFile: report.faultFile ?? '',
    positionStr: report.positionStr ?? '', mapAxis: report.mapAxis ?? '', annualMapAxis: object ? axis(object.point) : '',
    reserve1: report.townName || section.townName, termTime: report.cleanTime ? Date.parse(`${report.cleanTime}T12:00:00+08:00`) : 0,
    imagePath: keepUploads(world, report.imagePathFileList), videoPath: keepUploads(world, report.videoPathFileList),
    voicePath: keepUploads(world, report.voicePathFileList),
    createUserId: reporter.loginData.userId, createUserName: reporter.loginData.displayName, handlerId: reporter.loginData.userId,
  })
  const handler = findPerson(world, report.toUserId)
  if (handler) takeStep(event, actorOf(reporter), '报送', handler, { opinion: event.describeStr })
  return event
}
