/*
 * Keeps the income and expenses of road upkeep, and answers their lists, totals and additions. A
 * seeded table holds the records; lists and statistics read it through found, which narrows it by
 * area, user, type, time and type name. Amounts stay decimal strings in the records and become
 * Decimal values just for adding up, so no cents are lost to floating point.
 */
import { Decimal } from 'decimal.js'
import { areasOf, areaWithin } from '../areas/areas.ts'
import { between, DAY, HOUR, startOfDay } from '../clock.ts'
import { fail, ok, page, put, type Call, type Feature } from '../feature.ts'
import { loginDataOf } from '../people/accounts.ts'
import { peopleOf } from '../people/people.ts'
import { fits } from '../roadChiefs/common.ts'
import type { World } from '../world.ts'

interface Fund {
  id: number; type: number; typeCode: string; handler: string; childUnit?: string; paymentUnit: string; fund: string
  tradingTime: number; tradingProject: string; remark: string; userId: number; areaid: number
}

const INCOME = 1
const EXPENSE = 2
const types = [
  ...['省级补助', '县级财政', '乡镇自筹', '保险理赔'].map((name, i) => ({ code: `SR0${i + 1}`, name, type: INCOME })),
  ...['日常养护', '小修工程', '水毁抢修', '人员工资', '材料采购'].map((name, i) => ({ code: `ZC0${i + 1}`, name, type: EXPENSE })),
]
const typeOf = (code: unknown) => types.find(type => type.code === code)

/**
 * The newest row comes first with the highest id. Row n = 1 has id 59, type index 4 (ZC01), the
 * amount 2233.50 and a time four days ago at 10:07.
 */
function seeds(world: World): Fund[] {
  const towns = areasOf(world).filter(({ level, pAreaid }) => level === 3 && pAreaid === 990123)
  const [office, patroller] = ['county-1', 'county-3'].map((account) => {
    const { userId, displayName, areaid } = loginDataOf(account, world, '')!
    return { id: userId, name: displayName, areaid }
  })
  return Array.from({ length: 60 }, (_, n) => {
    const town = towns[n % towns.length]
    // Of five rows two go to the office and one to the patroller. The other two go to the first
    // person found in the town, or to the office if there is none.
    const keeper = n % 5 < 2 ? office : n % 5 === 2 ? patroller : peopleOf(world).find(({ areaid }) => areaid === town.areaid) ?? office
    // Steps of 4 through nine types reach each of them before repeating, as 4 and 9 have no common
    // factor.
    const { code, name, type } = types[n * 4 % types.length]
    const yuan = type === INCOME ? 20_000 + n * 7 % 13 * 5_000 : 860 + n * 1_373 % 19_000
    return {
      id: 60 - n, type, typeCode: code, handler: keeper.name, userId: keeper.id, areaid: keeper.areaid,
      ...type === EXPENSE && { childUnit: town.name },
      paymentUnit: type === INCOME ? '云溪县财政局' : '云溪县公路养护中心', fund: `${yuan}${['', '.50', '.35'][n % 3]}`,
      tradingTime: startOfDay() - (n * 3 + 1) * DAY + (9 + n % 8) * HOUR + n * 7 % 60 * 60_000,
      tradingProject: n % 4 === 3 ? '' : `${town.name}农村公路${name}`, remark: n % 2 ? '' : '已附发票和审批单。',
    }
  })
}
const fundsOf = (world: World) => world.table('funds', () => seeds(world))

/** Rows and totals stand on this one filter. */
function found({ world, input, user }: Call, onlySelf: boolean) {
  const within = areaWithin(world, input.areaid || user.loginData.areaid)
  // An empty word is part of every name, so it filters nothing out.
  const word = String(input.keyWord ?? '').trim()
  // The filters make a new array, so sorting leaves the stored table in its own order.
  return fundsOf(world)
    .filter(fund => within.has(fund.areaid) && (!onlySelf || fund.userId === user.loginData.userId))
    .filter(fund => fits(input.type, fund.type) && between(fund.tradingTime, input.startTime, input.endTime))
    .filter(fund => typeOf(fund.typeCode)!.name.includes(word))
    .sort((a, b) => b.tradingTime - a.tradingTime || b.id - a.id)
}

// Amounts have up to twenty digits, and their sum more.
const Yuan = Decimal.clone({ precision: 40 })
/**
 * Starting from a Yuan value keeps its precision through each plus. Without matching rows the
 * answer is 0.00.
 */
const total = (funds: Fund[], kind: number) =>
  funds.filter(({ type }) => type === kind).reduce((sum, { fund }) => sum.plus(fund), new Yuan(0)).toFixed(2)

export default {
  'road/fund/getTypeList': () => ok(types),
  'road/fund/getUserRecord': call => page(found(call, true), call.input),
  'road/fund/getRecordPage': call => page(found(call, false), call.input),
  'road/fund/getStatistics': (call) => {
    const funds = found(call, !!call.input.onlySelf)
    return ok({ incomeFunds: total(funds, INCOME), expenditureFunds: total(funds, EXPENSE) })
  },
  'road/fund/add': ({ world, body, user: { loginData } }) => {
    // A code belongs to one direction: ZC01 sent with type 1 is refused.
    if (typeOf(body.typeCode)?.type !== body.type) return fail(400, '收支类型不存在')
    // Takes 12, 12.5 and 12.50, but no sign, no third decimal and no empty text.
    if (!/^\d+(\.\d{1,2})?$/.test(body.fund)) return fail(400, '金额格式不正确')
    // These fields come after the body, so an id, user or area sent along is overridden.
    put(fundsOf(world), { ...body, id: undefined, userId: loginData.userId, areaid: loginData.areaid })
    return ok()
  },
} satisfies Feature
