// What the patrol service answers. It names many fields in more than one way; the readers take the first that is present.
import type { MediaUploadItem } from '@/components/media/useUploads'
import type { CommonFlowEvent } from '@/domain/flow/records'

export type Value = string | number | null
/** Optional fields that come as texts or as numbers. */
export type Fields<Name extends string> = Partial<Record<Name, Value>>

/** `inspectType`: what is patrolled. */
export const InspectType = { Road: 1, Bridge: 4, Culvert: 5, Tunnel: 6 } as const

type Counts = Fields<'completeCount' | 'alreadyCount' | 'hadCount' | 'needCount' | 'totalCount' | 'needStandardCount'> & { completeInfo?: boolean | null }

export type AssignedSection = Counts & Fields<
  | 'sectionId' | 'id' | 'sectionCode' | 'code' | 'roadCode' | 'sectionName' | 'name' | 'roadName' | 'startPosition' | 'endPosition'
  | 'inspectFrequencyFormat' | 'frequencyFormat' | 'inspectTime' | 'timeTypeName' | 'doneStatus' | 'standard'
  | 'cycleCompleteText' | 'completeText' | 'detailType'
>

export type AssignedRoute = Counts
  & Fields<'roadId' | 'id' | 'sysCode' | 'roadCode' | 'code' | 'rdPathCode' | 'roadName' | 'name' | 'rdPathName'>
  & Partial<Record<'childSection' | 'sections' | 'sectionList', AssignedSection[] | null>>

/** `doneStatus`: 1 checked in the present cycle, 2 not yet. `endTime` is the deadline. */
export type AssignedStructure = Fields<'id' | 'objectName' | 'objectCode' | 'doneStatus' | 'timeTypeName' | 'endTime' | 'isExpire'> & { mapAxis?: string | null }

export type Assigned = AssignedRoute & AssignedStructure

export type Completion = Fields<
  | 'routeCount' | 'assignRoute' | 'assignRoad' | 'sectionTotal' | 'sectionCount' | 'assignSection' | 'completedCount' | 'alreadySectionCount' | 'alreadyCount'
  | 'compleStandardCount' | 'completeStandardCount' | 'needStandardCount' | 'standardTotal' | 'completeRate' | 'objectTotal'
> & Partial<Record<'routes' | 'routeList' | 'inspectUserAssignVoList' | 'rows' | 'items' | 'objectSections', Assigned[] | null>>

export type SectionTypeTag = Fields<'sectionType' | 'sectionTypeName' | 'count'>

/** Ids joined by commas, one id, or a list. */
export type IdList = Value | Value[]

/** Metres, seconds and ratios of a patrol, or of its passage over one section. */
export type Measures = Fields<
  | 'startTime' | 'endTime' | 'distance' | 'distanceFormat' | 'overlapLength' | 'effeDistanceFormat' | 'duration' | 'durationFormat'
  | 'coordinateProp' | 'trackCoverRatio' | 'mileageProp' | 'matchRatio' | 'speedPer' | 'speed'
>

/** A passage among the records of one section; `masterId` is its patrol. */
export type SectionRecord = Measures
  & Fields<'id' | 'masterId' | 'effeDistance' | 'latlnghitpercent' | 'distanceRate' | 'inspectSpeeding'>
  & { eventIds?: IdList }

export type PatrolledSection = Measures
  & Fields<'sectionId' | 'id' | 'sectionCode' | 'code' | 'sectionName' | 'name' | 'sectionLength' | 'systemDistanceFormat'>
  & Fields<'rdPathCode' | 'rdPathName' | 'inspectFrequencyFormat'>
  & Partial<Record<'systemMapAxis' | 'mapAxis' | 'matchedTrackAxis' | 'inspectMapAxis', string | null>>
  & { standard?: Value | boolean }

export type RoadPatrol = Measures
  & Fields<'id' | 'masterId' | 'regionName' | 'areaName' | 'userName' | 'adminUserName' | 'createUserName' | 'roadDistanceFormat'>
  & Fields<'roadName' | 'rdPathName' | 'routeName' | 'sectionName' | 'roadCode' | 'rdPathCode' | 'routeCode' | 'sectionCode'>
  & { mapAxis?: string | null; eventIds?: IdList; intellDictIds?: IdList; children?: PatrolledSection[] | null }

export interface CheckItem { itemCode?: Value; itemName?: string }
export interface StructureCheckItem extends CheckItem { isAbnormal?: Value; description?: Value }

/** A saved check. `mapAxis` is its structure; the two numbers are the place that it was checked from. */
export type StructureCheck = Fields<'id' | 'name' | 'code' | 'areaName' | 'endTime' | 'address' | 'latitude' | 'longitude'> & {
  mapAxis?: string | null
  photoUrls?: string | null
  checkItems?: StructureCheckItem[] | null
  children?: StructureCheck[] | null
}

export interface StructureCheckRecord {
  location: string
  address: string
  mapAxis: string
  longitude: number
  latitude: number
  inspectType: number
  adminUserId: number | string
  channel: 'h5'
  status: 1
  startTime: string
  endTime: string
  name: Value
  code: Value
  checkItems: StructureCheckItem[]
  files: MediaUploadItem[]
}

/** What a patrol that the shell has kept says of itself. It has more fields, which pass through unread. */
export type StoredPatrol = Fields<'id' | 'saveTime' | 'startTime' | 'endTime' | 'duration' | 'distance'> & { mapAxis?: string | null }

export type PatrolEvent = Partial<CommonFlowEvent> & Fields<
  'eventId' | 'roadName' | 'roadCode' | 'sectionName' | 'sectionCode' | 'annualLocation' | 'pileNo' | 'isKeynote' | 'eventTypeName' | 'eventTypeId'
>
