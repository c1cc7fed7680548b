/*
 * Turns a patroller's monthly and weekly figures into four cards, and lists the picture tiles of
 * the patroller's tabs. Figures pass through numberOrZero before they are converted, and both
 * lists take their picture paths from the same two helpers.
 */
import { numberOrZero } from '@/core/text/codes'
import type { FigureCard } from '../pieces/FigureCards.vue'
import type { PatrollerFigures } from '../records'

const icon = (name: string) => `/packages/statistics/static/icons/statistics/${name}.png`
/**
 * The file name brings its own extension, since the covers mix jpg and png; icon adds .png itself.
 */
const cover = (file: string) => `/packages/statistics/static/images/statistics/${file}`

/**
 * Seconds are cut down to whole hours, so 7199 gives 1. Metres become kilometres without rounding,
 * so 12345 gives 12.345.
 */
export const patrollerCards = (figures: PatrollerFigures): FigureCard[] => [
  { title: '巡检总时长', value: Math.floor(numberOrZero(figures.monthInspectDuration) / 3600), unit: '时', icon: icon('statistical_zgy_time') },
  { title: '上报数量', value: numberOrZero(figures.eventSize), unit: '次', icon: icon('statistical_zgy_update') },
  { title: '本周里程', value: numberOrZero(figures.weekDistanceCount) / 1000, unit: '公里', icon: icon('inspection_week_mileage') },
  { title: '本月里程', value: numberOrZero(figures.monthDistanceCount) / 1000, unit: '公里', icon: icon('inspection_month_mileage') },
]

/** In the order of a patroller's tabs. */
export const tilesOf = (isVl: boolean) => [
  { title: '事件统计', cover: cover('statistics_one.jpg'), icon: icon('statistics_one_icon') },
  { title: '巡查统计', cover: cover('statistics_two.jpg'), icon: icon('statistics_two_icon') },
  ...isVl ? [{ title: '桥梁统计', cover: cover('statistics_three.png'), icon: icon('statistics_three_icon') }] : [],
]
