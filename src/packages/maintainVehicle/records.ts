type Figure = number | string | null

export interface VehicleDevice {
  deviceId: string
  label?: string | null
  /** "second-level-online" while it is in use, "second-level-offline" when it is switched off. */
  className?: string
  longitude?: Figure
  latitude?: Figure
  direction?: Figure
}
/** The vehicles of one administrative division. */
export interface VehicleGroup { label?: string | null; children?: VehicleDevice[] | null }
export interface VehicleReport { totalNum?: number; onlineNum?: number; offlineNum?: number; deviceList?: VehicleGroup[] | null }

/** Hours online, driving and standing, and the average km/h. */
export interface VehicleDayStatistics { duration?: Figure; traveltime?: Figure; stoptime?: Figure; speed?: Figure; mileage?: Figure }

export interface VehicleInfo {
  /** Longitude first. */
  location?: string | null
  plateNo?: string | null
  /** The terminal's number: the `clientId` of every later call. */
  mobileNo: string
  /** 1 is in use. */
  deviceStatus?: Figure
  deviceModel?: string | null
  protocolVersion?: string | null
  onlineTime?: string | null
  offlineTime?: string | null
  registerTime?: string | null
  deptId?: Figure
}

export interface TrackPoint { latitude: Figure; longitude: Figure }
/** One recorded stretch in a terminal's storage; "YYYY-MM-DD HH:mm:ss". */
export interface MediaResourceItem { startTime: string; endTime: string }

export interface SecurityAlarmRecord {
  id?: number
  mobileNo?: string | null
  alarmtype?: string | null
  alarmlevel?: Figure
  /** In tenths of km/h. */
  speed?: Figure
  datetime?: string | null
  /** In the platform's own scales: see `alarmPlace`. */
  latitude?: Figure
  longitude?: Figure
  /** "[address, address]" */
  urls?: string | null
  /** The administrative division. */
  projectValue?: string | null
}

export interface CameraDevice { id: number | string; deviceName?: string | null }
export interface CameraStreamInfo { FlvUrl?: string | null }
/** The server's own texts, handed back to it as they are. */
export interface PlaybackSegment { playbackTime: string; channelId: string; deviceId: string; startTime: string; endTime: string }
export interface CaptureRecord {
  id?: number
  deviceName?: string | null
  deviceId?: string | null
  areaName?: string | null
  createTime?: string | null
  capturePath?: string | null
}
