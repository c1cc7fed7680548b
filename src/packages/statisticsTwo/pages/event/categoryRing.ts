import type { ChartSpec } from '@/components/chart/spec'
import type { Category } from '../../InfoBoxUtil'

const gradients: [string, string][] = [
  ['#6C9BFF', '#2E5BFE'], ['#4FD1A1', '#17A673'], ['#FFC15E', '#F38F0D'], ['#FF8A7A', '#ED4837'], ['#B794FA', '#8B5CF6'],
  ['#62D9EA', '#14B1C7'], ['#FBE07A', '#F2C037'], ['#F9A0CB', '#E5559B'], ['#B9C1CF', '#8A94A6'],
]

/** From light to dark. Beyond the chosen ones the hues go round in steps that never meet. */
export const coloursOf = (categories: Category[]) => categories.map((_, i): [from: string, to: string] =>
  gradients[i] ?? [45, 30].map(light => `hsl(${Math.round(i * 137.5) % 360}, 55%, ${light}%)`) as [string, string])

/** The legend tells each category with its count. */
export const legendOf = ({ name, value }: Category) => `${name}  ${value}`

export const categoryRing = (categories: Category[]): ChartSpec => ({
  type: 'pie',
  data: [{ values: categories.map(category => ({ type: legendOf(category), value: category.value })) }],
  ringWidth: 20,
  color: coloursOf(categories),
  indicator: { title: { style: { text: '事件类型' } } },
  label: { visible: true, formatMethod: (_, { value, _percent_ }) => value > 0 ? `${Number(_percent_.toFixed(1))}%` : '' },
})
