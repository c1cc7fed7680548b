/*
 * Answers the requests of a vehicle-tracking service with lists, figures, tracks, alarms and
 * stream addresses for the vehicles of one department. Each route passes through `bearer`, which
 * checks the token before anything else. `ofDepartment` and `ofTerminal` build on it to pick the
 * vehicles, and `ofChannel` narrows a terminal down to one of its channels. Positions and figures
 * are worked out from the clock on each call, so two calls a moment apart may differ.
 */
import { liveAddress, recordingAddress, talkAddress, unservedAddress } from '../../streams/addresses.ts'
import { stretchesOf } from '../cameras/records.ts'
import { between, DAY, dayText, readTime, timeText } from '../clock.ts'
import { having, open, page, type Answer, type Call, type Feature } from '../feature.ts'
import { alarmsOf } from './alarms.ts'
import { DEPARTMENT, figuresOn, isOnline, lastShift, shiftOn, trackOf, vehiclesOf, whereNow, type Vehicle } from './fleet.ts'

/** As the dictionary `yh_token` names it. */
const TOKEN = 'vehicle-token'

// The platform words its answers in `msg` alone.
const ok = (data: unknown): Answer => ({ code: 200, msg: '操作成功', data })
const refuse = (msg: string, code = 500): Answer => ({ code, msg })

/** It knows nothing of the backend's sessions. */
const bearer = (handler: (call: Call) => Answer) =>
  open(call => call.headers.authorization === `Bearer ${TOKEN}` ? handler(call) : refuse('认证失败，无法访问系统资源', 401))

/**
 * The id in the path wins over `deptId` in the input. Another department is not refused but gets
 * an empty list, so its statistics come out as zeros. The handler returns bare data, since the
 * wrapping in `ok` happens here.
 */
const ofDepartment = (handler: (vehicles: Vehicle[], call: Call) => unknown) =>
  bearer(call => ok(handler((call.ids[0] ?? call.input.deptId) === DEPARTMENT ? vehiclesOf(call.world) : [], call)))

const ofTerminal = (handler: (vehicle: Vehicle, call: Call) => Answer) => bearer((call) => {
  // `clientId` holds the `mobileNo`, whereas the device report looks vehicles up by `deviceId`.
  const vehicle = vehiclesOf(call.world).find(({ mobileNo }) => mobileNo === call.input.clientId)
  return vehicle ? handler(vehicle, call) : refuse('终端不存在')
})

/** Sound and video come from the terminal itself, which must be switched on. `name` is that of the channel asked for. */
const ofChannel = (handler: (name: string, call: Call) => Answer) => ofTerminal((vehicle, call) => {
  if (!isOnline(vehicle)) return refuse('终端不在线')
  // A missing channel becomes NaN and an empty one 0, and both fail the range check on the next
  // line.
  const channel = Number(call.input.channelNo)
  return channel >= 1 && channel <= 4 ? handler(`${vehicle.mobileNo}-${channel}`, call) : refuse('通道不存在')
})

/** The day of a terminal's time, "YYMMDDHHmmss". */
const dayIn = (time: unknown) => /^\d{12}$/.test(String(time)) ? String(time).replace(/(..)(..)(..).*/, '20$1-$2-$3') : undefined

/**
 * A vehicle resting today is shown where yesterday's shift ended. One whose duty is "never" has no
 * shift at all, so the empty object lets the three nulls take effect.
 */
function listed(vehicle: Vehicle) {
  const { longitude = null, latitude = null, direction = null } = whereNow(vehicle) ?? {}
  const className = isOnline(vehicle) ? 'second-level-online' : 'second-level-offline'
  return { deviceId: vehicle.deviceId, label: `${vehicle.plateNo} ${vehicle.kind}`, className, longitude, latitude, direction }
}

function described(vehicle: Vehicle) {
  // For a round-the-clock vehicle, `yesterday.to` is today's midnight. Taking one second off below
  // gives 23:59:59, which keeps the offline time on the day before.
  const [place, shift, yesterday] = [whereNow(vehicle), lastShift(vehicle), shiftOn(vehicle, Date.now() - DAY)]
  return {
    plateNo: vehicle.plateNo, mobileNo: vehicle.mobileNo, deptId: Number(DEPARTMENT), deviceStatus: isOnline(vehicle) ? 1 : 0,
    deviceModel: 'VT-400', protocolVersion: 'JT/T 808-2019', location: place ? `${place.longitude},${place.latitude}` : '',
    onlineTime: shift ? timeText(shift.from) : null,
    offlineTime: yesterday ? timeText(yesterday.to - 1000) : null,
    registerTime: `${dayText(Date.now() - (shift ? 420 : 3) * DAY)} 09:30:00`,
  }
}

const noDepartment = bearer(() => refuse('部门ID不能为空'))

export default {
  'sky/808-1078/device/report/': noDepartment,
  'sky/808-1078/device/report/getStatistics/': noDepartment,
  'sky/808-1078/device/report/*': ofDepartment((vehicles) => {
    // Online means the duty "always", so resting and new vehicles both count as offline. With
    // twelve vehicles, that makes 8 online and 4 offline.
    const onlineNum = vehicles.filter(isOnline).length
    // The set keeps the towns in the order of their first vehicle, and no group can be empty.
    const deviceList = [...new Set(vehicles.map(vehicle => vehicle.townName))]
      .map(label => ({ label, children: vehicles.filter(vehicle => vehicle.townName === label).map(listed) }))
    return { totalNum: vehicles.length, onlineNum, offlineNum: vehicles.length - onlineNum, deviceList }
  }),
  /** A week, today last. */
  'sky/808-1078/device/report/getStatistics/*': ofDepartment(vehicles =>
    Array.from({ length: 7 }, (_, i) => figuresOn(vehicles, Date.now() - (6 - i) * DAY))),
  'sky/808-1078/device/reportInfo/*': bearer(({ world, ids }) => {
    const vehicle = vehiclesOf(world).find(({ deviceId }) => deviceId === ids[0])
    return vehicle ? ok(described(vehicle)) : refuse('设备不存在')
  }),

  'sky/808-1078/Interface/getHistoricalTrack': ofTerminal((vehicle, { input }) => {
    const [from, to] = [readTime(input.startTime), readTime(input.endTime)]
    // `trackOf` takes the shift from the day of `from`, so a range running over several days ends
    // with the first day's shift.
    return from && to ? ok(trackOf(vehicle, from, to)) : refuse('请选择查询时间')
  }),
  'sky/808-1078/Interface/getSecurityRecorde': ofDepartment((vehicles, { input, backend }) => {
    // Narrowing the vehicles comes first because `alarmsOf` goes through 14 days of 24 hours for
    // each of them.
    const alarms = alarmsOf(having(vehicles, input.clientId, 'mobileNo'), input.type, `${backend}files`)
    // `page` returns a whole answer. Only its `data` is passed on, as `ofDepartment` wraps the
    // result again.
    return page(alarms.filter(({ time }) => between(time, input.startTime, input.endTime)), { pageNo: input.page, pageSize: input.size }).data
  }),

  /** One address for each protocol; only the seventh is served. */
  'sky/realTime/startRealtimePlay': ofChannel((name, call) => ok([
    ...['rtsp', 'rtmp', 'rtc', 'm3u8', 'ts', 'mp4'].map(protocol => unservedAddress(call, `${name}.${protocol}`)),
    liveAddress(call, `${name}.flv`),
    unservedAddress(call, `${name}.mpd`),
  ])),
  'sky/realTime/startSpeak': ofChannel((name, call) => ok(talkAddress(call, name))),

  'sky/808-1078/Interface/9205': ofChannel((_, { input }) =>
    ok({ items: stretchesOf(dayIn(input.startTime)).map(({ from, to }) => ({ startTime: timeText(from), endTime: timeText(to) })) })),
  'sky/back/startBackPlay': ofChannel((name, call) => {
    const { startTime, endTime } = call.input
    // `dayIn` serves only as a test for twelve digits here; the day it returns is not used.
    if (!dayIn(startTime) || !dayIn(endTime)) return refuse('回放时间不正确')
    return ok([recordingAddress(call, `${name}-${startTime}.flv`), unservedAddress(call, `${name}-${startTime}.rtsp`)])
  }),
} satisfies Feature
