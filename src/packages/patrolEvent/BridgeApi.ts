import { httpGet, httpPost, type ApiResponse } from '@/core/request'
import type { Id } from '@/core/structures/StructureApi'

type Text = string | null

/** This service has its rows at the top of an answer, and counts pages by `pageNum`. */
export type RowsResponse<T> = ApiResponse & { rows?: T[] | null; total?: number }

export interface AssignedBridge {
  id: number
  bridgeName?: Text
  code?: Text
  pile?: number | Text
  mapAxis?: Text
  regionId?: Id | null
  regionName?: Text
  roadCode?: Text
  roadName?: Text
  sysCode?: Text
  spanType?: Text
  isInspect?: number | null
  isInspectFormat?: Text
  inspectFrequencyFormat?: Text
  endTime?: Text
  isExpire?: number | null
}

export interface AssignedBridgeQuery {
  pageNum: number
  pageSize: number
  userId?: Id
  roadType: number
  regionId: number
  isMaint: number
  isAssign: number
  keyWord: string
  /** 1 patrolled, 2 not yet, null all. */
  isInspect: 1 | 2 | null
}

/** A component of a bridge. */
export interface BridgeStructure { id: number; name: string }
/** What a check found at a component. A stored one has more fields, which go back as they came. */
export interface ExaminedStructure {
  structureId: Id
  partName: string
  damageType?: Text
  damageScope?: Text
  advise?: Text
  /** Joined by ",": stored paths and, on the way to the backend, the bare Base64 of each new file. */
  pictureOssId?: Text
}

export interface BridgePatrolRecord {
  address: string
  /** Where the user stands, as one text and as numbers. */
  location: string
  latitude: number
  longitude: number
  bridgeRegionId?: Id | null
  regionId?: Id | null
  roadCode?: Text
  roadName?: Text
  sysCode?: Text
  bridgeCode?: Text
  bridgeName?: Text
  mapAxis?: Text
  detailType: number
  pile?: number | Text
  manageUnit?: Text
  manageId?: Id | null
  examineRecordDetailList: ExaminedStructure[]
  dutyPerson?: Text
  recordPerson?: Text
  recordPersonId?: Id
  /** "YYYY-MM-DD" */
  examineTime: string
  /** Like `pictureOssId`. */
  videoOssId?: Text
}

/** For new and revised records alike. */
const addBridgeExamineRecord = (record: BridgePatrolRecord) => httpPost('inspect/rdBridgeExamineRecord', record)

export const BridgeApi = {
  getRoadPageUser: (query: AssignedBridgeQuery): Promise<RowsResponse<AssignedBridge>> => httpPost('inspect/assignSection/getRoadPageUser', query),
  getBridgeStructureList: (query: { level: number; bridgeStatus: number }): Promise<RowsResponse<BridgeStructure>> =>
    httpGet('inspect/rdBridgeStructure/list', query),
  addBridgeExamineRecord,
  rdBridgeExamineRecord: addBridgeExamineRecord,
}
