import { ref, shallowRef, watch, type Ref } from 'vue'
import { latestOnly } from '@/platform/latest'
import { usePage } from '@/platform/pages'
import type { EquipStatus, MonitoredPoint } from '../records'
import { stateOf } from '../states'
import { WaterBridgeApi } from '../WaterBridgeApi'
import { codeOf } from './groups'

/** The selected point, always as the newest answer has it, and what its equipment reads. */
export function useSelection(points: Readonly<Ref<MonitoredPoint[]>>) {
  const selected = shallowRef<MonitoredPoint>()
  const status = shallowRef<EquipStatus | null>(null)
  /** The newest answer no longer names it. */
  const unlisted = ref(false)

  const latest = latestOnly()
  const askStatus = usePage().debounce(async () => {
    if (!selected.value) return
    const answer = await latest(WaterBridgeApi.getEquipStatus(selected.value.id).catch(fault => console.warn('设备状态加载失败', fault)))
    if (answer?.code === 200) status.value = answer.data
  }, 50)

  /** Without a point it ends the selection. */
  function select(point?: MonitoredPoint) {
    latest.drop()
    selected.value = point
    status.value = null
    unlisted.value = false
    askStatus()
  }

  watch(points, (fresh) => {
    const before = selected.value
    if (!before) return
    const now = fresh.find(point => codeOf(point) === codeOf(before))
    unlisted.value = !now
    if (!now) return
    // The readings of a dry crossing must not stand beside "已漫水".
    if (stateOf(now) === stateOf(before)) selected.value = now
    else select(now)
  }, { flush: 'sync' })

  return { selected, status, unlisted, select }
}
