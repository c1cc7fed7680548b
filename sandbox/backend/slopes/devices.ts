/*
 * Lists slope devices, their latest states and their logs, and puts new text on the roadside
 * boards. Queries go through devicesAsked, which picks slopes first and then their devices of one
 * kind; reportsOf supplies what each device has reported. Times stay numeric while reports are
 * filtered and sorted and become text at the very end.
 */
import { between, timeText } from '../clock.ts'
import { fail, ok, type Call, type Feature } from '../feature.ts'
import { archivesIn, archivesOf } from './archiveRecords.ts'
import { devicesOf, Kind, reportsOf } from './deviceRecords.ts'

/** The devices of one kind on the slope or in the area that the call names. */
function devicesAsked({ world, input }: Call, kind: unknown) {
  // Both filters are optional: without areaid every slope is considered, and without slopeCode
  // none is dropped.
  const slopes = (input.areaid ? archivesIn(world, input.areaid) : archivesOf(world)).filter(slope => !input.slopeCode || slope.subCode === input.slopeCode)
  // The result is a copy with the slope's name added, so changing it would not change the device
  // record.
  return slopes.flatMap(slope => devicesOf(world)
    .filter(device => device.slopeId === slope.id && device.equipType === Number(kind))
    .map(device => ({ ...device, slopeName: slope.subName })))
}

const asAlarm = <T extends { time: number }>({ time, ...report }: T) => ({ ...report, alarmTime: timeText(time) })
/**
 * reportsOf puts the newest first, so index 0 is the device's current state.
 */
const latestStates = (call: Call, kind: unknown) => ok(devicesAsked(call, kind).map(device => asAlarm(reportsOf(device)[0])))

function reportsAsked(call: Call, kind: number) {
  const { startTime, endTime, isAlarm } = call.input
  // Each device's reports are already in order, but joining several devices mixes the times, hence
  // the sort across all of them, newest first.
  return devicesAsked(call, kind)
    .flatMap(device => reportsOf(device).map(report => ({ ...report, slopeName: device.slopeName })))
    .filter(report => between(report.time, startTime, endTime) && (!isAlarm || report.isAlarm))
    .sort((a, b) => b.time - a.time)
}

export default {
  'road-slope-project/slope/equipe/getSlopeEquipePage': call => ok(devicesAsked(call, call.input.equipType)),
  'road-slope-project/slope/equipe/getSlopeOnlineEquipNewStatus': call => latestStates(call, Kind.Monitoring),
  'road-slope-project/slope/equipe/getSlopeEquipNewStatus': call => latestStates(call, call.input.equipType),
  'road-slope-project/slope/equipe/getSlopeOnlineAlarmLog': call => ok(reportsAsked(call, Kind.Monitoring).map(asAlarm)),
  'road-slope-project/slope/equipe/getSlopeLog': call => ok(reportsAsked(call, Kind.Warning)
    .map(({ slopeName, deviceName, alarmContent, time }) => ({ slopeName, name: deviceName, logContent: alarmContent, logTime: timeText(time) }))),

  'road-slope-project/slope/equipe/getSlopeIdVideoDetail': ({ world, input }) =>
    ok(devicesOf(world).filter(device => device.slopeId === Number(input.id) && device.equipType === Kind.Camera)),

  'road-slope-project/slope/equipe/sendLedIssued': ({ world, input }) => {
    // This goes to devicesOf directly because the text must be written to the records, not to
    // copies. Ids of other kinds of device are ignored, and a call without ids finds no board.
    const boards = devicesOf(world).filter(device => device.equipType === Kind.Board && input.ids?.includes(device.id))
    if (!boards.length) return fail(400, '情报板不存在')
    if (!input.textContent) return fail(400, '发送内容不能为空')
    // Both checks come first, so a refused call changes no board; an accepted one gives all the
    // chosen boards the same text.
    for (const board of boards) board.textContent = input.textContent
    return ok()
  },
} satisfies Feature
