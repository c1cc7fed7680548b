import { DAY, HOUR, SEEDED_DAYS, startOfDay } from '../clock.ts'
import { classesOf, seedDiseases, type Disease } from '../diseases/diseaseRecords.ts'
import { axis } from '../lines.ts'
import { peopleOf } from '../people/people.ts'
import { pileOfMetres } from '../piles.ts'
import { lineOf, sectionsOf, type SectionRecord } from '../roads/sections.ts'
import type { World } from '../world.ts'
import type { Actor } from './commonFlowShapes.ts'
import { eventTypes } from './eventTypes.ts'

/** One step in the history of an event. Photos are paths on the file server. */
export interface OldFlowStep {
  approvalUserId: number
  approvalUserName: string
  opinionValuse: string
  toUserId: number | null
  toUserName: string
  opinion: string
  emergencyMeasure?: string
  orSuggestions?: string
  fileComplatePicture: string[]
  fileNoComplatePicture: string[]
  createTime: number
}

/** An event of the old flow. Its media are paths on the file server; its steps run from the first to the latest. */
export interface OldEvent extends ReturnType<typeof placeOn> {
  eventId: number
  eventName: string
  eventCode: string
  eventTypeId: number
  /** 108831 day, 108832 night, 108833 frequent. */
  eventTypeCode: number | null
  /** 1 patroller, 3 official account, 4 mini program, 5 the general road chief, 6 snapshot. */
  eventLevel: number
  /** 5: resolved. */
  eventState: number
  /** 1 not handled, 2 resolved, 3 to be followed up. */
  isHandle: number
  eventObjectType: number
  eventSign: number
  applyUserId: number
  applyUserName: string
  /** Whose turn it is; nobody's once it is archived. */
  handlerId: number | null
  /** The disease that it was reported for. */
  gatherId?: number
  createTime: number
  updateTime: number
  termTime: number
  faultFile: string
  perstion: string
  mapAxis: string
  title: string
  reason: string
  picture: string[]
  audio: string[]
  video: string[]
  steps: OldFlowStep[]
}

/** What an event tells of its section. */
export const placeOn = ({ id, code, rdPathCode, rdPathName, startPosition, endPosition, townId, townName }: SectionRecord) =>
  ({ sectionId: id, rdSectionCode: code, rdPathCode, rdPathName, startPosition, endPosition, areaid: townId, areaName: townName, rdSectionTown: townName })

export const stepBy = (by: Actor, opinionValuse: string, to: Actor | null, opinion: string, createTime: number): OldFlowStep => ({
  approvalUserId: by.id, approvalUserName: by.name, opinionValuse, toUserId: to?.id ?? null, toUserName: to?.name ?? '', opinion,
  fileComplatePicture: [], fileNoComplatePicture: [], createTime,
})

/** One of the types of a tree, with the names that lead to it. */
function typeOf(code: number, dice: number) {
  const branches = eventTypes(code).child!.filter(branch => branch.child?.length)
  const path = [branches[dice % branches.length]]
  for (let below = path[0].child; below?.length; below = path.at(-1)!.child) path.push(below[dice % below.length])
  return { eventName: path.map(({ name }) => name).join('-'), eventCode: path.at(-1)!.code, eventTypeId: path.at(-1)!.id }
}

const levels = [1, 1, 3, 1, 4, 1, 1, 5, 1, 6]
const shifts = [{ code: 108831, hour: 9 }, { code: 108832, hour: 20 }, { code: 108833, hour: 14 }]

/** An hour for each step; on some sections an event is rushed into the archive within minutes, or was left lying for seven weeks. */
function timeOfStep(step: number, { id }: SectionRecord, count: number, createTime: number) {
  if (count === 4 && id % 3 === 0) return createTime + step * 2 * 60_000
  return step === 3 && id % 3 === 1 && createTime < Date.now() - 50 * DAY ? createTime + 49 * DAY : createTime + step * HOUR
}

/** The first `count` steps of the usual way: from the section's patroller to the office, to the workers and back, into the archive. */
function history(world: World, section: SectionRecord, count: number, { createTime, reason, folder }: { createTime: number; reason: string; folder: string }) {
  const people = peopleOf(world)
  const reporter = people.find(({ id }) => id === section.adminUserIds[0])!
  const [office, worker] = ['副主任', '养护员'].map(wanted => people.find(({ job, areaid }) => job === wanted && areaid === section.areaid)!)
  const at = (step: number) => timeOfStep(step, section, count, createTime)
  const steps: OldFlowStep[] = [
    stepBy(reporter, '上报给', office, reason, createTime),
    stepBy(office, '派发给', worker, '请尽快到现场处理。', at(1)),
    { ...stepBy(worker, '反馈给', office, '现场已处理完毕。', at(2)), fileComplatePicture: [`${folder}/done.png`] },
    {
      ...stepBy(office, '归档', null, '已核实，同意归档。', at(3)),
      emergencyMeasure: '设置警示标志，引导车辆绕行', orSuggestions: '列入下季度养护计划', fileComplatePicture: [`${folder}/after.png`],
    },
  ].slice(0, count)
  const last = steps.at(-1)
  return {
    ...placeOn(section), perstion: `${section.areaName}${section.townName}${section.rdPathName}`,
    steps, reason, createTime, updateTime: last?.createTime ?? createTime, applyUserId: reporter.id, applyUserName: reporter.name,
    eventState: count === 4 ? 5 : 1, isHandle: count === 4 ? 2 : count > 1 ? 3 : 1, handlerId: last ? last.toUserId : office.id,
  }
}

function seed(world: World, n: number): OldEvent {
  const sections = sectionsOf(world)
  // Every second one lies on the main roads of the county's first patroller.
  const section = sections[n % 2 ? n * 7 % sections.length : 2 + n % 40]
  const shift = shifts[n % 3]
  const createTime = startOfDay() - (n + 1) * DAY + shift.hour * HOUR + n * 17 % 50 * 60_000
  const type = typeOf(shift.code, n)
  const line = lineOf(section)
  const middle = Math.round((section.startPile + section.endPile) * 500)
  const reason = `${section.rdPathName}${section.startPosition}附近发现${type.eventName.split('-')[1]}，影响通行，已设置警示标志。`
  const folder = `/oldEvent/${n}`
  // One has come from the mini program without a type, and has not entered the flow yet.
  const isRaw = n === 24
  // Those of more than seven weeks ago have all been archived.
  const steps = isRaw ? 0 : n >= 50 ? 4 : 1 + (n >> 1) % 4
  return {
    eventId: 30_001 + n, ...type, ...isRaw && { eventName: '' }, eventTypeCode: shift.code, eventLevel: levels[n % levels.length],
    ...history(world, section, steps, { createTime, reason, folder }),
    eventObjectType: n % 11 === 5 ? 2 : n % 17 === 8 ? 3 : 1, eventSign: n % 6 ? 2 : 1, termTime: n % 3 ? 0 : startOfDay(createTime) + 7 * DAY,
    faultFile: `K${Math.floor(middle / 1000)}+${middle % 1000}`, mapAxis: axis(line[line.length >> 1]),
    title: `${section.rdPathName}${type.eventName.split('-')[1]}`,
    picture: ['far', 'near'].slice(0, 1 + n % 2).map(name => `${folder}/${name}.png`),
    audio: n % 4 ? [] : [`${folder}/voice.mp3`], video: n % 5 ? [] : [`${folder}/scene.mp4`],
  }
}

/** The event of a disease that was taken on before. */
function seedFor(world: World, disease: Disease, n: number): OldEvent {
  const section = sectionsOf(world).find(({ id }) => id === disease.sectionId)!
  const { id, code, name } = eventTypes(108835).child![0]
  const reported = { createTime: disease.createTime + HOUR, reason: `病害类型为${classesOf(disease)}`, folder: `/oldEvent/disease${n}` }
  return {
    eventId: 30_501 + n, gatherId: disease.gatherId, eventName: name, eventCode: code, eventTypeId: id, eventTypeCode: 108835, eventLevel: 1,
    ...history(world, section, disease.handleStatue === 3 ? 4 : 1 + n % 3, reported),
    eventObjectType: 1, eventSign: disease.emergency ? 1 : 2, termTime: 0, faultFile: pileOfMetres(disease.pile!), mapAxis: disease.mapAxis!, title: '',
    picture: disease.findings.map(({ image }) => image), audio: [], video: [],
  }
}

/** The events of the old flow, the newest first. */
export const oldEventsOf = (world: World) => world.table('oldEvents', () => [
  ...Array.from({ length: SEEDED_DAYS }, (_, n) => seed(world, n)),
  ...seedDiseases(world).filter(({ handleStatue }) => handleStatue > 1).map((disease, n) => seedFor(world, disease, n)),
].sort((a, b) => b.createTime - a.createTime))

/** An event as lists answer it: without its media and history. */
export const oldEventRow = ({ picture, audio, video, steps, handlerId, ...row }: OldEvent) => row
