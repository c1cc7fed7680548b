import { DAY, HOUR, readTime, timeText } from '../backend/clock.ts'
import county from '../county.json' with { type: 'json' }

/** `field` is where a history row carries it; above `limit` it is an alarm. */
interface Reading { dataName: string; field: 'Tem' | 'Hum'; usual: number; limit: number }
const temperature: Reading = { dataName: '土壤温度(℃)', field: 'Tem', usual: 19, limit: 27 }
const moisture: Reading = { dataName: '土壤含水率(%)', field: 'Hum', usual: 32, limit: 42 }
const crack: Reading = { dataName: '裂缝宽度(mm)', field: 'Tem', usual: 6, limit: 7.8 }

const models = [
  { name: '温湿度计', nodeType: 3, readings: [temperature, moisture] },
  { name: '裂缝计', nodeType: 1, readings: [crack] },
  { name: '含水率计', nodeType: 2, readings: [moisture] },
  // An older model, which doesn't tell its node type.
  { name: '综合监测站', nodeType: undefined, readings: [temperature, moisture] },
]

const devices = county.slopes.filter(slope => slope.risk !== '低').slice(0, 12).map((slope, i) => {
  const { name, ...model } = models[i % models.length]
  return { ...model, id: i + 1, deviceKey: `JC-${slope.code}`, deviceName: slope.name + name, deviceAddr: 40001001 + i, deviceStatus: [2, 2, 1, 2, 2, 0][i % 6] }
})
type Device = typeof devices[number]

const STEP = 2 * HOUR

/** A wave of its own for each device, which passes the limit about once a day. */
function measure({ id, readings }: Device, step: number) {
  return readings.map(({ dataName, field, usual, limit }) => {
    const value = Number((usual * (1 + 0.36 * Math.sin(step * 0.55 + id * 1.1))).toFixed(1))
    return { dataName, field, value, isAlarm: value > limit }
  })
}

export const deviceData = () => devices.map((device) => {
  const { deviceKey, deviceName, deviceAddr, deviceStatus, nodeType } = device
  const realTimeData = measure(device, Math.floor(Date.now() / STEP))
    .map(({ dataName, value, isAlarm }) => ({ dataName, dataValue: deviceStatus === 2 ? String(value) : '', isAlarm: deviceStatus === 2 && isAlarm }))
  return { deviceKey, deviceName, deviceAddr, deviceStatus, nodeType, realTimeData: deviceStatus ? realTimeData : [] }
})

/** A row every two hours, the newest first; without a begin those of two days, and never more than a year's. Nothing for an unknown device. */
export function history({ deviceKey, beginTime, endTime, isAlarmData }: Record<string, string>) {
  const device = devices.find(one => one.deviceKey === deviceKey)
  if (!device) return
  if (!device.deviceStatus) return []
  const lastHeard = Date.now() - (device.deviceStatus === 1 ? DAY : 0)
  const end = Math.min(readTime(endTime) ?? Infinity, lastHeard)
  const begin = Math.max(readTime(beginTime) ?? end - 2 * DAY, end - 365 * DAY)
  const last = Math.floor(end / STEP)
  return Array.from({ length: Math.max(0, last - Math.ceil(begin / STEP) + 1) }, (_, back) => {
    const step = last - back
    const values = measure(device, step)
    return {
      ID: step, DeviceKey: deviceKey, DeviceID: device.id, NodeID: 1, DeviceName: device.nodeType ? '坡顶测点' : '',
      ...Object.fromEntries(values.map(({ field, value }) => [field, value])),
      RecordTime: timeText(step * STEP), IsAlarmData: values.some(({ isAlarm }) => isAlarm) ? 1 : 0,
    }
  }).filter(row => isAlarmData === '-1' || String(row.IsAlarmData) === isAlarmData)
}
