/*
 * Builds the archive of slopes by joining three sources: the raw slope, survey values worked out
 * from its id and risk, and the facts that the special patrols hold. archivesOf makes the joined
 * records for the whole county and archivesIn narrows them to an area. Nothing is random, so a
 * slope gets the same survey on every run.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import { officesOf, peopleOf } from '../people/people.ts'
import { slopeFacts } from '../specialPatrols/objectRows.ts'
import { objectsOf } from '../specialPatrols/objects.ts'
import type { County, World } from '../world.ts'

/**
 * These are the fields that survey fills with 是 or 否 through yesIf; the two must be kept in step.
 */
export const yesNoItems = ['code06', 'code07', 'code08', 'code015', 'code016', 'code017'] as const

function survey({ id, height, risk }: County['slopes'][number]) {
  // The id picks the value: with three choices, id 7 takes index 7 % 3 = 1, the second. Repeating
  // a value, as code010 does with 无, makes it more frequent.
  const oneOf = <T>(...values: T[]) => values[id % values.length]
  const yesIf = (yes: boolean) => yes ? '是' : '否'
  return {
    submersibleType: oneOf('沥青混凝土', '水泥混凝土'),
    code01: oneOf(6.5, 8.5, 7.5), code02: oneOf(5, 7, 6), code03: height,
    code05: oneOf('土质边坡', '岩质边坡', '土石混合边坡'),
    code06: yesIf(id % 4 === 1), code07: yesIf(id % 3 === 0), code08: yesIf(id % 7 === 0),
    code09: oneOf('边沟', '边沟、截水沟', '急流槽'), code010: oneOf('无', '仰斜式排水孔', '渗沟', '无'),
    code011: oneOf('植草防护', '主动防护网', '锚杆框架梁', '喷射混凝土'), code012: id % 4 === 1 ? '浸水挡墙' : '无',
    code013: oneOf('无', '重力式挡土墙', '抗滑桩'),
    code015: yesIf(risk !== '低'), code016: yesIf(id % 5 === 0), code017: yesIf(id % 2 === 1),
    code018: risk === '低' ? null : oneOf('清理危石，增设被动防护网', '削坡减载，完善截排水', '加强监测，汛期加密巡查'),
  }
}

/** The county's slopes with their survey; what the special patrols tell of a slope holds here too. */
export const archivesOf = (world: World) => world.table('slopeArchives', ({ slopes }) => slopes.map((slope) => {
  const { id, name, code, point, pile, townId, townName, rdPathCode, rdPathName } = slope
  // Each slope must have a patrol object of kind 1 with the same id, or the next line throws.
  const object = objectsOf(world).find(one => one.kind === 1 && one.id === id)!
  const { areaid, isKeynote } = object
  const facts = slopeFacts(world, object)
  const area = (wanted: number) => areasOf(world).find(one => one.areaid === wanted)!
  const county = area(area(townId).pAreaid)
  // An object placed at the town itself has no village, and location then shows the town's name.
  const villageName = areaid === townId ? null : area(areaid).name
  // The name is matched within the town only. If nobody fits, phoneNum is left undefined.
  const head = peopleOf(world).find(person => person.areaid === townId && person.name === facts.superviPerson)
  // Order matters among the spreads: facts come after the survey and win where both have a field.
  // The end pile lies 60 to 180 m on: id 7 adds 0.06 + 2 * 0.03 = 0.12 km.
  return {
    id, areaid, townId, areaName: county.name, townName, villageName, name, subName: name, subCode: code, slopeCode: code,
    rdPathCode, rdPathName, location: villageName ?? townName, isKeynote,
    longitude: facts.mapAxis && point[0], latitude: facts.mapAxis && point[1], slopeAxis: point.join(','),
    startPile: pile, endPile: Number((pile + 0.06 + id % 5 * 0.03).toFixed(3)),
    ...survey(slope),
    ...facts,
    phoneNum: head?.phone,
    remark: id % 4 === 1 ? '坡顶有旧裂缝，强降雨后须到场查看。' : null,
    unitCode: String(county.areaid), unitName: officesOf(world).find(office => office.areaid === county.areaid)?.name,
    picUrl: id % 5 === 0 ? null : `/slopes/${id}/whole.jpg;/slopes/${id}/foot.jpg`,
  }
}))
export type Archive = ReturnType<typeof archivesOf>[number]

export function archivesIn(world: World, areaid: unknown) {
  const within = areaWithin(world, areaid)
  // The test uses the object's own area, which may be a village or the town.
  return archivesOf(world).filter(slope => within.has(slope.areaid))
}
