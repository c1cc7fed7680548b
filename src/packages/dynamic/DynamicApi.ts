/*
 * Asks the statistics service for the events of an area, by state, optional period and page.
 */
import { httpPost, type PageQuery } from '@/core/request'
import type { OldFlowEvent } from '@/domain/flow/old/records'

/** The area that a situation map shows. */
export interface MapArea { areaid: number; level: number }

interface EventQuery extends MapArea, PageQuery {
  /** 1 open, 2 finished. */
  eventIsHandleList: number[]
  /**
   * The period runs from 00:00:00 of its first day to 23:59:59 of its last.
   */
  searchStartTime?: string
  searchEndTime?: string
}

export const DynamicApi = {
  totalAllEvent: (query: EventQuery) => httpPost<OldFlowEvent[] | null>('statistics/event/totalAllEvent', query),
}
