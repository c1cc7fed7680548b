/*
 * Prepares the sections of a patrol and the passages over them for display. `shownSection` picks
 * the texts for one assigned section, while `sectionRecordRow` completes a passage's figures. The
 * latter starts from the shared `figuresOf` and fills only the gaps, from fields of the row or by
 * `hitShare` and `endOf`.
 */
import { commaList, numberIn } from '@/core/text/codes'
import { parseDateTime, timeText } from '@/core/text/TimeUtil'
import { figuresOf, firstPresent, ratioText } from '../figures'
import type { AssignedSection, SectionRecord, Value } from '../records'

/** A route with its tapped section, or the section alone. */
export type SectionLine = AssignedSection & { section?: AssignedSection }

export function shownSection(line: SectionLine) {
  const section = line.section ?? line
  const counts = [section.completeCount, section.needCount].map(count => firstPresent(count) ?? 0)
  return {
    name: firstPresent(section.sectionName, section.name, section.roadName),
    code: firstPresent(section.sectionCode, section.code, section.roadCode),
    frequency: section.inspectFrequencyFormat,
    cycle: firstPresent(section.cycleCompleteText, section.completeText, `周期完成情况 ${counts.join('/')}`),
    detailType: firstPresent(line.detailType, section.detailType),
  }
}

/** How many of a passage's positions lay on its section, in per cent. */
function hitShare(latlnghitpercent?: Value) {
  // Only the flag '1' counts as a hit. '1,0,1,1' gives 3 of 4, so 75.
  const flags = commaList(latlnghitpercent)
  return ratioText(flags.filter(flag => flag === '1').length, flags.length)
}

function endOf({ startTime, duration }: SectionRecord) {
  // A start in milliseconds is used as it is; a text is parsed first. `duration` is in seconds, so
  // 5400 after 08:00:00 gives 09:30:00. If either is unreadable, there is no end time.
  const start = numberIn(startTime) ?? numberIn(parseDateTime(String(startTime ?? '')))
  const seconds = numberIn(duration)
  return start === undefined || seconds === undefined ? undefined : timeText(start + seconds * 1000)
}

/**
 * The order of the spreads matters: worked-out figures replace raw fields of the same name, and
 * the last four lines replace both. A `distanceRate` of 0 still counts as present.
 */
export function sectionRecordRow(row: SectionRecord) {
  const figures = figuresOf(row, firstPresent(row.effeDistance, row.overlapLength))
  return {
    ...row,
    ...figures,
    coordinateProp: figures.coordinateProp ?? hitShare(row.latlnghitpercent),
    mileageProp: firstPresent(figures.mileageProp, row.distanceRate),
    speedPer: firstPresent(figures.speedPer, row.inspectSpeeding),
    endTime: firstPresent(figures.endTime, endOf(row)),
  }
}
