import { onUnmounted, ref, shallowRef, watch } from 'vue'
import type { AreaId } from '@/core/areas'
import { formatNow } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import { latestOnly } from '@/platform/latest'
import { usePage } from '@/platform/pages'
import type { MonitoredPoint } from '../records'
import { WaterBridgeApi } from '../WaterBridgeApi'

/** The points of the chosen area, loaded anew at the server's period. A load that fails changes nothing. */
export function useMonitoredPoints() {
  const page = usePage()
  const areaid = ref<AreaId>(getUserInfo().areaid)
  const isPro = ref<1 | 2>(1)
  const offersIsPro = ref(false)
  const points = shallowRef<MonitoredPoint[]>([])
  /** When they came; empty until then. */
  const loadedAt = ref('')
  const refreshing = ref(false)
  /** The points of this choice didn't come. Those of another area, or none, must not say that nothing is flooded here. */
  const missing = ref(false)
  let loadedChoice = ''

  const latest = latestOnly()
  onUnmounted(latest.drop)

  async function load() {
    const choice = `${areaid.value} ${isPro.value}`
    refreshing.value = true
    const answer = await latest(WaterBridgeApi.getAppSubmersible(areaid.value, isPro.value).catch(fault => console.warn('漫水点刷新失败', fault)))
    refreshing.value = false
    if (answer?.code === 200 && Array.isArray(answer.data)) {
      points.value = answer.data
      loadedAt.value = formatNow('HH:mm:ss')
      loadedChoice = choice
    }
    missing.value = loadedChoice !== choice
  }
  const reload = page.debounce(load, 500)
  // What is under way answers the choice before.
  watch([areaid, isPro], latest.drop, { flush: 'sync' })

  async function startRefreshing() {
    offersIsPro.value = (await WaterBridgeApi.isShowIsPro()).data === 1
    const { code, data } = await page.alive(WaterBridgeApi.getRefreshTime())
    const seconds = Number(data)
    // On a line slower than the period, each refresh would overtake the one before, and none would ever count.
    if (code === 200 && seconds > 0) page.interval(() => { if (!refreshing.value) reload() }, seconds * 1000)
  }

  void load()
  startRefreshing().catch(fault => console.warn('未能开始定时刷新', fault))

  return { areaid, isPro, offersIsPro, points, loadedAt, refreshing, missing, reload }
}
