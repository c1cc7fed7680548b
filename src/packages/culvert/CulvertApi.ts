/*
 * Holds the shapes and the requests for culvert inspections. A new inspection takes its culverts
 * from `getCulvertDetail` by area, while the lines of a stored one come from
 * `getCulvertDetailList` by record. Either way the head and its lines travel back together as one
 * `CulvertExamineRecord`, through separate requests for adding and updating.
 */
import { httpGet, httpPost, listOrExcel, type Page } from '@/core/request'
import { archiveList, type Id } from '@/core/structures/StructureApi'

type Text = string | null
/**
 * May arrive as text, so convert it before arithmetic: "1.5" + 1 gives "1.51", not 2.5.
 */
type Figure = number | string | null

/** A culvert of an area, as a new inspection lists it. */
export interface CulvertDetail {
  id: number
  examineRecordId?: number | null
  rdPathName?: Text
  rdPathCode?: Text
  pile?: Figure
  type?: Text
  length?: Figure
  width?: Figure
  /** Spelled so by the backend. */
  higth?: Figure
  intoType?: Text
  outType?: Text
  problemDescription?: Text
}

/** What an inspection says of one culvert. */
export interface CulvertExamineDetail extends CulvertDetail {
  examineId: number
  evaluate?: Text
  conserveScheme?: Text
  maintainWay?: Text
  maintainPart?: Text
  maintainTime?: Text
  /** Where the wheels of `maintainTime` stood, in milliseconds. */
  maintainDate?: number
  remark?: Text
}

export interface CulvertExamineRecord {
  /**
   * Null is allowed here, but a list row narrows it to a number.
   */
  id: number | null
  /** "YYYY-MM" */
  examineTime: string
  townName: string
  areaid: string
  maintainUnit: string
  examineNumber: Figure
  adviceMaintainNumber: Figure
  classMaster: string
  recordPerson: string
  recordPersonId?: Id
  examinePerson: string
  /** 2 for a frequent inspection, else 1. */
  mainType: number | null
  detailType: number | null
  detailEntities: CulvertExamineDetail[]
}

/**
 * Rows carry no `detailEntities`; fetch the lines separately before sending a row back as a full
 * record.
 */
export type CulvertExamineRow = Omit<CulvertExamineRecord, 'detailEntities'> & { id: number; rdPathName?: Text }
/** An export has no pages. */
export interface CulvertExamineQuery { pageNo?: number; pageSize?: number; areaid?: Id; keyWord?: Text; mainType?: number | null; detailType?: number | null }

/**
 * Prefix of the inspection requests; the culvert archive list has a path outside it.
 */
const records = 'road/culvertExamineRecord'

export const CulvertApi = {
  getRoadCulvertList: archiveList('road/culver/getRoadCulvertList'),
  getCulvertExamineRecordPage: listOrExcel<CulvertExamineQuery, Page<CulvertExamineRow>>(`${records}/getCulvertExamineRecordPage`),
  // The data can be null instead of an empty list, so check before looping.
  getCulvertDetail: (areaid: Id) => httpGet<CulvertDetail[] | null>(`${records}/getCulvertDetail`, { areaid }),
  getCulvertDetailList: (examineRecordId: Id) => httpGet<CulvertExamineDetail[] | null>(`${records}/getCulvertDetailList`, { examineRecordId }),
  inputCulvertExamineRecord: (record: CulvertExamineRecord) => httpPost(`${records}/input`, record),
  updateCulvertExamineRecord: (record: CulvertExamineRecord) => httpPost(`${records}/updateCulvertExamineRecord`, record),
}
