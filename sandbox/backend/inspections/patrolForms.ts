/*
 * Serves the patrol forms numbered 102: finding one by id, and adding or changing one. The table
 * is first filled from the finished inspections whose ncglId102 is not 0, and that number becomes
 * the form's id. Both requests work on this table, so a saved form can be found at once.
 */
import { timeText } from '../clock.ts'
import { fail, ok, put, type Feature } from '../feature.ts'
import { peopleOf } from '../people/people.ts'
import { pileOfKilometres } from '../piles.ts'
import { sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { inspectionsOf } from './history.ts'

/**
 * Only the id is fixed; the other fields are kept under the names the client sends.
 */
type PatrolForm = { id: number } & Record<string, unknown>

const findings = [
  { patrolCondition: '全线通畅，路面整洁，沿线设施完好。', checkCondition: null, turnMatter: null },
  { patrolCondition: '路面有两处坑槽，边沟局部淤塞。', checkCondition: '已清理边沟，坑槽处设置警示锥。', turnMatter: '坑槽修补移交养护公司。' },
  { patrolCondition: '弯道处波形护栏变形两跨。', checkCondition: '已设置警示标志。', turnMatter: '' },
]

/** The forms 102 of the inspections that name one. */
const formsOf = (world: World) => world.table('patrolForms', (): PatrolForm[] =>
  inspectionsOf(world).filter(({ ncglId102 }) => ncglId102).map(({ ncglId102: id, adminUserId, displayName, startTime, endTime, sectionIds }) => {
    // Follows the order of sectionsOf, not of sectionIds. The pile text runs from the first of
    // these to the last.
    const sections = sectionsOf(world).filter(section => sectionIds.includes(section.id))
    // At least one section must match, or this destructuring throws.
    const [{ rdPathCode, rdPathName, startPile, townId, areaid, areaName }] = sections
    // Takes the first person with that job in the first section's town, or null if there is none.
    const inTown = (job: string) => peopleOf(world).find(person => person.areaid === townId && person.job === job)?.name ?? null
    return {
      id, status: 1, areaid, areaName, maintainUnit: `${areaName}交通局`, userId: adminUserId, userName: displayName,
      patrolPerson: displayName, maintainPerson: inTown('养护员'), superintendent: id % 4 ? inTown('主任') : null,
      startTime: timeText(startTime), endTime: timeText(endTime), fillTime: timeText(endTime), creatTime: timeText(endTime),
      weather: ['晴', '多云', '小雨', '阴'][id % 4], pile: `${rdPathCode}${rdPathName} ${pileOfKilometres(startPile)}-${pileOfKilometres(sections.at(-1)!.endPile)}`,
      ...findings[id % findings.length], remark: null,
    }
  }))

export default {
  'road-interior-template/ncgl/102/findById': ({ world, input }) => {
    const form = formsOf(world).find(({ id }) => id === Number(input.id))
    return form ? ok(form) : fail(400, '记录不存在')
  },

  'road-interior-template/ncgl/102/insertUpdate': ({ world, body, user }) => {
    const forms = formsOf(world)
    // An id that is sent must exist already; without one, or with 0, a new form is made.
    if (body.id && !forms.some(({ id }) => id === Number(body.id))) return fail(400, '记录不存在')
    const now = timeText(Date.now())
    // Spread after the body, so a new form gets the logged-in user and the present time whatever
    // was sent. A change adds no stamps.
    const stamps = body.id ? {} : { userId: user.loginData.userId, fillTime: now, creatTime: now }
    return ok(put(forms, { ...body, ...stamps }).id, '保存成功')
  },
} satisfies Feature
