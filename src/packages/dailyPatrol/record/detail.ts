/*
 * Fills the gaps in a patrol record and its sections: a value from the server comes first, then
 * one under another name or worked out from the rest. `routeGroups` completes the sections before
 * it groups them, and a section with neither route code nor route name gets a group of its own.
 * The tag of a section and the count of its group both rest on `isMet`, so they agree.
 */
import type { StatusTag } from '@/components/rows/tags'
import { numberIn, sameCode } from '@/core/text/codes'
import { figuresOf, firstPresent, groupBy, kilometreText, ratioText } from '../figures'
import type { PatrolledSection, RoadPatrol } from '../records'

/**
 * A length without a number counts as 0, and so does an empty list.
 */
const sumOf = (sections: PatrolledSection[], field: 'overlapLength' | 'sectionLength') =>
  sections.reduce((metres, section) => metres + (numberIn(section[field]) ?? 0), 0)

/** A record with every figure that the server has left out worked out from the others. */
export function patrolDetail(record: RoadPatrol) {
  // The overlap comes first, as the figures and the share of the distance need it. The factor 3.6
  // turns metres per second into kilometres per hour: 3000 metres in 600 seconds make 18.
  const sections = record.children ?? []
  const overlap = firstPresent(record.overlapLength, sumOf(sections, 'overlapLength'))
  const figures = figuresOf(record, overlap)
  return {
    ...record,
    ...figures,
    regionName: firstPresent(record.regionName, record.areaName),
    mileageProp: figures.mileageProp ?? ratioText(overlap, record.distance),
    speedPer: figures.speedPer ?? ratioText(record.distance, record.duration, 3.6),
    roadDistanceFormat: firstPresent(record.roadDistanceFormat, kilometreText(sumOf(sections, 'sectionLength'))),
  }
}
export type DailyPatrolDetail = ReturnType<typeof patrolDetail>

/** `standard`: 1 or true met, 3 patrolled too fast. */
const isMet = ({ standard }: PatrolledSection) => sameCode(standard, 1)

/**
 * A standard that matches neither 1 nor 3 is red.
 */
export function standardOf(section: PatrolledSection): StatusTag {
  if (isMet(section)) return { name: '已达标', colorType: 'green' }
  return sameCode(section.standard, 3) ? { name: '超速-未达标', colorType: 'yellow' } : { name: '未达标', colorType: 'red' }
}

/**
 * Positions count through the whole list, not within a route, so made-up ids such as `section-2`
 * don't repeat. The track matched to the section goes before its own `inspectMapAxis`.
 */
const sectionDetail = (section: PatrolledSection, position: number) => ({
  ...section,
  ...figuresOf(section),
  sectionId: firstPresent(section.sectionId, section.id, `section-${position}`),
  sectionCode: firstPresent(section.sectionCode, section.code),
  sectionName: firstPresent(section.sectionName, section.name),
  systemDistanceFormat: firstPresent(section.systemDistanceFormat, kilometreText(section.sectionLength)),
  systemMapAxis: firstPresent(section.systemMapAxis, section.mapAxis),
  inspectMapAxis: firstPresent(section.matchedTrackAxis, section.inspectMapAxis),
})
export type SectionDetail = ReturnType<typeof sectionDetail>

/** The sections by route, in the order in which the routes first appear. */
export const routeGroups = (children: PatrolledSection[]) =>
  groupBy(children.map(sectionDetail), ({ rdPathCode, rdPathName }, position) => firstPresent(rdPathCode, rdPathName) ?? `route-${position}`)
    .map(([roadId, sections]) => ({
      roadId, sections, roadCode: sections[0].rdPathCode, roadName: sections[0].rdPathName, inspectFrequencyFormat: sections[0].inspectFrequencyFormat,
      needCount: sections.length, completeCount: sections.filter(isMet).length,
    }))
export type PatrolRouteGroup = ReturnType<typeof routeGroups>[number]
