type Text = string | null
type Figure = number | string | null

/** The water as the monitoring measures it. The reports of the special tasks count the other way: their 1 is safe. */
export const Measured = { Flooded: 1, AboutToFlood: 2, NotFlooded: 3 } as const
export type Measured = typeof Measured[keyof typeof Measured]

export interface MonitoredPoint {
  id: number
  subCode?: Text
  bridgeName?: Text
  location?: Text
  mapAxis?: Text
  /** One of `Measured`; with anything else the point is not monitored. */
  isSubmersible?: Figure
  /** 1: it carries equipment. */
  hadEquild?: Figure
}

/** Water level and air gap in metres, battery in volts, signal in dBm. */
export interface Readings { liquid?: Figure; tall?: Figure; voltage?: Figure; signalCode?: Figure }
export interface EquipStatus extends Readings { updateTime?: Text }

export interface AlarmRecord extends Readings {
  /** Of its point. */
  id: number
  bridgeName?: Text
  alarmTime?: Text
  subCode?: Text
  statusType?: Figure
  submersibleType?: Text
  deviceName?: Text
}

export interface Snapshot { pictureUrl?: Text; snapTime?: Text }
export interface Device { deviceid: string; deviceName?: Text }
export interface Camera { id: number; deviceId: string; name?: Text; model?: Text }

export interface MonitoringDetail extends MonitoredPoint, EquipStatus {
  submersibleType?: Text
  /** The latest few. */
  pictures?: Snapshot[] | null
  devices?: Device[] | null
  cameras?: Camera[] | null
}

export interface PlaybackEntry { playbackTime: string; channel: number | string; file: string; beginTime: string; endTime: string }
