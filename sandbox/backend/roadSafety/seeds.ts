/*
 * Fills the registers with made-up records. `seeded` sets what they share (id, area, maker, time)
 * and each `make` adds its own fields, varied by remainders of the index `i` so that the different
 * states turn up. Plates are derived from the id, which lets the checks name vehicles of the other
 * registers. The fields must agree with each other as they would after a real save, since the
 * registers work out states from them.
 */
import { DAY, dayText, HOUR, startOfDay, timeText } from '../clock.ts'
import { invented } from '../people/people.ts'
import type { County, World } from '../world.ts'
import type { Entry } from './register.ts'

/**
 * Wraps round at the end of the list. `turn` must not be negative nor the list empty, or the
 * result can be undefined.
 */
const pick = <T>(choices: T[], turn: number) => choices[turn % choices.length]
const photo = (kind: string, id: number, slot: string | number) => `/roadSafety/${kind}/${id}-${slot}.jpg`

interface Seed { i: number; id: number; at: number; holder: { name: string; phone: string }; village: string; point: string; clerk: string }

/** A register's records, the newest first, spread over the county's villages and made by its office and its patrollers. */
const seeded = (name: string, count: number, salt: number, make: (seed: Seed) => object) => (world: World) =>
  world.table<Entry[]>(name, ({ places, people }: County) => {
    const villages = places.filter(place => place.level === 4)
    return Array.from({ length: count }, (_, i) => {
      // The village that has accounts of its own gets some of every register.
      const village = i % 8 === 4 ? villages[0] : pick(villages, i * 7 + salt)
      // `i >> 2` moves the clerks on by one after four records: 0, 1, 2, 3, then 1, 2, 3, 0.
      // Without it, whatever depends on `i % 4` would fall to the same clerk each time.
      const clerk = pick(people.slice(0, 4), i + (i >> 2))
      const id = count - i
      // About two days lie between records, and the time of day stays between 9:00 and 17:00. At
      // `i` = 0 it is 9:00 yesterday; at `i` = 1 it is 10:07:17 three days ago, as 437,000 ms are
      // 7 min 17 s.
      const at = startOfDay() - (1 + i * 2) * DAY + (9 + i % 8) * HOUR + i * 437_000 % HOUR
      // `make` is spread last and may overrule the shared fields, as the checks do with
      // `imported`.
      return {
        id, paramAreaid: village.areaid, createUserId: clerk.id, createUserName: clerk.name, createdAt: at, imported: i % 7 === 5,
        ...make({ i, id, at, holder: invented(salt * 1000 + id), village: village.name, point: village.point.join(','), clerk: clerk.name }),
      }
    })
  })

const photos = (kind: string, id: number, slots: string[]) => Object.fromEntries(slots.map(slot => [`picUrl${slot}`, photo(kind, id, slot)]))
const ALL = ['01', '02', '03', '04']
const RISKS = ['低', '低', '中', '高']

export const vehicleNumber = (letters: string, id: number) => `${letters}${String(id).padStart(5, '0')}`

export const tricyclesOf = seeded('tricycles', 48, 1, ({ i, id, at, holder, village, clerk }) => {
  const plated = i % 4 !== 3
  // The first test wins: at `i` = 7 the name is empty although 7 is odd. `7000 + id` lies above
  // the numbers of the holders, which run from 1001 to 6028, so no driver shares a holder's
  // number.
  const driver = i % 5 === 2 ? { name: '', phone: holder.phone } : i % 2 ? invented(7000 + id) : holder
  // Photos and `mpTime` both turn on `i % 3`: only remainder 2 has all four photos, and only there
  // is a time set, as the register's `saved` would have it.
  return {
    carNo: vehicleNumber('SL', id), plateNum: plated ? `澜A${3100 + id}S` : '', permitType: plated ? i % 9 ? '本地牌照' : '外省牌照' : '无牌照',
    belongName: holder.name, belongPhone: holder.phone, driverName: driver.name, driverPhone: driver.phone, address: `${village}${id + 10}号`,
    source: pick(['店家销售', '网上购买', '转让', '无'], i), carType: pick(['三轮摩托车', '电动摩托车'], i), power: pick(['燃油', '电力'], i),
    brand: pick(['云驰', '溪畔', ''], i), carColor: pick(['绿色', '红色', '蓝色', '白色', '黑色'], i), frame: `LYX3W${880000 + id * 37}`,
    purchaseTime: dayText(at - 700 * DAY), inspectTime: plated ? dayText(at - 90 * DAY) : '', regTime: timeText(at),
    inspectUser: i % 3 ? clerk : '', mpTime: i % 3 === 2 ? timeText(at + HOUR) : null,
    status: i % 10 === 6 ? '报废' : i % 8 === 1 ? '异常' : '正常',
    ...photos('tricycle', id, pick([[], ['02', '03'], ALL], i)),
  }
})

export const minibusesOf = seeded('minibuses', 39, 2, ({ i, id, at, holder, village, clerk }) => {
  const mpType = pick(['现场摸排', '电话摸排', ''], i)
  // `i % 8 === 1` needs an odd `i` and `i % 10 === 6` an even one, so no record is both abnormal
  // and scrapped.
  const odd = i % 8 === 1
  return {
    carNo: vehicleNumber('MB', id), plateNum: `澜A${6200 + id}M`, risk: pick(RISKS, i), mpType, belongName: holder.name, address: `${village}${id + 20}号`,
    isExce: odd ? '是' : '否', exceType: odd ? '非法改装' : '', exceRemark: odd ? '后排座椅已拆除，用于载货' : '',
    enrollTime: dayText(at - 1500 * DAY), inspectTime: dayText(at - 120 * DAY), inspectUser: mpType && clerk,
    carCondition: mpType && '车况良好，灯光、制动正常，随车灭火器在有效期内', remark: i % 4 ? '' : '农忙时接送务工人员，已当面告知严禁超员',
    status: i % 10 === 6 ? '报废' : odd ? '异常' : '正常',
    ...mpType === '现场摸排' && { vinUrl: photo('minibus', id, 'vin'), carUrl: photo('minibus', id, 'inside'), ...photos('minibus', id, ALL) },
  }
})

export const checksOf = seeded('vehicleChecks', 52, 3, ({ i, id, holder, village, point }) => {
  const inspectType = i % 2 + 1
  // Two neighbouring checks, one of each type, share a `turn`. At turn 2, 3148 - 2 gives the plate
  // number of tricycle 46; at turn 1, 9100 - 1 is beyond those that the seeds hand out.
  const turn = i >> 1
  // Every other one has met a vehicle of the register.
  const plateNum = inspectType === 1 ? `澜A${(turn % 2 ? 9100 : 3148) - turn}S` : `澜A${(turn % 2 ? 9200 : 6239) - turn}M`
  const odd = turn % 4 === 3
  return {
    inspectType, plateNum, risk: pick(RISKS, turn), isExce: odd ? '是' : '否', exceType: odd ? '未年检' : '', exceRemark: odd ? '检验标志已过期' : '',
    inspectNum: 1 + id % 3, driverName: holder.name, driverPhone: holder.phone, passenger: turn % 5 === 1 ? '是' : '否', carryNum: turn % 5,
    location: `澜江省临澜市云溪县${village}村口`, mapAxis: point, imported: false,
  }
})

export const salesOf = seeded('tricycleSales', 28, 4, ({ i, id, at, holder, village }) => ({
  isSales: i % 2 + 1, modelType: pick(['YX150ZH-2', 'YX1200DZH', ''], i), modelCode: `LYX3W${910000 + id * 53}`, powerCode: `P${240000 + id * 11}`,
  driverName: holder.name, driverId: `99012319${60 + id}0${1 + id % 9}15${2000 + id}`, address: `${village}${id + 30}号`, phone: holder.phone,
  isHandle: i % 3 ? 1 : 2, plateNum: i % 3 ? `澜A${4100 + id}S` : null, salesTime: dayText(at), carType: '三轮车', ...photos('sale', id, ALL),
}))

export const personsOf = seeded('unfitDrivers', 28, 5, ({ i, id, at, holder, clerk }) => ({
  userName: holder.name, phone: holder.phone, userType: pick(['65岁老人', '失驾人员', '不宜驾车人员'], i),
  remark: i % 3 ? '' : '已上门宣传，家属承诺代为保管车辆钥匙', inspectUser: clerk, enrollTime: i % 4 ? timeText(at) : dayText(at),
  ...photos('person', id, i % 2 ? [] : ['01', '04']),
}))

const dangers = [
  ['临水路段缺少护栏，路侧落差约三米', '增设波形护栏八十米'],
  ['村道与县道交叉口视距不足，无警示标志', '清理遮挡树木，增设减速带和警示标志'],
  ['急弯陡坡路段未设凸面镜，雨天易发生刮擦', '安装凸面镜，施划震荡标线'],
  ['学校门前人行横道标线磨损', '重新施划标线，增设黄闪灯'],
]
export const dangerCode = (id: number, at: number) => `YH${dayText(at).replaceAll('-', '')}${String(id).padStart(3, '0')}`

export const dangersOf = seeded('hiddenDangers', 28, 6, ({ i, id, at, village, point }) => {
  // `i >> 1` gives each description to two records in a row, one still open and one handled.
  const [hiddenRemark, planRefor] = pick(dangers, i >> 1)
  return {
    code: dangerCode(id, at), address: `澜江省临澜市云溪县${village}村道`, mapAxis: point, inspectTime: dayText(at), hiddenRemark, planRefor,
    planInvestment: pick(['3.5', '12', '', '0.8', '6'], i), picUrl01: [1, 2, 3].slice(i % 3).map(n => photo('danger', id, n)).join(';'),
    isHandle: i % 2 ? 1 : 2,
    ...i % 2 && { handlMeasure: `已${planRefor}`, emergencyMeasure: '施工期间摆放警示锥，安排专人引导', picUrl02: photo('danger', id, 'after') },
  }
})
