import { httpGet } from '@/core/request'
import type { SimilarEvent } from './records'

/** The events near a point, of which a new one there may be a repetition. */
export const getMapAxisEventList = (query: { eventId?: number | string | null; mapAxis?: string; stateType?: number }) =>
  httpGet<SimilarEvent[] | null>('event/flowReportEventSimilar/mapAxisEventList', query)
