import { httpPost } from '@/core/request'

export interface InfrastructureQuery { paramAreaid: number | string; statisticsYear: number | string; isExcel: 2 }

/** The roads (in kilometres) and structures of one area. */
export interface InfrastructureStatRow {
  areaName?: string
  totalMileage?: number
  countyRoad?: number
  townshipRoad?: number
  villageRoad?: number
  bridgeTotalCount?: number
  tunnelTotalCount?: number
  slopeTotalCount?: number
}

export const StatisticsBasicApi = {
  /** The totals of the area first, then a row for each area directly below it. */
  getInfrastructureStatistics: (query: InfrastructureQuery) => httpPost<InfrastructureStatRow[] | null>('road-way/infrastructure/statistics/getList', { ...query }),
}
