/*
 * Tests charts at two levels. First the pure step from description to library option is checked by
 * its numbers, without drawing; then the mounted host is checked by the pixels on its canvas and
 * by taps sent to it. Drawing comes some time after mounting, so the host tests wait for a state
 * instead of reading it at once.
 */
import { describe, expect, test, vi } from 'vitest'
import { mountOnPage } from '@/testing/mountOnPage'
import ChartHost from './ChartHost.vue'
import { chartOption } from './option'
import type { ChartInstance, ChartSpec } from './spec'

/**
 * All pairs go into one series, so a bar chart made from them can colour by category.
 */
const counts = (...pairs: [string, number | null][]) => [{ id: 'id0', values: pairs.map(([type, value]) => ({ type, value })) }]
const donut: ChartSpec = {
  type: 'pie', data: counts(['已解决 3', 3], ['未解决 1', 1]), outerRadius: 0.8, innerRadius: 0.5, valueField: 'value', categoryField: 'type',
  legends: { visible: true, orient: 'bottom' }, label: { visible: true, formatMethod: 'share' }, indicator: { title: { style: { text: '事件处理情况', fontSize: 13 } } },
}
/**
 * The first three characters drop the count from the category: '已解决 3' with 3 of 4 becomes '已解决
 * 75%'.
 */
const share = { name: 'share', func: (text: string, datum: any) => `${text.slice(0, 3)} ${datum._percent_}%` }

describe('a description becomes an option', () => {
  test('slices carry their share, their text and a colour for nothing', () => {
    // The legend fits one row of 24 px, which leaves 200 of 224 px: the middle lies at 100, the
    // outer radius is 0.8 × 100 = 80 and the inner 0.5 × 100 = 50.
    const { series: [pie], title } = chartOption(donut, [share], { width: 400, height: 224 })
    expect(pie).toMatchObject({ center: [200, 100], radius: [50, 80] })
    expect(pie.data.map((slice: any) => slice.label.formatter())).toEqual(['已解决 75%', '未解决 25%'])
    expect(title[0]).toMatchObject({ text: '事件处理情况', textStyle: { fontSize: 13 } })

    // Here the inner edge comes from `ringWidth`, 80 − 30 = 50. A null counts as 0, and an empty
    // text from the function hides the label.
    const none = chartOption({ ...donut, ringWidth: 30, data: counts(['(无) 0', 0], ['(无) 0', null]) }, [{ name: 'share', func: () => '' }], { width: 400, height: 224 })
    expect(none.series[0].radius).toEqual([50, 80])
    expect(none.series[0].data.map((slice: any) => [slice.value, slice.label.show])).toEqual([[0, false], [0, false]])
    // Both slices carry the same text, yet their names must differ or the library would merge
    // them; a zero-width space is added to the second.
    expect(new Set(none.series[0].data.map((slice: any) => slice.name)).size).toBe(2)
  })

  test('bars lie or stand, and many categories are drawn sideways', () => {
    const lying = chartOption({ type: 'bar', direction: 'horizontal', color: ['#4dc575', '#953d96', '#4550c3'], data: counts(['县道', 3], ['乡道', 2], ['村道', 1]), bar: { style: { width: 8, cornerRadius: [0, 4, 4, 0] } } })
    expect(lying.yAxis).toMatchObject({ type: 'category', data: ['县道', '乡道', '村道'], inverse: true })
    expect(lying.series[0]).toMatchObject({ barWidth: 8, colorBy: 'data' })
    // Three categories with two per screen: the window covers indexes 0 to 1, and the third is
    // reached by drawing sideways.
    const rain = chartOption({ type: 'area', perScreen: 2, data: counts(['1', 1], ['2', 2], ['3', 3]) })
    expect(rain.dataZoom[0]).toMatchObject({ startValue: 0, endValue: 1, preventDefaultMouseMove: false })
    expect(rain.series[0].areaStyle.opacity).toBe(0.2)
  })

  test('long names aslant take little height and keep the end, short ones stay as they are', () => {
    const labels = (...names: string[]) => chartOption({ type: 'bar', axis: { labelRotate: -45 }, data: counts(...names.map((name): [string, number] => [name, 1])) }).xAxis.axisLabel
    // Six wide signs at 12 px make 72, below the limit of 84, so nothing is shortened. One longer
    // name in the chart switches the formatter on for all labels, but it cuts only names of more
    // than 14 characters: the first 6 and the last 7 stay.
    expect(labels('柳湾镇气象站')).not.toHaveProperty('width')
    const { width, formatter } = labels('柳湾镇气象站', '国道371线云溪县大坪隧道进口左侧边坡1号气象站')
    expect([width, formatter('柳湾镇气象站'), formatter('国道371线云溪县大坪隧道进口左侧边坡1号气象站')]).toEqual([84, '柳湾镇气象站', '国道371线…边坡1号气象站'])
  })

  test('what was not measured is a gap without a label, and a point between gaps is still seen', () => {
    // The 0 is a measured value and keeps its label, while null is a gap. The first point has only
    // that gap beside it, so no line reaches it and symbols must be shown.
    const { series: [line] } = chartOption({ type: 'line', label: { visible: true }, data: counts(['1', 0], ['2', null], ['3', -2], ['4', 1]) })
    expect(line.data.map((point: any) => [point.value, point.label.formatter()])).toEqual([[0, '0'], [null, ''], [-2, '-2'], [1, '1']])
    expect(line.showSymbol).toBe(true)
  })
})

function show(spec: unknown, registerFunc = [share]) {
  let host: any
  // Vue calls the ref with null on unmount; keeping the last instance lets a test still ask the
  // host afterwards.
  const shown = mountOnPage(ChartHost, { ref: (instance: any) => { host = instance ?? host }, chartid: 'events', spec, registerFunc } as Record<string, any>)
  return { ...shown, chart: () => host.getChartInstance() as ChartInstance | undefined }
}
/** How much of the canvas has a colour that is neither paper nor ink. */
function coloured() {
  const canvas = document.querySelector('canvas')
  const pixels = canvas?.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height).data ?? []
  let count = 0
  // Four bytes make a pixel. An opaque one counts when its strongest and weakest channel differ by
  // more than 80: #2E5BFE differs by 208, the grey ring #E3E8F0 by 13. Without a canvas the count
  // is 0, so waiting can go on.
  for (let i = 0; i < pixels.length; i += 4) if (pixels[i + 3] > 200 && Math.max(pixels[i], pixels[i + 1], pixels[i + 2]) - Math.min(pixels[i], pixels[i + 1], pixels[i + 2]) > 80) count++
  return count
}

test('the instance serves from the start: the newest description is drawn, and slices are tapped', async () => {
  const { chart, unmount } = show({ ...donut, data: counts(['已解决 0', 0], ['未解决 0', 0]) })
  const tapped = vi.fn()
  const waiting = () => document.querySelector('[aria-label=图表加载中]')
  expect(document.querySelector('canvas')).toBeNull()
  expect(waiting()).not.toBeNull()
  // No canvas exists yet, so the host has to keep both this description and the handler until it
  // draws.
  chart()!.update(donut)
  chart()!.on('click', tapped)
  await vi.waitFor(() => expect(coloured()).toBeGreaterThan(10000))
  expect(waiting()).toBeNull()

  const canvas = document.querySelector('canvas')!
  const { width, height } = canvas.getBoundingClientRect()
  // Right of the middle, between inner and outer edge: the first slice.
  const place = { clientX: width / 2 + Math.min(width, height) / 2 * 0.65, clientY: height * 0.45, bubbles: true }
  // The ring grows into its place.
  await vi.waitFor(() => {
    // Earlier tries may have hit while the ring was still growing; each try counts from zero.
    tapped.mockClear()
    // The library takes a click for a tap only after a press and release at the same place.
    for (const type of ['mousedown', 'mouseup', 'click']) canvas.dispatchEvent(new MouseEvent(type, place))
    expect(tapped).toHaveBeenCalledExactlyOnceWith({ type: '已解决 3', value: 3 })
  })
  chart()!.off('click', tapped)
  for (const type of ['mousedown', 'mouseup', 'click']) canvas.dispatchEvent(new MouseEvent(type, place))
  expect(tapped).toHaveBeenCalledOnce()

  const before = coloured()
  // A sum of 0 leaves just the grey ring, so the coloured pixels nearly vanish.
  chart()!.update({ ...donut, data: counts(['已解决 0', 0]) })
  await vi.waitFor(() => expect(coloured()).toBeLessThan(before / 10))
  unmount()
  expect(chart()).toBeUndefined()
})

test('a description that can not be drawn leaves the place empty and gives no instance', async () => {
  // Without `data` the option can't be built, and that happens before the library touches the
  // element, so no canvas is left behind.
  const { chart, root } = show({ type: 'pie' })
  await vi.waitFor(() => expect(chart()).toBeUndefined())
  expect(root.querySelector('canvas')).toBeNull()
  expect(root.querySelector('#events')).not.toBeNull()
})

test.each<ChartSpec>([
  donut,
  { type: 'bar', data: counts(['沉降', -3], ['位移', -1]) },
])('a $type that begins without data draws what comes later, also below 0', async (spec) => {
  const { chart, root, unmount } = show({ ...spec, data: [] })
  // The library marks its element once it is set up. Waiting for that makes the update reach a
  // chart already drawn empty, not replace the first description.
  await vi.waitFor(() => expect(root.querySelector('[_echarts_instance_]')).not.toBeNull())
  chart()!.update(spec)
  await vi.waitFor(() => expect(coloured()).toBeGreaterThan(10000))
  unmount()
})
