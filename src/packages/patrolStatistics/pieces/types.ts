import type { Figure } from '@/components/statistics/figures'

export interface FigureCard {
  name: string
  value: Figure
  unit?: string
  valueColor?: string
  /** The comparison beneath the value. */
  rowName?: string
  rowValue?: Figure
  rowValueColor?: string
  rowValueBgColor?: string
  /** A picture's path, or else the class of a symbol. */
  picture?: string
  icon?: string
  bgColor?: string
  borderColor?: string
  /** Takes a row of its own. */
  fullRow?: boolean
  ringLabel?: string
  /** In per cent; without it there is no ring. */
  ringValue?: number
  ringColor?: string
  ringBgColor?: string
}

export interface TableHead { name: string; unit?: string }
export interface TableCell { value: Figure; valueColor?: string }

/** The bar is `progress` of `progressMax`, which is 100 unless it is above 0. */
export interface RankingRow { name?: string | null; value: Figure; progress: number; progressMax?: number }

export interface RankingSection {
  title: string
  subTitle?: string
  /** The level of the ranked areas, as a tag beside the title. */
  levelTag?: string
  barColor?: string
  trackColor?: string
  emptyText?: string
  /** Position badges; on unless false. */
  showRank?: boolean
  rows: RankingRow[]
}
