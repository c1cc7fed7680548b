/*
 * Puts alarm codes into words and colours, computes the time windows for alarm queries, and
 * describes the columns of the device and alarm tables. `gradeOf` and `typeOf` feed the state
 * table, whereas the table of an area's alarms prints the fields as they arrive.
 */
import type { TableColumn } from '@/components/table/columns'
import { timeText } from '@/core/text/TimeUtil'
import type { DeviceAlarm, SlopeDevice, WarningLog } from '../../records'

const grades: Record<string, { text: string; color: string }> = {
  1: { text: '蓝色预警', color: '#2acbfe' },
  2: { text: '黄色预警', color: '#fade26' },
  3: { text: '橙色预警', color: '#f38f0d' },
  4: { text: '红色预警', color: '#ed4837' },
  5: { text: '取消预警', color: '#131313' },
}
/**
 * `String` lets 4 and "4" find the same entry. Null or an unknown grade falls back to 离线预警, in the
 * same colour as a cancelled alarm.
 */
export const gradeOf = ({ alarmGrade }: DeviceAlarm) => grades[String(alarmGrade)] ?? { text: '离线预警', color: '#131313' }

const types: Record<string, string> = { 1: '首次预警', 2: '升级预警', 3: '降级预警' }
/**
 * Everything but 1, 2 and 3 reads as a recovery, null included.
 */
export const typeOf = ({ alarmType }: DeviceAlarm) => types[String(alarmType)] ?? '告警恢复'

const HOUR = 3_600_000

/**
 * Both ends come from one `now`, so the window is exact: 72 hours span 259,200,000 ms. The default
 * is taken anew at each call.
 */
export const lastHours = (hours: number, now = Date.now()) => ({ endTime: timeText(now), startTime: timeText(now - hours * HOUR) })

/** The alarms of one slope are asked for in UTC, unlike those of an area. */
export const weekAgoInUtc = (now = Date.now()) => new Date(now - 7 * 24 * HOUR).toISOString().slice(0, 19).replace('T', ' ')

export const deviceColumns: TableColumn<SlopeDevice>[] = [
  { title: '设备名称', value: row => row.deviceName },
  { title: '设备编号', value: row => row.deviceCode },
  { title: '安装位置', value: row => row.installPlace },
  { title: '安装时间', value: row => row.installTime },
]

/** The states and alarms of one slope's devices, in words. */
export const stateColumns: TableColumn<DeviceAlarm>[] = [
  { title: '设备名称', value: row => row.deviceName },
  { title: '预警等级', value: row => gradeOf(row).text, color: row => gradeOf(row).color },
  { title: '预警类型', value: typeOf },
  { title: '时间', value: row => row.alarmTime },
  { title: '内容', value: row => row.alarmContent },
]

/** The alarms of an area, as the server words them. */
export const onlineAlarmColumns: TableColumn<DeviceAlarm>[] = [
  { title: '边坡名称', value: row => row.slopeName },
  { title: '设备名称', value: row => row.deviceName },
  { title: '报警等级', value: row => row.alarmLevel },
  { title: '报警类型', value: row => row.alarmType },
  { title: '报警内容', value: row => row.alarmContent },
  { title: '报警时间', value: row => row.alarmTime },
]

/**
 * `||` rather than `??` makes an empty string, too, give way to the second field.
 */
export const warningLogColumns: TableColumn<WarningLog>[] = [
  { title: '边坡名称', value: row => row.slopeName },
  { title: '设备名称', value: row => row.deviceName || row.name },
  { title: '报警内容', value: row => row.alarmContent || row.logContent },
  { title: '报警时间', value: row => row.logTime },
]
