/*
 * Translates between a stored damage and the form that edits it. `placeOf` and `entriesOf` split a
 * record into its place and its other entries, `failuresOf` checks both before sending, and
 * `reportOf` joins them with the media into the body to save. No state is kept here, so the form
 * owns every value in between.
 */
import { parseLngLat } from '@/core/map/MapUtils'
import { pileFormat } from '@/core/piles/PileUtil'
import { sameCode } from '@/core/text/codes'
import { nameOfSection, sectionNamed, type SectionEnds } from '@/domain/roads/sectionName'
import { pileBoxes, type RoadPlaceValues } from '@/domain/roads/useRoadPlace'
import { readDamageTypes } from './damageTypes'
import type { DamageMedia, DamageRecord, DamageReport, DamageTypeNode } from './records'

export interface DamageSection extends SectionEnds { code: string; rdPathName?: string | null; rdPathCode?: string | null; townName?: string | null }
type Place = Pick<RoadPlaceValues<DamageSection>, 'address' | 'latitude' | 'longitude' | 'section' | 'km' | 'metres'> & { mapAxis: string }

/** What is entered beside place and media. */
export interface DamageEntries {
  disaster_lenght: string
  disaster_width: string
  disaster_height: string
  urgent: number
  eventTypes: DamageTypeNode[]
  remarks: string
}

/**
 * Each key must be a field of `DamageEntries`, in that exact spelling: `failuresOf` reads the
 * entry by it and files the message under it.
 */
export const sizes = [
  { key: 'disaster_lenght', label: '灾毁长度', missing: '请输入灾毁长度' },
  { key: 'disaster_width', label: '灾毁宽度', missing: '请输入灾毁宽度' },
  { key: 'disaster_height', label: '灾毁高度', missing: '请输入灾毁高度' },
] as const

/** A row of the list has none of these, and no media or description either. */
export const isFullRecord = ({ mapAxis, circulationList }: DamageRecord) => !!(mapAxis || circulationList)

/**
 * Without a record this gives the start of a new report: blank sizes, no types, not urgent. Only
 * code 1 is urgent; a missing code becomes 2.
 */
export const entriesOf = (record: Partial<DamageRecord> = {}): DamageEntries => ({
  disaster_lenght: String(record.damageLength ?? ''),
  disaster_width: String(record.damageWidth ?? ''),
  disaster_height: String(record.damageHeight ?? ''),
  urgent: sameCode(record.emergency, 1) ? 1 : 2,
  eventTypes: readDamageTypes(record.damageName),
  remarks: record.describeStr ?? '',
})

export function placeOf(record: DamageRecord): Partial<RoadPlaceValues<DamageSection>> {
  const { rdPathName, rdPathCode, townName } = record
  const pile = record.faultFile ?? ''
  return {
    ...parseLngLat(record.mapAxis), ...pileBoxes(pile), pile,
    address: record.currentLocation ?? '',
    town: townName ?? '',
    section: { ...sectionNamed(record.sectionName), code: record.sectionCode ?? '', rdPathName, rdPathCode, townName },
  }
}

/**
 * Name and town go on two lines; without a town there is no empty second line, and without a
 * section the result is null.
 */
export const sectionText = (section: DamageSection | null) =>
  section && [nameOfSection(section), section.townName].filter(Boolean).join('\n')

/** What is said at each field that breaks its rule. */
export function failuresOf(place: Place, entries: DamageEntries) {
  const failures: Record<string, string> = {}
  // One coordinate without the other is not a position.
  if (!place.latitude || !place.longitude) failures.address = '请选择当前位置'
  if (!place.section) failures.selectRoadName = '请选择所在路段'
  // A single digit is enough, so `0` and `.5` pass, while a blank text or a lone `.` fails.
  for (const { key, missing } of sizes) if (!/\d/.test(entries[key])) failures[key] = missing
  return failures
}

/**
 * The types are written with their `select` marks, and `entriesOf` reads the same JSON back on the
 * next edit.
 */
export const reportOf = (id: DamageReport['id'], place: Place, entries: DamageEntries, media: DamageMedia): DamageReport => ({
  id,
  currentLocation: place.address,
  mapAxis: place.mapAxis,
  sectionCode: place.section?.code,
  faultFile: pileFormat(`K${place.km}+${place.metres}`),
  damageLength: entries.disaster_lenght,
  damageWidth: entries.disaster_width,
  damageHeight: entries.disaster_height,
  emergency: entries.urgent,
  describeStr: entries.remarks,
  damageName: JSON.stringify(entries.eventTypes),
  ...media,
})
