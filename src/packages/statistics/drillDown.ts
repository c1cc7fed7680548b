import { shallowRef } from 'vue'
import type { CalendarDay } from '@/components/date/month'
import { usePage, type Page } from '@/platform/pages'
import type {
  BridgeAreaRow, BridgeInspectDetail, BridgeRow, EventTotalsRow, Figure, Id, PatrollerReportRow, PatrollerRow, RouteCompletion, RouteInspectDoc,
  SectionCompletion, SectionInspectDoc, ShownArea, StatisticsEventRow,
} from './records'

/** The events behind a slice of a chart (`from` 0, with the slice's text as `type`) or behind a row of a table (`from` 1). */
export type EventListQuery = { area: ShownArea; date: string; selectedTag: number } & ({ from: 0; type: string } | { from: 1; info: EventTotalsRow })

/** The runs over a section: those of a day (`date`) or those of a period (`rangeDate`). */
export interface SectionRuns {
  item: SectionCompletion & SectionInspectDoc
  date?: CalendarDay
  selectedTag?: number
  rangeDate?: string
  road?: { adminUserId?: Id }
  /** Its ends and its length, where the section itself doesn't tell them. */
  name?: string
  dis?: Figure
}

/** What each page behind a figure is told. A `date` that is a text is a month. */
export interface Messages {
  patroller: { item: PatrollerRow; date: string }
  routeSections: { item: RouteCompletion; typeName: string; date: string; selectedTag: number }
  patrollerPeriods: { item: PatrollerReportRow; name?: string | null; date: string }
  routePeriods: { item: RouteInspectDoc; name?: string | null; type?: string; road: { adminUserId?: Id }; ntitle?: string }
  sectionRuns: SectionRuns
  bridgeDay: { userItem?: BridgeAreaRow; bridgeItem: BridgeRow; dataList: BridgeInspectDetail; date: CalendarDay; selectedTag: number }
  events: { item: EventListQuery }
  event: { detail: StatisticsEventRow }
}

const ways: Record<keyof Messages, [route: string, message: string]> = {
  patroller: ['/packages/statistics/pages/statistics/patrol/PatrolDetailZGY', 'ZGYPatolData'],
  routeSections: ['/packages/statistics/pages/statistics/patrol/ZGYVLPatrolStatisticsDetail', 'ZGYPatolData'],
  patrollerPeriods: ['/packages/statistics/pages/statistics/patrol/ZGYPatrolStatisticsNotVL', 'ZGYPatrolStatisticsNotVL'],
  routePeriods: ['/packages/statistics/pages/statistics/patrol/ZGYPatrolStatisticsDetailNotVL', 'ZGYPatrolStatisticsDetailNotVL'],
  sectionRuns: ['/packages/statistics/pages/statistics/patrol/PatrolDetailZGYSection', 'ZGYPatolSectionData'],
  bridgeDay: ['/packages/statistics/pages/statistics/bridge/BridgeDetailZGYSection', 'ZGYBridgeSectionData'],
  events: ['/packages/statistics/pages/statistics/event/EventStatisticsList', 'EventStatisticsList'],
  event: ['/packages/statistics/pages/statistics/event/EventStatisticsDetail', 'EventStatisticsDetail'],
}

export async function drillDown<Way extends keyof Messages>(page: Page, way: Way, message: Messages[Way]) {
  const [route, name] = ways[way]
  const opened = await page.open(route)
  opened.emit(name, message)
}

/** The other end: the message of the calling page, once it has come. */
export function useDrilledDown<Way extends keyof Messages>(way: Way, arrived?: (message: Messages[Way]) => void) {
  const given = shallowRef<Messages[Way]>()
  usePage().opener.once(ways[way][1], (message: Messages[Way]) => {
    given.value = message
    arrived?.(message)
  })
  return given
}
