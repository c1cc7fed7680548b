import { reactive } from 'vue'
import type { AddDescriptor, TapField, TextField } from '@/components/form/types'
import type { SlopeArchive, SlopeDailyPatrolRecord } from '../../records'
import { areaNamesOf } from '../../slopeFacts'
import { visitStates } from './cards'

/** What a visit says of its slope. An edited visit keeps its own point and area where the slope tells none. */
export function slopeParams(slope: SlopeArchive) {
  const { submersibleType, subCode, slopeAxis: mapAxis } = slope
  const belongTown = areaNamesOf(slope)
  return { submersibleType, subCode, ...mapAxis && { mapAxis }, ...belongTown && { belongTown } }
}

const option = (name: string) => ({ name, value: name })

interface Start {
  /** Opens the chooser. Without it the slope is settled. */
  choose?: (take: (slope: SlopeArchive) => void) => void
  slope?: SlopeArchive
  /** The visit that is edited. */
  visit?: SlopeDailyPatrolRecord
}

export function visitFields({ choose, slope, visit }: Start): AddDescriptor[] {
  const name = reactive<TapField>({
    type: 14, label: '边坡名称', require: true, disabled: !choose, clickFun: () => choose?.(take), rkeyFun: ({ data }) => data && slopeParams(data),
  })
  const area = reactive<TextField>({ type: 1, label: '行政区划', disabled: true, placeholder: '自动获取' })
  const code = reactive<TextField>({ type: 1, label: '边坡编号', disabled: true, placeholder: '自动获取' })

  function take(chosen: SlopeArchive) {
    Object.assign(name, { data: chosen, value: chosen.subName })
    area.value = areaNamesOf(chosen)
    if (chosen.subCode) code.value = chosen.subCode
  }
  if (slope) take(slope)
  if (visit) {
    // A row of the record list names county and town, but not the village that the stored area has.
    take(visit.belongTown ? { ...visit, areaName: null, townName: null } : visit)
    area.value = visit.belongTown
  }

  const state = visit ? visit.subStatus : '安全'
  return [
    {
      type: 7, label: '当前位置', require: true, value: visit?.localName, latlng: visit?.localAxis,
      rkeyFun: ({ value, latlng }) => ({ localName: value, localAxis: latlng }),
    },
    name,
    area,
    code,
    { type: 6, label: '边坡状态', require: true, rkey: 'subStatus', columns: visitStates.map(option), value: state ? option(state) : null },
    {
      type: 8, label: '现场图片', labelTip: '（长按删除）', require: true, value: visit?.picUrl,
      rkeyFun: ({ files, picUrl }) => ({ picFiles: files, picUrl }),
    },
    {
      type: 8, label: '现场视频', labelTip: '（长按删除）', isVideo: true, value: visit?.videoUrl,
      rkeyFun: ({ files, picUrl }) => ({ videoFiles: files, videoUrl: picUrl }),
    },
    { type: 4, label: '现场描述', rkey: 'remark', value: visit?.remark ?? '' },
  ]
}
