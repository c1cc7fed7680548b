/*
 * Keeps a register of persons and tells who has been surveyed. The state is not stored: `stateOf`
 * works it out from two photo slots at each request, and the list filter, the totals and the view
 * all rely on it. Saving other photos can therefore move a person from one state to the other.
 */
import { having, ok, page, type Feature } from '../feature.ts'
import { countOf, flag, isWithinRights, numbered, register, type Entry } from './register.ts'
import { personsOf } from './seeds.ts'

/** A person is surveyed once both photos show the visit. */
const stateOf = (person: Entry) => person.picUrl01 && person.picUrl04 ? '已摸排' : '待摸排'

const { shown, of, writes } = register({
  rows: personsOf,
  fields: ['userName', 'phone', 'userType', 'remark', 'inspectUser', 'enrollTime'],
  required: { userName: '人员姓名' },
  slots: numbered('01', '04'),
  mayChange: isWithinRights,
  view: (person, call) => ({ mpStatus: stateOf(person), isPower: flag(isWithinRights(person, call)) }),
})

export default {
  ...writes('user'),
  'road-pool/da/user/getPage'(call) {
    const { paramAreaid, belongName, mpStatus } = call.input
    // Both tests must hold, and a missing `mpStatus` matches nobody.
    const found = having(of(call, paramAreaid), belongName, 'userName').filter(person => stateOf(person) === mpStatus)
    return page(found.map(person => shown(person, call)), call.input)
  },
  'road-pool/da/user/getTotal'(call) {
    const all = of(call, call.query.paramAraid)
    const ympTotal = countOf(all, person => stateOf(person) === '已摸排')
    return ok({ ympTotal, dhmpTotal: all.length - ympTotal })
  },
} satisfies Feature
