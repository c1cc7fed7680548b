/*
 * Counts objects and patrols by area. The figures of a task combine its objects with its records,
 * while the archive counts take the objects of an area without any task. Both make their rows from
 * the areas directly below the one asked for, and each row includes everything further down.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import { fail, ok, type Call, type Feature } from '../feature.ts'
import type { Area, World } from '../world.ts'
import { prefixes, type Edition } from './editions.ts'
import { objectsIn } from './objects.ts'
import { recordsOfTask } from './patrolRecords.ts'
import { objectsOfTask, reaches, taskOf, type Task } from './taskRecords.ts'

/** All levels of an area's name, joined by "-". */
export function fullName(world: World, { name, pAreaid }: Area): string {
  // Climbs until no parent is found: C below B below A gives "A-B-C".
  const above = areasOf(world).find(area => area.areaid === pAreaid)
  return above ? `${fullName(world, above)}-${name}` : name
}

const areasBelow = (world: World, areaid: unknown) => areasOf(world).filter(area => area.pAreaid === Number(areaid))

function figuresOf(world: World, task: Task, kind: number, area: Area) {
  const within = areaWithin(world, area.areaid)
  const ids = objectsOfTask(world, task, kind).filter(object => within.has(object.areaid)).map(({ id }) => id)
  // The kind must match too, as ids repeat between kinds: a patrol of bridge 3 would otherwise
  // count for slope 3.
  const records = recordsOfTask(world, task).filter(record => record.specialType === kind && ids.includes(record.submersibleId))
  // Counts objects, not records, so one patrolled twice counts once. In `exNum` an object stays
  // counted even if its re-check found it safe.
  const objectCount = (some: typeof records) => new Set(some.map(record => record.submersibleId)).size
  const patrolled = objectCount(records)
  // One patrolled object of three gives 333 / 10, thus "33.3%"; an area without objects shows "0%"
  // and avoids a division by zero.
  return {
    areaName: fullName(world, area), slopeNum: ids.length, inspectSlopeNum: patrolled, noInspectNum: ids.length - patrolled,
    inspectRat: `${ids.length ? Math.round(patrolled / ids.length * 1000) / 10 : 0}%`,
    exNum: objectCount(records.filter(record => record.submersibleStatus !== '1')),
  }
}

/** One row for each area below that has a part in the task; a village gets its own. */
const figuresByArea = (edition: Edition) => ({ world, input }: Call) => {
  const task = taskOf(world, edition, input.taskId)
  if (!task) return fail(500, '任务不存在')
  const below = areasBelow(world, input.areaid)
  // An area takes part if a receipt lies at or above it, or somewhere within it. The second case
  // lets a county appear when only its towns have receipts.
  const takesPart = ({ areaid }: Area) => reaches(world, task, areaid) || task.receipts.some(receipt => areaWithin(world, areaid).has(receipt.areaid))
  const areas = below.length ? below : areasOf(world).filter(area => area.areaid === Number(input.areaid))
  const rows = areas.filter(takesPart).map(area => figuresOf(world, task, Number(input.zdType), area))
  // Without `isExSort` the rows keep the order of the areas.
  return ok(Number(input.isExSort) === 1 ? rows.sort((a, b) => b.exNum - a.exNum) : rows)
}

const count = ({ world, input }: Call, areaid: unknown, kind: unknown) => objectsIn(world, areaid, kind, Number(input.isKeynote) === 1).length

export default {
  [`${prefixes.key}db/taskInspect/slope/slope_getInspectPageByArea`]: figuresByArea('key'),
  [`${prefixes.slope}db/taskInspect/slope/getInspectPageByArea`]: figuresByArea('slope'),

  [`${prefixes.slope}db/taskInspect/slope/getArchiveStatistics`]: (call) => {
    // The order of the kinds has to match the three names on the left.
    const [slopeNum, bridgeNum, tunnelNum] = [1, 2, 3].map(kind => count(call, call.input.areaid, kind))
    return ok({ slopeNum, bridgeNum, tunnelNum })
  },
  /** The key structures come by the areas below alone. Of all structures the sum comes first, and the areas have their full names. */
  [`${prefixes.slope}db/taskInspect/slope/getArchiveByArea`]: (call) => {
    const { world, input } = call
    // `slopeNum` holds the count of whichever kind `zdType` asks for, also for bridges and
    // tunnels.
    const row = (areaName: string, { areaid }: Area) => ({ areaName, slopeNum: count(call, areaid, input.zdType) })
    const below = areasBelow(world, input.areaid)
    if (Number(input.isKeynote) === 1) return ok(below.map(area => row(area.name, area)))
    return ok([
      ...areasOf(world).filter(area => area.areaid === Number(input.areaid)).map(area => row(area.name, area)),
      ...below.map(area => row(fullName(world, area), area)),
    ])
  },
} satisfies Feature
