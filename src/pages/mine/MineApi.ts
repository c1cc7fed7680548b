import { httpGet } from '@/core/request'

/** What the signed-in user is responsible for; the counts only for users with a responsibility block (`grid`). */
export interface MyInfo {
  grid?: boolean
  workCode?: string
  gridCode?: string
  sectionCount?: number
  /** Kilometres. */
  sectionCountDistanceFormat?: string
  bridgeCount?: number
  tunnelCount?: number
  slopeCount?: number
}

export const MineApi = { getMyInfo: () => httpGet<MyInfo | null>('road-way/kvo/getMyInfo') }
