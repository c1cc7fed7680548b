import type { Id } from '@/core/structures/StructureApi'

// Frequent ("经常") inspections, which look at a bridge part by part.

type Text = string | null

/** One component of a bridge: as the template has it, and with what an inspection found. */
export interface ExaminePart {
  partName: string
  /** Each a number, a "." and a name. */
  damageTypes?: string[] | null
  /** The chosen ones, joined by "$". */
  damageType?: Text
  damageScope?: Text
  advise?: Text
  bridgePicture?: Text
  /** Further fields of the template go back as they came. */
  [more: string]: unknown
}

export interface BridgeExamineQuery {
  areaid?: Id
  level?: Id
  areaName?: string
  mainType: number
  detailType: number
  startTime?: string
  endTime?: string
  /** The search word. */
  pathNameCode?: string
  pageNo: number
  pageSize: number
}

export interface BridgeExamineRow { id: number; bridgeName?: Text; bridgeCode?: Text; rdPathName?: Text; recordPerson?: Text; examineTime?: Text }

/** An inspection as the calendar of a bridge lists it. */
export interface BridgeRecordDetail { id: number; createTime: string; structures?: ExaminePart[] | null; [more: string]: unknown }
/** A stored inspection, whole. */
export interface BridgeExamineDetail { id: number; [more: string]: unknown }
/** An inspection on its way to the backend. */
export interface BridgeExamineRecord { id?: Id | null; diseasePart: ExaminePart[]; [more: string]: unknown }
