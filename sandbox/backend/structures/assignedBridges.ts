import { between, readTime } from '../clock.ts'
import { having, ok, type Call, type Feature } from '../feature.ts'
import { periodsOf, ruleOf } from '../inspections/periods.ts'
import { assignedStructures } from '../patrols/structures.ts'
import { bridgesOf } from './archives.ts'
import { examinesAt, OFTEN } from './examineRecords.ts'
import { visitsAt } from './visitRecords.ts'

export function ownBridges({ world, input, user }: Call) {
  const own = new Set(assignedStructures(world, 4, input.userId, user.loginData).map(({ id }) => id))
  return bridgesOf(world).filter(({ id }) => own.has(id))
}

const isOften = ({ input }: Call) => Number(input.detailType) === OFTEN

/** A bridge's records of the kind that is asked for. */
const recordsAt = (call: Call, code: string): { createTime: number | string }[] =>
  isOften(call) ? examinesAt(call.world, code) : visitsAt(call.world, code, call.input.detailType)
const timeOf = ({ createTime }: { createTime: number | string }) => typeof createTime === 'number' ? createTime : readTime(createTime)!

/** The user's bridges, each with its present period. A bridge is done when anybody has patrolled it in that period. */
function assignedBridges(call: Call) {
  return ownBridges(call).map((bridge) => {
    const { start, end } = periodsOf(call.world, bridge.code).at(-1)!
    const isDone = recordsAt(call, bridge.code).some(record => timeOf(record) >= start)
    return { ...bridge, hadInspect: isDone ? 1 : 2, timeTypeName: ruleOf(bridge.code).timeTypeName, endTime: end }
  })
}

export const pileText = (pile: number) => `K${pile.toFixed(3).replace('.', '+')}`

export default {
  'road-inspect/road/assign/bridge/getBaseList': (call) => {
    const { keyWord, hadInspect } = call.input
    return ok(having(assignedBridges(call), keyWord, 'name', 'code').filter(bridge => !hadInspect || bridge.hadInspect === Number(hadInspect)))
  },
  'road-inspect/assign/getUserBridgeInspect': (call) => {
    const rows = assignedBridges(call).map(({ name, code, centerPile, isDanger, townName, timeTypeName, hadInspect }) => ({
      name, code, isDanger, townName, centerPileStr: pileText(centerPile), inspectTime: timeTypeName,
      complateStatus: hadInspect === 1 ? 1 : 0, detailType: call.input.detailType,
    }))
    const done = rows.filter(({ complateStatus }) => complateStatus).length
    return ok({
      assignBridgeCount: rows.length, alreadyInspect: done, unInspect: rows.length - done, completeRate: `${done}/${rows.length}`,
      bridgeInspectInfoVOList: rows,
    })
  },
  'road-inspect/assign/getBridgeInspectDetail': (call) => {
    const { objectCode, startTime, endTime } = call.input
    const records = recordsAt(call, objectCode).filter(record => between(timeOf(record), startTime, endTime))
    return ok(isOften(call) ? { bridgeRecordDetailVOList: records } : records)
  },
} satisfies Feature
