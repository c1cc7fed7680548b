/*
 * Turns the road lengths of an area, told in metres, into kilometre texts and numbers for the
 * statistics. The cards and the columns read the same three grades, but the cards keep the number
 * unrounded while the table fixes three decimals. The total comes in two kinds: `networkTotal`
 * first looks whether each grade is told, the table's total column does not.
 */
import { numberIn, numberOrZero } from '@/core/text/codes'
import { levelOf } from '../pieces/choices'
import type { Column } from '../pieces/columns'
import type { FigureCard } from '../pieces/FigureCards.vue'
import { kilometresOf, sumOf } from '../pieces/figures'
import type { RoadLengths, RoadNetworkSummary, ShownArea } from '../records'

const lengthsOf = ({ countyDistance, countryDistance, villageDistance }: RoadLengths) => [countyDistance, countryDistance, villageDistance]
const totalOf = (lengths: RoadLengths) => kilometresOf(sumOf(lengthsOf(lengths), metres => metres), 3)

/** There is no total of a network of which a grade is not told. */
export const networkTotal = (network: RoadLengths) => totalOf(lengthsOf(network).some(metres => numberIn(metres) === undefined) ? {} : network)

const icon = (name: string) => `/packages/statistics/static/icons/statistics/${name}.png`

/**
 * Dividing without rounding keeps short roads visible: 20.5 metres become 0.0205. A missing figure
 * counts as 0.
 */
export const networkCards = (network: RoadNetworkSummary): FigureCard[] => [
  { title: '县道总里程', value: numberOrZero(network.countyDistance) / 1000, unit: '公里', icon: icon('xiandaolicheng') },
  { title: '乡道总里程', value: numberOrZero(network.countryDistance) / 1000, unit: '公里', icon: icon('xiangzhenglicheng') },
  { title: '村道总里程', value: numberOrZero(network.villageDistance) / 1000, unit: '公里', icon: icon('chundaolicheng') },
  { title: '巡查员总人数', value: numberOrZero(network.patrolCount), unit: '人', icon: icon('zgycount') },
]

/**
 * Rows are the areas one level below: level 0 lists cities, 1 counties, and other levels fall back
 * to towns.
 */
export const networkColumns = (area: ShownArea): Column<RoadLengths>[] => [
  { title: ['市名称', '区县名称'][levelOf(area)] ?? '乡镇名称', value: row => row.areaName },
  { title: '总计(公里)', value: totalOf },
  { title: '县道(公里)', value: row => kilometresOf(row.countyDistance, 3) },
  { title: '乡道(公里)', value: row => kilometresOf(row.countryDistance, 3) },
  { title: '村道(公里)', value: row => kilometresOf(row.villageDistance, 3) },
]
