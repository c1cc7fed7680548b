/*
 * Asks for the assessment scores of areas in a month given as "YYYY-MM", either a page of rows or
 * a single area. Both answers may be null and the fields are optional, so readers have to cope
 * with gaps.
 */
import type { AreaId } from '@/core/areas'
import { httpPost } from '@/core/request'
import type { Score } from './assessment/scores'

/** x, y and c are the county, township and village roads. */
type CoverageField = `${'x' | 'y' | 'c'}${'Day' | 'Night' | 'Often'}${'Distance' | 'Section'}Score`
/**
 * `CoverageField` alone stands for 3 × 3 × 2 = 18 names, such as `yNightSectionScore`.
 */
type AreaScoreField =
  | 'totalScore' | 'baseUseScore' | 'baseUse1' | 'baseUse2' | 'inspectScore' | CoverageField
  | `${'flow' | 'event'}${'' | 'Day' | 'Night'}` | 'bridgeScore'

export interface AreaScore extends Partial<Record<AreaScoreField, Score>> {
  areaid?: AreaId
  areaName?: string
  rank?: Score
}

export const CheckAreaScoreApi = {
  getAreaScoreList: (yearMonth: string, areaid: AreaId, pageNo = 1, pageSize = 20) =>
    httpPost<AreaScore[] | null>('custom/area/getAreaScoreList', { yearMonth, areaid, pageNo, pageSize }),
  getAreaScoreApp: (yearMonth: string, areaid: AreaId) => httpPost<AreaScore | null>('custom/area/getAreaScoreApp', { yearMonth, areaid }),
}
