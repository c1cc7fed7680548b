import { request } from '@/platform/request'

/** The platform's success code. */
export const ACCEPTED = 1000

export interface PlatformAnswer<T> { code: number; message?: string | null; data?: T | null }

export interface MonitoringDevice {
  deviceKey?: string | number | null
  deviceName?: string | null
  deviceAddr?: string | number | null
  /** 0 not running, 1 offline, 2 online. */
  deviceStatus?: number | null
  /** What its history carries: 1 `Tem`, 2 `Hum`, 3 both. */
  nodeType?: number | null
  realTimeData?: { dataName: string; dataValue?: string | number | null; isAlarm?: boolean | number }[] | null
}

export interface MonitoringHistoryRow {
  ID: number
  DeviceKey?: string
  DeviceID?: number
  NodeID?: number
  Tem?: number | null
  Hum?: number | null
  RecordTime?: string | null
  /** 0 normal, 1 alarm. */
  IsAlarmData?: number
  DeviceName?: string | null
}

interface HistoryQuery { deviceKey: string; nodeId?: number; beginTime: string; endTime: string; isAlarmData?: number }

/** Of the last accepted sign-in, for all pages. */
let userId = ''

// The server of the client forwards these to the platform; the request layer keeps our own session out of them.
const send = async <T>(method: 'GET' | 'POST', path: string, data: object, header?: Record<string, string>) =>
  (await request<PlatformAnswer<T> | null>({ url: `/rs-proxy${path}`, method, data, header, alwaysTyped: true })).data

const get = <T>(path: string, query: object) => send<T>('GET', path, query, userId ? { userId } : undefined)

/** The slope-monitoring platform, a system with a sign-in of its own. Settles with whatever it answers; fails only without an answer. */
export const SlopeMontoringApi = {
  async platformLogin(loginName: string, password: string) {
    const answer = await send<{ userId?: string | number | null }>('POST', '/app/Login', { loginName, password })
    if (answer?.code === ACCEPTED) userId = String(answer.data?.userId ?? '')
    return answer
  },
  isSignedIn: () => !!userId,
  getDeviceData: (groupId = '') => get<MonitoringDevice[]>('/app/GetDeviceData', { groupId }),
  /** -1 stands for all nodes, and for rows with and without an alarm. */
  queryHistoryList: ({ deviceKey, nodeId = -1, beginTime, endTime, isAlarmData = -1 }: HistoryQuery) =>
    get<MonitoringHistoryRow[]>('/app/QueryHistoryList', { deviceKey, nodeId, beginTime, endTime, isAlarmData }),
}
