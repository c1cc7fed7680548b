import type { MediaUploadItem } from '@/components/media/useUploads'

type Text = string | null
type Figure = number | string | null

/** The eighteen items of the survey; slopeFacts.ts has their labels. */
type SurveyItem = `code0${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11 | 12 | 13 | 14 | 15 | 16 | 17 | 18}`

export interface SlopeArchive extends Partial<Record<SurveyItem, Figure>> {
  id: number
  areaid?: number
  areaName?: Text
  townName?: Text
  villageName?: Text
  subName?: Text
  subCode?: Text
  /** The number as the device service names it. */
  slopeCode?: Text
  /** The title of the way there. */
  name?: Text
  rdPathName?: Text
  rdPathCode?: Text
  location?: Text
  longitude?: Figure
  latitude?: Figure
  mapAxis?: Text
  /** The slope's point, as a visit is to carry it. */
  slopeAxis?: Text
  startPile?: Figure
  endPile?: Figure
  /** The surface type. */
  submersibleType?: Text
  /** The side of the road. */
  code04?: Text
  /** The overall grade: 稳定, 基本稳定, 欠稳定, 不稳定. */
  code014?: Text
  superviUnit?: Text
  superviPerson?: Text
  phoneNum?: Text
  remark?: Text
  unitCode?: Text
  unitName?: Text
  /** 1 key slope, 2 other slope. */
  isKeynote?: number | null
  picUrl?: Text
  equipNum?: number | null
  /** Online monitoring devices, after-event warning devices, rockfall monitors and LED boards. */
  jcNum?: number | null
  sqNum?: number | null
  lsNum?: number | null
  ledNum?: number | null
}

/** `zd` counts key slopes, `noZd` the others; each with and without devices. */
export type SlopeTotals = Partial<Record<'total' | 'zdTotal' | 'zdEquipNum' | 'zdNoEquipNum' | 'noZdTotal' | 'noZdEquipNum' | 'noZdNoEquipNum', number>>

export const EquipType = { Warning: 1, Monitoring: 2, Board: 3 } as const
export type EquipType = typeof EquipType[keyof typeof EquipType]

/** A device of any kind, also a rockfall monitor. */
export interface SlopeDevice {
  id: number
  deviceName?: Text
  deviceCode?: Text
  installPlace?: Text
  installTime?: Text
  /** What an LED board shows now. */
  textContent?: Text
}

/** An alarm of a device, or its latest state. */
export interface DeviceAlarm {
  slopeName?: Text
  deviceName?: Text
  alarmGrade?: Figure
  alarmLevel?: Figure
  alarmType?: Figure
  alarmContent?: Text
  alarmTime?: Text
}

/** What an after-event warning device has reported. */
export interface WarningLog {
  slopeName?: Text
  deviceName?: Text
  name?: Text
  alarmContent?: Text
  logContent?: Text
  logTime?: Text
}

export interface LedMessage {
  ids: number[]
  statue: 1
  textContent: string
  fontSize: string | number
  fontColor: string | number
  inType: string | number
  inSpeed: number
}

/** What the cards of slopes and of visits both carry. */
interface Patrolled {
  /** The state found: 安全, 公路通阻, 隐患. */
  subStatus?: Text
  isKeyPoint?: boolean | null
  inspectNum?: number | null
  adminUserName?: Text
  inspectTime?: Figure
}

/** A slope with its latest visit in the period asked for. */
export interface DailyPatrolSlope extends SlopeArchive, Patrolled {
  /** 2 visited, 1 not yet. */
  statusType?: number | null
  status?: Text
}

type OfItsSlope = 'subName' | 'subCode' | 'submersibleType' | 'mapAxis' | 'code014' | 'areaName' | 'townName' | 'isKeynote'

/** One visit of one slope. */
export interface SlopeDailyPatrolRecord extends Pick<SlopeArchive, OfItsSlope>, Patrolled {
  id: number
  belongTown?: Text
  /** Where the patroller stood. */
  localName?: Text
  localAxis?: Text
  picFiles?: MediaUploadItem[]
  picUrl?: Text
  videoFiles?: MediaUploadItem[]
  videoUrl?: Text
  remark?: Text
  createTime?: Figure
}
