import { reactive } from 'vue'
import type { AddDescriptor, MediaField, PlaceField, TapField, TextField } from '@/components/form/types'
import { DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import { formatNow } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import type { AssignedBridge, BridgePatrolRecord } from './BridgeApi'
import { sentMedia, storedMedia } from './mediaFields'

export type OpenedRecord = Partial<BridgePatrolRecord>

const required = (label: string) => ({ label, require: true, requireTip: `请完善${label}` })

const bridgeParams = ({ regionId, roadCode, roadName, sysCode, code, bridgeName, mapAxis }: AssignedBridge) => ({
  bridgeRegionId: regionId, regionId, roadCode, roadName, sysCode, bridgeCode: code, bridgeName, mapAxis, detailType: DETAIL_TYPE_OFTEN,
})

/**
 * The fields of a new check, or of the stored `item`, whose place and bridge can't be changed. `parts`: those for its components.
 * `chooseBridge` opens the chooser, and hands the bridge to the function that it is given.
 */
export function checkFields(parts: AddDescriptor[], chooseBridge: (take: (bridge: AssignedBridge) => void) => void, item?: OpenedRecord): AddDescriptor[] {
  const { deptName, deptId, nickName, userId } = getUserInfo()
  const start: OpenedRecord = item ?? { manageUnit: deptName, recordPerson: nickName, examineTime: formatNow('YYYY-MM-DD') }

  // A text field that can't be edited checks nothing; a tap field without a tap does.
  const code = reactive<TapField>({ type: 14, label: '桥梁编码', value: start.bridgeCode, placeholder: '自动获取', require: true, isEdit: false })
  const pile = reactive<TextField>({ type: 1, ...required('桥位桩号'), value: start.pile, rkey: 'pile' })
  const bridge: TapField = reactive<TapField>({
    type: 14, label: '桥梁名称', value: start.bridgeName, require: true, isEdit: !item,
    rkeyFun: ({ data }) => data && bridgeParams(data),
    clickFun: () => chooseBridge((chosen) => {
      Object.assign(bridge, { data: chosen, value: chosen.bridgeName })
      code.value = chosen.code
      pile.value = chosen.pile
    }),
  })

  return [
    {
      type: 7, ...required('检查位置'), value: start.address, latlng: start.location, isEdit: !item,
      // The `mapAxis` of a stored record is its bridge's position, not the place of the check.
      rkeyFun: ({ value, latlng }: PlaceField) => ({ address: value, location: latlng, mapAxis: item ? item.mapAxis : latlng }),
    },
    bridge,
    code,
    pile,
    { type: 1, ...required('养护单位'), value: start.manageUnit, rkeyFun: ({ value }: TextField) => ({ manageUnit: value, manageId: deptId }) },
    ...parts,
    { type: 1, label: '负责人', value: start.dutyPerson ?? '', rkey: 'dutyPerson' },
    { type: 1, ...required('记录人'), value: start.recordPerson, rkeyFun: ({ value }: TextField) => ({ recordPerson: value, recordPersonId: userId }) },
    { type: 3, ...required('检查日期'), value: start.examineTime, timeFormat: 'YYYY-MM-DD', rkey: 'examineTime' },
    { type: 8, label: '现场视频', value: storedMedia(start.videoOssId), isVideo: true, rkeyFun: (field: MediaField) => ({ videoOssId: sentMedia(field) }) },
  ]
}
