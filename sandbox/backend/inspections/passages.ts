import { axis, metres, nearestOn } from '../lines.ts'
import { lineOf, type SectionRecord } from '../roads/sections.ts'
import type { Point } from '../world.ts'

export interface Fix { point: Point; time: number }

/** What the backend keeps of one passage over a section. */
export interface Passage {
  sectionId: number
  /** 1 completed, 2 not up to standard, 3 void because of overspeed. */
  standard: number
  startTime: number
  duration: number
  distance: number
  effeDistance: number
  distanceRate: number
  mapAxis: string
  effeMapAxis: string
  latlnghitpercent?: string
  inspectSpeeding?: number
}

/** Metres from its line within which a position lies on a section, and within which it is counted towards it. */
const ON_ROAD = 50
const NEAR_ROAD = 500
const SPEED_LIMIT = 80

export const lengthOf = (fixes: Fix[]) => fixes.reduce((sum, { point }, i) => i ? sum + metres(fixes[i - 1].point, point) : 0, 0)
export const trackOf = (fixes: Fix[]) => axis(...fixes.map(({ point }) => point))

/** A passage is up to standard when half of its positions lay on the section, however short it was. */
export function passageOver(section: SectionRecord, fixes: Fix[]): Passage {
  const line = lineOf(section)
  const hits = fixes.map(({ point }) => nearestOn(line, point).distance <= ON_ROAD)
  const onRoad = fixes.filter((_, i) => hits[i])
  const distance = lengthOf(fixes)
  const effeDistance = fixes.reduce((sum, { point }, i) => hits[i] && hits[i - 1] ? sum + metres(fixes[i - 1].point, point) : sum, 0)
  const duration = Math.round((fixes.at(-1)!.time - fixes[0].time) / 1000)
  const speed = duration ? distance / duration * 3.6 : 0
  return {
    sectionId: section.id,
    standard: speed > SPEED_LIMIT ? 3 : effeDistance && onRoad.length * 2 >= fixes.length ? 1 : 2,
    startTime: fixes[0].time, duration, distance: Math.round(distance), effeDistance: Math.round(effeDistance),
    distanceRate: Number(Math.min(100, effeDistance / section.distance * 100).toFixed(2)), inspectSpeeding: Number(speed.toFixed(2)),
    mapAxis: trackOf(fixes), effeMapAxis: trackOf(onRoad), latlnghitpercent: hits.map(Number).join(','),
  }
}

/** Deals the positions of a track out to the sections that they lay nearest to. */
export function passagesAlong(sections: SectionRecord[], fixes: Fix[]) {
  const dealt = sections.map(section => ({ section, line: lineOf(section), fixes: [] as Fix[] }))
  for (const fix of fixes) {
    const distances = dealt.map(({ line }) => nearestOn(line, fix.point).distance)
    const least = Math.min(...distances)
    if (least <= NEAR_ROAD) dealt[distances.indexOf(least)].fixes.push(fix)
  }
  return dealt.filter(part => part.fixes.length > 1).map(part => passageOver(part.section, part.fixes))
}

/** An inspection without positions is credited with the whole section. */
export const creditedPassage = ({ id, distance }: SectionRecord, startTime: number, duration: number): Passage =>
  ({ sectionId: id, standard: 1, startTime, duration, distance, effeDistance: distance, distanceRate: 100, mapAxis: '', effeMapAxis: '' })

/** A passage as it is answered: with its section. */
export const passageRow = (passage: Passage, { code, rdPathCode, startPosition, endPosition, distance, mapAxis }: SectionRecord) =>
  ({ ...passage, rdPathCode, rdSectionCode: code, startPosition, endPosition, rdSectionList: [{ code, distance, mapAxis }] })
