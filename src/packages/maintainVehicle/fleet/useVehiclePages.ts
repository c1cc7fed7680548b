import { reactive } from 'vue'
import type { AssembleDetailDescriptor, AssembleDetailModel } from '@/components/assemble/types'
import { isIOSH5 } from '@/core/mode'
import { playLiveVideo, playRecordedVideo } from '@/core/shell'
import { sendLock } from '@/platform/lock'
import { usePage } from '@/platform/pages'
import { settings } from '@/settings'
import { carMarker } from '../car'
import { fetchVehicleBaseUrl, fetchVehicleToken } from '../platform'
import { isInUse, type ChosenVehicle } from './useChosenVehicle'
import { stateTag } from './vehicles'

const detailRows = (vehicle: ChosenVehicle): AssembleDetailDescriptor[] => [
  // The detail may be opened from the card before the address is there.
  { type: 2, label: '当前位置', get value() { return vehicle.address } },
  { type: 2, label: '行政区划', value: vehicle.aread },
  { type: 2, label: '车牌号码', value: vehicle.plateNo },
  { type: 2, label: '车辆ID', value: vehicle.deptId },
  { type: 2, label: '车辆状态', value: stateTag(isInUse(vehicle)).name },
  { type: 2, label: '设备型号', value: vehicle.deviceModel },
  { type: 2, label: '协议版本', value: vehicle.protocolVersion },
  { type: 2, label: '点火时间', value: vehicle.onlineTime },
  { type: 2, label: '熄火时间', value: vehicle.offlineTime },
  { type: 2, label: '注册时间', value: vehicle.registerTime },
]

/** The ways from a vehicle to its detail, its track and its cameras. One shell has a monitor of its own for the cameras. */
export function useVehiclePages(reload: () => void) {
  const page = usePage()
  const { once } = sendLock()

  async function open(name: string, model: object) {
    (await page.open(`/packages/maintainVehicle/pages/${name}`)).emit('senderModel', model)
  }

  function track({ mobileNo, mapAxis }: ChosenVehicle) {
    const { latitude, longitude } = mapAxis ?? settings.trackStart
    return open('trackPlayback', { clientId: mobileNo, latitude, longitude })
  }

  function live(vehicle: ChosenVehicle) {
    if (!isIOSH5()) return open('vehicleMonitor', { clientId: vehicle.mobileNo, deviceInfo: vehicle })
    return once(async () => playLiveVideo(await fetchVehicleToken(), vehicle.mobileNo, await page.alive(fetchVehicleBaseUrl())))
  }

  function recorded({ mobileNo }: ChosenVehicle) {
    if (!isIOSH5()) return open('videoPlayback', { clientId: mobileNo })
    return once(async () => playRecordedVideo(await page.alive(fetchVehicleToken()), mobileNo))
  }

  async function detail(vehicle: ChosenVehicle) {
    const place = vehicle.mapAxis
    const listItem = reactive<AssembleDetailModel<ChosenVehicle>>({
      item: vehicle,
      detailTitle: '养护车辆详情',
      isMap: !!place,
      location: place,
      markers: place ? [carMarker(vehicle.mobileNo, place)] : [],
      isBottom: true,
      bottonBtnFun: () => Object.entries({ 历史轨迹: track, 监控视频: live, 视频回放: recorded })
        .map(([label, fun]) => ({ label, fun, color: '#2E5BFD', border: false, fontsize: '15px' })),
      detailContent: detailRows,
    })
    const opened = await page.open('/packages/construct/components/AssembleDetail', { reload })
    opened.emit('assembleDetail', { listItem })
  }

  return { detail, track, live, recorded }
}
