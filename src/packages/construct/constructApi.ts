/*
 * Gathers the requests of the construction service in one object of typed functions. An entry
 * fixes a path together with the types of its body and its answer, and the two helpers turn that
 * into a function that posts through httpPost. Nothing is sent while the object is built; a
 * request starts when a caller invokes an entry. The helpers hold no state and catch no errors, so
 * the result or failure of httpPost reaches the caller as it is. Reading, adding and updating pass
 * their body on untouched, whereas most deletions first reduce their argument to an id.
 */
import { httpPost, type Page, type PageQuery } from '@/core/request'
import type {
  AreaCount, BuildProject, ProgressReport, ProjectBuildRecord, ProjectEarlyRecord, ProjectPlanRecord, StatQuery, StatShares, StatTotals,
} from './records'
import type {
  ConstructRequest, EnsureRequest, KeynoteRequest, MaintainWorkRequest, ProgressRequest, ProjectBuildRequest, ProjectEarlyRequest, ProjectRequest,
  SafetyCheckRequest, SupervisionVisitRequest,
} from './requests'
import type {
  ConcealmentRecord, ConstructRecord, ConstructType, DispatchPerson, EnsureRecord, FillLogCount, FillProjectRow, KeynoteRecord, LibraryProject,
  MaintainWork, NewConcealment, ProjectNature, SafetyCheck, SupervisionVisit, UnitLogRecord, UnitLogRequest,
} from './siteRecords'

/**
 * The key of a single record. Where it types a body directly, as in getProjectDetail, a larger
 * object passed from a variable also satisfies the type and would be posted with all its fields;
 * only postId cuts it down.
 */
interface ById { id: number }
/**
 * The key of the plan that a record belongs to, as opposed to the record's own id. The early and
 * build details accept either key, and the property name in the body is all that tells the two
 * apart, so a plan's number must not be sent as id.
 */
interface ByPlan { planId: number }

/**
 * Takes the path first and returns the function that sends the body, so an entry needs no
 * parameter list of its own. Both types are given by hand and vanish at run time: neither the body
 * nor the answer is checked against them. Data falls back to unknown, which forces a caller who
 * wants to read the answer of a save to declare its type here first. With void as Request the
 * entry is called without an argument, as in getConstructTypes(), and httpPost receives undefined
 * as the body. Where Data includes null, callers have to handle an empty answer.
 */
const post = <Request, Data = unknown>(path: string) => (request: Request) => httpPost<Data>(path, request)
/** Takes an id, bare or in a record, and sends it as `{ id }`. */
const postId = (path: string) => (key: number | ById) => httpPost(path, { id: typeof key === 'object' ? key.id : key })

/** The construction service. Its paths await the word of a real backend (see the README): each is written out, to be corrected here. */
export const constructApi = {
  // Ledger and libraries
  getProjectPage: post<PageQuery, Page<BuildProject & ProjectPlanRecord>>('road-construct/getProjectPage'),
  getProjectDetail: post<ById, BuildProject & ProjectPlanRecord | null>('road-construct/getProjectDetail'),
  addProject: post<ProjectRequest>('road-construct/addProject'),
  updateProject: post<ProjectRequest>('road-construct/updateProject'),
  deleteProject: postId('road-construct/deleteProject'),
  getProjectTypeOptions: post<{ typeOne: number; typeTwo: number | null }, string[]>('road-construct/getProjectTypeOptions'),
  getProjectStateOptions: post<void, { name: string; states: number }[]>('road-construct/getProjectStateOptions'),
  getProjectLabelOptions: post<void, string[]>('road-construct/getProjectLabelOptions'),
  getProjectEarlyDetail: post<ById | ByPlan, ProjectEarlyRecord | null>('road-construct/getProjectEarlyDetail'),
  getProjectBuildDetail: post<ById | ByPlan, ProjectBuildRecord | null>('road-construct/getProjectBuildDetail'),
  updateProjectEarly: post<ProjectEarlyRequest>('road-construct/updateProjectEarly'),
  updateProjectBuild: post<ProjectBuildRequest>('road-construct/updateProjectBuild'),
  getKeynoteTypeList: post<void, string[]>('road-construct/getKeynoteTypeList'),

  // Progress reports
  getLastProgress: post<ByPlan & { createTime?: string | null }, ProgressReport | null>('road-construct/getLastProgress'),
  addProgressReport: post<ProgressRequest>('road-construct/addProgressReport'),
  getProgressPage: post<PageQuery, Page<ProgressReport>>('road-construct/getProgressPage'),
  getProjectNatureOptions: post<{ typeOne: number }, { name: string; typeTwo: number }[]>('road-construct/getProjectNatureOptions'),

  // Statistics
  getProjectStatTotals: post<StatQuery, StatTotals | null>('road-construct/getProjectStatTotals'),
  getProjectStatByArea: post<StatQuery, AreaCount[] | null>('road-construct/getProjectStatByArea'),
  getProjectStatByNature: post<StatQuery, StatShares | null>('road-construct/getProjectStatByNature'),
  getProjectStatByStage: post<StatQuery, StatTotals | null>('road-construct/getProjectStatByStage'),

  // Projects under construction and concealed works
  getConstructTypes: post<void, ConstructType[]>('road-construct/getConstructTypes'),
  addConstruct: post<ConstructRequest, ConstructRecord>('road-construct/addConstruct'),
  getConstructList: post<void, ConstructRecord[]>('road-construct/getConstructList'),
  getConcealmentPage: post<PageQuery, Page<ConcealmentRecord>>('road-construct/getConcealmentPage'),
  addConcealment: post<NewConcealment>('road-construct/addConcealment'),

  // Unit logs and monthly reports
  getFillProjectList: post<void, FillProjectRow[] | null>('road-construct/getFillProjectList'),
  getFillCounts: post<void, StatTotals | null>('road-construct/getFillCounts'),
  getFillUnitType: post<void, string | null>('road-construct/getFillUnitType'),
  getFillLogCounts: post<{ areaid?: number; proId: number }, FillLogCount[] | null>('road-construct/getFillLogCounts'),
  getSafetyLogPage: post<PageQuery, Page<UnitLogRecord>>('road-construct/getSafetyLogPage'),
  getSafetyLogDetail: post<ById, UnitLogRecord | null>('road-construct/getSafetyLogDetail'),
  addSafetyLog: post<UnitLogRequest>('road-construct/addSafetyLog'),
  updateSafetyLog: post<UnitLogRequest>('road-construct/updateSafetyLog'),
  getProtectLogPage: post<PageQuery, Page<UnitLogRecord>>('road-construct/getProtectLogPage'),
  getProtectLogDetail: post<ById, UnitLogRecord | null>('road-construct/getProtectLogDetail'),
  addProtectLog: post<UnitLogRequest>('road-construct/addProtectLog'),
  updateProtectLog: post<UnitLogRequest>('road-construct/updateProtectLog'),
  getQualityLogPage: post<PageQuery, Page<UnitLogRecord>>('road-construct/getQualityLogPage'),
  getQualityLogDetail: post<ById, UnitLogRecord | null>('road-construct/getQualityLogDetail'),
  addQualityLog: post<UnitLogRequest>('road-construct/addQualityLog'),
  updateQualityLog: post<UnitLogRequest>('road-construct/updateQualityLog'),
  getMonthReportPage: post<PageQuery, Page<UnitLogRecord>>('road-construct/getMonthReportPage'),
  getMonthReportDetail: post<ById, UnitLogRecord | null>('road-construct/getMonthReportDetail'),
  addMonthReport: post<UnitLogRequest>('road-construct/addMonthReport'),
  updateMonthReport: post<UnitLogRequest>('road-construct/updateMonthReport'),

  // Leader supervision, funding and titled records
  getEnsureLeadPage: post<PageQuery, Page<EnsureRecord>>('road-construct/getEnsureLeadPage'),
  addEnsureLead: post<EnsureRequest>('road-construct/addEnsureLead'),
  updateEnsureLead: post<EnsureRequest>('road-construct/updateEnsureLead'),
  deleteEnsureLead: postId('road-construct/deleteEnsureLead'),
  getEnsureFundPage: post<PageQuery, Page<EnsureRecord>>('road-construct/getEnsureFundPage'),
  addEnsureFund: post<EnsureRequest>('road-construct/addEnsureFund'),
  updateEnsureFund: post<EnsureRequest>('road-construct/updateEnsureFund'),
  deleteEnsureFund: postId('road-construct/deleteEnsureFund'),
  getEnsureTitledPage: post<PageQuery, Page<EnsureRecord>>('road-construct/getEnsureTitledPage'),
  addEnsureTitled: post<EnsureRequest>('road-construct/addEnsureTitled'),
  updateEnsureTitled: post<EnsureRequest>('road-construct/updateEnsureTitled'),
  deleteEnsureTitled: postId('road-construct/deleteEnsureTitled'),

  // Key projects
  getKeynotePage: post<PageQuery, Page<KeynoteRecord>>('road-construct/getKeynotePage'),
  addKeynote: post<KeynoteRequest>('road-construct/addKeynote'),
  updateKeynote: post<KeynoteRequest>('road-construct/updateKeynote'),
  deleteKeynote: postId('road-construct/deleteKeynote'),
  getKeynoteProjectList: post<{ typeTwo: number; areaid: string }, LibraryProject[]>('road-construct/getKeynoteProjectList'),

  // Maintenance works
  getMaintainWorkPage: post<PageQuery, Page<MaintainWork>>('road-construct/getMaintainWorkPage'),
  addMaintainWork: post<MaintainWorkRequest>('road-construct/addMaintainWork'),

  // Quality and safety inspections
  getSafetyCheckPage: post<PageQuery, Page<SafetyCheck>>('road-construct/getSafetyCheckPage'),
  addSafetyCheck: post<SafetyCheckRequest>('road-construct/addSafetyCheck'),
  updateSafetyCheck: post<SafetyCheckRequest>('road-construct/updateSafetyCheck'),
  deleteSafetyCheck: postId('road-construct/deleteSafetyCheck'),
  getProjectNatures: post<void, ProjectNature[]>('road-construct/getProjectNatures'),
  getProjectsByNature: post<{ areaid?: number; typeTwo: number }, { id: number; projectName: string }[]>('road-construct/getProjectsByNature'),

  // Supervision visits
  getSupervisionVisitPage: post<PageQuery, Page<SupervisionVisit>>('road-construct/getSupervisionVisitPage'),
  saveSupervisionVisit: post<SupervisionVisitRequest>('road-construct/saveSupervisionVisit'),
  deleteSupervisionVisit: post<{ ids: number[] }>('road-construct/deleteSupervisionVisit'),
  getSupervisionLevels: post<void, string[]>('road-construct/getSupervisionLevels'),
  getDispatchPersons: post<void, DispatchPerson[]>('road-construct/getDispatchPersons'),
  dispatchSupervisionVisit: post<{ ids: number; userId: number }>('road-construct/dispatchSupervisionVisit'),
}
