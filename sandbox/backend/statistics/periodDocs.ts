import type { Passage } from '../inspections/passages.ts'
import { periodTexts } from '../inspections/periods.ts'
import { gradeOf, type SectionRecord } from '../roads/sections.ts'
import { isTooFast, isUpToStandard } from './patrolCounts.ts'
import { hasBegun, inSpan, partsOfMonth, type Span } from './spans.ts'

/** Into how many periods the general edition divides the month of a road; each section is due once in each. */
const periodCounts: Record<string, number> = { G: 4, S: 4, X: 3, Y: 2, C: 2 }

/** 1 done, 2 short, 3 void for speeding; a period that is still to come has 0. */
function periodDoc(sections: SectionRecord[], runs: Passage[], period: Span) {
  const made = sections.map(({ id }) => runs.filter(({ sectionId, startTime }) => sectionId === id && inSpan(startTime, period)))
  const inspectedCount = made.filter(own => own.some(isUpToStandard)).length
  const statu = !hasBegun(period) ? 0 : inspectedCount === sections.length ? 1 : made.flat().some(isTooFast) ? 3 : 2
  return { statu, inspectedCount, inspectCount: sections.length, ...periodTexts({ start: period[0], end: period[1] - 1000 }) }
}

/** The month of these sections of one route, period by period: together and each for itself. */
export function routeMonthDoc(sections: SectionRecord[], runs: Passage[], month: Span) {
  const { rdPathCode, rdPathName } = sections[0]
  const periods = partsOfMonth(month, periodCounts[gradeOf(rdPathCode).letter])
  const docsOf = (part: SectionRecord[]) => periods.map(period => periodDoc(part, runs, period))
  return {
    rdPathCode, rdPathName, inspectTimes: periods.length, docVoList: docsOf(sections),
    childSectionDocVOList: sections.map(section =>
      ({ rdSectionId: section.id, rdSectionCode: section.code, rdPathCode, rdPathName, docVoList: docsOf([section]) })),
  }
}
