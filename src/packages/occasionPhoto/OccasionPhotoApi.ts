/*
 * Describes road problems reported on the spot and wraps the `road-pool/randomClap/` endpoints
 * that list, store, delete and close them out. The calls hand their arguments on and return the
 * helper's result, with no check or cache in between. The nearest road section is the exception in
 * its source: it is asked of `RoadAPI`.
 */
import type { AreaId } from '@/core/areas'
import { joinLngLat } from '@/core/map/MapUtils'
import { httpGet, httpPost, type Page } from '@/core/request'
import { RoadAPI, type SectionType } from '@/core/roads/RoadAPI'
import type { CloseOut, Flag, ReportKind, RoadReport, Text, ToSave } from '@/domain/reports/records'

/** A road problem found on the spot. Its `grade` is a code. */
export interface OccasionPhotoRecord extends RoadReport {
  gradeName?: Text
  checkType?: number | null
  checkName?: Text
  /** Whether the user may delete it and close it out. */
  deleteStatus?: Flag
  operateStatus?: Flag
}

export interface OccasionPhotoFilter {
  dealStatus?: string
  overdueStatus?: string
  grade?: string
  checkType?: string
  startTime?: string
  endTime?: string
  dealStartTime?: string
  dealEndTime?: string
  /** Only this user's own reports. */
  userId?: number | string
}

export type OccasionPhotoToSave = ToSave<OccasionPhotoRecord>
export type OccasionCloseOut = OccasionPhotoRecord & CloseOut

export const OccasionPhotoApi = {
  getDictRandom: () => httpGet<ReportKind[]>('road-pool/randomClap/getDictRandom', { dictType: 'random_clap' }),
  getDictGrade: () => httpGet<SectionType[]>('road-pool/randomClap/getDictGrade'),
  // Takes latitude before longitude, while `joinLngLat` is given longitude first. Both are plain
  // numbers, so the compiler can't catch a swap.
  getNearestSection: (areaid: number | string, latitude: number, longitude: number) =>
    RoadAPI.getNearestSection(joinLngLat(longitude, latitude), areaid),
  // The filter's keys are spread beside the paging fields, not nested, and come last, so one of
  // the same name would win.
  getPage: (areaid: AreaId, pageNo: number, pageSize = 20, keyWord = '', filter: OccasionPhotoFilter = {}) =>
    httpPost<Page<OccasionPhotoRecord>>('road-pool/randomClap/getPage', { areaid, pageNo, pageSize, keyWord, ...filter }),
  add: (record: OccasionPhotoToSave) => httpPost('road-pool/randomClap/add', record),
  update: (record: OccasionPhotoToSave) => httpPost('road-pool/randomClap/update', record),
  // The bare array is the body, so even a single record needs its id in a list.
  delete: (ids: number[]) => httpPost('road-pool/randomClap/delete', ids),
  dealFeedback: (record: OccasionCloseOut) => httpPost('road-pool/randomClap/dealFeedback', record),
}
