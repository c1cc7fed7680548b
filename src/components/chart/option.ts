import type { ChartSpec, LabelFormat, RegisteredFunction } from './spec'

const palette = ['#2E5BFE', '#17A673', '#F38F0D', '#ED4837', '#8B5CF6', '#14B1C7', '#F2C037', '#8A94A6']
const quiet = { color: '#6B7485', fontSize: 12 }
const grey = { color: '#E3E8F0' }

/** The library's option for a description. `radius` is half the chart's shorter side, in pixels. */
export function chartOption(spec: ChartSpec, functions: RegisteredFunction[] = [], radius = 100): Record<string, any> {
  const name = spec.label?.formatMethod
  const format = typeof name === 'function' ? name : functions.find(entry => entry.name === name)?.func
  return {
    color: (spec.color ?? palette).map(colour => Array.isArray(colour) ? gradient(colour) : colour),
    animationDuration: 400,
    tooltip: { show: !!spec.tooltip?.visible, trigger: spec.type === 'pie' ? 'item' : 'axis', confine: true, axisPointer: { type: spec.type === 'bar' ? 'shadow' : 'line', shadowStyle: { color: 'rgba(0, 0, 0, 0.08)' } } },
    legend: legend(spec),
    ...(spec.type === 'pie' ? pie(spec, format, radius) : axes(spec, format)),
  }
}

const gradient = ([from, to]: [string, string]) => ({ type: 'linear', x: 0, y: 0, x2: 1, y2: 1, colorStops: [{ offset: 0, color: from }, { offset: 1, color: to }] })

const legend = ({ legends }: ChartSpec) => ({
  show: !!legends?.visible,
  selectedMode: false,
  icon: 'circle',
  itemWidth: 8,
  itemHeight: 8,
  textStyle: quiet,
  ...(legends?.orient === 'right' ? { orient: 'vertical', right: 8, top: 'middle' } : { bottom: 0, left: 'center' }),
})

/** Two slices may carry the same text, which the library would take for one. */
function distinct(names: string[]) {
  return names.map((name, i) => name + '\u200B'.repeat(names.slice(0, i).filter(other => other === name).length))
}

const headline = (spec: ChartSpec) => spec.title?.visible
  ? [{ text: spec.title.text, left: 0, top: 0, textStyle: { color: '#1B2333', fontWeight: 'normal', fontSize: spec.title.style?.fontSize ?? 15 } }]
  : []

function pie(spec: ChartSpec, format: LabelFormat | undefined, radius: number) {
  const { valueField = 'value', categoryField = 'type', outerRadius = 0.8, innerRadius = 0, ringWidth, indicator } = spec
  const values = spec.data[0].values
  const whole = values.reduce((sum, datum) => sum + (Number(datum[valueField]) || 0), 0)
  const names = distinct(values.map(datum => String(datum[categoryField] ?? '')))
  const middle = spec.legends?.visible && spec.legends.orient === 'right' ? ['36%', '50%'] : ['50%', spec.legends?.visible ? '45%' : '50%']
  const outer = outerRadius * radius
  const middleText = indicator?.title?.style
  return {
    title: [
      ...headline(spec),
      ...middleText?.text
        ? [{
            text: middleText.text, left: middle[0], top: middle[1], textAlign: 'center', textVerticalAlign: 'middle', padding: 0,
            textStyle: { color: '#1B2333', fontWeight: 'normal', fontSize: middleText.fontSize ?? 13, textBorderColor: '#fff', textBorderWidth: innerRadius || ringWidth ? 0 : 3 },
          }]
        : [],
    ],
    series: [{
      type: 'pie',
      center: middle,
      radius: [ringWidth ? Math.max(0, outer - ringWidth) : innerRadius * radius, outer],
      padAngle: spec.padAngle ?? 0,
      itemStyle: { borderRadius: spec.pie?.style?.cornerRadius ?? 0 },
      // Counts that are all 0 make a grey ring, not equal slices.
      stillShowZeroSum: false,
      emptyCircleStyle: grey,
      emphasis: { disabled: !spec.hover?.enable },
      selectedMode: spec.select?.enable ? 'single' : false,
      data: values.map((datum, i) => {
        const value = Number(datum[valueField]) || 0
        const share = whole ? Math.round(value / whole * 10000) / 100 : 0
        const category = String(datum[categoryField] ?? '')
        const text = spec.label?.visible ? format ? format(category, { ...datum, _percent_: share }) : category : ''
        return { name: names[i], value, datum, label: { show: !!text, formatter: () => text, ...quiet, fontSize: 11 }, labelLine: { show: !!text, length: 6, length2: 6 } }
      }),
    }],
  }
}

function axes(spec: ChartSpec, format: LabelFormat | undefined) {
  const { valueField = 'value', categoryField = 'type', direction = 'vertical', perScreen, bar } = spec
  const lying = direction === 'horizontal'
  const categories = spec.data[0].values.map(datum => String(datum[categoryField] ?? ''))
  const category = {
    type: 'category', data: categories, inverse: lying, axisTick: { show: false }, axisLine: { lineStyle: grey },
    axisLabel: { ...quiet, rotate: spec.axis?.labelRotate ?? 0, interval: perScreen ? 0 : 'auto' },
  }
  const value = { type: 'value', min: 0, axisLabel: quiet, splitLine: { lineStyle: { ...grey, type: [2, 2] } } }
  return {
    title: headline(spec),
    grid: { top: spec.title?.visible ? 36 : 15, right: 15, bottom: spec.legends?.visible ? 28 : 0, left: lying ? 0 : 15, containLabel: true },
    xAxis: lying ? value : category,
    yAxis: lying ? category : value,
    dataZoom: perScreen && categories.length > perScreen ? [{ type: 'inside', startValue: 0, endValue: perScreen - 1, zoomLock: true }] : [],
    series: spec.data.map(({ id = '', values }) => ({
      name: id,
      type: spec.type === 'bar' ? 'bar' : 'line',
      // One series shows its categories in colours of their own when colours are given for them.
      colorBy: spec.type === 'bar' && spec.data.length === 1 && (spec.color?.length ?? 0) > 1 ? 'data' : 'series',
      barWidth: bar?.style?.width,
      itemStyle: { borderRadius: bar?.style?.cornerRadius ?? 0 },
      lineStyle: { width: 2 },
      areaStyle: spec.type === 'area' ? { opacity: 0.2 } : undefined,
      symbol: 'emptyCircle',
      symbolSize: 8,
      showSymbol: values.length === 1,
      emphasis: { disabled: spec.type === 'bar' && !spec.hover?.enable },
      data: values.map((datum) => {
        const number = Number(datum[valueField]) || 0
        const text = spec.label?.visible ? format ? format(String(number), datum) : String(number) : ''
        return { value: number, datum, label: { show: !!text, position: lying ? 'right' : 'top', formatter: () => text, ...quiet } }
      }),
    })),
  }
}
