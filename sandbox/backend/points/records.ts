/*
 * Holds the catalogue of point types, the table of points with its generated starting rows, and
 * the two shapes in which a point is answered. `pointsOf` walks the types in catalogue order, and
 * `seed` places each row on a section and lays the facts of its survey over the common fields.
 * Type name, status text and reporter are not stored for display but worked out by the views on
 * reading.
 */
import { HOUR, startOfDay } from '../clock.ts'
import { peopleOf } from '../people/people.ts'
import { pictures, placeNumber } from '../roadChiefs/common.ts'
import { routeIdOf } from '../roads/roads.ts'
import { gradeOf, nearestSection, type SectionRecord } from '../roads/sections.ts'
import { readPoint } from '../lines.ts'
import type { World } from '../world.ts'

const names = {
  1101: '风景区', 1102: '物流点', 1103: '加油站', 1104: '公厕', 1105: '公交站', 1106: '客运站', 1107: '采集点',
  1108: '井盖采集', 1109: '限高限宽', 1110: '涉路施工排查', 1111: '桥隧漫水', 1112: '线杆占道',
  1113: '码头', 1114: '物流园', 1115: '界牌', 1116: '维修站', 1117: '公示牌', 1118: '加工厂', 1119: '住宿点',
  1120: '警务站', 1121: '治超点', 1122: '火车站', 1128: '仓储设施', 1129: '救援点', 1130: '事故多发点',
}
/**
 * Integer-like keys are listed in ascending order however they are written, so 1101 gets id 1,
 * 1122 gets 22 and 1128 gets 23. A code inserted between them shifts the ids of those after it.
 */
export const pointTypes = Object.entries(names).map(([code, name], i) => ({ id: i + 1, code, name }))
/**
 * Compares as text, so 1108 and '1108' find the same type; an unknown code gives undefined.
 */
export const typeOf = (code: unknown) => pointTypes.find(type => type.code === String(code))
export const WELL_LID = '1108'

/** A point of any type, well lids included: they share one table and one set of ids. */
export interface PointRecord {
  /**
   * `status` is an index into the three texts in `pointView`, so it has to stay within 0 to 2.
   */
  id: number; typeCode: string; status: number; createTime: number; adminUserId: number
  rdPathName: string; rdSectionCode: string; picUrl: string
  name?: string; objectName?: string; address?: string
  [fact: string]: unknown
}

/**
 * Expects whole metres: 12345 becomes K12+345.
 */
const pileText = (metres: number) => `K${Math.floor(metres / 1000)}+${metres % 1000}`

/**
 * `metres` is the distance along the road, and `n` counts from 0 within one type, not across the
 * table.
 */
interface Site { section: SectionRecord; metres: number; n: number }

/** What each special survey records. */
const surveyFacts: Record<string, (site: Site) => Record<string, unknown>> = {
  // The undefined name is deliberate in effect: it overrides the one `seed` sets, and `pointView`
  // then falls back to the road name followed by 井盖.
  1108: ({ section, n }) => ({
    name: undefined, direction: n % 2 ? '上行' : '下行', rdLevel: gradeOf(section.code).type,
    wellLidFunction: n % 7 + 1, wellLidProperty: n % 11 + 1, wellLidManagement: n % 2 ? 9 : 11, wellLidStatus: n % 2 ? 1 : n % 7 + 1,
    remark: n % 2 ? '井盖与路面平齐' : '已通知权属单位处理',
  }),
  1109: ({ section, n }) => {
    const type = n % 2 ? '限宽墩' : '限高架'
    return { name: section.startPosition + type, type, wellLidProperty: n % 2 + 1, direction: n % 4 ? '上行' : undefined }
  },
  // The works start 200 metres before the point, but not before the start of the road: at 150
  // metres they run from K0+0 to K0+150.
  1110: ({ section, metres, n }) => ({
    name: section.startPosition + ['供水管道穿越施工', '通信光缆埋设', '平交道口改造'][n % 3], type: '',
    startMileage: pileText(Math.max(0, metres - 200)), endMileage: pileText(metres), width: 1.5 + n % 4,
    projectCondition: '半幅封闭施工', projectOwner: `${section.townName}人民政府`, improvement: '补设警示标志和夜间警示灯', remark: '预计月底完工',
  }),
  // With no name but an `objectName`, these rows take the second choice in `pointView`. Rows 0, 4,
  // 8 and 12 are tunnels, the rest bridges.
  1111: ({ section, n }) => ({
    name: undefined, objectType: n % 4 ? '桥梁' : '隧道', objectName: section.startPosition + (n % 4 ? '桥' : '隧道'), objectCode: `${section.code}L00${n % 9 + 1}0`,
    type: n % 5 < 2 ? '修建' : '漫水', remark: '汛期水位上涨较快，已设警示牌',
  }),
  1112: ({ section, n }) => ({ name: `${section.startPosition}${n + 1}号线杆`, wellLidProperty: n % 3 + 1, remark: '线杆位于路肩内，影响会车' }),
}

function seed(world: World, type: typeof pointTypes[number], n: number, id: number): PointRecord {
  const { section, position, mapAxis } = placeNumber(world, id)
  // The pile is measured for the map position itself, in kilometres, so that the mileage belongs
  // to `mapAxis`; `placeNumber` also offers metres, but those are halfway between the section's
  // end piles.
  const metres = Math.round(nearestSection([section], readPoint(mapAxis))!.pile * 1000)
  // The first of each type is of today and the second of yesterday, at whatever hour the county is made.
  const today = startOfDay()
  // The first row takes a fraction of the time passed since midnight, from 25/27 for type 1 down
  // to 1/27 for type 25, so it never lies in the future. For n = 1 and id % 9 = 3 the result is 13
  // hours before midnight, yesterday at 11:00.
  const createTime = n ? today - (n * 24 - 8 - id % 9) * HOUR : today + Math.floor((Date.now() - today) * (26 - type.id) / 27)
  // The survey facts are spread last so that they can replace common fields such as `name`; types
  // without a survey add nothing.
  return {
    id, typeCode: type.code, code: type.code, name: section.startPosition + type.name, status: (n + type.id) % 3, createTime,
    mapAxis, address: position, mileage: pileText(metres), picUrl: pictures('points', id, 1 + id % 3), adminUserId: section.adminUserIds[0],
    rdPathId: routeIdOf(world, section.rdPathCode), rdPathCode: section.rdPathCode, rdPathName: section.rdPathName, rdSectionCode: section.code,
    rdTechnicalGrade: section.techGrade, areaid: section.areaid, townCode: section.townCode, townName: section.townName,
    ...surveyFacts[type.code]?.({ section, metres, n }),
  }
}

/** The newest first. */
export const pointsOf = (world: World) => world.table('roadPoints', () => pointTypes
  .flatMap(type => Array.from({ length: surveyFacts[type.code] ? 14 : 3 }, (_, n) => ({ type, n })))
  .map(({ type, n }, i) => seed(world, type, n, i + 1))
  .sort((one, other) => other.createTime - one.createTime))

/**
 * The id is converted because a form may bring it as text. With nobody found, the views leave the
 * reporter's fields undefined.
 */
const reporterOf = (world: World, point: PointRecord) => peopleOf(world).find(({ id }) => id === Number(point.adminUserId))

/** As the point service answers: every point has a name there. */
export function pointView(world: World, point: PointRecord) {
  const type = typeOf(point.typeCode)!
  const reporter = reporterOf(world, point)
  // Only null or undefined moves the name on to the next choice; an empty string is kept as it is.
  return {
    ...point, name: point.name ?? point.objectName ?? `${point.rdPathName}井盖`, pointTypeId: type.id, pointTypeName: type.name,
    statusString: ['待审批', '已通过', '已拒绝'][point.status], displayName: reporter?.name, mobile: reporter?.phone,
  }
}

/** As the list of the well-lid service answers. */
export function lidView(world: World, point: PointRecord) {
  // Photos go out as `imgurl`, the key from which the well-lid update route reads back those to
  // keep.
  const { picUrl, ...lid } = point
  return { ...lid, name: undefined, typeCode: Number(WELL_LID), imgurl: picUrl, adminUserName: reporterOf(world, point)?.name }
}
