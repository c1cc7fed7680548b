/*
 * Turns a security alarm record into display texts, a map position, lists of captured files and
 * the rows of the detail page. `alarmRows` brings these together and returns at once, while the
 * address is looked up from the scaled position and written into its row later. Values that can't
 * be read become an empty text, a null place or a file left out, so one bad value doesn't stop the
 * rest.
 */
import { reactive } from 'vue'
import type { AssembleDetailDescriptor, DetailText } from '@/components/assemble/types'
import { numberIn } from '@/core/text/codes'
import { addressAt } from '../address'
import { placeOf } from '../car'
import type { SecurityAlarmRecord } from '../records'
import type { AlarmType } from '../vehicleApi'

const typeNames = { 1: '驾驶员辅助报警', 2: '驾驶员状态报警' }

/**
 * Compared with undefined, not tested for truth, so a level of zero keeps its text.
 */
export const levelText = ({ alarmlevel }: SecurityAlarmRecord) => numberIn(alarmlevel) === undefined ? '' : `${alarmlevel}级`

export function speedText(alarm: SecurityAlarmRecord) {
  // Speeds come in tenths of a km/h: 452 reads 45.2km/h.
  const tenths = numberIn(alarm.speed)
  return tenths === undefined ? '' : `${tenths / 10}km/h`
}

/** The platform scales the two differently. What comes out off the globe is no place. */
export function alarmPlace(alarm: SecurityAlarmRecord) {
  const scaled = placeOf(alarm.longitude, alarm.latitude)
  if (!scaled) return null
  // Latitude 2482.1 becomes 24.821 and longitude 118571 becomes 118.571. A latitude of 24821000
  // becomes 248210, beyond 90, and gives null.
  const place = { latitude: scaled.latitude / 100, longitude: scaled.longitude / 1000 }
  return Math.abs(place.latitude) <= 90 && Math.abs(place.longitude) <= 180 ? place : null
}

/**
 * Returns a list of one or none so that `flatMap` drops unusable entries; `new URL` throws on an
 * empty piece, such as the one left by "[]".
 */
function webAddress(text: string) {
  try {
    const url = new URL(text.trim())
    return /^https?:$/.test(url.protocol) ? [url] : []
  } catch {
    return []
  }
}

/** The pictures and the videos that the terminal has captured; other files are left out. */
export function capturedFiles(urls?: string | null) {
  const files = (urls ?? '').replace(/[[\]]/g, '').split(',').flatMap(webAddress)
  // The ending is tested on the path alone, so 3.flv?sign=1 counts as a video, while the returned
  // address keeps its query.
  const ending = (endings: RegExp) => files.filter(({ pathname }) => endings.test(pathname)).map(({ href }) => href)
  return { pictures: ending(/\.(jpe?g|png|gif|bmp|webp|svg|ico)$/i), videos: ending(/\.(mp4|avi|mov|wmv|flv|mkv|webm|mpe?g)$/i) }
}

/** The address is filled in when it arrives. */
export function alarmRows(alarm: SecurityAlarmRecord, type: AlarmType): AssembleDetailDescriptor[] {
  // Reactive because the address is assigned after the rows have been handed out; on a plain
  // object the page wouldn't notice.
  const where = reactive<DetailText>({ type: 2, label: '报警位置', value: '' })
  const place = alarmPlace(alarm)
  if (place) void addressAt(place).then(address => where.value = address)
  const { pictures, videos } = capturedFiles(alarm.urls)
  return [
    where,
    { type: 2, label: '行政区划', value: alarm.projectValue },
    { type: 2, label: '设备号', value: alarm.mobileNo },
    { type: 2, label: '报警类型', value: typeNames[type] },
    { type: 2, label: '报警名称', value: alarm.alarmtype },
    { type: 2, label: '报警等级', value: levelText(alarm) },
    { type: 2, label: '报警速度', value: speedText(alarm) },
    { type: 4, label: '抓拍图片', value: pictures.join(';') },
    { type: 4, label: '抓拍视频', value: videos.join(';') },
    { type: 2, label: '报警时间', value: alarm.datetime },
  ]
}
