/*
 * Defines assets and their operation records and seeds the tables of squads, assets and operations
 * for a county. Everything is derived from list positions and not from chance, which matters
 * because the steps repeat each other's work: assetsIn builds the squads again, and operationsIn
 * builds the assets again. Their ids and names agree only as long as the same county gives the
 * same result. Each ledger is seeded by itself, and bothLedgers joins the two, equipment first.
 */
import { DAY, HOUR, startOfDay } from '../clock.ts'
import type { County, World } from '../world.ts'

export type Ledger = 'equipment' | 'material'
export const [UPKEEP, REPAIR, TRANSFER, SCRAP] = [1, 2, 3, 4]
/**
 * These are the stored numbers. The `appState` of a query counts differently: its 1 selects
 * REPORTED, stored as 2.
 */
export const [SAVED, REPORTED, RETURNED, APPROVED, SENT_BACK] = [1, 2, 3, 4, 5]

export interface Asset {
  id: number; ledger: Ledger; equipName: string; equipCode: string
  areaid: number; areaName: string; townId: number | null; townName: string | null
  source: string; unitName: string | null; unitId: number | null; picUrl: string; createTime: number; updateTime: number
  /** Lent by the city: nobody in the county may change it. */
  lent?: boolean
  /**
   * Other fields read as unknown, so the compiler doesn't catch a misspelt name.
   */
  [described: string]: unknown
}
export interface Operation {
  id: number; ledger: Ledger; operate: number; assetId: number; createUserName: string; picUrl: string; createTime: number; updateTime: number
  /**
   * `reState` is null for upkeep. `isWx` is null except for repairs, where it goes from 0 to 1
   * when the result is filed.
   */
  reState: number | null; isWx: number | null; backList: { createTime: number; backExplain: string }[]
  changeType?: string; caption?: string; wxPicUrl?: string; arriveUserName?: string; arriveUserId?: number
  [described: string]: unknown
}

/** Name, model and price in yuan. */
const stock: Record<Ledger, { letters: string; count: number; things: [string, string, number][] }> = {
  equipment: {
    letters: 'SB', count: 36,
    things: [
      ['轮式装载机', 'ZL30', 238000], ['小型压路机', 'YZC3', 86000], ['路面清扫车', 'QS5070', 186000], ['洒水车', 'SS5160', 162000],
      ['沥青灌缝机', 'GF100', 32000], ['背负式割草机', 'CG430', 1800], ['履带式挖掘机', 'WJ60', 265000], ['路面切割机', 'QG500', 6800],
      ['柴油发电机组', 'FD30', 24000], ['多功能沥青路面热再生综合养护车', 'YH5120', 680000], ['平板夯', 'PB90', 4200],
    ],
  },
  material: {
    letters: 'WZ', count: 32,
    things: [
      ['移动式警示灯', 'JS-2', 960], ['应急照明灯组', 'ZM-4', 5200], ['防汛抽水泵', 'CB-80', 3600], ['施工围挡', 'WD-20', 7800],
      ['太阳能导向牌', 'DX-12', 2400], ['应急帐篷', 'ZP-12', 1900], ['对讲机', 'DJ-8', 680], ['油锯', 'YJ-58', 1500], ['装配式钢便桥', 'GQ-21', 156000],
    ],
  },
}
const makers = ['云溪工程机械厂', '江岚筑路设备公司', '南渡机电制造厂']
/**
 * Wraps round at the end of the list; an empty list gives undefined in spite of the type.
 */
const nth = <T>(list: T[], n: number) => list[n % list.length]
const townsIn = ({ areas }: County) => areas.filter(area => area.level === 3)
/**
 * The hour lies between 8 and 16 and the rest stays below an hour, so the time is before 17:00 of
 * that day. For n = 10 it is 9 hours plus 770,000 ms, or 09:12:50.
 */
const daysAgo = (days: number, n: number) => startOfDay() - days * DAY + (8 + n % 9) * HOUR + n * 437_000 % HOUR

/**
 * The squads of the towns come first and in the order of the towns, which assetsIn relies on. The
 * two county squads follow, placed in the parent area of the first town.
 */
function squadsIn(county: County) {
  const towns = townsIn(county)
  return [
    ...towns.map(({ areaid, name }) => ({ displayName: `${name.slice(0, -1)}道班`, areaid })),
    ...['县机械化养护道班', '县应急抢险道班'].map(displayName => ({ displayName, areaid: towns[0].pAreaid })),
  ].map((squad, n) => ({ id: 7001 + n, ...squad }))
}
export const squadsOf = (world: World) => world.table('roadSquads', squadsIn)

function assetsIn(county: County, ledger: Ledger): Asset[] {
  const { letters, count, things } = stock[ledger]
  const [towns, squads] = [townsIn(county), squadsIn(county)]
  return Array.from({ length: count }, (_, n) => {
    // The same index picks the town and its own squad, so the county squads hold no seeded assets.
    const [[equipName, specs, price], town, squad] = [nth(things, n), nth(towns, n), squads[n % towns.length]]
    // The years run from 2017 to 2023, and every sixth asset, from n = 4 on, is lent.
    const [year, lent] = [2017 + n % 7, n % 6 === 4]
    const equipCode = `${letters}-${year}-${String(n + 1).padStart(3, '0')}`
    // Ids fall as n grows, and so do the creation times: equipment runs from 1036 down to 1001,
    // material from 2032 down to 2001. More than 1000 assets of equipment would run into the ids
    // of material.
    return {
      id: (ledger === 'equipment' ? 1000 : 2000) + count - n, ledger, equipName, equipCode, lent,
      areaid: town.pAreaid, areaName: county.areas.find(area => area.areaid === town.pAreaid)!.name, townId: town.areaid, townName: town.name,
      specs, makerFactory: nth(makers, n), releaseCode: `${specs}-${year}${310 + n * 7}`, originalValue: String(price),
      source: lent ? '市中心借用' : nth(['县财政采购', '省补资金购置'], n),
      releaseDate: `${year}-02`, arriveTime: `${year}-04`, playTime: `${year}-05`, unitTime: `${year}-06`, unit01: null, unit01Time: null,
      unitName: squad.displayName, unitId: squad.id, remark: n % 3 ? null : '存放于道班库房，使用后清洁入库。',
      picUrl: `/equipment/${equipCode}-1.jpg;/equipment/${equipCode}-2.jpg`, createTime: daysAgo(400 + n, n), updateTime: daysAgo(1 + n * 2, n),
    }
  })
}

const bothLedgers = <T>(seed: (county: County, ledger: Ledger) => T[]) => (county: County) => [...seed(county, 'equipment'), ...seed(county, 'material')]
export const assetsOf = (world: World) => world.table('equipmentAssets', bothLedgers(assetsIn))

/** The states of the records of each kind, newest first. */
const histories: [operate: number, states: (number | 'repaired' | null)[]][] = [
  [UPKEEP, Array(14).fill(null)],
  [REPAIR, [2, 1, 4, 3, 2, 'repaired', 5, 2, 'repaired', 1, 4, 3, 'repaired', 2]],
  [TRANSFER, [2, 1, 4, 3, 2, 5, 4, 2, 1, 4, 3, 4]],
  [SCRAP, [2, 1, 4, 3, 2, 5, 4, 2, 1, 3, 4, 1]],
]
/**
 * Each ledger needs a text for each kind in `histories`, since particulars picks one without a
 * check.
 */
const subjects: Record<Ledger, Record<number, string[]>> = {
  equipment: {
    [UPKEEP]: ['更换机油及滤芯', '各润滑点加注黄油', '检查制动与灯光', '清洗空气滤清器'],
    [REPAIR]: ['液压油管漏油，更换油管及密封件', '启动困难，检修启动电机', '更换传动皮带', '水箱渗漏焊补'],
    [TRANSFER]: ['支援水毁路段抢修', '道班设备统一调配', '配合路面中修工程'],
    [SCRAP]: ['已超过使用年限，维修费用过高', '发动机严重损坏，无修复价值', '排放不达标，停止使用'],
  },
  material: {
    [UPKEEP]: ['清洁除锈', '电池充放电保养', '汛前检查试用'],
    [REPAIR]: ['外壳破损修补', '更换连接件', '线路老化更换'],
    [TRANSFER]: ['补充汛期应急储备', '支援施工路段交通管制'],
    [SCRAP]: ['老化破损，无法使用', '洪水浸泡损坏'],
  },
}

function particulars(county: County, asset: Asset, operate: number, n: number, time: number, author: County['people'][number]) {
  const subject = nth(subjects[asset.ledger][operate], n)
  // Each town with seeded assets must have a place, or this throws.
  const axis01 = county.places.find(place => place.areaid === asset.townId)!.point.join()
  const yard = `${asset.townName}${asset.unitName}`
  // Shifting by 8 hours and then reading the UTC fields gives the month in China whatever the
  // server's time zone: 31 May 20:00 UTC counts as June.
  const month = new Date(time + 8 * HOUR)
  if (operate === UPKEEP) {
    return {
      changeType: subject, belongYear: String(month.getUTCFullYear()), belongMonth: String(month.getUTCMonth() + 1),
      useUserName: asset.unitName, useUserId: asset.unitId, supName: author.name, caption: n % 3 ? '' : '紧固件松动，已现场紧固。',
    }
  }
  if (operate === REPAIR) return { changeType: subject, location01: `${asset.townName}机械修理厂`, axis01, repairMoney: String(260 + n * 185), amount: null }
  if (operate === SCRAP) return { caption: subject, location01: `${yard}库房`, axis01 }
  const other = nth(squadsIn(county), n + 5)
  // The arriving squad is the one that already holds the asset in the ledger, so approved
  // transfers in the seed agree with its unit.
  return {
    caption: subject, location01: `${other.displayName}库房`, location02: yard, axis02: axis01,
    leaveUserName: other.displayName, leaveUserId: other.id, arriveUserName: asset.unitName!, arriveUserId: asset.unitId!,
  }
}

function operationsIn(county: County, ledger: Ledger): Operation[] {
  const assets = assetsIn(county, ledger)
  const authors = county.people.filter(({ job }) => job === '巡查员' || job === '养护员')
  // Both counters run on through all kinds. Ids fall from 10100 or 20100, and `held` mustn't start
  // again per kind, or two kinds would claim the same asset.
  let [id, held] = [ledger === 'equipment' ? 10100 : 20100, 0]
  return histories.flatMap(([operate, states]) => states.map((state, n) => {
    const reState = state === 'repaired' ? APPROVED : state
    // A record that holds its asset has one to itself; the others make up the history of a few.
    const holds = state === REPORTED || (state === APPROVED && operate !== TRANSFER)
    // Holding records take the odd positions 1, 3, 5 and so on, the others share 0, 2, 4, 6 and 8.
    // The histories hold 15 assets, up to position 29; material has 32, so there is room for just
    // one more.
    const asset = assets[holds ? 2 * held++ + 1 : 2 * (n % 5)]
    const [time, author] = [daysAgo(1 + n * 4, id), nth(authors, n)]
    // A returned record gets one explanation where n is even and two where it is odd, each a day
    // older than the one before.
    const returns = reState === RETURNED || reState === SENT_BACK ? ['照片不清晰，请重新拍摄后上报。', '请补充说明具体情况。'].slice(0, 1 + n % 2) : []
    return {
      id: id--, ledger, operate, assetId: asset.id, reState, isWx: operate === REPAIR ? Number(state === 'repaired') : null,
      createUserName: author.name, createUserId: author.id, remark: n % 2 ? '' : '已电话告知养护中心。',
      picUrl: `/equipment/record-${id}-1.jpg;/equipment/record-${id}-2.jpg`, createTime: time - 3 * DAY, updateTime: time,
      backList: returns.map((backExplain, before) => ({ createTime: time - before * DAY, backExplain })),
      ...particulars(county, asset, operate, n, time, author),
      ...state === 'repaired' && { wxState: '已修复，试用正常。', wxPicUrl: `/equipment/repaired-${id}.jpg` },
    }
  }))
}
export const operationsOf = (world: World) => world.table('equipmentOperations', bothLedgers(operationsIn))
