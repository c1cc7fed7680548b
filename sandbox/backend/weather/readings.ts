import { DAY, HOUR, startOfDay } from '../clock.ts'
import type { World } from '../world.ts'

export interface Station { id: number; deviceName: string; deviceAddressCode: number; areaid: number; nodeIds: number[] }

/** One in each of the first six towns; those in the hills measure the sight as well. */
export const stationsOf = (world: World) => world.table('weatherStations', ({ areas }) => areas.filter(area => area.level === 3).slice(0, 6)
  .map(({ areaid, name }, i): Station => ({
    id: i + 1, deviceName: `${name}气象站`, deviceAddressCode: 40_230_101 + i, areaid, nodeIds: i % 2 ? [1, 2, 3, 4] : [1, 2, 3, 4, 5],
  })))

/** A station reads its nodes this often, and has done so for three years. */
const STEP = HOUR / 6
const KEPT = 3 * 365 * DAY

/** The times of the readings from one time up to another, the oldest first. */
export function readingTimes(from: number, to: number) {
  const first = Math.ceil(Math.max(from, Date.now() - KEPT) / STEP)
  const last = Math.floor(Math.min(to, Date.now()) / STEP)
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, i) => (first + i) * STEP)
}
export const lastReading = () => Math.floor(Date.now() / STEP) * STEP

/** From 0 to 1, and always the same for the same numbers. */
const dice = (seed: number, salt: number) => Math.abs(Math.sin(seed * 12.9898 + salt * 78.233) * 43_758.5453) % 1
/** 1 in July, -1 in January. */
const season = (time: number) => -Math.cos((time / DAY - 15) / 365.25 * 2 * Math.PI)
/** 1 at two in the afternoon, -1 at two at night. */
const sun = (time: number) => Math.cos((time - startOfDay(time) - 14 * HOUR) / DAY * 2 * Math.PI)

/** Tenths of a millimetre since the reading before. A shower lies over the whole county for three hours. */
export function rainAt({ id }: Station, time: number) {
  const shower = dice(Math.floor(time / (3 * HOUR)), 0) - 0.72 + 0.08 * season(time)
  return shower > 0 ? Math.round(shower * (12 + id * 1.5) * dice(time / STEP, id)) : 0
}

const warmth = (station: Station, time: number) =>
  20 + 8 * season(time) + 4 * sun(time) - station.id * 0.3 - rainAt(station, time) * 0.2 + dice(time / STEP, 9) * 0.4

interface Quantity { name: string; unit: string; read: (station: Station, time: number) => string }
const winds = ['北风', '东北风', '东风', '东南风', '南风', '西南风', '西风', '西北风']

/** By `nodeId`. A node with one quantity tells it in both places. */
export const nodes: Record<number, { nodeName: string; quantities: Quantity[] }> = {
  1: {
    nodeName: '空气温湿度',
    quantities: [
      { name: '温度', unit: '℃', read: (station, time) => warmth(station, time).toFixed(1) },
      { name: '湿度', unit: '%RH', read: (station, time) => (rainAt(station, time) ? 96 : 68 - 14 * sun(time) + station.id).toFixed(1) },
    ],
  },
  2: {
    nodeName: '风速风向',
    quantities: [
      { name: '风速', unit: 'm/s', read: ({ id }, time) => (1 + 4 * dice(time / STEP, id + 20)).toFixed(1) },
      { name: '风向', unit: '', read: ({ id }, time) => winds[Math.floor(dice(Math.floor(time / HOUR), id + 30) * winds.length)] },
    ],
  },
  3: { nodeName: '雨量', quantities: [{ name: '雨量', unit: 'mm', read: (station, time) => (rainAt(station, time) / 10).toFixed(1) }] },
  4: { nodeName: '路面温度', quantities: [{ name: '路面温度', unit: '℃', read: (station, time) => (warmth(station, time) + 3 + 5 * sun(time)).toFixed(1) }] },
  5: { nodeName: '能见度', quantities: [{ name: '能见度', unit: 'm', read: (station, time) => ((9000 + 2500 * sun(time)) / (1 + rainAt(station, time))).toFixed(0) }] },
}
