import type { StripUpload } from '@/components/media/useMediaStrip'
import type { BridgeFacts, BridgeRecordDetail, ExaminePart, Findings } from '@/core/structures/examines'
import type { Id } from '@/core/structures/StructureApi'

// Frequent ("经常") inspections, which look at a bridge part by part. Stored files are relative paths, joined by ";".

export type { BridgeRecordDetail, ExaminePart }

type Text = string | null
type Figure = number | Text

/** A component on its way to the backend: `bridgePicture` names the pictures that stay, `pictures` are the new ones. */
export interface SentPart extends ExaminePart {
  pictures: StripUpload[]
  /** The addresses of those that stay. */
  noSubmitPic: string[]
  /** There is room for another picture. */
  addImg: boolean
}

export interface BridgeExamineFilter {
  areaid?: Id
  level?: Id
  areaName?: string
  mainType: number
  detailType: number
  /** Days, without a time. */
  startTime?: string
  endTime?: string
  /** The search word. */
  pathNameCode?: string
}
export interface BridgeExamineQuery extends BridgeExamineFilter { pageNo: number; pageSize: number }

export interface BridgeExamineRow { id: number; bridgeName?: Text; bridgeCode?: Text; rdPathName?: Text; recordPerson?: Text; examineTime?: Text }

/** A stored inspection, whole. */
export interface BridgeExamineDetail extends BridgeExamineRow, BridgeFacts {
  townName?: Text
  bridgePile?: Figure
  /** `examineId` is the bridge's id. */
  recordEntity?: Findings & { examineId?: number; examineTime?: Text; manageUnit?: Text; recordPersonId?: Id | null } | null
  structures?: ExaminePart[] | null
}

/** An inspection on its way to the backend. */
export interface BridgeExamineRecord {
  id?: Id | null
  examineId?: number
  examineTime?: string
  examineHour?: Figure
  bridgeName?: Text
  bridgeCode?: Text
  manageUnit?: Text
  mainType?: number
  detailType?: number
  recordPerson?: Text
  recordPersonId?: Id | null
  diseasePart: SentPart[]
  /** Both: the relative path of the stored file, the Base64 of a new one, or the empty text. */
  video?: string
  audio?: string
  dutyPerson?: Text
}
