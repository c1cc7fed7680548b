import { shallowReactive } from 'vue'
import type { ChartSpec } from '@/components/chart/spec'
import { latestOnly } from '@/platform/latest'
import { WeatherMonitorApi, type RainQuery, type RainStatRow } from '../WeatherMonitorApi'

export const Chart = { Trend: 1, Summary: 2 } as const
type ChartType = RainQuery['type']

const TOTAL = '总计'
const looks: Record<ChartType, Omit<ChartSpec, 'data'>> = {
  [Chart.Trend]: { type: 'area', perScreen: 8 },
  [Chart.Summary]: { type: 'bar', perScreen: 4, axis: { labelRotate: -45 }, bar: { style: { width: 30 } } },
}

/** Every row but the total is one category. */
export function rainSpec(type: ChartType, rows: RainStatRow[]): ChartSpec {
  const values = rows.filter(row => row.name !== TOTAL)
    .map(({ name, showStr, humStr }) => ({ type: (type === Chart.Trend ? showStr : name) ?? '', value: humStr || 0 }))
  return { ...looks[type], tooltip: { visible: true }, data: [{ values }] }
}

/** One chart and its total. The total outlasts a reload, but not a change of what it is the total of. */
export function useRainChart(type: ChartType) {
  const latest = latestOnly()
  let subject = ''

  const chart = shallowReactive({
    spec: undefined as ChartSpec | undefined,
    total: '',

    /** `about` names period, area and station. */
    empty(about: unknown[]) {
      latest.drop()
      chart.spec = undefined
      if (subject !== about.join()) chart.total = ''
      subject = about.join()
    },

    async load(query: Omit<RainQuery, 'type'>) {
      const answer = await latest(WeatherMonitorApi.getWeatherStatistics({ ...query, type }).catch(fault => console.warn('雨量统计加载失败', fault)))
      const rows = answer?.code === 200 ? answer.data ?? [] : []
      if (rows.length) chart.spec = rainSpec(type, rows)
      for (const row of rows) if (row.name === TOTAL) chart.total = String(row.humStr ?? '')
    },
  })
  return chart
}
