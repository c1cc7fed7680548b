import type { MediaUploadItem } from '@/components/media/useUploads'

type Id = number | string

/** Where somebody signs in. The server stamps the time and the user. */
export interface SignRequest { address: string; mapAxis: string; rdPathName: string; rdPathCode: string; pile: string; imageList: MediaUploadItem[] }

export interface SignRecord {
  displayName: string
  createTime: string
  signDay: string
  rdPathName?: string | null
  pile?: string | null
  address?: string | null
  mapAxis?: string | null
  /** Stored paths, joined by ";". */
  imageFile?: string | null
}

export interface SignSpan { startTime: string; endTime: string }
export interface AreaSignSpan extends SignSpan { areaid?: Id }

/** Of those who haven't signed in only the name is told. */
export interface SignPerson { displayName?: string | null; signTime?: number | string; signCount?: number; address?: string | null }
export interface SignPeople { hadSignList?: SignPerson[] | null; notSignList?: SignPerson[] | null }

/** A sub-area (the first three fields) or a person (the others). */
export interface SignRankRow { areaid?: Id; areaName?: string; signNum?: number; signAdminUserId?: Id; displayName?: string; signCount?: number }
/** Sub-areas and persons, those with the most sign-ins first. */
export interface SignRanking { level: number | string; dataMap?: SignRankRow[] | null; dataList?: SignRankRow[] | null }
