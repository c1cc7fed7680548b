import type { BridgeRecordDetail } from '@/core/structures/examines'
import type { BridgeInspectInfo, BridgeInspectSummary, BridgeTunnelInspectRecord } from '@/core/structures/records'
import type { InspectDoc, InspectDocVo } from '@/domain/inspection/records'

// What the statistics read of the backend's answers. Distances are metres and durations seconds, unless a field says otherwise.

export type Id = number | string
export type Figure = number | null
type Text = string | null

/** The user's own area, or one from the picker, which brings its `name` and its parent along. */
export interface ShownArea { areaid?: Id; level?: Id; areaName?: string; name?: string; label?: string; pAreaid?: Id }

// ---- roads and their patrols ----

/** County, township and village roads. */
export interface RoadLengths { areaName?: Text; countyDistance?: Figure; countryDistance?: Figure; villageDistance?: Figure }
export interface RoadNetworkSummary extends RoadLengths { patrolCount?: Figure; childStatisVO?: RoadLengths[] | null }

export interface RoadGradeDistance { xDistance?: Figure; yDistance?: Figure; cDistance?: Figure }

export interface AreaPatrolRow extends RoadGradeDistance {
  areaName?: Text
  xDuration?: Figure; yDuration?: Figure; cDuration?: Figure; tDuration?: Figure
  /** Per cent. */
  xCoverRate?: Figure; yCoverRate?: Figure; cCoverRate?: Figure
}

/** `createTime` is when the server worked the row out. */
export interface PatrollerRow { userId: Id; displayName?: Text; createTime?: number | Text }

/** Of the general edition; its figures are ready texts. */
export interface PatrollerReportRow extends PatrollerRow {
  areaid?: Id; yearMonthKey?: Id
  totalInspectStr?: Text; effeDistanceStr?: Text; durationStr?: Text; resultInfo?: Text
}

/** A patroller or road squad of the VL edition. Kilometres and the rate are texts without their units. */
export interface PatrollerStatRow extends PatrollerRow {
  totalInspectFormat?: Text; dayInspectTotalFormat?: Text; dayCompleteRate?: Text
  duration?: Figure; dayDuration?: Figure
}

/** Distances are kilometres here. */
export interface PersonnelPatrolRow {
  displayName?: Text
  managePath?: Figure; manageDistance?: Figure
  inspectedCount?: Figure; inspectCount?: Figure; inspectedDistance?: Figure
}

export interface PatrollerFigures { monthInspectDuration?: Figure; eventSize?: Figure; weekDistanceCount?: Figure; monthDistanceCount?: Figure }

// ---- a patroller's month, period by period (general edition) ----

export type PeriodInspectDoc = InspectDocVo

export interface SectionInspectDoc {
  rdSectionId?: Id; rdSectionCode?: Text; rdPathCode?: Text; rdPathName?: Text; distance?: Figure
  docVoList?: PeriodInspectDoc[] | null
}

/** `inspectTimes` is the number of its periods. */
export interface RouteInspectDoc extends InspectDoc { inspectTimes?: Figure; childSectionDocVOList?: SectionInspectDoc[] | null }

/** County, township and village roads. */
export type RoutesByGrade = Partial<Record<'X' | 'Y' | 'C', RouteInspectDoc[] | null>>
export interface PatrollerDocs { adminUserId?: Id; roadInspectDocMap?: RoutesByGrade | null }

// ---- a patroller's month, by road type (VL edition) ----

export interface SectionCompletion {
  sectionId?: Id; adminUserId?: Id; code?: Text; rdPathName?: Text; startPosition?: Text; endPosition?: Text; distance?: Figure
  gradeType?: Figure; gradeTypeName?: Text; timeTypeName?: Text
  /** 1: its standard is met. */
  doneStatus?: Figure
}

/** Sections patrolled, and those to patrol. */
export interface RouteCompletion { code?: Text; name?: Text; hadCount?: Figure; needCount?: Figure; childSection?: SectionCompletion[] | null }

export interface RouteCompletionGroup { roadTypeName: string; compleStandardCount?: Figure; needStandardCount?: Figure; list?: RouteCompletion[] | null }

// ---- bridges ----

/** An area, or with `userId` a patroller. */
export interface BridgeAreaRow extends ShownArea {
  userId?: Id | null; adminUserAccount?: string; displayName?: Text
  bridgeCount?: Figure; alreadyInspect?: Figure; unInspect?: Figure; completeRate?: Text
}
export type BridgeRow = BridgeInspectInfo
export interface BridgeInspectStat extends BridgeInspectSummary { bridgeInspectAreaInfoVOList?: BridgeAreaRow[] | null }

export type BridgeRecord = BridgeTunnelInspectRecord | BridgeRecordDetail
export interface BridgeInspectDetail { bridgeRecordDetailVOList?: BridgeRecord[] | null }

// ---- events ----

/** 108831 for those of day patrols, 108832 for those of night patrols; without it, all. */
export interface EventTypeFilter { eventTypeCode?: number }

/** Solved (`cCount`) and not (`sCount`), and by kind. */
export type EventProportion = Partial<Record<
  'cCount' | 'sCount' | 'eventFacilities' | 'eventProperty' | 'eventInsurance' | 'eventOthers' | 'eventPollute' | 'eventManshui', Figure
>>

/** An area, or with `adminUserId` a patroller: all their events (`fiCount`), and the completed ones. */
export interface EventTotalsRow { townid?: Id; townName?: Text; adminUserId?: Id | null; displayName?: Text; fiCount?: Figure; cCount?: Figure }
export interface EventCounts { cityEventProportion?: EventProportion | null; eventTotals?: EventTotalsRow[] | null }

export interface EventKindCount { eventCount?: Figure }

export interface StatisticsEventDetail {
  applyUserName?: Text; perstion?: Text; createTime?: Figure; mapAxis?: Text
  /** 0 waiting, 1 passed, 2 refused. */
  status?: Figure
  /** 1 route, 2 bridge, 3 tunnel. */
  eventObjectType?: Figure
  eventName?: Text; rdPathName?: Text; rdPathCode?: Text; faultFile?: Text
  startPosition?: Text; endPosition?: Text; rdSectionTown?: Text; remark?: Text
  /** Paths joined by ",". */
  picturePathAll?: Text; picturePath?: Text
  picture?: string[] | null
}
export interface StatisticsEventRow extends StatisticsEventDetail { eventId: Id; eventLevel?: Figure }

/** Here the kinds are water damage, blockages and diseases of the pavement. */
export interface FarmRoadEventRow {
  roadPathName?: Text
  eventFacilities?: Figure; eventEpi?: Figure; eventProperty?: Figure; eventCount?: Figure; cCount?: Figure; sCount?: Figure
}

export interface UsageReportItem { title?: Text; valueStr?: Text }
export interface UsageReportSection { title?: Text; remark?: Text; usageCount?: Figure; childUsageReportList?: UsageReportItem[] | null }
