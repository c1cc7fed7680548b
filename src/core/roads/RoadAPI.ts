import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'

/** A section: the stretch of a route inside one area. Piles are kilometres with the metres as decimals. */
export interface RoadSection {
  id: number
  code: string
  rdPathCode: string
  rdPathName: string
  startPosition: string
  endPosition: string
  townName: string
  townCode: string
  areaName: string
  areaid: number
  startPile: number
  endPile: number
  /** The line, longitude first; the two others are its ends. */
  mapAxis: string
  startAxis: string
  endAxis: string
  techGrade?: string
  adminGrade?: string
  /** The `type` of its administrative grade. */
  type?: number | string
  /** In metres. */
  distance?: number
  /** Its patrollers: their names joined by "、", and their ids. */
  displayName?: string
  adminUserIds?: number[]
  adminUserId?: number | string
  /** Fields of the archive record. */
  [archive: string]: unknown
}

/** A route: a numbered road. Its code begins with the letter of its grade. */
export interface RoadPath {
  code: string
  name: string
  areaid: number
  startPile: number
  endPile: number
  adminGrade: string
  childSection?: RoadSection[]
}

/** An administrative grade of roads; `type` is what filters send. */
export interface SectionType { type: number | string; name: string }

/** A pile: kilometres, or a text like K12+345. */
export type Pile = number | string

/** 1 yes, 2 no. */
export type ProblemFlag = 1 | 2
/** What a user finds wrong with a section's record. */
export interface RoadProblems extends Record<'isNomaint' | 'isOtherTown' | 'isOtherUser' | 'isOffset' | 'isOtherSecErr', ProblemFlag> { remark: string }
type RoadCorrection = RoadProblems & { adminUserId?: number | string; rdSectionCode: string; rdSectionId: number }

type PathQuery = PageQuery & { keyWord?: string; areaid?: number | string }

/** Points are texts of longitude, comma and latitude. */
export const RoadAPI = {
  getNearestSection: (point: string, areaid?: number | string) => httpGet<RoadSection>('road/section/getNearestSection', { point, areaid }),
  getNearestSectionAssign: (query: { point: string; areaid?: number | string; userId?: number | string }) => httpGet<RoadSection>('road/section/getNearestSectionAssign', query),
  getAppRdSecsByUserType: (level: number | string | null, areaid: number | string | null) => httpPost<RoadSection[] | null>('road/section/getAppRdSecsByUserType', { level, areaid }),
  getSectionPileByCode: (latVal: number, lngVal: number, sectionCode: string) => httpPost<Pile>('road-pool/sectionPile/getSectionPileByCode', { latVal, lngVal, sectionCode }),
  searchPathPile: (place: { rdPathCode: string; latVal: number; lngVal: number; areaid?: number | string }) => httpPost<Pile>('road-inspect/road/assign/pathCut/mapSearch', place),
  findNearestRoadComplete: (query: { point: string }) => httpGet<{ roadName: string }>('inspect/wkt/findNearestRoadComplete', query),

  getRoadPathPage: (query: PathQuery) => httpPost<Page<RoadPath>>('road/path/getRoadPathPage', query),
  getPathsWithSectionsByAssign: (query: PathQuery) => httpPost<Page<RoadPath>>('road/path/getPathsWithSectionsByAssign', query),
  /** All routes assigned to the signed-in user, with their sections. */
  getPathsAndSections: () => httpGet<RoadPath[]>('road-inspect/road/path/getPathsAndSections', {}),
  getFileRoadTownList: (query: PageQuery) => httpPost<Page<RoadPath>>('road-inspect/road/path/fileRoadTownList', query),

  getRoadSectionByPathCode: (roadPathCode: string) => httpPost<RoadSection[]>('road/section/getRoadSectionByPathCode', { roadPathCode }),
  /** Only the sections of the route that are assigned to the user. */
  querySectionsByPathCode: (query: { areaid?: number | string; adminUserId?: number | string; roadPathCode: string }) => httpPost<RoadSection[]>('road/section/getRoadSectionByPathCode', query),
  getRoadSectionByPathCodeList: (codes: string[]) => httpPost<Record<string, RoadSection[]>>('road/section/getRoadSectionByPathCodeList', codes),
  getRoadSectionPage: (query: PathQuery & { level?: number | string }) => httpPost<Page<RoadSection>>('road/section/getRoadSectionPage', query),
  getSectionInfoById: (id: number | string) => httpGet<RoadSection>('road-way/intell/getSectionInfoById', { id }),

  getSectionTypes: () => httpGet<SectionType[]>('section/type/getSectionType').catch((fault) => {
    console.warn('道路档案2:', fault)
    throw fault
  }),
  getRoadQRCode: (query: { code: string; areaid: number | string }) => httpPost<{ imgBase64: string }>('road/qrcode/getQRCodeAndMesg', query),
  /** Reports a wrong section record; `data` 1 means accepted. */
  addRoadCorrection: (report: RoadCorrection) => httpPost<number>('road/correct/add', report),
}
