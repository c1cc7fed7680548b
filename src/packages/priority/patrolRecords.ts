import type { MediaUploadItem } from '@/components/media/useUploads'
import type { SpecialObjectType } from './kinds'
import type { Code, PatrolTypeOption } from './records'

type Text = string | null

export const DisposeState = { NoDanger: 1, Unsolved: 2, Solved: 3 } as const
/** `isUserId` of a query. */
export const Whose = { Mine: 1, All: 2 } as const

/** What the register says of a slope, bridge or tunnel; it comes with the object and with each of its records. */
export interface ObjectFacts {
  submersibleId?: number | null
  subName?: Text
  subCode?: Text
  areaName?: Text
  rdPathName?: Text
  rdPathCode?: Text
  mapAxis?: Text
  /** Its place in words. */
  location?: Text
  isKeynote?: Code | null
  /** Of a slope: its position, its grade, and who answers for it. */
  code04?: Text
  code014?: Text
  superviUnit?: Text
  superviPerson?: Text
  /** Of a bridge or tunnel, in km. */
  centerPile?: Code | null
  techStatus?: Text
  spanType?: Text
  isDanger?: Code | null
  lengthType?: Text
  maintLevel?: Text
}

/** Who patrolled, in which stage, and the state that was found. */
export interface Finding { userName?: Text; taskStatus?: Code | null; submersibleStatus?: Code | null }

/** An object of a task, with its latest patrol. */
export interface PatrolObject extends ObjectFacts, Finding {
  /** 1 once it was patrolled in this task. */
  specialStatus?: Code | null
  inspectNum?: number | null
  inspectTime?: Text
}

/** One special patrol of one object. */
export interface SpecialPatrolRecord extends ObjectFacts, Finding {
  id: number
  createTime?: Text
  /** The description. */
  measure?: Text
  taskLocation?: Text
  taskAxis?: Text
  imageUrl?: Text
  videoUrl?: Text
  recordingUrl?: Text
  /** A `DisposeState`. */
  disposeStatus?: Code | null
  feedback?: Code | null
  canDelete?: Code | null
}

/** What the patroller chooses and types. */
export interface RecordDraft { taskStatus: Code; submersibleStatus: Code; measure: Text; taskLocation: Text; taskAxis: Text }

/** A record as it is saved: new files beside the stored paths that stay. */
export interface RecordBody extends RecordDraft {
  id: number | null
  taskId: number
  specialType: SpecialObjectType
  submersibleId?: number | null
  subCode?: Text
  eventIds: number[]
  imageParamList: MediaUploadItem[]
  imageUrl: string
  videoList: MediaUploadItem[]
  videoUrl: string
  recordingList: MediaUploadItem[]
  recordingUrl: Text
}

/** The answer to one check item; it is sent with the `inspectId` of its record. */
export interface CheckItemWord {
  taskId: number
  taskType?: number | null
  wordNo: Code | null
  /** The object's code. */
  code?: Text
  typeCode?: Text
  pidCode?: Text
  wordKey?: Text
  resultData?: Text
}

/** A step in the handling of a danger. `type`: 2 advice, 3 measures, anything else the patrol itself. */
export interface DisposeEntry {
  type?: Code | null
  userName?: Text
  disposeTime?: Text
  advise?: Text
  measure?: Text
  remark?: Text
  picUrl?: Text
  videoUrl?: Text
}

export interface DisposeBody {
  baseType: SpecialObjectType
  detailId: number
  /** 1 advice, 2 measures. */
  disType: 1 | 2
  advise: string
  measure: string
  remark: string
  picFiles: MediaUploadItem[]
  videoFiles: MediaUploadItem[]
}

/** What the filter panel narrows a list by; null where nothing is chosen. */
export interface Filters {
  code014?: Code | null
  techStatus?: Code | null
  maintLevel?: Code | null
  isDanger?: Code | null
  taskStatus?: Code | null
  submersibleStatus?: Code | null
  disposeStatus?: Code | null
  startTime?: Text
  endTime?: Text
}

/** Asks for the objects or records of one kind in a task, or for their counts. */
export interface PatrolQuery extends Filters {
  areaid?: Code
  baseType: SpecialObjectType
  taskId: number
  isKeynote?: 1
  isUserId?: number
  keyWord?: string
  /** The stage; only for a page of objects it is 1 patrolled, 2 not patrolled. */
  status?: Code | null
  /** 1 first checks, 2 re-checks. */
  isFirst?: number | null
  /** 1 awaited, 2 given, 3 both. */
  feedback?: number
}

export type CountKey = 'waitInspect' | 'haveInspect' | 'first' | 'second' | 'waitBack' | 'haveBack' | 'waitSolve' | 'haveSolve'
export type Counts = Partial<Record<CountKey, number | null>>

/** The stages of a patrol and the states of an object, as the server names them. */
export interface PatrolTypes { slopeTaskTypes: PatrolTypeOption[]; slopePatrolTypes: PatrolTypeOption[] }

/** "senderModel" of the record form: an object, or with `isEdit` a stored record. */
export interface FormMessage extends PatrolTypes {
  item: ObjectFacts & Partial<SpecialPatrolRecord>
  baseType: SpecialObjectType
  taskId: number
  isEdit: boolean
}

/** "senderModel" of a record's detail and of the disposal forms. */
export interface RecordMessage extends PatrolTypes {
  item: SpecialPatrolRecord
  baseType: SpecialObjectType
  taskId?: number
  isFeedback: boolean
}
