import type { StatusTag } from '@/components/rows/tags'
import type { AreaId } from '@/core/areas'
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'

type Text = string | null

/** One finding of the device, with its confidence. */
export interface DiseaseDetection { className?: Text; confs?: number | Text; image?: Text }

export interface DiseaseGatherDetail {
  // Plain edition
  gatherImageList?: string[] | null
  deviceDiseaseVOList?: DiseaseDetection[] | null
  // Tq edition
  diseaseImagePath?: Text
}

/** A defect of the pavement that a device on a vehicle has found. */
export interface DiseaseGather {
  /** 1 not handled, 2 reported as an event, 3 solved. */
  handleStatue?: number | Text
  mapAxis?: Text
  areaName?: Text
  deviceSn?: Text

  // Plain edition
  gatherId?: number
  pathCode?: Text
  pathName?: Text
  /** Of the section. */
  code?: Text
  pile?: Text
  /** 1 transverse crack, 2 longitudinal crack, 3 pothole, 4 net cracking. */
  clss?: number | null
  clssNameList?: Text
  handleStatueStr?: Text
  plateNumber?: Text
  createTimeStr?: Text

  // Tq edition
  id?: number
  diseaseName?: Text
  routeCode?: Text
  routeName?: Text
  sectionCode?: Text
  /** The pile; where there is none it may be the text "null". */
  stakeNumber?: Text
  /** 1: urgent. */
  emergency?: number
  projectNo?: Text
  diseaseUnit?: Text
  diseaseRecordTime?: Text
  diseaseImagePath?: Text

  // Added by the pages
  key_status?: StatusTag
  key_button?: string
  detail?: DiseaseGatherDetail | null
}

export interface DiseaseQuery extends PageQuery {
  paramAreaid?: AreaId
  areaid?: AreaId
  keyword?: string
  handleStatue?: string | null
  clss?: number
  /** 1: matched to a route. */
  isBind?: number
  startTime?: string
  endTime?: string
}

/** The server calls a detected disease a gather. */
export const aiDosease = {
  getDiseasePage: (query: DiseaseQuery) => httpPost<Page<DiseaseGather> | null>('traffic/disease/gather/getPage', query),
  /** The key goes as `gatherId` in both editions. */
  getDiseaseDetail: (query: { gatherId: number }) => httpGet<DiseaseGatherDetail | null>('traffic/disease/gather/findById', query),
  removeDiseases: (removal: { ids: number[] }) => httpPost('traffic/disease/gather/remove', removal),
}
