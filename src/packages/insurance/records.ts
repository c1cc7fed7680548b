import type { StripUpload } from '@/components/media/useMediaStrip'
import type { MediaUploadItem } from '@/components/media/useUploads'

type Text = string | null

/** A damage as the list has it. */
export interface DamageRow {
  id: number | string
  /** Its `DamageStatus`, not a kind of damage. */
  damageType?: number | null
  damageTypeStr?: Text
  /** 1 urgent, 2 not. */
  emergency?: number | null
  rdPathName?: Text
  sectionCode?: Text
  townName?: Text
  /** The pile. */
  faultFile?: Text
  /** Its kinds of damage in one text. */
  damageNames?: Text
  createUserName?: Text
  createTime?: Text
  /** What the server allows the signed-in user with this record. */
  updateButton?: boolean
  deleteButton?: boolean
}

export interface DamageRecord extends DamageRow {
  rdPathCode?: Text
  sectionName?: Text
  currentLocation?: Text
  mapAxis?: Text
  /** In metres, as typed. */
  damageLength?: Text
  damageWidth?: Text
  damageHeight?: Text
  /** The chosen categories with their chosen types, as JSON. */
  damageName?: Text
  describeStr?: Text
  /** Stored paths, joined by ";". */
  sceneImages?: Text
  sceneVideos?: Text
  sceneVoices?: Text
  extendTimeStr?: Text
  circulationList?: { createUserName?: Text; circulationName?: Text; createTime?: Text }[] | null
}

/** The root, a category or a type. `select` and `selectTotal` are the picker's, and are saved with the choice. */
export interface DamageTypeNode {
  id: number | string
  name: string
  code?: string
  parentCode?: string
  parentName?: string
  child?: DamageTypeNode[] | null
  select?: boolean
  selectTotal?: number
}

/** Each kind of media goes in a pair: the stored paths that stay, and the new files. */
export interface DamageMedia {
  sceneImages: string
  sceneImageList: StripUpload[]
  sceneVideos: string
  sceneVideoList: StripUpload[]
  sceneVoices: string | null
  sceneVoicesList: MediaUploadItem[]
}

export interface DamageReport extends DamageMedia {
  id: DamageRow['id'] | null
  currentLocation: string
  mapAxis: string
  sectionCode?: string
  faultFile: string
  damageLength: string
  damageWidth: string
  damageHeight: string
  emergency: number
  describeStr: string
  damageName: string
}
