import { reactive, shallowRef } from 'vue'
import type { MapPoint } from '@/core/map/MapUtils'
import { sameCode } from '@/core/text/codes'
import { latestOnly } from '@/platform/latest'
import { addressAt } from '../address'
import { placeOf } from '../car'
import type { VehicleInfo } from '../records'
import { vehicleApi } from '../vehicleApi'
import type { Vehicle } from './vehicles'

export interface ChosenVehicle extends VehicleInfo {
  deviceId: string
  /** Its administrative division. */
  aread?: string | null
  mapAxis: MapPoint | null
  /** Empty until it has been looked up. */
  address: string
}

export const isInUse = (vehicle: VehicleInfo) => sameCode(vehicle.deviceStatus, 1)

function recordOf({ deviceId, location: aread }: Vehicle, info: VehicleInfo) {
  const [longitude, latitude] = String(info.location ?? '').split(',')
  return reactive<ChosenVehicle>({ deviceId, aread, mapAxis: placeOf(longitude, latitude), ...info, address: '' })
}

/** The vehicle that the user has tapped last. `complete` hears of it once its address is there, or at once when it has no place. */
export function useChosenVehicle(complete: (record: ChosenVehicle) => void) {
  const record = shallowRef<ChosenVehicle>()
  /** Tapped, and still being asked about. */
  const awaited = shallowRef<Vehicle>()
  const latest = latestOnly()
  let last: Vehicle

  /** Fills its own record, whichever is chosen by then. */
  async function findAddress(chosen: ChosenVehicle) {
    if (!chosen.mapAxis) return true
    const address = await addressAt(chosen.mapAxis)
    chosen.address = address ?? ''
    return address !== undefined
  }

  async function choose(vehicle: Vehicle) {
    awaited.value = last = vehicle
    const answer = await latest(vehicleApi.getVehicleReportInfo(vehicle.deviceId).catch(fault => console.warn('设备信息加载失败', fault)))
    if (answer?.code === 200 && answer.data) {
      const chosen = record.value = recordOf(vehicle, answer.data)
      if (await latest(findAddress(chosen))) complete(chosen)
    }
    awaited.value = undefined
  }

  return { record, awaited, choose, refresh: () => choose(last), clear: () => { record.value = undefined } }
}
