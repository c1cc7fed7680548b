import type { MediaUploadItem } from '@/components/media/useUploads'

type Text = string | null
/** 1: the signed-in user may do this to the record. */
type Flag = number | null

/** What the records of all registers have. */
export interface AreaRecord { id: number; paramAreaid?: number; areaName?: Text }

/** The keys of a record's stored photos, and those under which new ones are sent. */
export type PhotoKey = 'picUrl01' | 'picUrl02' | 'picUrl03' | 'picUrl04' | 'vinUrl' | 'carUrl'
export type UploadKey = 'file01List' | 'file02List' | 'file03List' | 'file04List' | 'vinList' | 'carList'
export type StoredPhotos = Partial<Record<PhotoKey, Text>>
export type Uploads = Partial<Record<UploadKey, MediaUploadItem[]>>
/** A record on its way to the server. */
export type Sent<Row> = Partial<Row> & Uploads

export interface VehicleRecord extends AreaRecord, StoredPhotos {
  /** The vehicle number, given by the server. */
  carNo?: Text
  plateNum?: Text
  belongName?: Text
  address?: Text
  inspectTime?: Text
  inspectUser?: Text
  createTime?: Text
  mpStatus?: Text
  /** "正常", "异常" or "报废". */
  status?: Text
  updPower?: Flag
  bfPower?: Flag
  delPower?: Flag
}

export interface TricycleRecord extends VehicleRecord {
  areaid?: number
  permitType?: Text
  belongPhone?: Text
  driverName?: Text
  driverPhone?: Text
  source?: Text
  carType?: Text
  brand?: Text
  power?: Text
  carColor?: Text
  frame?: Text
  purchaseTime?: Text
  regTime?: Text
  mpTime?: Text
}

interface RiskJudgement { risk?: Text; isExce?: Text; exceType?: Text; exceRemark?: Text }

export interface MinibusRecord extends VehicleRecord, RiskJudgement {
  mpType?: Text
  enrollTime?: Text
  carCondition?: Text
  remark?: Text
}

export interface VehicleCheckRecord extends AreaRecord, RiskJudgement {
  /** 1 tricycle, 2 minibus. */
  inspectType?: number
  plateNum?: Text
  inspectNum?: number | Text
  driverName?: Text
  driverPhone?: Text
  /** Whether it carries students. */
  passenger?: Text
  carryNum?: number | Text
  location?: Text
  mapAxis?: Text
  createUserId?: number | Text
  createUserName?: Text
  createTime?: Text
}

interface Registered { createUserName?: Text; createTime?: number | null }

export const SaleState = { sold: 1, registered: 2 } as const
export const Plate = { with: 1, without: 2 } as const

export interface SaleRecord extends AreaRecord, StoredPhotos, Registered {
  /** A `SaleState`. */
  isSales?: number
  modelType?: Text
  modelCode?: Text
  powerCode?: Text
  /** The owner, and his identity card. */
  driverName?: Text
  driverId?: Text
  address?: Text
  phone?: Text
  /** Here it tells the `Plate`. */
  isHandle?: number
  plateNum?: Text
  salesTime?: Text
  carType?: Text
  updPower?: Flag
  delPower?: Flag
  subPower?: Flag
}

export interface PersonRecord extends AreaRecord, StoredPhotos, Registered {
  userName?: Text
  phone?: Text
  userType?: Text
  remark?: Text
  inspectUser?: Text
  enrollTime?: Text
  mpStatus?: Text
  isPower?: Flag
}

export const DangerState = { handled: 1, pending: 2 } as const

/** `picUrl01` holds the photos before the rectification, `picUrl02` those after it. */
export interface HiddenDangerRecord extends AreaRecord, StoredPhotos, Registered {
  code?: Text
  address?: Text
  mapAxis?: Text
  inspectTime?: Text
  hiddenRemark?: Text
  /** In ten thousands of yuan, as it was typed. */
  planInvestment?: number | Text
  planRefor?: Text
  handlMeasure?: Text
  emergencyMeasure?: Text
  /** Here it tells the `DangerState`. */
  isHandle?: number
  isPower?: Flag
}
