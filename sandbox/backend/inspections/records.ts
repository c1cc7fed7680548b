import { hourOf } from '../clock.ts'
import type { SectionRecord } from '../roads/sections.ts'
import type { Passage } from './passages.ts'

/** A finished inspection. */
export interface Inspection extends ReturnType<typeof placesOf> {
  id: number
  adminUserId: number
  displayName: string
  /** 101 day, 102 night, 201 frequent, 501 daily; none for several routes at once. */
  detailType: number | null
  channel: string
  startTime: number
  endTime: number
  duration: number
  distance: number
  effeDistance: number
  mapAxis: string
  ncglId102: number
  passages: Passage[]
  eventIds: number[]
}

function placesOf(sections: SectionRecord[]) {
  const routes = new Map(sections.map(({ rdPathCode, rdPathName }) => [rdPathCode, rdPathName]))
  const [codes, names] = [[...routes.keys()], [...routes.values()]]
  return {
    rdPathCodeStr: codes.join(';'), rdPathNameStr: names.join(';'), rdPathCode: codes.join('、'), rdPathName: names.join('、'),
    townName: [...new Set(sections.map(({ townName }) => townName))].join('、'), countyName: sections[0].areaName,
    sectionIds: sections.map(({ id }) => id),
  }
}

type Told = Pick<Inspection, 'adminUserId' | 'displayName' | 'detailType' | 'startTime' | 'endTime' | 'passages'> & Partial<Inspection>

/** The record of an inspection of these sections, still without an id. What isn't told follows from its passages. */
export function inspectionOn(sections: SectionRecord[], told: Told): Omit<Inspection, 'id'> {
  const sum = (field: 'distance' | 'effeDistance') => told.passages.reduce((metres, passage) => metres + passage[field], 0)
  return {
    ...placesOf(sections), channel: 'H5', ncglId102: 0, eventIds: [],
    duration: Math.round((told.endTime - told.startTime) / 1000), distance: sum('distance'), effeDistance: sum('effeDistance'),
    mapAxis: told.passages.map(({ mapAxis }) => mapAxis).filter(Boolean).join(';'),
    ...told,
  }
}

/** Day is from 6 to 18 o'clock. */
export const shiftAt = (time: number) => hourOf(time) >= 6 && hourOf(time) < 18 ? 101 : 102

const kinds = [101, 102, 201]

/** A daily inspection, or one without a kind, is found under day or night by its start. Asked for no such kind, all are found. */
export function isOfKind({ detailType, startTime }: Inspection, wanted: unknown) {
  if (!kinds.includes(Number(wanted))) return true
  return Number(wanted) === (kinds.includes(Number(detailType)) ? Number(detailType) : shiftAt(startTime))
}

/** A record as lists answer it. */
export const inspectionRow = ({ passages, eventIds, sectionIds, ...row }: Inspection) => row

export function byRoute(sections: SectionRecord[]) {
  const routes = new Map<string, SectionRecord[]>()
  for (const section of sections) routes.set(section.rdPathCode, [...routes.get(section.rdPathCode) ?? [], section])
  return [...routes.values()]
}
