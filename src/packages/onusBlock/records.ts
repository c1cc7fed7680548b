import { isTotalRow } from '@/domain/blocks/records'

export interface AreaInfo { areaid: number; name: string; level?: number | string | null }

export type KindField = 'areaRoadDict' | 'countryRoadDict' | 'villRoadDict' | 'techDict' | 'responDict' | 'patrolDict' | 'bxDict'
/** An area's responsible persons: all of them, and those of each kind. */
export type AreaPersonCount = { areaId: number; areaName: string; allDict?: number } & Partial<Record<KindField, number>>

/** A dedicated manager and what they answer for; the distance is in kilometres. */
export interface DutyRanking { areaName?: string; displayName?: string; dutyDistanceFormat?: number | string; dutyBridge?: number; dutyTunnel?: number; dutySlope?: number }

export type ProfileField = 'man' | 'women' | 'welfareJobCount' | 'unWelfareJobCount' | 'socialCardCount' | 'unSocialCardCount' | 'sidelineCount' | 'unSidelineCount'
export type PatrolProfileTotals = { areaName: string } & Partial<Record<ProfileField, number>>

export type ObjectKind = '公路' | '桥梁' | '隧道' | '边坡'
type Pile = number | string | null
/** A road section, bridge, tunnel or slope of a block. */
export interface BlockObjectRow {
  rdPathName?: string
  code?: string
  rdPathCode?: string
  roadTypeName?: string
  startPosition?: string
  endPosition?: string
  startPile?: Pile
  endPile?: Pile
  centerPile?: Pile
}

export interface RosterPerson { areaName?: string | null; displayName?: string; workCode?: string }

/** The rows of a statistics answer apart: that of the asked area itself, and those of the areas below it. */
export const splitTotal = <Row extends { areaName: string }>(rows: Row[] | null | undefined) =>
  ({ total: rows?.find(isTotalRow), rows: rows?.filter(row => !isTotalRow(row)) ?? [] })
