/*
 * Tells how far the asked user's duties are met in the present period of each route. counting
 * picks the patrol records, passagesOver narrows them to one section, and sectionStatus to the
 * period; structures are matched by their code instead. The dashboard takes roads when no
 * inspectType is given. sectionRecords uses the same passages but goes by the asked times, not by
 * periods.
 */
import { between, timeText } from '../clock.ts'
import { ok, page, type Call, type Feature } from '../feature.ts'
import { periodsOf, ruleOf, type Period } from '../inspections/periods.ts'
import { byRoute } from '../inspections/records.ts'
import { axis } from '../lines.ts'
import { gradeOf, grades, sectionsOf, sectionsOfUser, type SectionRecord } from '../roads/sections.ts'
import { patrolsOf } from './history.ts'
import { childRow, isRoadPatrol, ROAD, sectionName } from './records.ts'
import { assignedStructures } from './structures.ts'

const ownSections = ({ world, input, user }: Call) => sectionsOfUser(world, input.userId, user.loginData)
/**
 * The second named by end belongs to the period: 999 ms after it is still within, 1,000 ms is not.
 */
const within = (time: number, { start, end }: Period) => time >= start && time < end + 1000

/** What counts for the asked user and shift: a patroller's own records, for anybody else those of all. */
function counting({ world, input }: Call) {
  const userId = Number(input.userId)
  // A missing userId turns into NaN, which stands in no section, and so is treated as anybody
  // else.
  const patrols = sectionsOf(world).some(({ adminUserIds }) => adminUserIds.includes(userId))
  return patrolsOf(world).filter(({ adminUserId, detailType }) =>
    (!patrols || adminUserId === userId) && (!input.detailType || detailType === Number(input.detailType)))
}

const passagesOver = (call: Call, section: SectionRecord) => counting(call).filter(isRoadPatrol)
  .flatMap(patrol => patrol.passages.filter(({ sectionId }) => sectionId === section.id).map(passage => ({ patrol, passage })))

function sectionStatus(call: Call, section: SectionRecord) {
  // Periods run from old to new, so the last is the present one; there must be at least one.
  const period = periodsOf(call.world, section.rdPathCode).at(-1)!
  // The end of the whole patrol decides, so one begun in the last period and finished in this one
  // counts here with its earlier passages too.
  const passages = passagesOver(call, section).filter(({ patrol }) => within(patrol.endTime, period))
  return {
    sectionId: section.id, sectionCode: section.code, sectionName: sectionName(section), inspectFrequencyFormat: ruleOf(section.rdPathCode).timeTypeName,
    visits: passages.length, completeCount: passages.filter(({ passage }) => passage.standard === 1).length, needCount: 1,
  }
}

function roadCompletion(call: Call) {
  const { sectionType } = call.input
  const own = ownSections(call).filter(({ code }) => !sectionType || gradeOf(code).type === Number(sectionType))
  const routes = byRoute(own).map((route) => {
    const sections = route.map(section => sectionStatus(call, section))
    // Counts sections, not passages: three good passages on one section and none on another make 1
    // of 2.
    const completeCount = sections.filter(section => section.completeCount).length
    return { roadCode: route[0].rdPathCode, roadName: route[0].rdPathName, completeCount, needCount: sections.length, sections }
  })
  const met = routes.reduce((sum, { completeCount }) => sum + completeCount, 0)
  // Of 8 sections with 6 visited and 5 of them up to standard, completedCount is 6,
  // compleStandardCount 5 and completeRate 62.5%. Without sections the rate is 0% rather than a
  // division by zero.
  return {
    routes, routeCount: routes.length, sectionTotal: own.length, completedCount: routes.flatMap(({ sections }) => sections).filter(({ visits }) => visits).length,
    compleStandardCount: met, needStandardCount: own.length, completeRate: `${own.length ? Number((met / own.length * 100).toFixed(1)) : 0}%`,
  }
}

/** A structure that was missed in the last period keeps that deadline until it is checked. */
function structureCompletion(call: Call) {
  const { world, input, user } = call
  const records = counting(call)
  const objectSections = assignedStructures(world, input.inspectType, input.userId, user.loginData).map(({ id, name, code, point, rdPathCode }) => {
    // Takes two periods for granted: with one, present would be undefined.
    const [last, present] = periodsOf(world, rdPathCode).slice(-2)
    const checkedIn = (period: Period) => records.some(record => !isRoadPatrol(record) && record.code === code && within(record.endTime, period))
    const overdue = !checkedIn(present) && !checkedIn(last)
    // Checked in the last period but not yet in this: doneStatus 2, the present deadline, not
    // expired. Missed in both: the last period's deadline and isExpire 1.
    return {
      id, objectName: name, objectCode: code, mapAxis: axis(point), timeTypeName: ruleOf(rdPathCode).timeTypeName,
      doneStatus: checkedIn(present) ? 1 : 2, endTime: timeText((overdue ? last : present).end), isExpire: Number(overdue),
    }
  })
  return { objectTotal: objectSections.length, objectSections }
}

export default {
  'road-inspect/patrol/dashboard/userCompleteInfo': call =>
    ok(Number(call.input.inspectType ?? ROAD) === ROAD ? roadCompletion(call) : structureCompletion(call)),

  'road-inspect/patrol/dashboard/sectionTypeBreakdown': call => ok(grades
    .map(grade => ({ sectionType: grade.type, sectionTypeName: grade.name, count: ownSections(call).filter(({ code }) => gradeOf(code) === grade).length }))
    .filter(({ count }) => count)),

  'road-inspect/patrol/sectionRecords': (call) => {
    const { sectionCode, startTime, endTime } = call.input
    // The axes are blanked after the spread, so the rows carry no map lines.
    const rows = sectionsOf(call.world).filter(({ code }) => code === sectionCode).flatMap(section => passagesOver(call, section)
      .filter(({ passage }) => between(passage.startTime, startTime, endTime))
      .map(({ patrol, passage }) => ({ ...childRow(patrol, passage, section), mapAxis: undefined, matchedTrackAxis: undefined })))
    return page(rows, call.input)
  },
} satisfies Feature
