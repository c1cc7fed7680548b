import { ref, shallowRef } from 'vue'
import { latestOnly } from '@/platform/latest'
import { departmentLookup } from '../platform'
import type { VehicleDayStatistics, VehicleReport } from '../records'
import { vehicleApi } from '../vehicleApi'

/** The vehicles of the user's department and their figures of today. A failed load leaves what is there. */
export function useFleet() {
  const report = shallowRef<VehicleReport>()
  const figures = shallowRef<VehicleDayStatistics>({})
  const loading = ref(false)
  const failed = ref(false)
  const department = departmentLookup()
  const [latestReport, latestFigures] = [latestOnly(), latestOnly()]

  async function loadFigures(deptId: Promise<string>) {
    const answer = await latestFigures(deptId.then(vehicleApi.getVehicleStatistics).catch(fault => console.warn('当天数据加载失败', fault)))
    if (!answer) failed.value = true
    else if (answer.code === 200) figures.value = answer.data?.at(-1) ?? {}
  }

  /** Settles with the vehicles; the figures come when they like. */
  async function load({ quiet = false } = {}) {
    loading.value = !quiet
    failed.value = false
    const deptId = department()
    const reported = deptId.then(vehicleApi.getVehicleReport).catch(fault => console.warn('车辆加载失败', fault))
    void loadFigures(deptId)
    const answer = await latestReport(reported)
    loading.value = false
    if (answer?.code === 200) report.value = answer.data ?? {}
    else failed.value = true
  }

  return { report, figures, loading, failed, load }
}
