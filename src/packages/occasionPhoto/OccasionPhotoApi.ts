import type { MediaUploadItem } from '@/components/media/useUploads'
import type { AreaId } from '@/core/areas'
import { joinLngLat } from '@/core/map/MapUtils'
import { httpGet, httpPost, type Page } from '@/core/request'
import { RoadAPI, type SectionType } from '@/core/roads/RoadAPI'

type Text = string | null

/** What the office's own reports and those of the public have in common. */
export interface RoadReport {
  id: number
  title?: Text
  areaid?: number
  areaName?: Text
  villName?: Text
  positionName?: Text
  /** "longitude,latitude" */
  position?: Text
  pathName?: Text
  pathCode?: Text
  grade?: number | Text
  /** Kilometres, "." and metres. */
  rdPathPile?: Text
  /** The deadline, "YYYY-MM-DD 23:59:59". */
  reworkDeline?: Text
  mobile?: Text
  remark?: Text
  /** Stored pictures and videos, joined by ";". */
  picUrls?: Text
  /** 1 resolved, 2 unresolved. */
  dealStatus?: number
  dealPicUrls?: Text
}

/** A road problem found on the spot. */
export interface OccasionPhotoRecord extends RoadReport {
  gradeName?: Text
  pathPileFormat?: Text
  checkType?: number | null
  checkName?: Text
  createTime?: number | Text
  createUserName?: Text
  updateTime?: number | Text
  /** 1 overdue. */
  overdueStatus?: number
  /** 1 lets the user delete, edit, close out. */
  deleteStatus?: number
  updateStatus?: number
  operateStatus?: number
  /** 1 done, 2 not done. */
  completed?: number | null
  dealRemark?: Text
  dealTime?: Text
  dealUserName?: Text
  dealFile?: Text
  dealFileName?: Text
}

export interface ReportKind { id: number; dictName: string }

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

export type OccasionPhotoToSave = Partial<OccasionPhotoRecord> & { fileAndVedio: MediaUploadItem[] }
export type OccasionCloseOut = OccasionPhotoRecord & { dealFileAndVedio: MediaUploadItem[]; dealFiles: MediaUploadItem[] }

export const OccasionPhotoApi = {
  getDictRandom: () => httpGet<ReportKind[]>('road-pool/randomClap/getDictRandom', { dictType: 'random_clap' }),
  getDictGrade: () => httpGet<SectionType[]>('road-pool/randomClap/getDictGrade'),
  getNearestSection: (areaid: number | string, latitude: number, longitude: number) =>
    RoadAPI.getNearestSection(joinLngLat(longitude, latitude), areaid),
  getPage: (areaid: AreaId, pageNo: number, pageSize = 20, keyWord = '', filter: OccasionPhotoFilter = {}) =>
    httpPost<Page<OccasionPhotoRecord>>('road-pool/randomClap/getPage', { areaid, pageNo, pageSize, keyWord, ...filter }),
  add: (record: OccasionPhotoToSave) => httpPost('road-pool/randomClap/add', record),
  update: (record: OccasionPhotoToSave) => httpPost('road-pool/randomClap/update', record),
  delete: (ids: number[]) => httpPost('road-pool/randomClap/delete', ids),
  dealFeedback: (record: OccasionCloseOut) => httpPost('road-pool/randomClap/dealFeedback', record),
}
