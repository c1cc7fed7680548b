/*
 * Gathers the requests for slope archives, their devices, alarms and LED messages into one object
 * of typed POST calls. Each method hands its query on unchanged and returns the request layer's
 * promise, so no state is kept and no order of calls is needed. Most answers are typed as possibly
 * null, which callers have to handle. The slope list is also reused by slopePatrolApi.
 */
import { httpPost, type ApiResponse, type Page } from '@/core/request'
import type { DeviceAlarm, EquipType, LedMessage, SlopeArchive, SlopeDevice, SlopeTotals, WarningLog } from './records'

interface SlopeQuery { areaid?: number | null; level?: number | string; keyWord?: string; statusType?: 0; pageSize?: number }
interface OfSlope { slopeCode?: string | null }
/**
 * Only startTime is required; isAlarm is either 1 or left out, as there is no value for asking the
 * opposite.
 */
export interface AlarmQuery extends OfSlope { startTime: string; endTime?: string; isAlarm?: 1; areaid?: number }

/** One page of slopes; without a page number all of them, as a bare list. */
function getSubmersiblePage(query: SlopeQuery & { pageNo: number }): Promise<ApiResponse<Page<SlopeArchive> | null>>
/**
 * Must stay below the paged signature: overloads are tried in order, and a variable that holds a
 * pageNo would fit this wider query as well and be typed as a bare list.
 */
function getSubmersiblePage(query: SlopeQuery): Promise<ApiResponse<SlopeArchive[] | null>>
function getSubmersiblePage(query: SlopeQuery) {
  return httpPost('road-slope-project/rca/submersible/getSubmersiblePage', query)
}

/** The archives of slopes, and the devices that stand on them. */
export const slopeManageApi = {
  getSubmersiblePage,
  /** The totals of the area itself stand under "总计". */
  getSlopeByArea: (query: { areaid?: number }) =>
    httpPost<Record<string, SlopeTotals | undefined> | null>('road-slope-project/rca/slope/oneMap/getSlopeByArea', query),

  getSlopeOnlineAlarmLog: (query: AlarmQuery) => httpPost<DeviceAlarm[] | null>('road-slope-project/slope/equipe/getSlopeOnlineAlarmLog', query),
  getSlopeLog: (query: AlarmQuery) => httpPost<WarningLog[] | null>('road-slope-project/slope/equipe/getSlopeLog', query),

  // Takes a single equipType, so several kinds of device need a call each.
  getSlopeEquipePage: (query: OfSlope & { areaid?: number; equipStatus: 0; equipType: EquipType }) =>
    httpPost<SlopeDevice[] | null>('road-slope-project/slope/equipe/getSlopeEquipePage', query),
  getSlopeOnlineEquipNewStatus: (query: OfSlope) =>
    httpPost<DeviceAlarm[] | null>('road-slope-project/slope/equipe/getSlopeOnlineEquipNewStatus', query),
  getSlopeEquipNewStatus: (query: OfSlope & { equipType: EquipType }) =>
    httpPost<DeviceAlarm[] | null>('road-slope-project/slope/equipe/getSlopeEquipNewStatus', query),

  /** The rockfall monitors of the archive with this id. */
  getSlopeIdVideoDetail: (query: { id: number }) => httpPost<SlopeDevice[] | null>('road-slope-project/slope/equipe/getSlopeIdVideoDetail', query),
  // Both the answer and its FlvUrl may be missing, so check the two before playing anything.
  getDeviceIdUrl: (query: { id: number }) => httpPost<{ FlvUrl?: string | null } | null>('road-open/openVideo/getDeviceIdUrl', query),

  sendLedIssued: (message: LedMessage) => httpPost('road-slope-project/slope/equipe/sendLedIssued', message),
}
