/*
 * Keeps road dangers from report to repair. `isHandle` drives it all: 2 is open, 1 is put right,
 * and `toHandle` is the step from one to the other. List and totals read the same field, and once
 * it is 1 the shared update and delete refuse the record.
 */
import { between } from '../clock.ts'
import { having, ok, page, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { countOf, flag, isWithinRights, numbered, register, type Entry } from './register.ts'
import { dangerCode, dangersOf } from './seeds.ts'

const isPending = (danger: Entry) => danger.isHandle === 2
const mayChange = (danger: Entry, call: Call) => isPending(danger) && isWithinRights(danger, call)

const { shown, changing, of, writes } = register({
  rows: dangersOf,
  fields: ['address', 'mapAxis', 'inspectTime', 'hiddenRemark', 'planInvestment', 'planRefor'],
  required: { address: '详细地址', hiddenRemark: '主要隐患说明' },
  slots: numbered('01'),
  mayChange,
  view: (danger, call) => ({ isPower: flag(mayChange(danger, call)) }),
  saved(danger) {
    // The code needs the id, which a new record has only once it is stored. `??=` keeps both
    // values on later saves.
    danger.code ??= dangerCode(danger.id, danger.createdAt)
    danger.isHandle ??= 2
  },
})

export default {
  ...writes('hidden'),
  'road-pool/da/hidden/getPage'(call) {
    const { paramAreaid, keyWord, isHandle, startTime, endTime } = call.input
    const found = having(of(call, paramAreaid), keyWord, 'code')
      .filter(danger => danger.isHandle === isHandle && between(danger.createdAt, startTime, endTime))
    return page(found.map(danger => shown(danger, call)), call.input)
  },
  'road-pool/da/hidden/getTotal'(call) {
    const all = of(call, call.query.paramAreaid)
    return ok({ unHandle: countOf(all, isPending), handle: countOf(all, danger => !isPending(danger)) })
  },
  /** Whoever has put a danger right may say so: `isPower` is about editing and deleting. */
  'road-pool/da/hidden/toHandle'(call) {
    const { id, handlMeasure, emergencyMeasure, file02List } = call.body
    // `isPending` takes the place of `mayChange` here, so a second report on the same danger is
    // refused.
    return changing(id, call, (danger) => {
      Object.assign(danger, { isHandle: 1, handlMeasure, emergencyMeasure, picUrl02: keepUploads(call.world, file02List) })
      return ok()
    }, isPending)
  },
} satisfies Feature
