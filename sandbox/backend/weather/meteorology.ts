/*
 * Answers queries about weather stations: their list, current values, history and rainfall sums.
 * Nothing is looked up in a log; the times asked for are turned into reading times, and each value
 * is computed from station and time. Rain is added up in tenths and becomes millimetres only in
 * `withTotal`.
 */
import { areaWithin } from '../areas/areas.ts'
import { readTime, timeText } from '../clock.ts'
import { fail, ok, page, type Call, type Feature } from '../feature.ts'
import { lastReading, nodes, rainAt, readingTimes, stationsOf, type Station } from './readings.ts'

const stationAt = ({ world }: Call, code: unknown) => stationsOf(world).find(station => station.deviceAddressCode === Number(code))

function stationsIn({ world }: Call, areaid: unknown) {
  const within = areaWithin(world, areaid)
  return stationsOf(world).filter(station => within.has(station.areaid))
}

/**
 * An open end becomes infinite, and `readingTimes` then cuts the range to the kept three years and
 * to now.
 */
const timesAsked = ({ input }: Call) => readingTimes(readTime(input.startTime) ?? -Infinity, readTime(input.endTime) ?? Infinity)

const nodesOf = (station: Station) => station.nodeIds.map((nodeId) => {
  // A node with a single quantity, such as rain, fills both places with it.
  const { nodeName, quantities: [tem, hum = tem] } = nodes[nodeId]
  return {
    id: station.id * 100 + nodeId, nodeId, nodeName,
    temName: tem.name, temUnit: tem.unit, temValueStr: tem.read(station, lastReading()),
    humName: hum.name, humUnit: hum.unit, humValueStr: hum.read(station, lastReading()),
  }
})

/** By `timeType`: the step of a day, a month and a year, out of a time's text. */
const stepNames: Record<string, (text: string) => string> = {
  1: text => `${Number(text.slice(11, 13))}时`,
  2: text => `${Number(text.slice(8, 10))}日`,
  3: text => `${Number(text.slice(5, 7))}月`,
}

/** Rows of millimetres with their sum behind them, from tenths. */
function withTotal(sums: [name: string, tenths: number][]) {
  const row = ([name, tenths]: [string, number]) => ({ name, showStr: name, humStr: (tenths / 10).toFixed(1) })
  // Whole tenths keep the total exact: 3 and 4 become 0.3, 0.4 and 0.7. Without rows there is no
  // total line either.
  return ok(sums.length ? [...sums.map(row), row(['总计', sums.reduce((total, [, tenths]) => total + tenths, 0)])] : [])
}

function trend(call: Call) {
  const station = stationAt(call, call.input.addressCode)
  const stepOf = stepNames[call.input.timeType]
  if (!station || !stepOf) return fail(400, '参数不正确')
  const sums = new Map<string, number>()
  for (const time of timesAsked(call)) {
    const step = stepOf(timeText(time))
    // Steps with the same name are added together, even from different days. The map keeps the
    // order of first entry, and the times run oldest first.
    sums.set(step, (sums.get(step) ?? 0) + rainAt(station, time))
  }
  return withTotal([...sums])
}

function summary(call: Call) {
  const times = timesAsked(call)
  // `addressCode` is an area here, but a station's code in `trend`. An empty range gives no rows
  // rather than a row of zeros for each station.
  const stations = times.length ? stationsIn(call, call.input.addressCode) : []
  return withTotal(stations.map(station => [station.deviceName, times.reduce((sum, time) => sum + rainAt(station, time), 0)]))
}

export default {
  'road-open/Meteorology/getPage': call => page(stationsIn(call, call.input.paramAreaid), call.input),
  'road-open/Meteorology/findById': ({ world, input }) => {
    const station = stationsOf(world).find(({ id }) => id === Number(input.id))
    return station ? ok({ ...station, deviceDataEntityList: nodesOf(station) }) : fail(400, '设备不存在')
  },
  'road-open/Meteorology/getDevideNodes': (call) => {
    const station = stationAt(call, call.input.deviceAddr)
    return ok(station ? nodesOf(station) : [])
  },
  /** The newest first. */
  'road-open/Meteorology/getHistoryPage': (call) => {
    const station = stationAt(call, call.input.addressCode)
    // This also guards the lookup in `nodes` below, since stations list only ids that exist there.
    if (!station?.nodeIds.includes(Number(call.input.nodeId))) return fail(400, '节点不存在')
    const [tem, hum = tem] = nodes[call.input.nodeId].quantities
    // Paging the times before reading any value matters: three years of ten-minute steps are some
    // 157,680 readings.
    const times = page(timesAsked(call).reverse(), call.input).data as { list: number[] }
    const list = times.list.map(time => ({ id: time, temStr: tem.read(station, time), humStr: hum.read(station, time), recordTimeDate: timeText(time) }))
    return ok({ ...times, list })
  },
  'road-open/Meteorology/getDevideStatics': call => Number(call.input.type) === 1 ? trend(call) : summary(call),
} satisfies Feature
