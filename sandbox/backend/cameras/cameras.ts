/*
 * Answers the client's calls about cameras: listing them, giving live and recorded stream
 * addresses, turning them, and taking and listing pictures. Cameras and captures are tables of the
 * call's world. Turning changes the pan and tilt on the camera's own row, and a later capture
 * builds its picture path from that row. Turning and capturing go through `command`, which finds
 * the camera and refuses it when it is off line.
 */
import { liveAddress, recordingAddress } from '../../streams/addresses.ts'
import { areaWithin } from '../areas/areas.ts'
import { dayText, readTime, timeText } from '../clock.ts'
import { fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { camerasOf, capturesOf, pictureOf, stretchesOf, type Camera } from './records.ts'

/**
 * Ids may come as text or number: "70001" and 70001 find the same camera. A missing id becomes NaN
 * and matches none, so callers must handle undefined.
 */
const cameraWith = ({ world }: Call, id: unknown) => camerasOf(world).find(camera => camera.id === Number(id))

function camerasAsked({ world, input, user }: Call) {
  const within = areaWithin(world, input.areaid ?? user.loginData.areaid)
  return having(camerasOf(world).filter(camera => within.has(camera.areaid)), input.keyWord, 'deviceName', 'deviceId')
}

/** A command reaches only a camera that is there and on line. */
const command = (key: string, obey: (camera: Camera, call: Call) => Answer) => (call: Call) => {
  // `key` is there because the client names the camera differently: `openVideoId` for turning,
  // `openId` for a capture.
  const camera = cameraWith(call, call.input[key])
  if (!camera) return fail(400, '设备不存在')
  return camera.online ? obey(camera, call) : fail(500, '设备不在线')
}

/** By `direction`: up, down, left, right. */
const steps: Record<string, { pan: number; tilt: number }> = { 1: { pan: 0, tilt: 1 }, 2: { pan: 0, tilt: -1 }, 3: { pan: -1, tilt: 0 }, 4: { pan: 1, tilt: 0 } }
/**
 * Counted in steps either way from rest. At tilt 4, direction 1 would give 5 and is refused, while
 * direction 2 gives 3 and passes. Pan has no such limit.
 */
const MOST_TILT = 4

function recording(call: Call, source: unknown) {
  const { channel, beginTime, endTime } = call.input
  // An empty or unreadable time comes back undefined and is refused below.
  const [from, to] = [readTime(beginTime), readTime(endTime)]
  if (!source || !channel || from === undefined || to === undefined) return fail(400, '录像参数不完整')
  // Source "record-70001", channel 1 and a start of 2026-03-09 08:30:00 give
  // "record-70001-1-20260309083000.flv".
  return ok(recordingAddress(call, `${source}-${channel}-${timeText(from).replace(/\D/g, '')}.flv`))
}

export default {
  'road-open/openVideo/getDevicePage': call => page(camerasAsked(call), call.input),

  /** For every camera: on a road, a slope or a flood point. */
  'road-open/openVideo/getDeviceIdUrl': (call) => {
    const id = call.input.id ?? call.input.deviceId
    if (!id) return fail(400, '设备不存在')
    // Compared with `false` on purpose: an id that is not in this table gives undefined and still
    // gets an address. Camera 70004 is seeded off line and gets null.
    return ok({ FlvUrl: cameraWith(call, id)?.online === false ? null : liveAddress(call, `camera-${id}`) })
  },
  'road-open/unify/closeVideo': ({ input }) => input.openVideoId ? ok() : fail(400, '设备不存在'),

  'road-open/unify/getDevicePtz': command('openVideoId', (camera, { input }) => {
    const step = steps[input.direction]
    if (!step) return fail(400, '转动方向不正确')
    // Tested before anything is changed, so a refused turn leaves the camera as it was.
    if (Math.abs(camera.tilt + step.tilt) > MOST_TILT) return fail(500, '已到达转动极限')
    camera.pan += step.pan
    camera.tilt += step.tilt
    return ok()
  }),

  /** A row names its recording twice: for `getGbPlaybackUrl`, and for `getPlaybackUrl` of the flood points. */
  'road-open/unify/getPlaybackVideoList': (call) => {
    const { openVideoId, playbackTime } = call.input
    if (!openVideoId) return fail(400, '设备不存在')
    const camera = cameraWith(call, openVideoId)
    if (camera?.online === false) return fail(500, '设备不在线')
    const deviceId = camera?.deviceId ?? String(call.input.deviceId ?? openVideoId)
    // A past day gives six stretches, the second labelled "04:00:00-07:59:59". An unreadable day
    // gives an empty list, not an error.
    return ok(stretchesOf(playbackTime).map(({ from, to }) => {
      const [startTime, endTime] = [timeText(from), timeText(to)]
      return {
        playbackTime: `${startTime.slice(11)}-${endTime.slice(11)}`, endTime,
        deviceId, channelId: '1', startTime,
        file: `record-${openVideoId}`, channel: 1, beginTime: startTime,
      }
    }))
  },
  'road-open/unify/getGbPlaybackUrl': call => recording(call, call.input.deviceId),
  'road-open/unify/getPlaybackUrl': call => recording(call, call.input.file),

  'road-open/capture/getCaptureImage': command('openId', (camera, { world }) => {
    const time = Date.now()
    put(capturesOf(world), { cameraId: camera.id, time, capturePath: pictureOf(camera, time) })
    return ok(null, '抓拍成功')
  }),
  /** Its days have eight digits. */
  'road-open/capture/getPage': (call) => {
    const { startTime, endTime } = call.input
    // Already narrowed by area and key word, so a capture whose camera is missing here is dropped
    // below.
    const cameras = camerasAsked(call)
    return page(capturesOf(call.world).flatMap(({ id, cameraId, time, capturePath }) => {
      const camera = cameras.find(candidate => candidate.id === cameraId)
      const day = dayText(time).replaceAll('-', '')
      if (!camera || (startTime && day < startTime) || (endTime && day > endTime)) return []
      return { id, deviceName: camera.deviceName, deviceId: camera.deviceId, areaName: camera.areaName, createTime: timeText(time), capturePath }
    }), call.input)
  },
} satisfies Feature
