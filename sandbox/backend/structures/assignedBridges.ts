/*
 * Tells which bridges a user has to patrol and how far that is done. There are two measures: the
 * present period of each bridge, or a whole month when the request names a `yearMonth`. Both
 * summaries shape their bridges through `bridgeRow`, so the lists look the same whichever one
 * answers. The records behind them are narrowed to the patrol kind in `detailType`.
 */
import { between } from '../clock.ts'
import { having, ok, type Call, type Feature } from '../feature.ts'
import { periodsOf, ruleOf } from '../inspections/periods.ts'
import { assignedStructures } from '../patrols/structures.ts'
import { pileOfKilometres } from '../piles.ts'
import { bridgeMonth, bridgeRecords, bridgesPatrolledBy, timeOf } from '../statistics/bridgeCounts.ts'
import { bridgeFigures } from '../statistics/bridges.ts'
import { monthAsked } from '../statistics/spans.ts'
import { bridgesOf } from './archives.ts'
import { OFTEN, type Bridge } from './examineRecords.ts'

/**
 * The assignment supplies only the ids; rows and their order come from the archive. The second
 * bridge service in `bridgeChecks.ts` builds its list on this too.
 */
export function ownBridges({ world, input, user }: Call) {
  const own = new Set(assignedStructures(world, 4, input.userId, user.loginData).map(({ id }) => id))
  return bridgesOf(world).filter(({ id }) => own.has(id))
}

const isOften = ({ input }: Call) => Number(input.detailType) === OFTEN

/** A bridge's records of the kind that is asked for. */
const recordsAt = ({ world, input }: Call, code: string) => bridgeRecords(world, code, input.detailType)

/** The user's bridges, each with its present period. A bridge is done when anybody has patrolled it in that period. */
function assignedBridges(call: Call) {
  return ownBridges(call).map((bridge) => {
    // The last period is taken as the present one, so a record needs no check against its end.
    const { start, end } = periodsOf(call.world, bridge.code).at(-1)!
    const isDone = recordsAt(call, bridge.code).some(record => timeOf(record) >= start)
    return { ...bridge, hadInspect: isDone ? 1 : 2, timeTypeName: ruleOf(bridge.code).timeTypeName, endTime: end }
  })
}

/**
 * The caller passes in whether the bridge is done, since the two summaries judge it differently.
 * `complateStatus` is 1 or 0, whereas `hadInspect` is 1 or 2.
 */
const bridgeRow = ({ input }: Call, { id, name, code, centerPile, isDanger, townName }: Bridge, isDone: boolean) => ({
  id, name, code, isDanger, townName, centerPileStr: pileOfKilometres(centerPile), inspectTime: ruleOf(code).timeTypeName,
  complateStatus: Number(isDone), detailType: input.detailType,
})

function periodSummary(call: Call) {
  const rows = assignedBridges(call).map(bridge => bridgeRow(call, bridge, bridge.hadInspect === 1))
  const done = rows.filter(({ complateStatus }) => complateStatus).length
  // `completeRate` is a fraction in text, such as "3/5", not a percentage.
  return {
    assignBridgeCount: rows.length, alreadyInspect: done, unInspect: rows.length - done, completeRate: `${done}/${rows.length}`,
    bridgeInspectAreaInfoVOList: null, bridgeInspectInfoVOList: rows,
  }
}

/** For the statistics, a bridge is done when it was patrolled in every period of the month that has begun. */
function monthSummary(call: Call) {
  const { world, input } = call
  const bridges = bridgesPatrolledBy(world, input.userId)
  const rows = bridges.map((bridge) => {
    const { met, needed } = bridgeMonth(world, bridge, monthAsked(input), input.detailType)
    // Without the first condition, a bridge with nothing needed would pass as done, 0 being equal
    // to 0.
    return bridgeRow(call, bridge, needed > 0 && met === needed)
  })
  // The list comes after the spread, so it takes the place of one that `bridgeFigures` may bring
  // along.
  return { ...bridgeFigures(call, bridges), bridgeInspectInfoVOList: rows }
}

export default {
  'road-inspect/road/assign/bridge/getBaseList': (call) => {
    const { keyWord, hadInspect } = call.input
    // Without `hadInspect`, done and open bridges are both listed.
    return ok(having(assignedBridges(call), keyWord, 'name', 'code').filter(bridge => !hadInspect || bridge.hadInspect === Number(hadInspect)))
  },
  'road-inspect/assign/getUserBridgeInspect': call => ok(call.input.yearMonth ? monthSummary(call) : periodSummary(call)),
  'road-inspect/assign/getBridgeInspectDetail': (call) => {
    const { objectCode, startTime, endTime } = call.input
    const records = recordsAt(call, objectCode).filter(record => between(timeOf(record), startTime, endTime))
    // Records of the `OFTEN` kind are wrapped in an object, the others go out as a bare array, so
    // a caller has to expect either shape.
    return ok(isOften(call) ? { bridgeRecordDetailVOList: records } : records)
  },
} satisfies Feature
