/*
 * Lists, shows and deletes the road defects found by vehicle cameras. Stored records are filtered
 * first and then turned into rows that carry each value under the names of both client editions.
 * Either edition's key finds a record, so the handlers need not know which client is asking.
 */
import { between, timeText } from '../clock.ts'
import { drop, fail, having, ok, page, type Call, type Feature } from '../feature.ts'
import { pileOfMetres } from '../piles.ts'
import { sectionsIn, sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { classesOf, classNames, diseasesOf, findDisease, type Disease } from './diseaseRecords.ts'

/** A disease with the fields of both editions. */
function row(world: World, disease: Disease) {
  const { gatherId, id, handleStatue, mapAxis, pile, findings, emergency, vehicle, isBind } = disease
  // Looked up even for an unbound disease, because road and town are shown regardless. Only the
  // section's code is held back until isBind is true.
  const { code, rdPathCode, rdPathName, townName } = sectionsOf(world).find(section => section.id === disease.sectionId)!
  const time = timeText(disease.createTime)
  // Some values leave in two forms: a pile of 12500 metres has stakeNumber '12.5', and a missing
  // one is '' as pile but the text 'null' as stakeNumber. Single-class fields use the first
  // finding, while clssNameList names each class found once.
  return {
    handleStatue, mapAxis, areaName: townName, deviceSn: `YX-AI-00${vehicle}`,
    gatherId, pathCode: rdPathCode, pathName: rdPathName, code: isBind ? code : null, pile: pile === null ? '' : pileOfMetres(pile),
    clss: findings[0].clss, clssNameList: classesOf(disease), handleStatueStr: ['', '未处理', '待解决', '已解决'][handleStatue],
    plateNumber: `澜C·6021${vehicle}`, createTimeStr: time,
    id, diseaseName: classNames[findings[0].clss], routeCode: rdPathCode, routeName: rdPathName, sectionCode: isBind ? code : null,
    stakeNumber: pile === null ? 'null' : String(pile / 1000), emergency, projectNo: `KJ${time.slice(0, 4)}-0${vehicle}`,
    diseaseUnit: findings[0].clss > 2 ? '平方米' : '米', diseaseRecordTime: time, diseaseImagePath: findings[0].image,
  }
}

function matching({ world, input }: Call) {
  // A disease must lie in both areas, so the chosen area can narrow the asked one but never reach
  // beyond it.
  const [asked, chosen] = [input.paramAreaid, input.areaid].map(areaid => new Set(sectionsIn(world, areaid).map(({ id }) => id)))
  // For handleStatue and clss an empty value or 0 means no filter. isBind is compared with null
  // instead, because 0 is a real choice there: the unbound ones. A class matches if one of the
  // findings has it, even if the row shows another.
  return diseasesOf(world).filter(disease => asked.has(disease.sectionId) && chosen.has(disease.sectionId)
    && (!input.handleStatue || disease.handleStatue === Number(input.handleStatue))
    && (!input.clss || disease.findings.some(({ clss }) => clss === Number(input.clss)))
    && (input.isBind == null || Number(disease.isBind) === Number(input.isBind))
    && between(disease.createTime, input.startTime, input.endTime))
}

export default {
  'traffic/disease/gather/getPage': (call) => {
    const rows = matching(call).map(disease => row(call.world, disease))
    // The keyword is searched in rows, since names such as plateNumber and pathName are put
    // together there.
    return page(having(rows, call.input.keyword, 'pathCode', 'pathName', 'deviceSn', 'plateNumber'), call.input)
  },

  'traffic/disease/gather/findById': ({ world, input, user }) => {
    const disease = findDisease(world, input.gatherId)
    if (!disease) return fail(500, '病害不存在')
    // Findings hold bare paths such as '/disease/4/1.jpg', so the user's systemDomain is put in
    // front to make them loadable.
    const found = disease.findings.map(({ clss, confs, image }) => ({ className: classNames[clss], confs, image: user.loginData.systemDomain + image }))
    return ok({ gatherImageList: found.map(({ image }) => image), deviceDiseaseVOList: found, diseaseImagePath: disease.findings[0].image })
  },

  'traffic/disease/gather/remove': ({ world, input }) => {
    const found = (input.ids as unknown[] ?? []).map(key => findDisease(world, key))
    // All or nothing: an unknown key gives undefined, which fails the test like a handled disease,
    // and nothing is deleted. The length is checked apart because `some` is false for an empty
    // list.
    if (!found.length || found.some(disease => disease?.handleStatue !== 1)) return fail(500, '只能删除未处理的病害')
    // The keys sent may belong to either edition, so the records found are dropped by their id.
    return ok(drop(diseasesOf(world), found.map(disease => disease!.id)), '删除成功')
  },
} satisfies Feature
