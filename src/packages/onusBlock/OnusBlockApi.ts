import type { AreaId } from '@/core/areas'
import { httpPost, type Page } from '@/core/request'
import type { AreaBlockCount, BlockId, OnusBlockRecord } from '@/domain/blocks/records'
import { settings } from '@/settings'
import type { AreaPersonCount, BlockObjectRow, DutyRanking, ObjectKind, PatrolProfileTotals, RosterPerson } from './records'

/** The three statistics answer with a row for each area below the asked one, and with its own as "合计". */
export const OnusBlockApi = {
  getStaticGridList: (paramAreaid: AreaId, staticRange: number) =>
    httpPost<AreaBlockCount[] | null>('road-way/static/getStaticGridList', { paramAreaid, isExcel: 2, staticRange }),
  getUserDictList: (paramAreaid: AreaId) => httpPost<AreaPersonCount[] | null>('road-way/static/getUserDictList', { paramAreaid, isExcel: 2 }),
  getStaticPatrolList: (paramAreaid: AreaId) => httpPost<PatrolProfileTotals[] | null>('road-way/static/getStaticPatrolList', { paramAreaid, isExcel: 2 }),

  /** The managers by mileage (1), bridges (2), tunnels (3) or slopes (5). */
  getStaticDuty: (paramAreaid: AreaId, sortType: 1 | 2 | 3 | 5) =>
    httpPost<DutyRanking[] | null>('road-way/intell/oneMap/getStaticDuty', { paramAreaid, sortType, noMessage: true }),

  getIntellGridList: (paramAreaid: AreaId, pageNo: number, pageSize: number, keyWord: string) =>
    httpPost<Page<OnusBlockRecord>>('road-way/intell/getIntellGridList', { paramAreaid, pageNo, pageSize, assignType: '', keyWord }),

  /** One kind of a block's objects. `roadType` is the letter of a route grade, or empty for all. */
  getAssignRoadPage: (areaid: AreaId, pageNo: number, pageSize: number, keyWord: string, type: ObjectKind, roadType: string, gridId?: BlockId) =>
    httpPost<Page<BlockObjectRow>>('road-inspect/road/assign/getRoadPage', {
      areaid, paramAreaid: areaid, pageNo, pageSize, assignType: 2, keyWord, type, roadType, gridId, isNomaint: 2, isAssign: '', assignState: '', level: 2, upUserId: true,
    }),

  /** The persons of one kind. The address book asks the same path for another system's roster. */
  getDutyRoster: (paramAreaid: AreaId, pageNo: number, pageSize: number, keyWord: string, dictId: number) =>
    httpPost<Page<RosterPerson> | null>('road-way/intell/getIntellRoster', {
      pageNo, pageSize, enabled: 1, paramAreaid, keyWord, intellDictIdList: [dictId], systemId: 3, bizSystemCode: settings.bizSystemCode,
    }),
}
