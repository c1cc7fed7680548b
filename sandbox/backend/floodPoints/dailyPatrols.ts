/*
 * Serves the daily patrols of the flood-prone points in two views: one row for each point, telling
 * whether and how often it was patrolled, and one row for each patrol record. Both read the
 * world's table of patrols, which is seeded from the points, their keepers and their gauges, and
 * which the add, update and delete calls then change. A call first narrows by area and time, then
 * by keyword and type, and is cut into pages last.
 */
import { between, DAY, HOUR, startOfDay } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import type { World } from '../world.ts'
import { DRY, waterAt } from './gauges.ts'
import { floodPointsIn, floodPointsOf, keeperOf, storedFiles, type FloodPoint } from './points.ts'

/**
 * The order of the keys matters, as the seeds pick a status by its position here: 0 is safe, 1
 * about to flood, 2 flooded.
 */
const remarks: Record<string, string> = {
  安全水位: '水位正常，路面无积水，警示标志完好。',
  即将漫水: '上游来水增大，水面距路面约 20 厘米，已提醒过往车辆。',
  已漫水: '路面过水约 30 厘米，两端已设置警戒，禁止通行。',
}
const statuses = Object.keys(remarks)

/**
 * The patrols use other names than the points do: mapAxis becomes bridgeAxis, and townName becomes
 * belongTown.
 */
const copiedFrom = ({ bridgeName, mapAxis, subCode, townName, submersibleType }: FloodPoint) =>
  ({ bridgeName, bridgeAxis: mapAxis, subCode, belongTown: townName, submersibleType })

/** Every point has been seen on two earlier days, every fourth today, when its water stood as its gauge says. */
const patrolsOf = (world: World) => world.table('floodPatrols', () => floodPointsOf(world).flatMap((point) => {
  const today = startOfDay()
  // Point 4 was seen three days ago at 9:00 and yesterday at 9:20.
  const times = [today - 3 * DAY + (8 + point.id / 4) * HOUR, today - DAY + (8 + point.id / 3) * HOUR]
  // Takes a share of the day so far, so that the seeded visit doesn't lie in the future: at 14:00,
  // point 2 was seen at 2:00 and point 6 at 6:00.
  if (point.id % 4 === 2) times.push(Math.round(today + (Date.now() - today) * point.id / 14))
  const keeper = keeperOf(world, point)
  const [longitude, latitude] = point.mapAxis.split(',').map(Number)
  return times.map((createTime, i) => {
    // A point has at most three seeded visits, so ten ids for each leave no overlap: point 6 has
    // 60, 61 and 62.
    const id = point.id * 10 + i
    // Picks by visit: the first was safe, the second varies with the id, and the third follows the
    // gauge. Gauges count downwards, so flooded, 1, gives 3 - 1 = 2, the last status; a point
    // without monitoring counts as dry.
    const subStatus = statuses[[0, (point.id + 2) % 3, DRY - (waterAt(world, point) ?? DRY)][i]]
    return {
      id, ...copiedFrom(point), adminUserId: keeper.id, adminUserName: keeper.name, createTime, subStatus, remark: remarks[subStatus],
      localAxis: `${(longitude + 0.0009).toFixed(6)},${(latitude - 0.0005).toFixed(6)}`, localName: `云溪县${point.townName}${point.rdPathName}`,
      picUrl: `/flood/daily/${id}-1.jpg;/flood/daily/${id}-2.jpg`,
    }
  })
}))
type Patrol = ReturnType<typeof patrolsOf>[number]

/**
 * Newest first, which pointRows relies on for the last patrol. The filter has made a new array, so
 * sorting leaves the table's own order alone.
 */
const patrolsAt = (world: World, ...codes: unknown[]) =>
  patrolsOf(world).filter(({ subCode }) => codes.includes(subCode)).sort((a, b) => b.createTime - a.createTime)

/** A point counts as patrolled within the days that the call names, and else by today. */
function pointRows({ world, input }: Call) {
  const { areaid, startTime, endTime, statusType } = input
  const counts = ({ createTime }: Patrol) => startTime || endTime ? between(createTime, startTime, endTime) : createTime >= startOfDay()
  return floodPointsIn(world, areaid).map((point) => {
    const patrols = patrolsAt(world, point.subCode).filter(counts)
    // Undefined when no patrol counts. The row then has statusType 1 and no subStatus, so a search
    // for a certain water status leaves it out.
    const last = patrols.at(0)
    return {
      id: point.id, ...copiedFrom(point), townName: point.townName, statusType: last ? 2 : 1, inspectNum: patrols.length,
      subStatus: last?.subStatus, adminUserName: last?.adminUserName, inspectTime: last?.createTime,
    }
  }).filter(row => !Number(statusType) || row.statusType === Number(statusType))
}

type Filtered = Pick<Patrol, 'bridgeName' | 'subCode' | 'submersibleType'> & Partial<Pick<Patrol, 'adminUserName' | 'subStatus'>>
/**
 * A filter that the call leaves empty lets every row pass; the two keys must match exactly, unlike
 * the keyword, which is looked up in several fields.
 */
const filtered = <Row extends Filtered>(rows: Row[], { input }: Call) => having(rows, input.keyWord, 'bridgeName', 'subCode', 'adminUserName')
  .filter(row => (['submersibleType', 'subStatus'] as const).every(key => !input[key] || row[key] === input[key]))

/**
 * Shared by adding and updating: `own` brings the author and the time for a new record, but only
 * the id for a changed one. The point's details are taken from the points and not from the form,
 * which merely names the subCode.
 */
function save({ world, body }: Call, own: Partial<Patrol>) {
  const point = floodPointsOf(world).find(({ subCode }) => subCode === body.subCode)
  if (!point) return fail(400, '漫水点不存在')
  if (!statuses.includes(body.subStatus)) return fail(400, '状态不正确')
  const { subStatus, localAxis, localName, remark } = body
  put(patrolsOf(world), { ...own, ...copiedFrom(point), subStatus, localAxis, localName, remark, picUrl: storedFiles(world, body.picUrl, body.picFiles) })
  return ok()
}

const onPatrol = (answer: (patrol: Patrol, call: Call) => Answer) => (call: Call) => {
  const patrol = patrolsOf(call.world).find(({ id }) => id === Number(call.input.id))
  return patrol ? answer(patrol, call) : fail(400, '巡查记录不存在')
}

/**
 * Users of type 3 may change only the patrols under their own id; other types may change those of
 * anybody.
 */
const changing = (change: (patrol: Patrol, call: Call) => Answer) => onPatrol((patrol, call) => {
  const { userAuthType, userId } = call.user.loginData
  return userAuthType === 3 && patrol.adminUserId !== userId ? fail(400, '只能修改本人的巡查记录') : change(patrol, call)
})

const inspect = 'rca/submersible/inspect'

export default {
  [`${inspect}/getInspectPage`]: call => page(filtered(pointRows(call), call), call.input),
  [`${inspect}/getSub`]: call => ok(having(pointRows(call), call.input.keyWord, 'bridgeName', 'subCode')),
  [`${inspect}/getInspectDataPage`]: (call) => {
    const { areaid, userId, startTime, endTime } = call.input
    // Patrols carry no area id, so the area is first turned into the codes of its points.
    const rows = patrolsAt(call.world, ...floodPointsIn(call.world, areaid).map(point => point.subCode))
      .filter(row => (!userId || row.adminUserId === Number(userId)) && between(row.createTime, startTime, endTime))
    return page(filtered(rows, call), call.input)
  },
  [`${inspect}/getInspect`]: ({ world, input }) => page(patrolsAt(world, input.subCode), input),
  [`${inspect}/getInspectData`]: onPatrol(patrol => ok(patrol)),

  [`${inspect}/addInspect`]: (call) => {
    // Author and time come from the login and the clock, whatever the form may say.
    const { userId, displayName } = call.user.loginData
    return save(call, { adminUserId: userId, adminUserName: displayName, createTime: Date.now() })
  },
  [`${inspect}/updateInspect`]: changing(({ id }, call) => save(call, { id })),
  [`${inspect}/deleteInspect`]: changing(({ id }, { world }) => ok(drop(patrolsOf(world), id))),

  'rca/submersible/seem/getProject': ({ world, input }) => {
    const point = floodPointsOf(world).find(({ subCode }) => subCode === input.subCode)
    if (!point) return fail(400, '漫水点不存在')
    return ok({
      ...copiedFrom(point), rdPathCode: point.rdPathCode, rdPathName: point.rdPathName, pile: point.pileText,
      manageUnit: `${point.townName}公路管理站`, chargeName: keeperOf(world, point).name, picUrl: `/flood/points/${point.id}.jpg`,
    })
  },
} satisfies Feature
