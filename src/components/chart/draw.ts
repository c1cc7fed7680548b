import { BarChart, LineChart, PieChart } from 'echarts/charts'
import { DataZoomInsideComponent, GridComponent, LegendComponent, TitleComponent, TooltipComponent } from 'echarts/components'
import { init, use } from 'echarts/core'
import { CanvasRenderer } from 'echarts/renderers'
import { chartOption } from './option'
import type { ChartSpec, RegisteredFunction } from './spec'

use([BarChart, LineChart, PieChart, DataZoomInsideComponent, GridComponent, LegendComponent, TitleComponent, TooltipComponent, CanvasRenderer])

export interface Drawing {
  update: (spec: ChartSpec) => void
  resize: () => void
  dispose: () => void
}

/** Draws into an element that has a size; `tapped` gets the datum of a slice, bar or point. */
export function draw(element: HTMLElement, first: ChartSpec, functions: RegisteredFunction[], tapped: (datum: any) => void): Drawing {
  let spec = first
  const option = (spec: ChartSpec) => chartOption(spec, functions, { width: element.clientWidth, height: element.clientHeight })
  // Built before the drawing place: a description that can't be read leaves nothing behind.
  const start = option(spec)
  const chart = init(element)
  chart.on('click', ({ data }) => { if (data && typeof data === 'object' && 'datum' in data) tapped(data.datum) })
  chart.setOption(start)
  return {
    update(next) {
      chart.setOption(option(next), { notMerge: true })
      spec = next
    },
    resize() {
      chart.resize()
      chart.setOption(option(spec))
    },
    dispose: () => chart.dispose(),
  }
}
