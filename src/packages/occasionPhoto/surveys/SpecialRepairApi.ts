/*
 * Reads and saves road survey points. Well lids have endpoints of their own and the other kinds
 * share those under `road/point`, so callers choose the save method that fits the kind.
 */
import { httpPost, type Page } from '@/core/request'
import type { RoadPoint, SentPoint } from '@/domain/points/records'
import { FLOODING, WELL_LIDS } from '@/domain/points/surveyKinds'
import type { ListedRoute } from '@/domain/points/useRouteIds'

type Id = number | string | undefined

export const SpecialRepairApi = {
  getSpecialRepairPage(fromType: string, areaid: Id, level: Id, pageNo: number, pageSize: number, keyword: string, filter: Record<string, unknown>) {
    // Decides path and key names: lids send `areaLevel`, the others `level`. Flooding searches by
    // `objectName`, the rest by `keyWord`. Both keys come after `...filter`, so a filter can't
    // replace them.
    const lids = fromType === WELL_LIDS
    return httpPost<Page<RoadPoint>>(lids ? 'RoadPointWellLidController/getRoadPointWellLidPage' : 'road/point', {
      areaid, pageSize, pageNo, ...filter,
      [lids ? 'areaLevel' : 'level']: level,
      [fromType === FLOODING ? 'objectName' : 'keyWord']: keyword,
    })
  },
  addRoadPointWellLid: (lid: SentPoint) => httpPost('RoadPointWellLidController/addRoadPointWellLid', lid),
  updRoadPointWellLid: (lid: SentPoint) => httpPost('RoadPointWellLidController/updRoadPointWellLid', lid),
  addRoadPoint: (point: SentPoint) => httpPost('road/point/add', point),
  updateRoadPoint: (point: SentPoint) => httpPost('road/point/update', point),
  getRoadPathList: (areaid: Id, level: Id) => httpPost<ListedRoute[] | null>('road/path/getRoadPathList', { areaid, level, keyWord: '' }),
}
