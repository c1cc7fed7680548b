/*
 * Gathers the requests about bridges: archives, patrols, frequent inspections and their template.
 * Whatever bridges and tunnels have in common is taken from StructureApi, and some of it is
 * narrowed to bridges here. The methods keep no state and hand back the promise of the request, so
 * failures are left to the caller. Many answers may hold null as data, which callers have to allow
 * for.
 */
import { httpGet, httpPost, listOrExcel, type Page } from '@/core/request'
import {
  BRIDGE, type BridgeArchiveRecord, type BridgeInspectSummary, type BridgeOrTunnel, type BridgeTunnelInspectRecord,
} from '@/core/structures/records'
import { archiveList, INSPECTS, StructureApi, type Id, type QRCode } from '@/core/structures/StructureApi'
import type {
  BridgeExamineDetail, BridgeExamineQuery, BridgeExamineRecord, BridgeExamineRow, BridgeRecordDetail, ExaminePart,
} from './examineRecords'

type Given = Id | undefined
/** Frequent inspections (201) come in a record of their own, day and night patrols as a bare list; newest first. */
type MonthOf<Kind> = (Kind extends 201 ? { bridgeRecordDetailVOList?: BridgeRecordDetail[] | null } : BridgeTunnelInspectRecord[]) | null

/**
 * Offered again below under the same names. Taken off their object like this, they must not depend
 * on `this` being StructureApi.
 */
const { getNearBridge, getBridgeOrTunnelByIsInspect, saveBridgeTunnelInspect } = StructureApi

/** Times are texts, "YYYY-MM-DD HH:mm:ss". */
export const BridgeApi = {
  getNearBridge,
  getRoadBridgeList: archiveList<BridgeArchiveRecord>('road/bridge/getRoadBridgeList'),
  // Null is a possible answer for an id, so a page must be able to show no bridge.
  getBridgeInfoById: (id: Id) => httpGet<BridgeArchiveRecord | null>('road-way/intell/getBridgeInfoById', { id }),
  getBridgeQRCode: (bridgeCode: string) => httpGet<QRCode | null>('road/qrcode/bridge/getQRCodeAndMesg', { bridgeCode }),
  /** The user's own bridges. `hadInspect`: 1 the patrolled ones, 2 the others, null all. */
  getBridgeBaseList: (userId: Given, keyWord: string, detailType: number, hadInspect: 1 | 2 | null) =>
    httpGet<BridgeArchiveRecord[] | null>('road-inspect/road/assign/bridge/getBaseList', { userId, keyWord, detailType, hadInspect }),

  getBridgeOrTunnelByIsInspect,
  /** For the situation maps: `isInspect` counts the month's patrols. */
  getBridgeOrTunnelByIsInspectNew: (query: { areaid: Given; level: Given; checkObjectType: string; yearMonth: string; keyWord?: string }) =>
    httpPost<BridgeOrTunnel[] | null>(`${INSPECTS}/getBridgeOrTunnelByIsInspectNew`, query),
  /** Always of bridges, whatever kind is named. */
  getBridgeInspectPage: (
    pageNo: number, pageSize: number, areaid: Given, areaLevel: Given, _objectKind: string,
    detailType: number | null, startTime: string | null, endTime: string | null, keyWord: string,
  ) => StructureApi.getBridgeTunnelInspectPage({ pageNo, pageSize, areaid, areaLevel, checkObjectType: BRIDGE, detailType, startTime, endTime, keyWord }),
  saveBridgeTunnelInspect,
  // The id belongs in the query although this is a POST, and the body stays an empty object. The
  // address is put together by hand, so the id is encoded here.
  deleteBridgeTunnelInspect: (id: Id) => httpPost(`${INSPECTS}/delete?id=${encodeURIComponent(id)}`, {}),

  getUserBridgeInspect: (detailType: number, userId: Given, adminUserAccount: string | undefined, yearMonth: string | null, checkObjectType: string) =>
    httpPost<BridgeInspectSummary | null>('road-inspect/assign/getUserBridgeInspect', { detailType, userId, adminUserAccount, checkObjectType, yearMonth }),
  // The type of the answer follows the literal that is passed: 201 gives the object with
  // bridgeRecordDetailVOList, 101 gives a list of patrols. A variable typed merely as number gives
  // the list type even if it holds 201 at run time, so keep the literal type where frequent
  // inspections are possible.
  getBridgeInspectDetail: <Kind extends number>(
    detailType: Kind, userId: Given, objectCode: string, startTime: string, endTime: string, checkObjectType: string,
  ) => httpPost<MonthOf<Kind>>('road-inspect/assign/getBridgeInspectDetail', { detailType, userId, objectCode, checkObjectType, startTime, endTime }),

  getUserBridgeExaminePage: listOrExcel<BridgeExamineQuery, Page<BridgeExamineRow>>('roadBridgeExamineRecord/getUserBridgeExaminePage'),
  getExamineIdDetail: (id: Id) => httpGet<BridgeExamineDetail | null>('roadBridgeExamineRecord/getExamineIdDetail', { id }),
  // A GET, unlike the deletion of a patrol above.
  deleteBridgeExamineRecord: (id: Id) => httpGet('roadBridgeExamineRecord/delete', { id }),
  getBridgeTemplate: () => httpGet<ExaminePart[] | null>('bridgeTemplate/getTemplate', { status: 1 }),
  // An id that is 0, empty, null or undefined counts as none and leads to the insert; an id of 7
  // leads to the update. The record itself is sent unchanged either way.
  saveBridgeExamineRecord: (record: BridgeExamineRecord) =>
    httpPost(`roadBridgeExamineRecord/${record.id ? 'updateExamineIdDetail' : 'insert'}`, record),
}
