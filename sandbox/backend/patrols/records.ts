import { timeText } from '../clock.ts'
import type { Passage } from '../inspections/passages.ts'
import { ruleOf } from '../inspections/periods.ts'
import type { SectionRecord } from '../roads/sections.ts'

export const ROAD = 1

interface Kept {
  id: number
  adminUserId: number
  userName: string
  /** 5 daily patrol, 33 by a contractor. */
  intellDictIds: string
  /** 101 day, 102 night. */
  detailType: number
  startTime: number
  endTime: number
  /** The sections that it touched; the first gives it its area. */
  sectionIds: number[]
}

/** A patrol along roads, as the shell has recorded it. */
export interface RoadPatrol extends Kept {
  inspectType: typeof ROAD
  duration: number
  distance: number
  mapAxis: string
  eventIds: string
  passages: Passage[]
}

export interface CheckItem { itemCode: string; itemName: string; isAbnormal: number; description: string | null }

/** The daily check of a bridge (4), culvert (5) or tunnel (6). `mapAxis` is the structure; the two numbers are where it was checked from. */
export interface StructureCheck extends Kept {
  inspectType: 4 | 5 | 6
  name: string
  code: string
  mapAxis: string
  address: string
  longitude: number
  latitude: number
  checkItems: CheckItem[]
  photoUrls: string
}

export type Patrol = RoadPatrol | StructureCheck
export const isRoadPatrol = (patrol: Patrol): patrol is RoadPatrol => patrol.inspectType === ROAD

export const sectionName = ({ startPosition, endPosition }: SectionRecord) => `${startPosition}-${endPosition}`

function hitShare(passages: Passage[]) {
  const flags = passages.flatMap(({ latlnghitpercent }) => latlnghitpercent?.split(',') ?? [])
  return flags.length ? Number((flags.filter(flag => flag === '1').length / flags.length * 100).toFixed(2)) : 0
}

/** A record as lists answer it: times are texts, and a road patrol comes without its track. */
export function patrolRow(patrol: Patrol, sections: SectionRecord[]) {
  const [first] = sections
  const told = { areaName: first ? first.areaName + first.townName : '', startTime: timeText(patrol.startTime), endTime: timeText(patrol.endTime) }
  if (!isRoadPatrol(patrol)) {
    const { sectionIds, ...check } = patrol
    return { ...check, ...told }
  }
  const { sectionIds, passages, mapAxis, ...totals } = patrol
  const all = (field: 'rdPathName' | 'rdPathCode') => [...new Set(sections.map(section => section[field]))].join('、')
  return {
    ...totals, ...told, rdPathName: all('rdPathName'), rdPathCode: all('rdPathCode'),
    overlapLength: passages.reduce((metres, { effeDistance }) => metres + effeDistance, 0), trackCoverRatio: hitShare(passages),
  }
}

/** A passage as one of the `children` of its patrol. */
export const childRow = (patrol: RoadPatrol, passage: Passage, section: SectionRecord) => ({
  id: patrol.id * 1000 + section.id, masterId: patrol.id, eventIds: patrol.eventIds,
  sectionId: section.id, sectionCode: section.code, sectionName: sectionName(section), sectionLength: section.distance,
  rdPathCode: section.rdPathCode, rdPathName: section.rdPathName, inspectFrequencyFormat: ruleOf(section.rdPathCode).timeTypeName,
  standard: passage.standard, distance: passage.distance, overlapLength: passage.effeDistance, duration: passage.duration,
  trackCoverRatio: hitShare([passage]), matchRatio: passage.distanceRate, speed: passage.inspectSpeeding,
  startTime: timeText(passage.startTime), endTime: timeText(passage.startTime + passage.duration * 1000),
  mapAxis: section.mapAxis, matchedTrackAxis: passage.effeMapAxis,
})
