import type { AreaId } from '@/core/areas'
import type { DistrictAnswer } from '@/core/map/districts'
import { askMapService } from '@/core/map/MapUtils'
import { httpGet, httpPost, type Page } from '@/core/request'
import { settings } from '@/settings'
import type { AlarmRecord, EquipStatus, MonitoredPoint, MonitoringDetail, PlaybackEntry, Snapshot } from './records'

const service = 'rca/submersible'

export const WaterBridgeApi = {
  /** Given up after a minute: the map asks again and again, and no refresh begins while one is open. */
  getAppSubmersible: (areaid: AreaId, isPro: 1 | 2 = 1, isApp = 1) =>
    httpGet<MonitoredPoint[] | null>(`${service}/getAppSubmersible`, { areaid, isApp, isPro }, { timeout: 60_000 }),
  /** `dayType` is the number of days back; `statusType` 0 asks for every state. */
  getAlarmList: (areaid: AreaId, dayType: number, statusType: number) =>
    httpGet<AlarmRecord[] | null>(`${service}/getAlarmList`, { areaid, dayType, statusType }),
  isShowIsPro: () => httpPost<number | null>('rca/submersibleOne/isShowIsPro', {}),
  /** In seconds. */
  getRefreshTime: () => httpGet<number | string | null>(`${service}/getRefreshTime`),

  getEquipStatus: (subId: number) => httpGet<EquipStatus | null>(`${service}/getEquipStatus`, { subId }),
  getMapSubDetail: (id: number) => httpGet<MonitoringDetail | null>(`${service}/getMapSubDetail`, { id }),
  /** The address of the point's live picture. */
  getBridgeUrl: (id: number) => httpGet<string | null>(`${service}/getBridgeUrl`, { id }),
  /** `keyWord` is the id of a device. */
  getPictureHistoryPage: (keyWord: string, pageNo: number, pageSize = 10) =>
    httpPost<Page<Snapshot> | null>(`${service}/getPictureHistoryPage`, { keyWord, pageNo, pageSize }),

  queryDistrictOutline: (keywords: string | number) =>
    askMapService<DistrictAnswer>('config/district', { key: settings.map.restKey, keywords, subdistrict: 0, extensions: 'all' }),

  getPlaybackVideoList: (deviceId: string, openVideoId: number, playbackTime: string) =>
    httpGet<PlaybackEntry[] | null>('road-open/unify/getPlaybackVideoList', { deviceId, openVideoId, playbackTime }),
  getPlaybackUrl: (channel: number | string, file: string, beginTime: string, endTime: string) =>
    httpGet<string | null>('road-open/unify/getPlaybackUrl', { channel, file, beginTime, endTime }),
}
