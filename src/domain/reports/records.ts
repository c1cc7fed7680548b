import type { MediaUploadItem } from '@/components/media/useUploads'
import type { AreaId } from '@/core/areas'

export type Text = string | null
/** A right that the server grants or withholds. */
export type Flag = number | string | null

export const DealStatus = { Resolved: 1, Unresolved: 2 } as const

/** What the office's own reports and those of the public have in common. Stored paths are joined by ";". */
export interface RoadReport {
  id: number
  title?: Text
  areaid?: AreaId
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
  /** The pile as the server words it. */
  pathPileFormat?: Text
  /** The deadline, "YYYY-MM-DD 23:59:59". */
  reworkDeline?: Text
  mobile?: Text
  remark?: Text
  picUrls?: Text
  createTime?: Text
  createUserName?: Text
  updateTime?: Text
  dealStatus?: number
  /** 1 overdue. */
  overdueStatus?: number
  /** Whether the user may edit it. */
  updateStatus?: Flag
  /** 1 settled, 2 not. */
  completed?: number | Text
  dealRemark?: Text
  dealTime?: Text
  dealUserName?: Text
  dealPicUrls?: Text
  /** The files of the close-out, and their names in the same order. */
  dealFile?: Text
  dealFileName?: Text
}

/** A report of the public, in either edition. Its `grade` is a name. */
export interface PublicReportRecord extends RoadReport {
  areaNameDetail?: Text
  eventType?: number | Text
  /** The event type's name in the main edition, and in the county's. */
  rdEventName?: Text
  eventTypeName?: Text
  contactName?: Text
  openid?: string
  /** Whether the user may delete it and handle it. */
  delStatus?: Flag
  dealOperateStatus?: Flag
}

/** A check type or an event type. */
export interface ReportKind { id: number; dictName: string }

export type ToSave<Report> = Partial<Report> & { fileAndVedio: MediaUploadItem[] }
export interface CloseOut { dealFileAndVedio: MediaUploadItem[]; dealFiles: MediaUploadItem[] }

/** What a list or a detail sends to the page that it opens. */
export interface HandedReport<Report> { road: Report; /** Pages to go back after a save. */ delta?: number }
