/*
 * Works out how far routes have been inspected, from the passages of finished inspections.
 * Sections are grouped into routes, and each section counts as done once a passage with standard 1
 * starts within the route's present period. routeStatus and routeDoc build two views of this on
 * the same standardsIn, so they agree on what is done when no kind of inspection is asked for.
 * Nothing is stored here: each answer is computed anew from the inspections.
 */
import { between } from '../clock.ts'
import { fail, ok, type Call, type Feature } from '../feature.ts'
import { gradeOf, grades, sectionsOf, sectionsOfUser, type SectionRecord } from '../roads/sections.ts'
import { routeMonthDoc } from '../statistics/periodDocs.ts'
import { monthSpan } from '../statistics/spans.ts'
import type { World } from '../world.ts'
import { inspectionsOf } from './history.ts'
import { passageRow } from './passages.ts'
import { periodsOf, periodTexts, ruleOf, type Period } from './periods.ts'
import { byRoute, isOfKind, shiftAt } from './records.ts'

/** The passages over a section, the newest first: a patroller's own, and for anybody else those of all. */
export function passagesOver(world: World, section: SectionRecord, userId: unknown, kind?: unknown) {
  // Decided for each section: the same user may see only their own passages on one and everybody's
  // on another. A missing userId becomes NaN, matches no patroller and so gives those of all.
  const patrols = section.adminUserIds.includes(Number(userId))
  return inspectionsOf(world)
    .filter(inspection => inspection.sectionIds.includes(section.id) && isOfKind(inspection, kind))
    .filter(({ adminUserId }) => !patrols || adminUserId === Number(userId))
    .flatMap(({ passages }) => passages.filter(({ sectionId }) => sectionId === section.id))
}

/**
 * A period's end is the start of its last second, so 1000 is added to take that second in. The
 * limit is then the start of the next period, and no passage counts in both.
 */
const standardsIn = ({ world, user }: Call, section: SectionRecord, { start, end }: Period, kind?: unknown) =>
  passagesOver(world, section, user.loginData.userId, kind)
    .filter(({ startTime }) => startTime >= start && startTime < end + 1000)
    .map(({ standard }) => standard)

/**
 * Groups made by byRoute hold at least one section, which the reads of sections[0] below depend
 * on.
 */
const ownRoutes = ({ world, user: { loginData } }: Call) => byRoute(sectionsOfUser(world, loginData.userId, loginData))

function routeStatus(call: Call, sections: SectionRecord[], kind?: unknown) {
  const { rdPathCode, rdPathName } = sections[0]
  const period = periodsOf(call.world, rdPathCode).at(-1)!
  const { timeTypeName, gradeType, gradeTypeName } = ruleOf(rdPathCode)
  // One passage with standard 1 is enough, whatever the others were: standards 3, 2 and 1 give 1,
  // while 3 and 2 give 0.
  const childSection = sections.map((section) => {
    const { id, code, startPosition, endPosition, distance, mapAxis, startAxis, endAxis } = section
    return {
      sectionId: id, code, rdPathName, startPosition, endPosition, distance, mapAxis, startAxis, endAxis, timeTypeName, gradeType, gradeTypeName,
      endTime: period.end, standard: standardsIn(call, section, period, kind).includes(1) ? 1 : 0,
    }
  })
  const hadCount = childSection.filter(({ standard }) => standard).length
  // Counts sections, not rounds. With four sections and two of them done the answer is 2 of 4, and
  // routesToInspect still counts the route.
  const needCount = sections.length
  return { code: rdPathCode, name: rdPathName, hadCount, needCount, compleStandardCount: hadCount, needStandardCount: needCount, childSection }
}

/** How many of the user's routes are not completed in the present period. */
export const routesToInspect = (call: Call) =>
  ownRoutes(call).map(sections => routeStatus(call, sections)).filter(({ hadCount, needCount }) => hadCount < needCount).length

function routeDoc(call: Call, sections: SectionRecord[]) {
  const { rdPathCode, rdPathName } = sections[0]
  // The table is headed by the first period of the answer and filled from the last: it gets the present one alone.
  const docVoList = periodsOf(call.world, rdPathCode).slice(-1).map((period) => {
    const standards = sections.map(section => standardsIn(call, section, period))
    const inspectedCount = standards.filter(found => found.includes(1)).length
    // Completion is tested first, so overspeed matters only while a section is open: [[1, 3], [1]]
    // gives 1, [[1], [3]] gives 3 and [[1], [2]] gives 2.
    const statu = inspectedCount === sections.length ? 1 : standards.flat().includes(3) ? 3 : 2
    return { statu, inspectedCount, inspectCount: sections.length, ...periodTexts(period) }
  })
  // Not limited to the period, unlike the standards above: the month's table gets its own span.
  const runs = sections.flatMap(section => passagesOver(call.world, section, call.user.loginData.userId))
  return { rdPathCode, rdPathName, docVoList, childSectionDocVOList: routeMonthDoc(sections, runs, monthSpan()).childSectionDocVOList }
}

function routesByGrade(call: Call) {
  const routes = ownRoutes(call)
  // Grades are compared as objects, so gradeOf has to return an entry of grades itself, not a
  // copy. A route's first section decides for the whole route.
  return grades
    .map(grade => ({ ...grade, routes: routes.filter(([{ code }]) => gradeOf(code) === grade) }))
    .filter(grade => grade.routes.length)
}

export default {
  'road-inspect/road/user/line/getDetailTypeByTime': () => ok(shiftAt(Date.now())),
  'road-inspect/road/user/line/getStatus': (call) => {
    // A missing or empty list asks for every grade. The values are made numbers because includes
    // compares strictly.
    const types: number[] = (call.input.typeList ?? []).map(Number)
    return ok(routesByGrade(call)
      .filter(({ type }) => !types.length || types.includes(type))
      .map(({ name, routes }) => ({ roadTypeName: name, list: routes.map(sections => routeStatus(call, sections, call.input.detailType)) })))
  },
  'road/inspect/times/getAppInspectDoc': call =>
    ok(Object.fromEntries(routesByGrade(call).map(({ letter, routes }) => [letter, routes.map(sections => routeDoc(call, sections))]))),
  'road/inspect/getSectionInspectRecord': ({ world, input }) => {
    const section = sectionsOf(world).find(({ id }) => id === Number(input.sectionId))
    if (!section) return fail(400, '路段不存在')
    // Uses the user named in the request, not the one logged in, so a supervisor can look at one
    // patroller's passages.
    return ok(passagesOver(world, section, input.userId, input.detailType)
      .filter(({ startTime }) => between(startTime, input.startTime, input.endTime))
      .map(passage => passageRow(passage, section)))
  },
} satisfies Feature
