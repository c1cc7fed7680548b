/*
 * Lists the quarterly road examinations, shows one in detail and stores its scores. Both lists
 * narrow the records of `examinationsOf` to an area by the town of the road, and then shape them
 * with `roadRow` or `examRow`. Saving runs through all its checks before it changes the record in
 * place, so a refused call leaves it as it was.
 */
import { areaWithin } from '../areas/areas.ts'
import { dayText, startOfDay } from '../clock.ts'
import { fail, having, ok, page, type Call, type Feature } from '../feature.ts'
import type { World } from '../world.ts'
import { examinationsOf, type Criterion, type Examination } from './examinationRecords.ts'
import { total } from './performance.ts'

const criteriaOf = ({ groups }: Pick<Examination, 'groups'>) => groups.flatMap(({ items }) => items)
/**
 * A criterion that isn't scored yet has `null`, which counts as 0. Scores may be texts, hence the
 * `Number`.
 */
const totalScore = (examination: Examination) => total(criteriaOf(examination).map(({ score }) => Number(score)))
/**
 * "2026-Q3" becomes "2026年Q3".
 */
const quarterName = ({ quarter }: Examination) => quarter.replace('-', '年')
const examinationOf = (world: World, id: unknown) => examinationsOf(world).find(examination => examination.id === Number(id))

function examinationsIn(world: World, areaid: unknown) {
  const within = areaWithin(world, areaid)
  return examinationsOf(world).filter(({ townId }) => within.has(townId))
}

function roadRow(examination: Examination) {
  const { id, rdPathCode, rdPathName, mainUnit, areaName, state } = examination
  return { id, rdPathCode, rdPathName, mainUnit, areaName, assessStatus: state, totalScore: totalScore(examination) }
}

/** What waits for its check, or is signed, has been examined too. */
function examRow(examination: Examination) {
  // Before an examination `mainUnit` is empty, and the station's name is then made from that of
  // the area.
  const { id, areaName, assessTime, state, mainUnit, rdPathCode } = examination
  return {
    id, quarter: quarterName(examination), areaName, assessTime, totalScore: totalScore(examination),
    assessStatus: ['待核对', '已签名'].includes(state) ? '已考核' : state, checkStatus: state,
    deptName: `${mainUnit || `${areaName}养护站`}（${rdPathCode}）`,
  }
}

function routesPage({ world, input }: Call) {
  // Without a `typeList` no route matches and the page is empty.
  const found = examinationsIn(world, input.areaid).filter(({ quarter, type }) => quarter === input.quarter && input.typeList?.includes(type))
  return page(having(found, input.keyWord, 'rdPathCode', 'rdPathName').map(roadRow), input)
}

/** All of a year at once, and beside `data`. The user's to-dos are those of the own area that aren't handed in. */
function yearRows({ world, input, user }: Call) {
  // An absent or empty `checkStatus` leaves no states, which means no filter. A state may match
  // either column: 已考核 also finds the rows that wait for their check or are signed.
  const states = String(input.checkStatus ?? '').split(',').filter(Boolean)
  const own = areaWithin(world, user.loginData.areaid)
  const rows = examinationsIn(world, input.regionId)
    .filter(({ quarter }) => quarter.startsWith(input.belongYear))
    .filter(({ state, townId }) => !input.isPending || (own.has(townId) && ['待考核', '考核中'].includes(state)))
    .map(examRow)
    .filter(row => !states.length || states.includes(row.assessStatus) || states.includes(row.checkStatus))
  return { ...ok(null, '查询成功'), rows, total: rows.length }
}

/**
 * The pattern takes plain decimals and so refuses a minus sign, an empty text, `null` and a
 * missing score. The maximum itself is allowed: 7.5 of 7.5 passes.
 */
const isWithin = (most: number, score: unknown) => /^\d+(\.\d+)?$/.test(String(score)) && Number(score) <= most

/**
 * Two screens share the first path. The presence of `regionId`, even without a value, chooses the
 * list of a year.
 */
export default {
  'road-inspect/road/quarter/getPage': call => 'regionId' in call.input ? yearRows(call) : routesPage(call),

  'road-inspect/road/quarter/getDetail': ({ world, input }) => {
    const examination = examinationOf(world, input.quarterId)
    if (!examination) return fail(400, '考核记录不存在')
    const { id, rdPathName, assessTime, groups } = examination
    return ok({
      ...roadRow(examination), assessTime, quarter: { id, quarter: quarterName(examination), rdPathName },
      details: groups, totalSubtract: total(criteriaOf(examination).map(({ subtract }) => subtract)),
    })
  },

  'road-inspect/road/quarter/saveScore': ({ world, body }) => {
    const examination = examinationOf(world, body.quarterId)
    if (!examination) return fail(400, '考核记录不存在')
    // One that has no examination day yet passes, and so does one examined today, which can
    // therefore be corrected until the day ends.
    if (examination.examinedAt && examination.examinedAt < startOfDay()) return fail(400, '已过考核当天，无法修改')
    if (!body.mainUnit) return fail(400, '请填写养护单位')
    // The groups are flattened and looked up by id, so their order doesn't matter. If an id is
    // sent twice, the later one counts.
    const sent = new Map<number, Criterion>(criteriaOf({ groups: body.groups ?? [] }).map(criterion => [criterion.id, criterion]))
    const criteria = criteriaOf(examination)
    // The limits come from the stored criteria and not from the sent ones. A criterion that wasn't
    // sent fails here too, which is what lets the loop below rely on finding each.
    if (!criteria.every(({ id, subtract }) => isWithin(subtract, sent.get(id)?.score))) return fail(400, '得分须在0与标准分之间')
    for (const criterion of criteria) {
      const { score, deduction, details, remark } = sent.get(criterion.id)!
      // Just these four fields are taken over; the standard and its maximum stay as stored.
      Object.assign(criterion, { score, deduction, details, remark })
    }
    Object.assign(examination, { state: '已考核', mainUnit: body.mainUnit, assessTime: body.assessTime || dayText(Date.now()), examinedAt: Date.now() })
    return ok(null, '提交成功')
  },
} satisfies Feature
