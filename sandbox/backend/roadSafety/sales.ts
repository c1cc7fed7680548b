/*
 * Keeps tricycle sales, which stay open to change until they are marked as sold. `isSales` is a
 * form field like the others, so an ordinary add or update closes a record; from then on
 * `mayChange` refuses update and delete alike, even to whoever made it. List and totals split the
 * records by the same field.
 */
import { having, ok, page, type Call, type Feature } from '../feature.ts'
import { countOf, flag, isWithinRights, numbered, register, type Entry } from './register.ts'
import { salesOf } from './seeds.ts'

export const isSold = (sale: Entry) => sale.isSales === 1
const mayChange = (sale: Entry, call: Call) => !isSold(sale) && isWithinRights(sale, call)

const { shown, of, writes } = register({
  rows: salesOf,
  fields: ['isSales', 'modelType', 'modelCode', 'powerCode', 'driverName', 'driverId', 'address', 'phone', 'isHandle', 'plateNum', 'salesTime', 'carType'],
  required: { driverName: '车主姓名', driverId: '车主身份证' },
  slots: numbered('01', '02', '03', '04'),
  mayChange,
  view(sale, call) {
    // One flag serves all three powers, so they are granted or withheld together.
    const power = flag(mayChange(sale, call))
    return { updPower: power, delPower: power, subPower: power }
  },
})

export default {
  ...writes('sales'),
  'road-pool/da/sales/getPage'(call) {
    const { paramAreaid, keyWord, isSales } = call.input
    const found = having(of(call, paramAreaid), keyWord, 'modelType', 'modelCode', 'driverName', 'driverId').filter(sale => sale.isSales === isSales)
    return page(found.map(sale => shown(sale, call)), call.input)
  },
  'road-pool/da/sales/getTotal'(call) {
    const all = of(call, call.query.paramAreaid)
    return ok({ sales: countOf(all, isSold), unSales: countOf(all, sale => !isSold(sale)) })
  },
} satisfies Feature
