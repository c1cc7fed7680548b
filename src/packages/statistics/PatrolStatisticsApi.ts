/*
 * Names the requests behind the patrol and bridge inspection statistics and types their answers.
 * The methods keep no state and catch nothing: their arguments go into the query or the body, and
 * the caller gets the request's promise and deals with a null answer. Keys are largely written as
 * shorthand, so a parameter's name is part of what is sent, and renaming `yearmonth` to
 * `yearMonth` changes the request.
 */
import { httpGet, httpPost, type Page } from '@/core/request'
import { RoadAPI } from '@/core/roads/RoadAPI'
import { BRIDGE } from '@/core/structures/records'
import type { SectionInspectionRecord } from '@/domain/inspection/records'
import { settings } from '@/settings'
import type {
  AreaPatrolRow, BridgeInspectDetail, BridgeInspectStat, BridgeRecord, Id, PatrollerDocs, PatrollerFigures, PatrollerReportRow, PatrollerStatRow,
  PersonnelPatrolRow, RoadGradeDistance, RoadNetworkSummary, RouteCompletionGroup, RoutesByGrade,
} from './records'

type Given = Id | undefined

/**
 * A function, so that the province is read from `settings` at the time of the call and not once
 * when the module loads.
 */
const oneMap = () => `road/oneMap/${settings.vostrelProvince}/getTownInspectMesg`
const DOCS = 'road-inspect/road/user/inspect/doc'

/** Months are "YYYY-MM". The server spells their key in two ways, and some paths want both. */
export const PatrolStatisticsApi = {
  /** Without an area, the user's own. */
  getAccessMesg: (areaid?: Id) => httpGet<RoadNetworkSummary | null>('home/getAccessMesg', { areaid }),
  /** The signed-in patroller's week and month. */
  getStatistics: () => httpPost<PatrollerFigures | null>('road/inspect/getStatistics', {}),

  // Answers one object for the whole area, where `getTownInspectMesg` answers a list of rows.
  getXYCDistance: (areaid: Given, yearmonth: string, level: Given) =>
    httpPost<RoadGradeDistance | null>('statis/town/inspect/getXYCDistance', { areaid, yearmonth, level }),
  // Sends the same month under both spellings; dropping either key changes what the server gets to
  // read.
  getTownInspectMesg: (areaid: Given, yearMonth: string, level: Given) =>
    httpPost<AreaPatrolRow[] | null>('statis/town/inspect/getTownInspectMesg', { areaid, yearMonth, yearmonth: yearMonth, level }),
  // Shares its path with `getOneMapTownInspectMesgByYearmonth`. The two differ in nothing but the
  // spelling of the month's key, so they can't be merged without choosing a spelling or sending
  // both.
  getOneMapTownInspectMesg: (areaid: Given, yearMonth: string, level: Given) =>
    httpPost<AreaPatrolRow[] | null>(oneMap(), { areaid, yearMonth, level }),
  getOneMapTownInspectMesgByYearmonth: (areaid: Given, yearmonth: string, level: Given) =>
    httpPost<AreaPatrolRow[] | null>(oneMap(), { areaid, yearmonth, level }),

  // Like `getTownInspectMesg`, it sends its month twice, as `yearmonth` and as `yearMonth`.
  getStatisticalReport: (areaid: Given, yearMonth: string, level: Given) =>
    httpPost<PatrollerReportRow[] | null>(`${DOCS}/getStatisticalReport`, { areaid, yearmonth: yearMonth, yearMonth, level }),
  /** All rows in one page. `authTypeDetail`: 303 patrollers, 304 road squads. */
  getUserStatisticalPage: (areaid: Given, level: Given, yearMonth: string, authTypeDetail: number) =>
    httpPost<Page<PatrollerStatRow> | null>('road-inspect/userStatistical/getUserStatisticalPage', {
      yearMonth, isExcel: 2, pageSize: 1000000, pageNo: 1, areaid, level, authTypeDetail, userAuthType: 3,
    }),
  /** Has the server work that summary out anew; answers a text for the user. */
  userStatisticalRefresh: (userId: Id | null, areaid: Given, townCode: Id | null, yearMonth: string) =>
    httpGet<string | null>('road-inspect/userStatistical/userStatisticalRefresh', { areaid, townCode, userId, yearMonth }),
  /** `userAuthType`: 4 town personnel, 7 internal personnel, 17 maintenance personnel. */
  getInspectDoc: (areaid: Given, yearmonth: string, level: Given, userAuthType: number) =>
    httpPost<PersonnelPatrolRow[] | null>('road/section/user/statis/getInspectDoc', { areaid, yearmonth, level, userAuthType }),

  // A GET, so the patroller and the month travel in the query. The answer is one object of routes
  // by grade, not a list.
  getWebInspectDoc: (adminUserId: Given, yearMonth: string) =>
    httpGet<RoutesByGrade | null>('road/inspect/times/getWebInspectDoc', { adminUserId, yearMonth }),
  // All four arguments may be undefined, even the month, which the neighbouring methods require. A
  // given month goes out under both spellings.
  getInspectDocListForUser: (adminUserId: Given, areaid: Given, level: Given, yearMonth: Given) =>
    httpPost<PatrollerDocs[] | null>(`${DOCS}/getInspectDocListForUser`, { adminUserId, areaid, level, yearmonth: yearMonth, yearMonth }),
  /** This one takes its month as six digits. */
  getInspectStaticcal: (userId: Given, yearMonth: string, detailType: number) =>
    httpPost<RouteCompletionGroup[] | null>('road-inspect/statistical/getInspectStaticcal', { userId, yearMonth, detailType }),
  getPathSections: RoadAPI.getRoadSectionByPathCode,
  /** Without a patrol kind, the runs of all. */
  getSectionInspectRecord: (userId: Given, sectionId: Given, startTime: string, endTime: string, detailType?: number) =>
    httpGet<SectionInspectionRecord[] | null>('road/inspect/getSectionInspectRecord', { userId, sectionId, startTime, endTime, detailType }),

  // The area's key here is `paramAreaid`, not `areaid`. No object type is sent, unlike in the two
  // bridge requests below.
  getAreaBridgeInspect: (paramAreaid: Given, yearMonth: string, detailType: number) =>
    httpPost<BridgeInspectStat | null>('road-inspect/assign/getAreaBridgeInspect', { paramAreaid, yearMonth, detailType }),
  // The patroller can be given by account, by id, or by both, as either may be left open.
  // `checkObjectType` is fixed to `BRIDGE`, so other structures can't be asked for through this
  // method.
  getUserBridgeInspect: (adminUserAccount: string | undefined, userId: Given | null, yearMonth: string, detailType: number) =>
    httpPost<BridgeInspectStat | null>('road-inspect/assign/getUserBridgeInspect', { yearMonth, adminUserAccount, userId, checkObjectType: BRIDGE, detailType }),
  /** Day and night patrols may come as a bare list. */
  getBridgeInspectDetail: (userId: Given | null, objectCode: string, detailType: number, startTime: string, endTime: string) =>
    httpPost<BridgeInspectDetail | BridgeRecord[] | null>('road-inspect/assign/getBridgeInspectDetail', {
      userId, objectCode, detailType, startTime, endTime, checkObjectType: BRIDGE,
    }),
}
