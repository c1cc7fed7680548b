import { crc32 } from 'node:zlib'
import { DAY, HOUR, startOfDay, timeText } from '../clock.ts'
import { shiftOn, whereAt, type Vehicle } from './fleet.ts'

/** By `type`: what the driving aid has seen, and what the camera on the driver has. */
const names: Record<string, string[]> = {
  1: ['前向碰撞报警', '车道偏离报警', '车距过近报警', '行人碰撞报警'],
  2: ['疲劳驾驶报警', '接打电话报警', '抽烟报警', '分神驾驶报警'],
}
const KEPT_DAYS = 14

function alarmsOn(vehicle: Vehicle, type: string, day: number, files: string) {
  const shift = shiftOn(vehicle, day)
  if (!shift || !names[type]) return []
  return Array.from({ length: 24 }, (_, hour) => day + hour * HOUR).flatMap((hour) => {
    const dice = crc32(`${vehicle.mobileNo} ${type} ${hour}`)
    // Within the part of the hour in which it drives.
    const time = hour + (dice >>> 8) % 2700 * 1000
    if (dice % 9 || time < shift.from || time > shift.to) return []
    const { longitude, latitude } = whereAt(vehicle, time)
    const captured = ['1.jpg', '2.jpg', ...[['3.mp4?sign=7f3a'], ['3.flv', '4.bin'], []][(dice >>> 4) % 3]]
    return {
      time, datetime: timeText(time), mobileNo: vehicle.mobileNo, projectValue: vehicle.townName,
      alarmtype: names[type][(dice >>> 12) % 4], alarmlevel: 1 + (dice >>> 16) % 2, speed: vehicle.speed * 10 + (dice >>> 20) % 40 - 20,
      // The platform's own scales.
      latitude: Number((latitude * 100).toFixed(4)), longitude: Number((longitude * 1000).toFixed(3)),
      urls: `[${captured.map(name => `${files}/alarms/${dice}_${name}`).join(', ')}]`,
    }
  })
}

/** The alarms of one type that are still kept, the newest first. `files` is the address of the file server. */
export const alarmsOf = (vehicles: Vehicle[], type: string, files: string) => vehicles
  .flatMap(vehicle => Array.from({ length: KEPT_DAYS }, (_, back) => alarmsOn(vehicle, type, startOfDay() - back * DAY, files)).flat())
  .sort((a, b) => b.time - a.time)
