import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { InspectDoc, InspectionRecord, RouteStatusGroup, SectionInspectionRecord } from '@/domain/inspection/records'

type Id = number | string

/** The inspection that the backend holds for the user. */
export interface RunningInspection {
  rdPathCode: string
  rdRoadName?: string
  /** Shown in place of the name. */
  inspectVoJson?: string | null
  detailType?: number | string | null
}

/** One position of a running inspection. */
export interface InspectionSample {
  adminUserId?: Id
  position: string
  rdPathCode: string
  /** Unix time in seconds. */
  timeStr: string
  detailType: number
  reportEventIds: Id[]
}

export interface RecordQuery extends PageQuery {
  keyWord?: string
  areaid?: Id
  level?: Id
  startTime?: string | null
  endTime?: string | null
  detailType?: number
  /** 2 for frequent inspections, else 1. */
  mainType?: number
  /** Finds one inspection by its id. */
  inspectIdH5?: Id
}

export interface PassageQuery { detailType?: number; userId?: Id; sectionId: Id; startTime: string; endTime: string }

/** An event of the old flow, as far as a report shows it; the event's own page gets the whole record. */
export interface InspectionEvent {
  eventId: number
  eventName?: string
  perstion?: string
  createTime?: number
  rdSectionTown?: string
  rdPathName?: string
  faultFile?: string
}

export interface OnlineInspector { id: number; axis: string; displayName?: string; areaName?: string; mobile?: string }

/** In this one `mapAxis` every pair has its latitude first. */
export interface CollectedLine { adminUserId?: Id; rdPathCode: string; rdSectionId: Id; mapAxis: string }

export const InspectionAPI = {
  /** The kind, day or night, that the present time belongs to. */
  getDetailTypeByTime: (detailType: number | null) => httpGet<number>('road-inspect/road/user/line/getDetailTypeByTime', { detailType }),
  /** An empty `typeList` asks for the routes of all grades. */
  getUserLineStatus: (query: { detailType?: number; typeList?: Id[] }) =>
    httpPost<RouteStatusGroup[] | null>('road-inspect/road/user/line/getStatus', query),
  /** By the letter of the road class. */
  getAppInspectDoc: () => httpGet<Record<string, InspectDoc[] | null> | null>('road/inspect/times/getAppInspectDoc', {}),

  getInspectComplate: () => httpGet<RunningInspection | null>('road/inspect/getInspectComplate'),
  /** The first sample opens the inspection; each is answered with its metres so far. */
  inspectH5Cache(sample: InspectionSample) {
    console.log('巡查位置上传', sample)
    return httpPost<number | null>('road/inspect/inspectH5Cache', sample)
  },
  cancelInspectH5: () => httpGet('road/inspect/cancelInspectH5'),
  saveInspectH5: () => httpGet('road/inspect/saveInspectH5'),

  // An inspection of several routes at once, without positions.
  getInspectCache: () => httpGet<{ codeList?: string[] | null } | null>('inspectInfo/getInspectCache'),
  insertInspectCache: (start: { codeList: string[] }) => httpPost('inspectInfo/insertInspectCache', start),
  deleteInspectCache: () => httpGet('inspectInfo/deleteInspectCache'),
  /** `startTime` is a day like 2024.5.7. */
  saveInspect: (end: { codeList: string[]; startTime: string; reportEventIds: Id[] }) => httpPost('inspectInfo/saveInspect', end),

  getRoadInspectPage: (query: RecordQuery) => httpPost<Page<InspectionRecord>>('road/inspect/getRoadInspectPage', query),
  getUserRoadInspectPage: (query: RecordQuery) => httpPost<Page<InspectionRecord>>('road/inspect/getUserRoadInspectPage', query),
  getChildInspectRecord: (inspectMainId: Id) =>
    httpGet<SectionInspectionRecord[] | null>('road/inspect/getChildInspectRecord', { inspectMainId }),
  /** The events reported during an inspection. */
  newInspectVariableRecord: (inspectMainId: Id) =>
    httpPost<InspectionEvent[] | null>('statistics/event/newInspectVariableRecord', { inspectMainId, pageSize: 10, pageNo: 1 }),
  getSectionInspectRecord(query: PassageQuery) {
    console.log('路段巡查记录', query)
    return httpGet<SectionInspectionRecord[] | null>('road/inspect/getSectionInspectRecord', query)
  },

  getAxisSet: (level: Id, areaid: Id) => httpPost<OnlineInspector[] | null>('inspector/axis/getAxisSet', { level, areaid }),
  addSectionCollect: (line: CollectedLine) => httpPost('road/section/collect/add', line),
}
