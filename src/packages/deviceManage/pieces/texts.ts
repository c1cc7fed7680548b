import { formatTimestamp } from '@/core/text/TimeUtil'
import type { OperateRecord } from '../types'

export const timeText = (time: number | string | null | undefined) => formatTimestamp(time, 'YYYY-MM-DD HH:mm:ss') || '-'

export const areaText = ({ areaName, townName }: Pick<OperateRecord, 'areaName' | 'townName'>) => [areaName, townName].filter(Boolean).join(' ')

/** Nothing stays nothing. */
export const withUnit = (value: string | null | undefined, unit: string) => String(value ?? '') && `${value}${unit}`
