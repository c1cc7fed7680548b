/*
 * Takes in patrols and gives them back as lists and details. submit turns the body into a road
 * patrol or a structure check and puts it into the table of patrolsOf, which list and detail read
 * as well. Records keep section ids; the sections themselves are looked up again for each row.
 */
import { between, readTime, timeText } from '../clock.ts'
import { flowEventsOf } from '../events/commonFlowRecords.ts'
import { fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { passagesAlong } from '../inspections/passages.ts'
import { shiftAt } from '../inspections/records.ts'
import { axis, readPoint } from '../lines.ts'
import { sectionsIn, sectionsOf, sectionsOfUser } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { patrolsOf } from './history.ts'
import { childRow, isRoadPatrol, patrolRow, ROAD, type Patrol, type RoadPatrol, type StructureCheck } from './records.ts'
import { checkItemsOf, structuresOf } from './structures.ts'

const SHORTEST = 20

/**
 * Keeps the order of the ids, on which the detail relies, and expects each id to be known.
 */
const sectionsWith = (world: World, ids: number[]) => ids.map(id => sectionsOf(world).find(section => section.id === id)!)
const rowOf = (world: World, patrol: Patrol) => patrolRow(patrol, sectionsWith(world, patrol.sectionIds))
/**
 * Milliseconds pass as they are; what Number turns into NaN or 0 is left to readTime, and callers
 * supply a default with ??.
 */
const timeOf = (value: unknown) => Number(value) || readTime(value)

const sender = ({ user: { loginData } }: Call) =>
  ({ adminUserId: loginData.userId, userName: loginData.displayName, intellDictIds: loginData.intellDictIds || '5' })

/** A track carries no times: its points are spread evenly over the duration. */
function roadPatrol(call: Call): Omit<RoadPatrol, 'id'> {
  const { world, body, user: { loginData } } = call
  const duration = Number(body.duration) || 0
  const endTime = timeOf(body.endTime) ?? Date.now()
  // Worked out after endTime, because a missing start is counted back from it: a duration of 600
  // puts it ten minutes earlier.
  const startTime = timeOf(body.startTime) ?? endTime - duration * 1000
  // Points with a coordinate that is 0 or unreadable are dropped before the times are spread.
  const points = String(body.mapAxis ?? '').split(';').map(readPoint).filter(([x, y]) => x && y)
  // Four points over 600 seconds get 0, 200, 400 and 600 seconds after the start. Without Math.max
  // a single point would divide 0 by 0 and get NaN as its time.
  const fixes = points.map((point, i) => ({ point, time: startTime + duration * 1000 * i / Math.max(1, points.length - 1) }))
  const passages = passagesAlong(sectionsOfUser(world, loginData.userId, loginData), fixes)
  return {
    ...sender(call), inspectType: ROAD, detailType: shiftAt(startTime), startTime, endTime, duration, distance: Number(body.distance),
    mapAxis: body.mapAxis ?? '', eventIds: body.eventIds ?? '', passages, sectionIds: passages.map(({ sectionId }) => sectionId),
  }
}

/** The server's own clock says to which shift and period a check belongs. */
function structureCheck(call: Call): Omit<StructureCheck, 'id'> | undefined {
  const { world, body: { inspectType, code, address, longitude, latitude, checkItems = [], files, startTime, endTime } } = call
  const structure = structuresOf(world, inspectType).find(known => known.code === code)
  const now = Date.now()
  // Shifts the sent times so that the check ends now and keeps its length: 10:00 to 10:08,
  // received at 10:30, is stored as 10:22 to 10:30. An unknown code gives undefined, which submit
  // answers with a failure.
  return structure && {
    ...sender(call), inspectType, detailType: shiftAt(now), startTime: now - (timeOf(endTime) ?? now) + (timeOf(startTime) ?? now), endTime: now,
    name: structure.name, code, mapAxis: axis(structure.point), sectionIds: [structure.sectionId],
    address, longitude, latitude, checkItems, photoUrls: keepUploads(world, files),
  }
}

function matching({ world, input }: Call) {
  const inArea = input.paramAreaid && new Set(sectionsIn(world, input.paramAreaid).map(({ id }) => id))
  const kinds: string[] | undefined = input.intellDictIdList?.map(String)
  const found = patrolsOf(world)
    .filter(({ inspectType }) => inspectType === Number(input.inspectType ?? ROAD))
    .filter(({ detailType }) => !input.detailType || detailType === Number(input.detailType))
    .filter(({ adminUserId }) => !input.adminUserId || adminUserId === Number(input.adminUserId))
    .filter(({ sectionIds }) => !inArea || sectionIds.some(id => inArea.has(id)))
    .filter(({ intellDictIds }) => !kinds?.length || kinds.includes(intellDictIds))
    .filter(({ startTime }) => between(startTime, input.startTime, input.endTime))
  // For roads an empty keyword is tested first, since a patrol that passed no section has nothing
  // to search and would otherwise be missing from a list without a keyword.
  return found.filter(patrol => isRoadPatrol(patrol)
    ? !input.keyword || having(sectionsWith(world, patrol.sectionIds), input.keyword, 'rdPathName', 'code').length
    : having([patrol], input.keyword, 'name', 'code').length)
}

export default {
  'road-inspect/patrol/judgeDetailType': () => ok(shiftAt(Date.now())),
  'road-inspect/patrol/dict/list': ({ input }) => ok({ list: checkItemsOf(input.inspectType) }),
  'road-inspect/patrol/list': call => page(matching(call).map(patrol => rowOf(call.world, patrol)), call.input),

  'road-inspect/patrol': ({ world, input }) => {
    const patrol = patrolsOf(world).find(({ id }) => id === Number(input.id))
    if (!patrol) return fail(404, '巡查记录不存在')
    const row = rowOf(world, patrol)
    if (!isRoadPatrol(patrol)) return ok({ ...row, children: [row] })
    const sections = sectionsWith(world, patrol.sectionIds)
    // Passage i belongs to section i, so sectionIds and passages must keep the same length and
    // order.
    return ok({ ...row, mapAxis: patrol.mapAxis, children: patrol.passages.map((passage, i) => childRow(patrol, passage, sections[i])) })
  },

  // Equal patrols are never merged: one that is sent twice makes two records.
  'road-inspect/patrol/submit': (call) => {
    const onRoad = Number(call.body?.inspectType ?? ROAD) === ROAD
    // Negated so that a missing distance, NaN here, is refused too; 19.9 fails and 20 passes.
    if (onRoad && !(Number(call.body?.distance) >= SHORTEST)) return fail(500, `巡查里程不足${SHORTEST}米，无法提交`)
    const patrol = onRoad ? roadPatrol(call) : structureCheck(call)
    return patrol ? ok(put<Patrol>(patrolsOf(call.world), patrol).id, '提交成功') : fail(500, '巡查对象不存在')
  },

  'road-event/oneWay/Feign/getInspectCommonFlowList': ({ world, input }) => ok(flowEventsOf(world)
    .filter(({ id }) => input.ids?.includes(id))
    .map(({ areaIds, handlerId, ...event }) => ({ ...event, createTime: timeText(event.createTime) }))),
} satisfies Feature
