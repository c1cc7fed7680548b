import { httpPost, type Page, type PageQuery } from '@/core/request'
import { RoadAPI, type RoadPath } from '@/core/roads/RoadAPI'

type Id = number | string

/** What the road pickers ask for. */
export const GeneralApi = {
  getPathsAndSections: RoadAPI.getPathsAndSections,
  getAreaRoadPathPage: (areaid: Id, level: Id, keyWord = '', pageNo = 1, pageSize = 20) => RoadAPI.getRoadPathPage({ areaid, level, keyWord, pageNo, pageSize }),
  /** Also for people who report without an account. */
  getRoadPathPageFree: (query: PageQuery & { areaid: Id }) => httpPost<Page<RoadPath>>('road/path/getRoadPathPageFree', query),
  getAreaSectionsByPathCode: (areaid: Id, roadPathCode: string) => RoadAPI.querySectionsByPathCode({ areaid, roadPathCode }),
}
