/*
 * Gathers the requests for patrols, their completion and their events, with typed queries and
 * answers. Lists come bare or under varying names, and any answer may be null, so callers must
 * pick the rows out themselves.
 */
import { httpGet, httpPost, type PageQuery } from '@/core/request'
import { onItsOwn } from '@/platform/pages'
import type {
  CheckItem, Completion, PatrolEvent, RoadPatrol, SectionRecord, SectionTypeTag, StoredPatrol, StructureCheck, StructureCheckRecord, Value,
} from './records'

/** Rows under one of these names. */
type Rows<Row, Name extends string> = Partial<Record<Name, Row[] | null>>

/**
 * Without a `detailType` or `sectionType` the query is not narrowed by it.
 */
interface CompletionQuery { userId?: Value; inspectType: Value; detailType?: Value; sectionType?: Value }

const patrol = 'road-inspect/patrol'

/** Daily patrols of roads, and the daily checks of bridges, culverts and tunnels. */
export const PatrolApi = {
  userCompleteInfo: (query: CompletionQuery) => httpPost<Completion | null>(`${patrol}/dashboard/userCompleteInfo`, query),
  sectionTypeBreakdown: (query: { userId?: Value }) => httpPost<SectionTypeTag[] | null>(`${patrol}/dashboard/sectionTypeBreakdown`, query),
  // The rows may be the answer itself or lie under any of three names.
  sectionRecords: (query: PageQuery) =>
    httpPost<SectionRecord[] | Rows<SectionRecord, 'recordList' | 'list' | 'rows'> | null>(`${patrol}/sectionRecords`, query),
  getPatrolList: (query: PageQuery) => httpPost<Rows<RoadPatrol & StructureCheck, 'list' | 'rows'> | null>(`${patrol}/list`, query),
  // The caller names the kind of record, a road patrol by default; nothing checks it at run time.
  getPatrolDetail: <Kind extends RoadPatrol | StructureCheck = RoadPatrol>(query: { id?: Value }) => httpGet<Kind | null>(patrol, query),
  getInspectCommonFlowList: (query: { ids: number[] }) =>
    httpPost<PatrolEvent[] | Rows<PatrolEvent, 'list' | 'rows' | 'records'> | null>('road-event/oneWay/Feign/getInspectCommonFlowList', query),
  // The request is passed as a function, so that `onItsOwn` decides when it starts.
  submitPatrol: (record: StoredPatrol | Partial<StructureCheckRecord>) => onItsOwn(() => httpPost(`${patrol}/submit`, record)),
  // The items returned here can be sent back as the `checkItems` of a submitted check.
  getPatrolDictList: (query: { inspectType: number }) => httpPost<Rows<CheckItem, 'list'> | null>(`${patrol}/dict/list`, query),
  /** The shift that applies now: 101 day, 102 night. */
  judgeDetailType: () => httpGet<Value>(`${patrol}/judgeDetailType`, {}),
}
