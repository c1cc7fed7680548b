import type { ChartSpec } from '@/components/chart/spec'
import { numberOrZero } from '@/core/text/codes'
import { AreaLevel } from '@/core/user'
import { levelOf, wholeOf } from '../pieces/choices'
import type { RoadGradeDistance, ShownArea } from '../records'

const grades = [
  { name: '县道', color: '#4dc575', field: 'xDistance' },
  { name: '乡道', color: '#953d96', field: 'yDistance' },
  { name: '村道', color: '#4550c3', field: 'cDistance' },
] as const

/** All three in one unit: thousands of kilometres as soon as one of them has more than a thousand. */
export function gradeFigures(distances?: RoadGradeDistance) {
  const isLarge = grades.some(({ field }) => numberOrZero(distances?.[field]) > 1000000)
  return grades.map(({ name, color, field }) =>
    ({ name, color, figure: distances ? (numberOrZero(distances[field]) / (isLarge ? 1000000 : 1000)).toFixed(3) : '-', unit: isLarge ? '千公里' : '公里' }))
}

/** The figures stand under the chart, so its bars carry none. */
export const labelFormatPatrol = { name: 'labelFormatPatrol', func: () => '' }

export const gradeChart = (distances: RoadGradeDistance | undefined, area: ShownArea): ChartSpec => ({
  type: 'bar',
  direction: 'horizontal',
  data: [{ values: gradeFigures(distances).map(({ name, figure }) => ({ type: name, value: Number(figure) || 0 })) }],
  color: grades.map(({ color }) => color),
  title: { visible: true, text: `${levelOf(area) === AreaLevel.Province ? '' : wholeOf(area)}有效巡查里程`, style: { fontSize: 15 } },
  label: { visible: true, formatMethod: labelFormatPatrol.name },
  bar: { style: { width: 8, cornerRadius: [0, 4, 4, 0] } },
})
