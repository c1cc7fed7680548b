/*
 * Keeps the records of vehicle checks and answers their list and totals. Saving and deleting run
 * through the handlers of `register`, while the rest starts from `of`, which limits the records to
 * an area. Whether a vehicle is in its register is looked up by plate at each request and not
 * stored on the check.
 */
import { timeText } from '../clock.ts'
import { having, ok, page, type Feature } from '../feature.ts'
import type { World } from '../world.ts'
import { countOf, isWithinRights, register, type Entry } from './register.ts'
import { checksOf, minibusesOf, tricyclesOf } from './seeds.ts'
import { known } from './vehicles.ts'

const { shown, of, writes } = register({
  rows: checksOf,
  fields: [
    'inspectType', 'plateNum', 'risk', 'isExce', 'exceType', 'exceRemark', 'inspectNum', 'driverName', 'driverPhone', 'passenger', 'carryNum',
    'location', 'mapAxis',
  ],
  required: { plateNum: '车牌号', risk: '风险研判' },
  mayChange: isWithinRights,
  // `shown` spreads this last, so the text replaces the milliseconds in `createTime`.
  view: entry => ({ createTime: timeText(entry.createdAt) }),
})

/** 1 where the checked vehicle is in its register, else 2. */
const libraryOf = (world: World, check: Entry) => known((check.inspectType === 1 ? tricyclesOf : minibusesOf)(world), check.plateNum).length ? 1 : 2

export default {
  ...writes('inspect'),
  'road-pool/da/inspect/getPage'(call) {
    const { paramAreaid, keyWord, inspectType, library } = call.input
    // No `library`, or 0, lets both kinds through; 1 and 2 must match what `libraryOf` finds.
    const found = having(of(call, paramAreaid), keyWord, 'plateNum', 'driverName')
      .filter(check => check.inspectType === inspectType && (!library || libraryOf(call.world, check) === library))
    return page(found.map(check => shown(check, call)), call.input)
  },
  'road-pool/da/inspect/getTotal'(call) {
    // Type 2 alone is counted: the checks whose plates are looked up among the minibuses.
    const checks = of(call, call.query.paramAreaid).filter(check => check.inspectType === 2)
    const inLibrary = countOf(checks, check => libraryOf(call.world, check) === 1)
    return ok({ inLibrary, noLibrary: checks.length - inLibrary })
  },
} satisfies Feature
