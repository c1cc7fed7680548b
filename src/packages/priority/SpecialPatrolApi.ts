/*
 * Builds the two clients through which the special patrols reach the server for tasks, receipts,
 * patrol records, disposals and figures. A dialect supplies the path prefix, the name of the
 * figures action and the HTTP method for listing all tasks; `specialPatrolApi` turns it into a set
 * of methods. Paths that both editions share come from `common` and carry no prefix. Since both
 * clients have the same methods, pages can work with whichever one their edition holds; the slope
 * client adds two for the archives.
 */
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { CheckItemNode } from './checkTree/nodes'
import type { SpecialObjectType } from './kinds'
import type {
  CheckItemWord, Counts, DisposeBody, DisposeEntry, PatrolObject, PatrolQuery, RecordBody, SpecialPatrolRecord,
} from './patrolRecords'
import type {
  ArchiveCounts, AreaFigures, InspectWord, LowArea, PatrolTypeOption, SlopeModelType, SpecialTask, TaskAreaReceipt, TaskFields, TaskReceipt, WordConfig,
} from './records'

const service = 'road-slope-project/'

/**
 * Names the check items offered for a new task. `ConfigQuery` adds the task, for the items stored
 * with it.
 */
interface TemplateQuery { areaid?: number; taskType: number; wordNo: SpecialObjectType }
interface ConfigQuery extends TemplateQuery { taskId: number; /** A stage; null gives the items of all. */ taskStatus: number | null }
interface FiguresQuery { taskId: number; zdType: SpecialObjectType; areaid?: number; /** Ordered by their risks. */ isExSort?: 1 }
export type { ArchiveCounts, AreaFigures }
interface ArchiveQuery { areaid?: number; isKeynote?: 1 }

/** What both editions ask under the same path. */
const common = {
  getLowArea: (query: object = {}) => httpPost<LowArea[] | null>(`${service}slope/task/getLowArea`, query),
  /** Type 1: the stages of a patrol; 2: the states of an object. */
  getInspectType: (query: { type: 1 | 2 }) => httpGet<PatrolTypeOption[] | null>(`${service}db/inspect/getType`, query),
  // `wordNo` is fixed at 1, the code of slopes, since only their checklist is sorted by model
  // types.
  getDbModelType: (query: { wordNo: 1; areaid?: number; inspectType: number; taskId?: number }) =>
    httpGet<SlopeModelType[] | null>(`${service}db/config/getDbModelType`, query),
  // The template from which a new task's items are chosen; `getModelConfig` below reads what an
  // issued task was given.
  getAreWordConfig: (query: TemplateQuery) => httpPost<InspectWord[] | null>(`${service}db/config/getAreWordConfig`, query),
  getModelConfig: (query: ConfigQuery) => httpPost<InspectWord[] | null>(`${service}db/config/getModelConfig`, query),
  // Takes the configurations of several kinds in one call, one entry for each `wordNo`, so they
  // are accepted or refused together.
  setModelConfig: (configs: WordConfig[]) => httpPost(`${service}db/config/setModelConfig`, configs),
  addWord: (answers: (CheckItemWord & { inspectId: number })[]) => httpPost(`${service}db/Inspect/word/addWord`, answers),
  getWordList: (query: { wordNo: SpecialObjectType; inspectId: number }) =>
    httpPost<CheckItemNode[] | null>(`${service}db/Inspect/word/getWordList`, query),
  getBaseEvent: (query: object) => httpPost(`${service}base/db/getEvent`, query),
}

/** Where the server of an edition differs. */
interface Dialect { prefix: string; figuresAction: string; askAllTasks: typeof httpGet }

/**
 * The parts of a path are joined without a separator, so a prefix is either empty or ends in a
 * slash.
 */
function specialPatrolApi({ prefix, figuresAction, askAllTasks }: Dialect) {
  // With the prefix `specialInspect/` this gives `road-slope-project/specialInspect/slope/task/`,
  // with an empty one `road-slope-project/slope/task/`.
  const tasks = `${service}${prefix}slope/task/`
  const patrols = `${service}${prefix}db/taskInspect/slope/`
  return {
    ...common,

    /** Without `pageNo` it answers all tasks as a bare list. */
    getTaskPage: (query: Partial<PageQuery>) => httpPost<Page<SpecialTask> | SpecialTask[]>(`${tasks}getTaskPage`, query),
    // One edition answers this to a GET, the other to a POST, so the dialect brings the function
    // that sends it.
    getAllTask: (query: object = {}) => askAllTasks<SpecialTask[] | null>(`${tasks}getAllTask`, query),
    // The check items are stored under the number answered here, in a second call. After a null
    // they can't be, though the task was accepted.
    insertTask: (task: TaskFields & { taskType: number }) => httpPost<number | null>(`${tasks}insertTask`, task),
    updateTask: (task: SpecialTask & TaskFields) => httpPost<number | null>(`${tasks}updateTask`, task),
    taskFinish: (id: number) => httpGet(`${tasks}taskFinish?id=${id}`),
    deleteTask: ({ id }: { id: number }) => httpGet(`${tasks}deleteTask?id=${id}`),
    /** The receipts of a task. */
    getTaskDetailNew: (query: { id: number; areaid?: number }) =>
      httpGet<TaskAreaReceipt[] | null>(`${tasks}getTaskDetailNew?taskId=${query.id}&areaid=${query.areaid}`, query),

    /** `taskStatus` is a `ReceiptState`, "3" for the ended tasks, or null for all. */
    getTakePage: (query: PageQuery & { taskStatus: string | null }) => httpPost<Page<TaskReceipt>>(`${tasks}getTakePage`, query),
    /** `taskStatus` 1 accepts, 2 refuses. */
    getTakeTask: (answer: { id: number; taskStatus: 1 | 2; keyWord: string }) => httpPost(`${tasks}getTakeTask`, answer),

    // Pages through the patrolled objects; `getSpecialDetailPage` takes the same query but pages
    // through the single records.
    getSpecialPage: (query: PageQuery & PatrolQuery) => httpPost<Page<PatrolObject>>(`${patrols}getSpecialPage`, query),
    getTaskInspectTotal: (query: PatrolQuery) => httpPost<Counts | null>(`${patrols}getTaskInspectTotal`, query),
    getSpecialDetailPage: (query: PageQuery & PatrolQuery) => httpPost<Page<SpecialPatrolRecord>>(`${patrols}getSpecialDetailPage`, query),
    /** Answers the id of the new record. */
    addSpecialDetail: (record: RecordBody) => httpPost<number>(`${tasks}addSpecialDetail`, record),
    // Records are added, changed and deleted under the task path, but read under the patrol path.
    updateSpecialDetail: (record: RecordBody) => httpPost(`${tasks}updateSpecialDetail`, record),
    deleteSpecialDetail: (query: { id: number; specialType: SpecialObjectType }) => httpGet(`${tasks}deleteSpecialDetail`, query),

    getDisposeTotal: (query: PatrolQuery) => httpPost<Counts | null>(`${patrols}getDisposeTotal`, query),
    getDispose: (query: { id: number; baseType: SpecialObjectType }) => httpPost<DisposeEntry[] | null>(`${patrols}getDispose`, query),
    addDispose: (step: DisposeBody) => httpPost(`${patrols}addDispose`, step),

    // The action's name differs between the editions, not only the prefix before it.
    getInspectPageByArea: (query: FiguresQuery) => httpPost<AreaFigures[] | null>(patrols + figuresAction, query),
  }
}
/**
 * Derived from the function, so a method added there is at once part of what both editions must
 * offer.
 */
export type SpecialPatrolApi = ReturnType<typeof specialPatrolApi>

export const priorityApi = specialPatrolApi({ prefix: 'specialInspect/', figuresAction: 'slope_getInspectPageByArea', askAllTasks: httpGet })

export const slopeAPI = {
  ...specialPatrolApi({ prefix: '', figuresAction: 'getInspectPageByArea', askAllTasks: httpPost }),
  // The archive paths are built on `service` directly, as only this edition has them and its
  // prefix is empty.
  getArchiveStatistics: (query: ArchiveQuery) => httpPost<ArchiveCounts | null>(`${service}db/taskInspect/slope/getArchiveStatistics`, query),
  getArchiveByArea: (query: ArchiveQuery & { zdType: SpecialObjectType }) =>
    httpPost<AreaFigures[] | null>(`${service}db/taskInspect/slope/getArchiveByArea`, query),
}
