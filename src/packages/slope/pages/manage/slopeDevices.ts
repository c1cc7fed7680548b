import type { Tab } from '@/components/bars/TabStrip.vue'
import { EquipType, type SlopeArchive } from '../../records'
import { slopeManageApi } from '../../slopeManageApi'
import { weekAgoInUtc } from './alarms'
import { keptRows } from './keptRows'

const deviceTabs = [['jcNum', '在线监测设备'], ['sqNum', '事后预警设备'], ['lsNum', '落石在线监控'], ['ledNum', 'LED情报板']] as const

/** The archive itself, and a tab for each kind of device that the slope has. */
export const tabsOf = (slope: SlopeArchive): Tab[] => [
  { name: '边坡信息', busType: 'info' },
  ...deviceTabs.filter(([count]) => Number(slope[count]) > 0).map(([count, name]) => ({ name: `${name}(${slope[count]})个`, busType: count })),
]

/** The lists of the device tabs, by the key of their tab. They outlive a change of tab. */
export function slopeDevices(slope: () => SlopeArchive) {
  const devices = (equipType: EquipType) => keptRows(() =>
    slopeManageApi.getSlopeEquipePage({ areaid: slope().areaid, equipStatus: 0, equipType, slopeCode: slope().subCode }))
  const ofSlope = () => ({ slopeCode: slope().subCode || slope().slopeCode })

  return {
    jcNum: {
      devices: devices(EquipType.Monitoring),
      states: keptRows(() => slopeManageApi.getSlopeOnlineEquipNewStatus(ofSlope())),
      alarms: keptRows(() => slopeManageApi.getSlopeOnlineAlarmLog({ ...ofSlope(), startTime: weekAgoInUtc() })),
    },
    sqNum: {
      devices: devices(EquipType.Warning),
      states: keptRows(() => slopeManageApi.getSlopeEquipNewStatus({ equipType: EquipType.Warning, ...ofSlope() })),
    },
    lsNum: { monitors: keptRows(() => slopeManageApi.getSlopeIdVideoDetail({ id: slope().id })) },
    ledNum: { boards: devices(EquipType.Board) },
  }
}
