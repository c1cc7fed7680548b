import type { ClusterPoint } from '@/map/cluster/TypedPoints'
import { placeOf } from '../car'
import type { VehicleDevice, VehicleReport } from '../records'

export interface Vehicle extends VehicleDevice {
  isOnline: boolean
  /** Its administrative division. */
  location?: string | null
}

export const State = { All: '1', InUse: '2', Off: '3' } as const
export type State = typeof State[keyof typeof State]

const classNames = { [State.InUse]: 'second-level-online', [State.Off]: 'second-level-offline' }

export const vehiclesIn = (report?: VehicleReport): Vehicle[] => (report?.deviceList ?? []).flatMap(({ label, children }) =>
  (children ?? []).map(device => ({ ...device, isOnline: device.className === classNames[State.InUse], location: label })))

/** With their counts, once there is a report. */
export function stateTabs(report?: VehicleReport) {
  const tab = (busType: State, name: string, count?: number) => ({ busType, name: report ? `${name}(${count ?? 0}辆)` : name })
  return [tab(State.All, '全部', report?.totalNum), tab(State.InUse, '使用中', report?.onlineNum), tab(State.Off, '熄火', report?.offlineNum)]
}

export const inState = (vehicles: Vehicle[], state: State | null) =>
  vehicles.filter(vehicle => state && (state === State.All || vehicle.className === classNames[state]))

export const matching = (vehicles: Vehicle[], word = '') =>
  vehicles.filter(({ label, deviceId }) => [label, deviceId].some(text => String(text ?? '').toLowerCase().includes(word.toLowerCase())))

/** The choice after a tap on one of the map's tick boxes, of which "all" stands for both others. */
export function afterTick(before: State | null, tapped: State): State | null {
  if (!before) return tapped
  if (before === tapped) return null
  if (before !== State.All) return State.All
  return tapped === State.InUse ? State.Off : State.InUse
}

export const clusterPoints = (vehicles: Vehicle[]): ClusterPoint[] => vehicles.flatMap((vehicle) => {
  const place = placeOf(vehicle.longitude, vehicle.latitude)
  if (!place) return []
  return { id: vehicle.deviceId, ...place, angle: vehicle.direction, lnglat: [place.longitude, place.latitude], type: 'vehicle808', data: vehicle }
})

export const stateTag = (inUse: boolean) => inUse ? { name: '使用中', colorType: 'green' } : { name: '熄火', colorType: 'red' }
