import { DAY, dayText, readTime, startOfDay } from '../clock.ts'
import { sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'

export interface Criterion { id: number; standard: string; subtract: number; score: number | string | null; deduction: string | null; details: string; remark: string }
export interface Examination {
  id: number
  /** "2026-Q3" */
  quarter: string
  rdPathCode: string
  rdPathName: string
  type: number
  townId: number
  areaName: string
  mainUnit: string
  state: string
  /** The day as the examiner's device has named it, and the moment by the server's own clock. */
  assessTime: string | null
  examinedAt: number | null
  groups: { listings: string; items: Criterion[] }[]
}

/** Five items of 100 points together: each criterion with its standard score and a defect that is found now and then. */
const sheet: Record<string, [standard: string, subtract: number, defect: string][]> = {
  路面养护: [
    ['路面整洁，无堆积物、抛洒物，每发现一处扣0.5分', 10, '路面有散落碎石'],
    ['坑槽、沉陷及时修补，未修补的每处扣1分', 12, '坑槽两处未修补'],
    ['裂缝及时灌缝，未处理的每10米扣0.5分', 8, '纵向裂缝约20米'],
  ],
  路基养护: [
    ['路肩平整坚实，无杂草、缺口，每处扣0.5分', 8, '右侧路肩杂草较高'],
    ['边坡稳定，塌方及时清理，未清理的每处扣2分', 7, '坡脚有少量塌方'],
    ['边沟、排水沟畅通，淤塞的每10米扣0.5分', 10, '边沟淤塞约30米'],
  ],
  桥涵养护: [['桥面整洁，泄水孔畅通，栏杆完好，每处问题扣1分', 10, '泄水孔堵塞'], ['涵洞进出口无淤塞、无损坏，每道扣1分', 7.5, '涵洞进口淤塞']],
  沿线设施: [['标志、标线齐全清晰，缺损的每处扣0.5分', 7.5, '警告标志被树枝遮挡'], ['护栏、示警桩完好，损坏未修复的每处扣1分', 10, '波形护栏变形']],
  绿化与内业: [['行道树修剪、刷白及时，不到位的每处扣0.5分', 5, '行道树未刷白'], ['巡查、养护记录完整真实，每缺一项扣1分', 5, '缺一次巡查记录']],
}

const types: Record<string, number> = { X: 101, Y: 102, C: 103 }
const FIRST_YEAR = 2025
/** Of the running quarter, route after route, with how many days ago the examination was. */
const running: [state: string, ago?: number][] = [['待考核'], ['考核中', 0], ['已考核', 0], ['已考核', 3], ['待核对', 6], ['已签名', 12], ['待考核']]

function groupsOf(seed: number, scoredItems: number) {
  return Object.entries(sheet).map(([listings, criteria], index) => ({
    listings,
    items: criteria.map(([standard, subtract, defect], at): Criterion => {
      const id = index * 10 + at + 1
      const lost = [0, 0, 0.5, 0, 1, 2, 0, 1.5][(seed * 31 + id) * 2654435761 >>> 13 & 7]
      const blank = { id, standard, subtract, score: null, deduction: null, details: '', remark: '' }
      if (index >= scoredItems) return blank
      return { ...blank, score: String(subtract - lost), deduction: String(lost), details: lost ? `K${at}+${id}0 ${defect}` : '', remark: lost > 1 ? '限一周内整改' : '' }
    }),
  }))
}

/** The quarters that have begun, on a device ahead of the county's clock too; the newest first. */
function begunQuarters() {
  const quarters = []
  for (let n = 0; ; n++) {
    const [year, nth] = [FIRST_YEAR + Math.floor(n / 4), n % 4 + 1]
    const [from, until] = [nth * 3 - 2, nth * 3 + 1].map(month => readTime(`${year}-${month}`)!)
    if (from > Date.now() + DAY / 2) return quarters
    quarters.unshift({ quarter: `${year}-Q${nth}`, serial: year * 10 + nth, from, until })
  }
}

/** One for each county, township and village road in each quarter. Those of past quarters are signed. */
export const examinationsOf = (world: World) => world.table('quarterExaminations', ({ routes }) =>
  begunQuarters().flatMap(({ quarter, serial, from, until }) => routes.filter(({ code }) => types[code[0]]).map(({ code, name }, at): Examination => {
    const { townId, townName } = sectionsOf(world).find(({ rdPathCode }) => rdPathCode === code)!
    const isPast = until + DAY < Date.now()
    const [state, ago] = isPast ? ['已签名', 2 + at % 14] : running[at % running.length]
    const examinedAt = ago === undefined ? null : isPast ? until - ago * DAY : Math.min(startOfDay(), Math.max(from, startOfDay() - ago * DAY))
    return {
      id: serial * 1000 + at + 1, quarter, rdPathCode: code, rdPathName: name, type: types[code[0]], townId, areaName: townName,
      mainUnit: examinedAt ? `${townName}养护站` : '', state, examinedAt, assessTime: examinedAt ? dayText(examinedAt) : null,
      groups: groupsOf(serial + at, state === '待考核' ? 0 : state === '考核中' ? 2 : 5),
    }
  })))
