import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type {
  EventCounts, EventKindCount, EventTypeFilter, FarmRoadEventRow, Figure, Id, StatisticsEventDetail, StatisticsEventRow,
} from './records'

type Given = Id | undefined
type KindCounts = { list?: EventKindCount[] | null } | null

/** What is counted: the events of each area below, of each patroller, or the proportions of the area itself. */
export const Totals = { Areas: 1, Patrollers: 2, Proportions: 3 } as const

const FLOW = 'road-event/statistical'

/** The general edition asks the city's event service, the VL edition the statistics of the flow. Months are "YYYY-MM". */
export const EventStatisticsApi = {
  getCityEventTotals: (areaid: Given, level: Given, yearmonth: string, totalTyple: number) =>
    httpPost<EventCounts | null>('city/event', { areaid, level, yearmonth, totalTyple }),
  getAreaidPieEventTypeFlow: (areaid: Given, yearMonthTime: string, filter: EventTypeFilter) =>
    httpGet<EventCounts | null>(`${FLOW}/getAreaidPieEventTypeFlow`, { areaid, yearMonthTime, ...filter }),
  getAreaidEventTypeFlow: (areaid: Given, yearMonthTime: string, typeStatue: number, filter: EventTypeFilter) =>
    httpGet<EventCounts | null>(`${FLOW}/getAreaidEventTypeFlow`, { areaid, yearMonthTime, typeStatue, ...filter }),

  /** The signed-in patroller's events by kind. The month is its first local midnight, in milliseconds. */
  getEventCount: (yearMonth: number) => httpPost<KindCounts>('statistics/event/count', { yearMonth, pageSize: 5, pageNo: 1 }),
  getPatrolUserEventTypeFlow: (yearMonthTime: string, filter: EventTypeFilter) =>
    httpGet<KindCounts>(`${FLOW}/getPatrolUserEventTypeFlow`, { yearMonthTime, ...filter }),

  getCityEvents: (params: PageQuery) => httpPost<Page<StatisticsEventRow> | null>('city/event/getCityEvents', params),
  getEventDetail: (eventLevel: Figure | undefined, maintainStatus: number, eventId: Id) =>
    httpPost<StatisticsEventDetail | null>('road-event/event/getEventDetail', { eventLevel, maintainStatus, eventId }),

  /** The roads of an area with their events of all months. */
  getCityPathEvents: (areaid: Given, level: Given, { pageNo, pageSize }: PageQuery) =>
    httpPost<Page<FarmRoadEventRow> | null>('city/event/getCityPathEvents', { areaid, level, yearmonth: '', pageNo, pageSize }),
}
