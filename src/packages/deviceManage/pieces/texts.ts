/*
 * Turns times, areas and amounts into text for display.
 */
import { timeText } from '@/core/text/TimeUtil'
import type { OperateRecord } from '../types'

export const timeOrDash = (time: number | string | null | undefined) => timeText(time) || '-'

/**
 * Empty parts are dropped before joining, so an area without a town has no trailing space.
 */
export const areaText = ({ areaName, townName }: Pick<OperateRecord, 'areaName' | 'townName'>) => [areaName, townName].filter(Boolean).join(' ')

/** Nothing stays nothing. */
export const withUnit = (value: string | null | undefined, unit: string) => String(value ?? '') && `${value}${unit}`
