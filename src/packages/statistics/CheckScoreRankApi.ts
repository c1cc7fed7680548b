import { httpGet, httpPost } from '@/core/request'
import type { Score } from './assessment/scores'

/** 1 is the day patrol, 2 the night patrol, 3 the frequent one. */
type Patrol = 1 | 2 | 3
export type SplitItem = 'eventReportScore' | 'eventHandleScore' | 'bridgeScore' | 'culvertScore'
export type ChiefScore = 'masterScore' | 'areaidMasterScore' | 'townMasterScore' | 'vilMasterScore'
export type UserScoreField =
  | 'score' | 'loginScore' | 'inspectScore' | 'equipmentScore' | SplitItem | ChiefScore
  | `${SplitItem | 'inspectDistanceScore' | 'inspectSectionScore'}${Patrol}`

export interface UserScore extends Partial<Record<UserScoreField, Score>> {
  id?: number | string
  userId?: number | string
  displayName?: string | null
}

/** The maximum of one item. Which item it is, its position in the list tells. */
export interface ScoreItemConfig { name?: string; score?: Score; childrenTreeNodes?: ScoreItemConfig[] | null }

export const CheckScoreRankApi = {
  /** A group code of 0 names no group. */
  getUserScoreList: (yearMonth: number, areaid: number, level: number, userAuthType = 0, authTypeDetail = 0) =>
    httpPost<UserScore[] | null>('road-examine/ex/user/app/score/getList', {
      yearMonth, areaid, level, ...userAuthType ? { userAuthType } : {}, ...authTypeDetail ? { authTypeDetail } : {},
    }),
  getSelfScore: (yearMonth: number) => httpGet<UserScore | null>('road-examine/ex/user/app/score/getSelf', { yearMonth }),
  getUserCustom: (yearMonth: number, userId: UserScore['userId']) =>
    httpGet<ScoreItemConfig[] | null>('road-examine/ex/customManage/getUserCustom', { yearMonth, userId }),
}
