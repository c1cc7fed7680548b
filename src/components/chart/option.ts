import { isBlank } from '@/core/text/StringUtil'
import type { ChartSpec, LabelFormat, RegisteredFunction } from './spec'

const palette = ['#2E5BFE', '#17A673', '#F38F0D', '#ED4837', '#8B5CF6', '#14B1C7', '#F2C037', '#8A94A6']
const quiet = { color: '#6B7485', fontSize: 12 }
const grey = { color: '#E3E8F0' }
/** Long names that stand aslant would leave the chart no height: two lines of each, with its end, by which stations differ. The tooltip tells the whole. */
const shortened = {
  width: 84, overflow: 'break', lineHeight: 14,
  formatter: (name: string) => name.length > 14 ? `${name.slice(0, 6)}…${name.slice(-7)}` : name,
}

export interface Size { width: number; height: number }

/** The library's option for a description drawn at this size. */
export function chartOption(spec: ChartSpec, functions: RegisteredFunction[] = [], size: Size = { width: 320, height: 240 }): Record<string, any> {
  const name = spec.label?.formatMethod
  const format = typeof name === 'function' ? name : functions.find(entry => entry.name === name)?.func
  return {
    color: (spec.color ?? palette).map(colour => Array.isArray(colour) ? gradient(colour) : colour),
    animationDuration: 400,
    tooltip: { show: !!spec.tooltip?.visible, trigger: spec.type === 'pie' ? 'item' : 'axis', confine: true, axisPointer: { type: spec.type === 'bar' ? 'shadow' : 'line', shadowStyle: { color: 'rgba(0, 0, 0, 0.08)' } } },
    legend: legend(spec),
    ...(spec.type === 'pie' ? pie(spec, format, size) : axes(spec, format)),
  }
}

const gradient = ([from, to]: [string, string]) => ({ type: 'linear', x: 0, y: 0, x2: 1, y2: 1, colorStops: [{ offset: 0, color: from }, { offset: 1, color: to }] })

const legend = ({ legends }: ChartSpec) => ({
  show: !!legends?.visible,
  bottom: 0,
  left: 'center',
  selectedMode: false,
  icon: 'circle',
  itemWidth: 8,
  itemHeight: 8,
  textStyle: quiet,
})

/** Two slices may carry the same text, which the library would take for one. */
function distinct(names: string[]) {
  return names.map((name, i) => name + '\u200B'.repeat(names.slice(0, i).filter(other => other === name).length))
}

const headline = (spec: ChartSpec) => spec.title?.visible
  ? [{ text: spec.title.text, left: 0, top: 0, textStyle: { color: '#1B2333', fontWeight: 'normal', fontSize: spec.title.style?.fontSize ?? 15 } }]
  : []

/** About how wide a text is drawn: signs of our own script are twice as wide as Latin ones. */
const widthOf = (text: string, fontSize = 12) => [...text].reduce((sum, sign) => sum + (sign > '\u2000' ? 1 : 0.56), 0) * fontSize

/** Middle and radius of a pie between title, legend and labels. */
function room(spec: ChartSpec, { width, height }: Size, names: string[], labels: string[]) {
  const label = Math.min(70, Math.max(0, ...labels.map(text => text ? widthOf(text, 11) + 18 : 0)))
  const top = spec.title?.visible ? 28 : 0
  const entries = names.reduce((sum, name) => sum + widthOf(name) + 24, 0)
  const bottom = spec.legends?.visible ? 24 * Math.ceil(entries / (width - 20)) : 0
  const down = height - top - bottom
  const radius = Math.min((spec.outerRadius ?? 0.8) * Math.min(width, down) / 2, width / 2 - label)
  return { center: [width / 2, top + down / 2], outer: Math.max(radius, 20), whole: radius / (spec.outerRadius ?? 0.8) }
}

function pie(spec: ChartSpec, format: LabelFormat | undefined, size: Size) {
  const { valueField = 'value', categoryField = 'type', innerRadius = 0, ringWidth } = spec
  const values = spec.data[0]?.values ?? []
  const whole = values.reduce((sum, datum) => sum + (Number(datum[valueField]) || 0), 0)
  const slices = values.map((datum) => {
    const value = Number(datum[valueField]) || 0
    const category = String(datum[categoryField] ?? '')
    const _percent_ = whole ? Math.round(value / whole * 10000) / 100 : 0
    return { datum, value, category, text: spec.label?.visible ? format ? format(category, { ...datum, _percent_ }) : category : '' }
  })
  const names = distinct(slices.map(slice => slice.category))
  const { center, outer, whole: unit } = room(spec, size, names, slices.map(slice => slice.text))
  const series = {
    type: 'pie',
    center,
    radius: [ringWidth ? Math.max(0, outer - ringWidth) : innerRadius * unit, outer],
    padAngle: spec.padAngle ?? 0,
    itemStyle: { borderRadius: spec.pie?.style?.cornerRadius ?? 0 },
    stillShowZeroSum: false,
    emphasis: { disabled: !spec.hover?.enable },
    selectedMode: spec.select?.enable ? 'single' : false,
  }
  const middle = spec.indicator?.title?.style
  return {
    title: [
      ...headline(spec),
      ...middle?.text
        ? [{
            text: middle.text, left: center[0], top: center[1], textAlign: 'center', textVerticalAlign: 'middle', padding: 0,
            // Readable on a full pie, and where a small ring is narrower than the text.
            textStyle: { color: '#1B2333', fontWeight: 'normal', fontSize: middle.fontSize ?? 13, textBorderColor: '#fff', textBorderWidth: 3 },
          }]
        : [],
    ],
    series: [
      {
        ...series,
        data: slices.map(({ datum, value, text }, i) => ({
          name: names[i], value, datum,
          label: { show: !!text, formatter: () => text, ...quiet, fontSize: 11, overflow: 'break', bleedMargin: 0, distanceToLabelLine: 3 },
          labelLine: { show: !!text, length: 6, length2: 5 },
        })),
      },
      // Counts that are all 0 make a grey ring, not equal slices.
      ...whole ? [] : [{ ...series, silent: true, padAngle: 0, label: { show: false }, data: [{ value: 1, itemStyle: grey }] }],
    ],
  }
}

/** A value that wasn't measured is a gap, not 0. */
function measured(value: unknown) {
  const number = isBlank(value) ? Number.NaN : Number(value)
  return Number.isFinite(number) ? number : null
}

/** No line leads to a point between two gaps. */
const hasLonePoint = (numbers: (number | null)[]) => numbers.some((number, i) => number !== null && (numbers[i - 1] ?? numbers[i + 1] ?? null) === null)

function axes(spec: ChartSpec, format: LabelFormat | undefined) {
  const { valueField = 'value', categoryField = 'type', direction = 'vertical', perScreen, bar } = spec
  const lying = direction === 'horizontal'
  const rotate = spec.axis?.labelRotate ?? 0
  const categories = (spec.data[0]?.values ?? []).map(datum => String(datum[categoryField] ?? ''))
  const category = {
    type: 'category', data: categories, inverse: lying, axisTick: { show: false }, axisLine: { lineStyle: grey },
    axisLabel: { ...quiet, ...rotate && categories.some(name => widthOf(name) > shortened.width) && shortened, rotate, interval: perScreen ? 0 : 'auto' },
  }
  const value = { type: 'value', axisLabel: quiet, splitLine: { lineStyle: { ...grey, type: [2, 2] } } }
  return {
    title: headline(spec),
    grid: { top: spec.title?.visible ? 36 : 15, right: 15, bottom: spec.legends?.visible ? 28 : 0, left: lying ? 0 : 15, containLabel: true },
    xAxis: lying ? value : category,
    yAxis: lying ? category : value,
    // A finger drawn up or down over the chart still scrolls the page.
    dataZoom: perScreen && categories.length > perScreen
      ? [{ type: 'inside', startValue: 0, endValue: perScreen - 1, zoomLock: true, preventDefaultMouseMove: false }]
      : [],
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
      showSymbol: hasLonePoint(values.map(datum => measured(datum[valueField]))),
      emphasis: { disabled: spec.type === 'bar' && !spec.hover?.enable },
      data: values.map((datum) => {
        const number = measured(datum[valueField])
        const text = spec.label?.visible && number !== null ? format ? format(String(number), datum) : String(number) : ''
        const position = (number ?? 0) < 0 ? lying ? 'left' : 'bottom' : lying ? 'right' : 'top'
        return { value: number, datum, label: { show: !!text, position, formatter: () => text, ...quiet } }
      }),
    })),
  }
}
