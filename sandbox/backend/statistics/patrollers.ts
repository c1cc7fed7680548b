/*
 * Turns the sections people are responsible for and the runs they made in a month into the
 * statistics of persons. The handlers at the end pick the persons of an area or take one user id,
 * and the row builders above them do the counting. The month is read from the request through
 * `monthAsked`, except in `getStatistics`, which takes the present week and month. Documents by
 * route pass through `ruralMonth`, where a period is judged by `routeMonthDoc`; the summary rows
 * and the groups by road type use `patrollerMonth` instead. The module keeps no state of its own.
 */
import { DAY, dayText, startOfDay } from '../clock.ts'
import { ok, page, type Call, type Feature } from '../feature.ts'
import { ruleOf } from '../inspections/periods.ts'
import { byRoute } from '../inspections/records.ts'
import { peopleIn } from '../people/duties.ts'
import type { Person } from '../people/people.ts'
import { grades } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { eventsIn } from './eventCounts.ts'
import { isUpToStandard, lengthOfSections, ofGrade, patrollerMonth, ruralGrades, runsIn, runTotals, standardsOf } from './patrolCounts.ts'
import { routeMonthDoc } from './periodDocs.ts'
import { monthAsked, monthSpan, percent, sum, type Span } from './spans.ts'
import { categoryOf, leadsSquad, patrollersOf, sectionsPatrolledBy, sectionsSupervisedBy } from './staff.ts'

const BY_DAY = 101
/**
 * An `authTypeDetail` equal to this asks for the squad leaders; with another value, or none, the
 * page lists the remaining patrollers.
 */
const SQUADS = 304
/**
 * Gives text with one decimal, so 12345 metres become "12.3". Add up metres first and format last.
 */
const kilometres = (metres: number) => (metres / 1000).toFixed(1)

/** The general edition counts county, township and village roads only. */
function ruralMonth(world: World, userId: unknown, span: Span) {
  const sections = ruralGrades.flatMap(letter => ofGrade(sectionsPatrolledBy(world, userId), letter))
  const runs = runsIn(world, { sections, span, userId })
  // Each rural letter gets a key, even where the patroller has no such road. The whole run list
  // can go to every route, because `periodDoc` picks the runs by section id.
  const docs = Object.fromEntries(ruralGrades.map(letter => [letter, byRoute(ofGrade(sections, letter)).map(route => routeMonthDoc(route, runs, span))]))
  return { sections, runs, docs }
}

function reportRow({ world, input }: Call, { id, name, areaid }: Person) {
  const month = monthAsked(input)
  const { sections, runs, docs } = ruralMonth(world, id, month)
  const { effeDistance, duration } = runTotals(runs)
  // Periods still to come have `statu` 0 and drop out, so they do not lower the rate. With four
  // sections and three begun periods of 4, 2 and 0 inspected, `resultInfo` is 6 of 12, "50.00%".
  // Only the route's own `docVoList` is read; adding those of the child sections would count each
  // section twice.
  const due = Object.values(docs).flat().flatMap(({ docVoList }) => docVoList).filter(({ statu }) => statu)
  // The duration is in seconds and rounds down to whole minutes: 3725 gives 1时2分.
  return {
    userId: id, areaid, yearMonthKey: dayText(month[0]).slice(0, 7), displayName: name, createTime: Date.now(),
    totalInspectStr: `${kilometres(lengthOfSections(sections))}公里`, effeDistanceStr: `${kilometres(effeDistance)}公里`,
    durationStr: `${Math.floor(duration / 3600)}时${Math.floor(duration % 3600 / 60)}分`,
    resultInfo: `${percent(sum(due, doc => doc.inspectedCount), sum(due, doc => doc.inspectCount)).toFixed(2)}%`,
  }
}

function summaryRow({ world, input }: Call, person: Person) {
  // The same month is taken twice, without a kind and for day patrols. The completion rate comes
  // from the day patrols alone, and is "0.00" when none were needed.
  const [whole, day] = [undefined, BY_DAY].map(kind => patrollerMonth(world, person.id, monthAsked(input), kind))
  return {
    userId: person.id, displayName: leadsSquad(person) ? `${person.name}道班` : person.name, createTime: Date.now(),
    totalInspectFormat: kilometres(lengthOfSections(whole.sections)), dayInspectTotalFormat: kilometres(day.effeDistance),
    duration: whole.duration, dayDuration: day.duration, dayCompleteRate: percent(day.met, day.needed).toFixed(2),
  }
}

function personnelRow({ world, input }: Call, person: Person) {
  const sections = sectionsSupervisedBy(world, person)
  const runs = runsIn(world, { sections, span: monthAsked(input), userId: person.id })
  // Distances are numbers in kilometres here, not text as in the other rows. `inspectCount` counts
  // sections, while `inspectedCount` counts runs that are up to standard.
  return {
    displayName: person.name, managePath: byRoute(sections).length, manageDistance: lengthOfSections(sections) / 1000,
    inspectCount: sections.length, inspectedCount: runs.filter(isUpToStandard).length, inspectedDistance: runTotals(runs).effeDistance / 1000,
  }
}

/** A patroller's routes by road type, for one month and one patrol kind. */
function roadTypeGroups({ world, input }: Call) {
  const month = monthAsked(input)
  const { sections: own, runs } = patrollerMonth(world, input.userId, month, input.detailType)
  // Leaving out grades without sections also keeps `standardsOf` from being asked about an empty
  // list.
  return grades.filter(({ letter }) => ofGrade(own, letter).length).map(({ letter, name }) => {
    const { met, needed } = standardsOf(ofGrade(own, letter), runs, month)
    // `hadCount` is the number of sections with at least one run, whatever its standard: three
    // sections of which one was driven twice and one once give 2 of 3.
    const list = byRoute(ofGrade(own, letter)).map(sections => ({
      code: sections[0].rdPathCode, name: sections[0].rdPathName, needCount: sections.length,
      hadCount: sections.filter(({ id }) => runs.some(({ sectionId }) => sectionId === id)).length,
      childSection: sections.map((section) => {
        const { id, code, rdPathName, startPosition, endPosition, distance } = section
        const { timeTypeName, gradeType, gradeTypeName } = ruleOf(code)
        const duty = standardsOf([section], runs, month)
        // A section with nothing needed yet gets 2, as does one with 3 of 4 met; only a need above
        // zero that is fully met gives 1.
        return {
          sectionId: id, adminUserId: Number(input.userId), code, rdPathName, startPosition, endPosition, distance,
          timeTypeName, gradeType, gradeTypeName, doneStatus: duty.needed && duty.met === duty.needed ? 1 : 2,
        }
      }),
    }))
    return { code: letter, name, roadTypeName: name, compleStandardCount: met, needStandardCount: needed, list }
  })
}

/** Weeks begin on Monday, and the first day of 1970 was a Thursday. */
function thisWeek(): Span {
  // Where local midnight comes before that of UTC, the division leaves a fraction, and rounding up
  // gives the number of the local day. Day 0, a Thursday, gives 3 days back; day 4, a Monday,
  // gives 7 % 7 = 0.
  const monday = startOfDay() - (Math.ceil(startOfDay() / DAY) + 3) % 7 * DAY
  return [monday, monday + 7 * DAY]
}

export default {
  'road/inspect/getStatistics': ({ world, user: { loginData: { userId } } }) => {
    // No sections are passed, so the user's runs are not narrowed to the sections in their charge.
    const [week, month] = [thisWeek(), monthSpan()].map(span => runTotals(runsIn(world, { userId, span })))
    return ok({
      monthInspectDuration: month.duration, weekDistanceCount: week.distance, monthDistanceCount: month.distance,
      eventSize: eventsIn(world, { reporterId: userId, span: monthSpan() }).length,
    })
  },

  'road-inspect/road/user/inspect/doc/getStatisticalReport': call =>
    ok(patrollersOf(call.world, call.input.areaid).map(person => reportRow(call, person))),
  'road-inspect/userStatistical/getUserStatisticalPage': call => page(patrollersOf(call.world, call.input.areaid)
    .filter(person => leadsSquad(person) === (Number(call.input.authTypeDetail) === SQUADS))
    .map(person => summaryRow(call, person)), call.input),
  // Nothing is stored here that could be out of date.
  'road-inspect/userStatistical/userStatisticalRefresh': () => ok('已重新统计，请稍后查看'),
  'road/section/user/statis/getInspectDoc': call => ok(peopleIn(call.world, call.input.areaid)
    .filter(person => categoryOf(person) === Number(call.input.userAuthType))
    .map(person => personnelRow(call, person))),

  'road/inspect/times/getWebInspectDoc': ({ world, input }) => ok(ruralMonth(world, input.adminUserId, monthAsked(input)).docs),
  'road-inspect/road/user/inspect/doc/getInspectDocListForUser': ({ world, input }) =>
    ok([{ adminUserId: Number(input.adminUserId), roadInspectDocMap: ruralMonth(world, input.adminUserId, monthAsked(input)).docs }]),
  'road-inspect/statistical/getInspectStaticcal': call => ok(roadTypeGroups(call)),
} satisfies Feature
