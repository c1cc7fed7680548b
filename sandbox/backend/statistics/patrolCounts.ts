import { inspectionsOf } from '../inspections/history.ts'
import type { Passage } from '../inspections/passages.ts'
import { ruleOf } from '../inspections/periods.ts'
import { isOfKind } from '../inspections/records.ts'
import { gradeOf, sectionsIn, type SectionRecord } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { sectionsPatrolledBy } from './staff.ts'
import { hasBegun, inSpan, partsOfMonth, percent, sum, type Span } from './spans.ts'

/** What is left out narrows nothing. `detailType` is 101 day, 102 night or 201 frequent. */
export interface RunFilter { sections?: SectionRecord[]; span?: Span; userId?: unknown; detailType?: unknown }

/** A run is one passage over one section. They come by the time of their start, the newest first. */
export function runsIn(world: World, { sections, span, userId, detailType }: RunFilter = {}): Passage[] {
  const ids = sections && new Set(sections.map(({ id }) => id))
  return inspectionsOf(world)
    .filter(inspection => (!userId || inspection.adminUserId === Number(userId)) && isOfKind(inspection, detailType))
    .flatMap(({ passages }) => passages)
    .filter(({ sectionId, startTime }) => inSpan(startTime, span) && (!ids || ids.has(sectionId)))
}

export const isUpToStandard = ({ standard }: Passage) => standard === 1
export const isTooFast = ({ standard }: Passage) => standard === 3

/** Metres driven, metres on the road, seconds, and how many runs were too fast. */
export const runTotals = (runs: Passage[]) => ({
  distance: sum(runs, run => run.distance), effeDistance: sum(runs, run => run.effeDistance),
  duration: sum(runs, run => run.duration), overspeed: runs.filter(isTooFast).length,
})

/** County, township and village roads. */
export const ruralGrades = ['X', 'Y', 'C']
export const ofGrade = (sections: SectionRecord[], letter: string) => sections.filter(({ code }) => gradeOf(code).letter === letter)
export const lengthOfSections = (sections: SectionRecord[]) => sum(sections, ({ distance }) => distance)

/** How many per cent of the sections' length had a run that was up to standard. */
export function coverage(sections: SectionRecord[], runs: Passage[]) {
  const done = new Set(runs.filter(isUpToStandard).map(({ sectionId }) => sectionId))
  return percent(lengthOfSections(sections.filter(({ id }) => done.has(id))), lengthOfSections(sections))
}

/** The parts of a month in each of which a section or bridge is due once, as far as they have begun. */
export const duePeriods = (code: string, month: Span) => partsOfMonth(month, Math.round(30 / ruleOf(code).days)).filter(hasBegun)

/** How often something was due, and how often that was met. */
export interface Standards { needed: number; met: number }

export function standardsOf(sections: SectionRecord[], runs: Passage[], month: Span): Standards {
  const good = runs.filter(isUpToStandard)
  const duties = sections.flatMap(({ id, code }) => duePeriods(code, month)
    .map(period => good.some(({ sectionId, startTime }) => sectionId === id && inSpan(startTime, period))))
  return { needed: duties.length, met: duties.filter(Boolean).length }
}

function monthOn(world: World, sections: SectionRecord[], month: Span, filter: RunFilter) {
  const runs = runsIn(world, { ...filter, sections, span: month })
  return { sections, runs, ...runTotals(runs), ...standardsOf(sections, runs, month), coverage: coverage(sections, runs) }
}

/** A patroller's month on the sections in their charge. */
export const patrollerMonth = (world: World, userId: unknown, month: Span, detailType?: unknown) =>
  monthOn(world, sectionsPatrolledBy(world, userId), month, { userId, detailType })

/** The month of an area's sections, whoever drove them. */
export const areaMonth = (world: World, areaid: unknown, month: Span, detailType?: unknown) =>
  monthOn(world, sectionsIn(world, areaid), month, { detailType })
