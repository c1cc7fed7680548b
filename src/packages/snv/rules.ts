/*
 * Converts between what the county report form holds and what the server and the map service
 * speak: areas become picker nodes, an address becomes a chosen area, and a draft becomes the body
 * to save. The functions ask nothing of the server and keep no state.
 */
import type { SentFiles } from '@/components/media/usePickedFiles'
import type { AreaId, AreaTreeNode } from '@/core/areas'
import type { AddressComponent } from '@/core/map/MapUtils'
import { AreaLevel } from '@/core/user'
import { commonBody, pileToSend, type ReportDraft } from '@/domain/reports/draft'
import type { Text, ToSave } from '@/domain/reports/records'
import type { CountyArea, CountyEventType, CountyReport } from '@/packages/occasionPhoto/SNVOccasionPhotoApi'
import { settings } from '@/settings'

export interface CountyDraft extends ReportDraft { grade: string; eventName: string; contactName: string }

/** An area as the form holds it; `areaText` is what its row shows. */
export interface ChosenArea { areaid: AreaId; areaName: string; areaText: string }

/** The picker's nodes. Villages are not offered. */
export const areaNodes = (areas: CountyArea[], pAreaid = 0): AreaTreeNode[] => areas.map(({ areaid, name, level, child }) => {
  // The first child alone decides for its siblings. Without children this is NaN, which fails both
  // comparisons, so the node gets no `children` key at all.
  const below = Number(child?.[0]?.level)
  const offered = below >= AreaLevel.City && below <= AreaLevel.Town
  return { areaid, pAreaid, name, level, text: name, value: areaid, ...offered && { children: areaNodes(child!, areaid) } }
})

/** The area of an address; none where the map service knows no part of it. */
export function areaOfAddress({ province, city, district, township, adcode }: AddressComponent, held: AreaId): ChosenArea | undefined {
  const names = [province, city, district, township].filter(name => name?.length)
  // An `adcode` that doesn't parse, or is 0, leaves the area id at `held`.
  if (names.length) return { areaid: Number.parseInt(adcode) || held, areaName: names.at(-1)!, areaText: names.join('-') }
}

/**
 * Empty optional fields leave their keys out of the body. An event name that `types` doesn't know
 * is sent as type 0.
 */
export function countyReportOf(draft: CountyDraft, media: SentFiles, types: CountyEventType[]): ToSave<CountyReport> {
  const { grade, eventName, contactName, km, metres } = draft
  return {
    ...commonBody<CountyReport>(draft, media),
    grade,
    openid: settings.countyReports.openid,
    ...eventName && { eventType: types.find(({ name }) => name === eventName)?.id ?? 0 },
    ...contactName && { contactName },
    ...(km || metres) && { rdPathPile: pileToSend(draft) },
  }
}

/**
 * 13800001111 becomes 138***01111. Text that isn't exactly eleven digits stays as it is, and a
 * missing number becomes ''.
 */
export const maskedPhone = (mobile: Text | undefined) => String(mobile ?? '').replace(/^(\d{3})\d{3}(\d{5})$/, '$1***$2')
