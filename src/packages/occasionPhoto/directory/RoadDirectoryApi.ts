import type { AreaId } from '@/core/areas'
import { httpPost, type Page } from '@/core/request'

type Text = string | null

/** Who answers for a road. */
export interface RoadLeader {
  id: number
  roadCode?: number | Text
  roadName?: Text
  /** 0 国道 to 4 村道; -1 reads as 村道. */
  grade?: number | null
  /** The city, or a county right under the province. */
  areaid?: number
  areaName?: Text
  /** The district; -1 for none. */
  regionId?: number | null
  regionName?: Text
  townName?: Text
  villName?: Text
  /** The chief road chief. */
  roadLeader?: Text
  /** The director of the road-chief office. */
  roadOffice?: Text
  /** The head of the village committee. */
  villOffice?: Text
  /** The road chief, and their post. */
  roadLeaderName?: Text
  roadJob?: Text
  /** Kilometres. */
  mileage?: number | null
}

export const RoadDirectoryApi = {
  getPage: (areaid: AreaId, pageNo: number, pageSize = 10, keyWord = '', filter: { townName?: string } = {}) =>
    httpPost<Page<RoadLeader>>('road/leader/getPage', { pageNo, pageSize, areaid, keyWord, ...filter }),
  addRoadLeader: (entry: Partial<RoadLeader>) => httpPost('road/leader/addRoadLeader', entry),
  updateRoadLeader: (entry: Partial<RoadLeader>) => httpPost('road/leader/updateRoadLeader', entry),
  deleteRoadLeader: (id: number) => httpPost('road/leader/deleteRoadLeader', [id]),
}
