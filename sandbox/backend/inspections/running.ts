/*
 * Keeps two kinds of unfinished inspection by user and turns them into stored records. Uploads
 * collect positions on one route until save computes passages, distance and track from them, or a
 * cancel drops them. Several routes are only registered with a start time, and saveSeveral shares
 * the elapsed time among their sections. Both saves put the record first and then clear the user's
 * entry.
 */
import { fail, ok, put, type Call, type Feature } from '../feature.ts'
import { readPoint } from '../lines.ts'
import { sectionsOf, sectionsOfUser } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { inspectionsOf } from './history.ts'
import { creditedPassage, lengthOf, passagesAlong, trackOf, type Fix } from './passages.ts'
import { inspectionOn } from './records.ts'

/**
 * The fixes stay sorted by time, and there is at least one once upload has stored the object; save
 * relies on both.
 */
interface Running { rdPathCode: string; detailType: number | null; fixes: Fix[]; eventIds: number[] }

/** By user: the one inspection that sends its positions, and the one over several routes that sends none. */
export const runningOf = (world: World) => world.table('runningInspections', () => new Map<number, Running>())
const registeredOf = (world: World) => world.table('registeredInspections', () => new Map<number, { codeList: string[]; since: number }>())

const userOf = ({ user }: Call): number => user.loginData.userId
const inspector = (call: Call) => ({ adminUserId: userOf(call), displayName: call.user.loginData.displayName })
/**
 * Converting before the Set makes '7' and 7 one id.
 */
const idsIn = (ids: unknown[] | null | undefined) => [...new Set((ids ?? []).map(Number))]
const sectionsOn = (world: World, code: string) => sectionsOf(world).filter(({ rdPathCode }) => rdPathCode === code)

function upload(call: Call) {
  const { rdPathCode, detailType = null, position, timeStr, reportEventIds } = call.input
  const point = readPoint(position)
  // An empty, unreadable or zero coordinate is refused, since NaN and 0 are both falsy.
  if (!point[0] || !point[1]) return fail(400, '位置不能为空')
  if (!sectionsOn(call.world, rdPathCode).length) return fail(400, '路线不存在')
  const all = runningOf(call.world)
  const before = all.get(userOf(call))
  // A start on another route takes the place of what was running.
  const running: Running = before && before.rdPathCode === rdPathCode ? before : { rdPathCode, detailType, fixes: [], eventIds: [] }
  all.set(userOf(call), running)
  // timeStr counts seconds, and Date.now() fills in for a missing or unreadable one. Sorting puts
  // a late position in its place, so the first and last fixes remain start and end.
  running.fixes = [...running.fixes, { point, time: Number(timeStr) * 1000 || Date.now() }].sort((a, b) => a.time - b.time)
  running.eventIds = idsIn([...running.eventIds, ...reportEventIds ?? []])
  return ok(Math.round(lengthOf(running.fixes)))
}

function save(call: Call) {
  const running = runningOf(call.world).get(userOf(call))
  if (!running) return fail(400, '没有正在进行的巡查')
  const { rdPathCode, detailType, fixes, eventIds } = running
  const sections = sectionsOn(call.world, rdPathCode)
  put(inspectionsOf(call.world), inspectionOn(sections, {
    ...inspector(call), detailType, eventIds, startTime: fixes[0].time, endTime: fixes.at(-1)!.time,
    passages: passagesAlong(sections, fixes), distance: Math.round(lengthOf(fixes)), mapAxis: trackOf(fixes),
  }))
  runningOf(call.world).delete(userOf(call))
  return ok()
}

function saveSeveral(call: Call) {
  const { world, user, input } = call
  // Only the user's own sections can be credited, in the order of codeList.
  const own = sectionsOfUser(world, userOf(call), user.loginData)
  const sections = ((input.codeList ?? []) as string[]).flatMap(code => own.filter(({ rdPathCode }) => rdPathCode === code))
  if (!sections.length) return fail(400, '请选择巡查路线')
  const endTime = Date.now()
  const startTime = registeredOf(world).get(userOf(call))?.since ?? endTime
  // With 3 sections over 100 seconds each gets 33, and they start 0, 33 and 66 seconds in; the
  // spare second goes to none. Without a registration start and end coincide and each is 0.
  const each = Math.floor((endTime - startTime) / sections.length / 1000)
  put(inspectionsOf(world), inspectionOn(sections, {
    ...inspector(call), detailType: null, eventIds: idsIn(input.reportEventIds), startTime, endTime,
    passages: sections.map((section, i) => creditedPassage(section, startTime + i * each * 1000, each)),
  }))
  registeredOf(world).delete(userOf(call))
  return ok()
}

export default {
  'road/inspect/inspectH5Cache': upload,
  'road/inspect/saveInspectH5': save,
  'road/inspect/cancelInspectH5': (call) => {
    runningOf(call.world).delete(userOf(call))
    return ok()
  },
  'road/inspect/getInspectComplate': (call) => {
    const running = runningOf(call.world).get(userOf(call))
    if (!running) return ok()
    const { rdPathCode, detailType } = running
    // The first section is there because upload refuses a route without sections.
    return ok({ rdPathCode, detailType, rdRoadName: sectionsOn(call.world, rdPathCode)[0].rdPathName })
  },

  'inspectInfo/getInspectCache': call => ok({ codeList: registeredOf(call.world).get(userOf(call))?.codeList ?? [] }),
  'inspectInfo/insertInspectCache': (call) => {
    if (!call.input.codeList?.length) return fail(400, '请选择巡查路线')
    // Registering again replaces the list and restarts the clock.
    registeredOf(call.world).set(userOf(call), { codeList: call.input.codeList, since: Date.now() })
    return ok()
  },
  'inspectInfo/deleteInspectCache': (call) => {
    registeredOf(call.world).delete(userOf(call))
    return ok()
  },
  'inspectInfo/saveInspect': saveSeveral,
} satisfies Feature
