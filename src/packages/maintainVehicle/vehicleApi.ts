import { withQuery } from '@/platform/request'
import { fetchVehicleBaseUrl, fetchVehicleToken, mv_get } from './platform'
import type { MediaResourceItem, SecurityAlarmRecord, TrackPoint, VehicleDayStatistics, VehicleInfo, VehicleReport } from './records'

/** What a terminal is asked for its recordings. Times are "YYMMDDHHmmss". */
export interface MediaResourceQuery {
  channelNo: number
  clientId: string
  startTime: string
  endTime: string
  mediaType: number
  storageType: number
  streamType: number
  warnBit1: number
  warnBit2: number
}

/** 1: what the driving aid has seen. 2: what the camera on the driver has. */
export type AlarmType = 1 | 2

const withId = <T>(path: string, id: string) => mv_get<T | null>(path + encodeURIComponent(id))
/** These operations have their query in the path, also when the shell relays them. */
const asking = <T>(path: string, query: object) => mv_get<T | null>(withQuery(path, query, true))

export const vehicleApi = {
  fetchVehicleBaseUrl,
  fetchVehicleToken,
  mv_get,

  getVehicleReport: (deptId: string) => withId<VehicleReport>('sky/808-1078/device/report/', deptId),
  /** One element for each day, today last. */
  getVehicleStatistics: (deptId: string) => withId<VehicleDayStatistics[]>('sky/808-1078/device/report/getStatistics/', deptId),
  getVehicleReportInfo: (deviceId: string) => withId<VehicleInfo>('sky/808-1078/device/reportInfo/', deviceId),
  getHistoricalTrack: (clientId: string, startTime: string, endTime: string) =>
    asking<TrackPoint[]>('sky/808-1078/Interface/getHistoricalTrack', { clientId, startTime, endTime }),

  /** One address for each of the platform's protocols. */
  startRealtimePlay: (clientId: string, channelNo: number, streamType: number) =>
    asking<string[]>('sky/realTime/startRealtimePlay', { clientId, channelNo, streamType }),
  /** The address of a WebSocket that carries the talk both ways. */
  startSpeak: (clientId: string, channelNo: number) => asking<string>('sky/realTime/startSpeak', { clientId, channelNo }),
  queryMediaResources: (body: MediaResourceQuery) =>
    mv_get<{ items?: MediaResourceItem[] | null } | null>('sky/808-1078/Interface/9205', body, 'POST'),
  startBackPlay: (clientId: string, channelNo: number, startTime: string, endTime: string) =>
    asking<string[]>('sky/back/startBackPlay', { clientId, channelNo, streamType: 1, mediaType: 0, startTime, endTime }),

  /** Without a day, the alarms of every day; with an empty `clientId`, those of every terminal. */
  mv_getSecurityRecorde(deptId: string, type: AlarmType, day: string | null, page: number, size: number, clientId: string) {
    console.log('mv_getSecurityRecorde:', day)
    const [startTime, endTime] = day ? [`${day} 00:00:00`, `${day} 23:59:59`] : [null, null]
    return mv_get<{ list: SecurityAlarmRecord[] }>('sky/808-1078/Interface/getSecurityRecorde', { deptId, type, startTime, endTime, page, size, clientId })
  },
}
