import type { AreaId } from '@/core/areas'
import { httpPost } from '@/core/request'

export interface InfrastructureQuery { paramAreaid: AreaId; statisticsYear: number | string; isExcel: 2 }

/** The roads (in kilometres) and structures of one area. */
export interface InfrastructureStatRow {
  areaName?: string
  totalMileage?: number
  countyRoad?: number
  townshipRoad?: number
  villageRoad?: number
  bridgeTotalCount?: number
  extraLargeBridgeCount?: number
  largeBridgeCount?: number
  mediumBridgeCount?: number
  smallBridgeCount?: number
  tunnelTotalCount?: number
  /** Longer than 3000 m, of 1000 to 3000 m, shorter than 1000 m. */
  longTunnelCount?: number
  mediumTunnelCount?: number
  shortTunnelCount?: number
  slopeTotalCount?: number
  stableSlope?: number
  basicallyStableSlope?: number
  underStableSlope?: number
  unstableSlope?: number
}

export const StatisticsBasicApi = {
  /** The totals of the area first, then a row for each area directly below it. */
  getInfrastructureStatistics: (query: InfrastructureQuery) =>
    httpPost<InfrastructureStatRow[] | null>('road-way/infrastructure/statistics/getList', { ...query }),
  getCollectStatis: (query: object) => httpPost('road-collect/collectStatis/getCollectStatis', { ...query }),
}
