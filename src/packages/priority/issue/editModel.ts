import type { Tab } from '@/components/bars/TabStrip.vue'
import type { Option } from '@/components/fields/options'
import { kinds, kindsIn, type Kind, type KindKey } from '../kinds'
import type { InspectWord, LowArea, SpecialTask } from '../records'

/** Check items for each kind that has been loaded. */
export type ItemsByKind = Partial<Record<KindKey, InspectWord[]>>

/** What the detail hands to the form. It holds no items for a kind that the task doesn't have. */
export interface EditModel extends Partial<Record<`${KindKey}InspectData`, InspectWord[]>> {
  areaListData: LowArea[]
  taskName?: string | null
  issueTime?: string | null
  taskDesc?: string | null
  alla: Option[]
  inspectTypes: Option[]
  inspectTabs: Tab[]
  /** The stored task. */
  data: SpecialTask
}

export const allKinds: Option = { name: '全部', value: 'all' }
export const optionOf = ({ name, key }: Kind): Option => ({ name, value: key })
export const tabOf = ({ name, value }: Option): Tab => ({ name, busType: value })
/** "全部" is ticked exactly when every kind is. */
export const allTick = (ticked: Option[]) => ticked.length >= kinds.length ? [allKinds] : []

export function editModelOf(task: SpecialTask, items: ItemsByKind): EditModel {
  const inspectTypes = kindsIn(task.zdType).map(optionOf)
  return {
    areaListData: task.areaObList ?? [],
    taskName: task.taskName,
    issueTime: task.giveTime,
    taskDesc: task.taskDescribe,
    alla: allTick(inspectTypes),
    inspectTypes,
    inspectTabs: inspectTypes.map(tabOf),
    slopeInspectData: items.slope,
    bridgeInspectData: items.bridge,
    tunnelInspectData: items.tunnel,
    data: task,
  }
}
