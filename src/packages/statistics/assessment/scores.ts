import dayjs from 'dayjs'
import { sprintf } from 'sprintf-js'
import { numberOrZero } from '@/core/text/codes'
import { toChineseNumeral } from '@/core/text/NumberUtil'

export type Score = number | string | null | undefined

export const shortScore = (score: Score) => `${numberOrZero(score)}分`
export const fixedScore = (score: Score) => sprintf('%.02f分', numberOrZero(score))
/** Totals stand as the server has written them. */
export const receivedScore = (score: Score) => `${score || 0}分`

export const placeText = (place: Score) => numberOrZero(place) > 0 ? `排名：第${toChineseNumeral(numberOrZero(place))}` : ''

/** Months are kept as the area services want them: "2024-05". */
export const monthText = (year: string, month: string) => sprintf('%d-%02d', Number(year), Number(month))
export const presentMonth = () => dayjs().format('YYYY-MM')
/** The person services want 202405. */
export const monthNumber = (month: string) => Number(month.replace('-', ''))
