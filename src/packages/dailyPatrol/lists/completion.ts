/*
 * Brings completion answers with varying field names into one form for the lists. `completionRows`
 * picks the rows, `completionRow` settles each with its sections, and `headOf` reads the result;
 * the summary and the grade tags are made separately. Where several names can hold a value, the
 * first present one wins, so the order of the arguments matters.
 */
import { numberIn, sameCode } from '@/core/text/codes'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { firstPresent, joinPresent } from '../figures'
import type { Assigned, AssignedSection, Completion, SectionTypeTag, Value } from '../records'

interface Progress { completeCount: number; needCount: number; completeInfo?: unknown }

/**
 * 0 of 0 is not done; without the first condition, a row that needs nothing would count as
 * complete.
 */
const hasEnough = ({ completeCount, needCount }: Progress) => needCount > 0 && completeCount >= needCount
/**
 * A `completeInfo` of false does not settle it: enough counts still make the row done.
 */
export const isDone = (progress: Progress) => progress.completeInfo === true || hasEnough(progress)

/**
 * Left undefined when absent, because sections and routes fall back to different numbers.
 */
const givenCounts = (row: Assigned | AssignedSection) => ({
  complete: firstPresent(row.completeCount, row.alreadyCount, row.hadCount),
  need: firstPresent(row.needCount, row.totalCount, row.needStandardCount),
})

export function completionSection(row: AssignedSection, position: number) {
  const mark = firstPresent(row.doneStatus, row.standard)
  const marked = mark === undefined ? undefined : sameCode(mark, 1)
  const { complete, need } = givenCounts(row)
  // A section without counts is taken as one passage to make: status 1 gives 1 of 1, status 2
  // gives 0 of 1.
  const counts = { completeCount: complete === undefined ? Number(!!marked) : numberIn(complete) ?? 0, needCount: numberIn(need) ?? 1 }
  // The spread comes first so that the settled values replace the raw ones. The position is the
  // last resort for an id, which keeps sections without any code apart.
  return {
    ...row,
    ...counts,
    sectionId: firstPresent(row.sectionId, row.id, row.sectionCode, row.code, `section-${position}`),
    sectionName: firstPresent(row.sectionName, row.name, row.roadName, joinPresent('-', row.startPosition, row.endPosition), row.code),
    sectionCode: firstPresent(row.sectionCode, row.code, row.roadCode),
    inspectFrequencyFormat: firstPresent(row.inspectFrequencyFormat, row.frequencyFormat, row.inspectTime, row.timeTypeName),
    completeInfo: firstPresent(row.completeInfo, marked, hasEnough(counts)),
  }
}
export type PatrolCompletionSection = ReturnType<typeof completionSection>

export function completionRow(row: Assigned, position: number) {
  const { complete, need } = givenCounts(row)
  // Unlike a section, a route without a needed count gets 0, and so is not done by its counts.
  const counts = { completeCount: numberIn(complete) ?? 0, needCount: numberIn(need) ?? 0 }
  const sections = (row.childSection ?? row.sections ?? row.sectionList ?? []).map(completionSection)
  return {
    ...row,
    ...counts,
    roadId: firstPresent(row.roadId, row.id, row.sysCode, row.roadCode, row.code, row.rdPathCode, `route-${position}`),
    roadName: firstPresent(row.roadName, row.name, row.rdPathName),
    roadCode: firstPresent(row.roadCode, row.code, row.rdPathCode),
    completeInfo: row.completeInfo ?? hasEnough(counts),
    sections,
    childSection: sections,
  }
}
export type PatrolCompletionRow = ReturnType<typeof completionRow>

/**
 * `??` passes over a missing list but not an empty one: with `routes: []`, `routeList` is not
 * looked at.
 */
export const completionRows = (data: Completion, roads: boolean) =>
  ((roads ? data.routes ?? data.routeList : data.items ?? data.objectSections) ?? data.inspectUserAssignVoList ?? data.rows ?? []).map(completionRow)

/** What the head of a route or structure says. */
export function headOf(row: PatrolCompletionRow, roads: boolean) {
  const title = (roads ? [row.roadCode, row.roadName] : [row.objectCode, row.objectName]).map(part => valueOrPlaceholder(part)).join(' ')
  // Structures go by their status alone; their counts play no part.
  if (!roads) return { title, done: sameCode(row.doneStatus, 1), status: valueOrPlaceholder(row.timeTypeName) }
  // 3 of 5 reads '3/5'; once done, only the completed count is left.
  return { title, done: isDone(row), status: isDone(row) ? row.completeCount : `${row.completeCount}/${row.needCount}` }
}

const count = (...values: (Value | undefined)[]) => firstPresent(...values) ?? '0'

export const completionSummary = (data: Completion) => ({
  routeCount: count(data.routeCount, data.assignRoute, data.assignRoad),
  sectionCount: count(data.sectionTotal, data.sectionCount, data.assignSection),
  alreadySectionCount: count(data.completedCount, data.alreadySectionCount, data.alreadyCount),
  standardCountText: `${count(data.compleStandardCount, data.completeStandardCount)}/${count(data.needStandardCount, data.standardTotal)}`,
  completeRate: firstPresent(data.completeRate) ?? '0%',
})
export type PatrolCompletionSummary = ReturnType<typeof completionSummary>

export const allTag = (count?: Value): SectionTypeTag => ({ sectionType: '', sectionTypeName: '全部', count })

/** The grades of the user's sections, after "全部" with their sum. */
export function gradeTags(grades: SectionTypeTag[]) {
  // Counts may come as text; as numbers they are added up rather than strung together.
  const tags = grades.map(({ sectionType, sectionTypeName, count }) => ({ sectionType: sectionType ?? '', sectionTypeName, count: numberIn(count) ?? 0 }))
  // Without grades the sum stays undefined, so the tag shows no '(0)'.
  return [allTag(tags.length ? tags.reduce((sum, { count }) => sum + count, 0) : undefined), ...tags]
}

/**
 * A count of 0 is present and is shown.
 */
export const tagText = ({ sectionTypeName, count }: SectionTypeTag) =>
  `${valueOrPlaceholder(sectionTypeName)}${firstPresent(count) === undefined ? '' : `(${count})`}`
