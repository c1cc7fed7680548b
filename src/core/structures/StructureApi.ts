import { httpGet, httpPost, type Page } from '@/core/request'
import type { BridgeArchiveRecord, BridgeTunnelInspectRecord, InspectRecordRequest, StructureArchiveRecord } from './records'

export type Id = number | string
export interface QRCode { imgBase64: string }

export interface InspectPageQuery {
  pageNo: number
  pageSize: number
  areaid?: Id | null
  areaLevel?: Id | null
  /** Null: bridges and tunnels. */
  checkObjectType: string | null
  detailType?: number | null
  startTime: string | null
  endTime: string | null
  keyWord: string | null
}

export interface InspectStateQuery {
  checkObjectType?: string
  /** "YYYY-MM" */
  yearMonth: string
  areaid?: Id
  areaLevel?: Id
  keyWord?: string
  typeList?: Id[]
  detailType?: number | null
}

export const INSPECTS = 'RoadBridgeTunnelInspectController'

/** The operation that lists a whole archive: of an area, by a search word and the `type`s of road grades (none: all). */
export const archiveList = <T = StructureArchiveRecord>(path: string) =>
  (areaid: Id | undefined, level: Id | undefined, keyWord: string, typeList: Id[]) => httpPost<T[] | null>(path, { areaid, level, keyWord, typeList })

/** What the services of bridges, of tunnels and of the sign-in have in common. Points are texts of longitude, comma and latitude. */
export const StructureApi = {
  /** Nearest first. */
  getNearBridge: (point: string) => httpGet<BridgeArchiveRecord[] | null>('road/bridge/getNearBridge', { point }),
  getNearTunnel: (point: string) => httpGet<StructureArchiveRecord[] | null>('road/tunnel/getNearTunnel', { point }),
  /** All structures of one kind, each with its `isInspect` for that month. */
  getBridgeOrTunnelByIsInspect: (query: InspectStateQuery) =>
    httpPost<StructureArchiveRecord[] | null>(`${INSPECTS}/getBridgeOrTunnelByIsInspect`, query),
  getBridgeTunnelInspectPage: (query: InspectPageQuery) =>
    httpPost<Page<BridgeTunnelInspectRecord>>(`${INSPECTS}/getBridgeTunnelInspectPage`, query),
  saveBridgeTunnelInspect: (record: InspectRecordRequest) =>
    httpPost(`${INSPECTS}/${record.id ? 'updateBridgeTunnelInspect' : 'addBridgeTunnelInspect'}`, record),
}
