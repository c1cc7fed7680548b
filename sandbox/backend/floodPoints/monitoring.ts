/*
 * Answers the monitoring's map, alarm list, point details and picture history, all computed on
 * request from the points and their gauges. The only thing it changes is the refresh counter,
 * which the map call raises and the water level of one point depends on, so the later calls show
 * the water as the last map saw it. Points without a gauge still appear on the map, but have no
 * readings, alarms, pictures or cameras.
 */
import { liveAddress } from '../../streams/addresses.ts'
import { HOUR, timeText } from '../clock.ts'
import { fail, ok, page, type Answer, type Call, type Feature } from '../feature.ts'
import { camerasAt, devicesAt, DRY, FLOODED, isEquipped, readingsOf, refreshesOf, RISING, waterAt } from './gauges.ts'
import { floodPointOf, floodPointsIn, floodPointsOf, type FloodPoint } from './points.ts'

/** The monitoring's own register has lost half of this point's position. */
const MISPLACED = 12

/**
 * Rounds down to the full hour, so that the times of snapshots and alarms stay the same until the
 * next hour begins: 10:25 gives 10:00.
 */
const lastHour = () => Date.now() - Date.now() % HOUR

/** One an hour, the newest first. */
const snapshotsOf = (point: FloodPoint) => Array.from({ length: isEquipped(point) ? 34 : 0 }, (_, i) =>
  ({ pictureUrl: `/flood/snapshots/${point.subCode}-${i}.jpg`, snapTime: timeText(lastHour() - i * HOUR) }))

/**
 * The misplaced point keeps its comma but loses the second number. A state of null means that the
 * point isn't monitored, which differs from being dry.
 */
function monitored({ world }: Call, point: FloodPoint) {
  const { id, subCode, bridgeName, submersibleType, location, mapAxis } = point
  return {
    id, subCode, bridgeName, submersibleType, location, mapAxis: id === MISPLACED ? `${mapAxis.split(',')[0]},` : mapAxis,
    isSubmersible: waterAt(world, point) ?? null, hadEquild: isEquipped(point) ? 1 : 2,
  }
}

/**
 * Null without a gauge; spread into the details of a point, it simply adds no fields.
 */
const equipStatus = ({ world }: Call, point: FloodPoint) =>
  isEquipped(point) ? { ...readingsOf(point, waterAt(world, point)), updateTime: timeText(Date.now()) } : null

/** A day apart for each gauge: the newest tells how its water stands, and a dry point's that it has fallen again. */
const alarmsOf = ({ world }: Call, point: FloodPoint) => devicesAt(point).flatMap(({ deviceName }) =>
  [waterAt(world, point) ?? DRY, RISING, FLOODED, RISING].map((statusType, day) => {
    const { id, bridgeName, subCode, submersibleType } = point
    const readings = readingsOf(point, statusType)
    // Point 4 has its alarms 4, 28, 52 and 76 hours before the last full hour; the id keeps the
    // alarms of different points from falling together.
    const time = lastHour() - (day * 24 + id) * HOUR
    // The voltage stands after the readings so that it replaces theirs. The time stays a number
    // here, as the alarm list filters and sorts by it before making it text.
    return { id, bridgeName, subCode, submersibleType, deviceName, statusType, time, ...readings, voltage: id === 4 ? null : readings.voltage }
  }))

const onPoint = (answer: (call: Call, point: FloodPoint) => unknown) => (call: Call): Answer => {
  const point = floodPointOf(call.world, call.input.id ?? call.input.subId)
  return point ? ok(answer(call, point)) : fail(400, '漫水点不存在')
}

export default {
  'rca/submersibleOne/isShowIsPro': ({ user }) => ok(user.loginData.level <= 2 ? 1 : 0),
  'rca/submersible/getRefreshTime': () => ok(15),

  /** The province lists all points; the county's own list leaves out those on national and provincial roads. */
  'rca/submersible/getAppSubmersible': (call) => {
    // Counted before the points are read, so this very answer shows the new level: the first map
    // finds the restless point dry, the second rising, the third flooded, and the fourth dry
    // again.
    refreshesOf(call.world).count++
    const points = floodPointsIn(call.world, call.input.areaid).filter(point => call.input.isPro !== '2' || !/^[GS]/.test(point.rdPathCode))
    return ok(points.map(point => monitored(call, point)))
  },

  'rca/submersible/getAlarmList': (call) => {
    const { areaid, dayType, statusType } = call.input
    return ok(floodPointsIn(call.world, areaid).flatMap(point => alarmsOf(call, point))
      .filter(alarm => alarm.time > Date.now() - dayType * 24 * HOUR && (!Number(statusType) || alarm.statusType === Number(statusType)))
      .sort((a, b) => b.time - a.time)
      .map(({ time, ...alarm }) => ({ ...alarm, alarmTime: timeText(time) })))
  },

  'rca/submersible/getEquipStatus': onPoint(equipStatus),
  'rca/submersible/getMapSubDetail': onPoint((call, point) => ({
    ...monitored(call, point), ...equipStatus(call, point),
    pictures: snapshotsOf(point).slice(0, 3), devices: devicesAt(point), cameras: camerasAt(point),
  })),
  'rca/submersible/getBridgeUrl': onPoint((call, point) => isEquipped(point) ? liveAddress(call, `flood-${point.subCode}`) : null),

  'rca/submersible/getPictureHistoryPage': ({ world, input }) => {
    // The keyword is a device id here, such as "SW-" and the point's code. An unknown one gives an
    // empty page, not an error.
    const point = floodPointsOf(world).find(one => devicesAt(one).some(({ deviceid }) => deviceid === input.keyWord))
    return page(point ? snapshotsOf(point) : [], input)
  },
} satisfies Feature
