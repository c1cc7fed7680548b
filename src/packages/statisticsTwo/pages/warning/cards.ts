import type { Figure } from '@/components/statistics/figures'

/** What both kinds of figure card are told. */
export interface CardProps {
  /** The path of a picture. */
  icon?: string
  title?: string
  /** Of the figure. */
  color?: string
  value?: Figure
  unit?: string
}

export const cardPicture = (tab: 'patrolEvent' | 'person', number: number) =>
  `/packages/statisticsTwo/static/icons/warning/${tab}/top_icon${number}.png`
