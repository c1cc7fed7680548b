/*
 * Binds the requests for tricycles, minibuses, vehicle checks and survey totals to their paths,
 * and gives each the types of its query and answer. Entries made by `posting` and `getting` hold
 * no logic of their own: a caller passes one query object, and path, method and types are settled
 * here. The answer types allow null in many places, so callers have to deal with an empty answer
 * themselves.
 */
import { httpGet, type Page } from '@/core/request'
import type { MinibusRecord, Sent, TricycleRecord, VehicleCheckRecord } from './records'
import { BASE, getting, posting, type AreaPageQuery, type Counts, type Ids } from './requests'

/** Spelled so by the two counts of the registers, and by no other vehicle request. */
interface CountQuery { paramAraid: number }
/**
 * One query shape for the three survey totals; the period may be left out at either end.
 */
export interface TotalsQuery { paramAreaid: number; startTime?: string; endTime?: string }

/**
 * The counts that a total and its area lines have in common, so both can be read with the same
 * keys.
 */
export type TotalKey = 'ymp01' | 'ymp02' | 'dmp01' | 'dmp02' | 'dmp' | 'ycs' | 'dtj'
export interface AreaTotals extends Counts<TotalKey> { areaName?: string | null }
/**
 * The sums stand at the top level and the areas behind them in `list`, which may be missing or
 * null.
 */
export interface Totals extends Counts<TotalKey> { list?: AreaTotals[] | null }

/**
 * Lookups by `carNo` answer a list or null, not one record, so a caller has to choose an entry.
 * Scrapping takes a single `id` by `getting`, whereas the deletes take `Ids` by `posting`.
 */
export const VehicleApi = {
  getTricyclePage: posting<AreaPageQuery, Page<TricycleRecord>>('tricycle/getPage'),
  addTricycle: posting<Sent<TricycleRecord>>('tricycle/add'),
  updateTricycle: posting<Sent<TricycleRecord>>('tricycle/update'),
  deleteTricycle: posting<Ids>('tricycle/delete'),
  scrapTricycle: getting<{ id: number }>('tricycle/toScrap'),
  getTricycleByCode: getting<{ carNo: string }, TricycleRecord[] | null>('tricycle/getDetailByCode'),
  getTricycleCounts: getting<CountQuery, Counts<'dmpTotal' | 'dsyTotal' | 'ympTotal'>>('tricycle/getTotal'),
  getTricycleQRCode: posting<{ areaid?: number; id?: number }, { imgBase64?: string | null } | null>('tricycle/getQRCodeAndMesg'),
  // Takes a bare string instead of a query object, so it is written out with `httpGet` and has to
  // put `BASE` before the path itself.
  getTricycleByQRCodeId: (qrcodeId: string) => httpGet<TricycleRecord | null>(`${BASE}tricycle/qrcodeId`, { qrcodeId }),

  getMinibusPage: posting<AreaPageQuery, Page<MinibusRecord>>('minibus/getPage'),
  addMinibus: posting<Sent<MinibusRecord>>('minibus/add'),
  updateMinibus: posting<Sent<MinibusRecord>>('minibus/update'),
  deleteMinibus: posting<Ids>('minibus/delete'),
  scrapMinibus: getting<{ id: number }>('minibus/toScrap'),
  getMinibusByCode: getting<{ carNo: string }, MinibusRecord[] | null>('minibus/getDetailByCode'),
  getMinibusCounts: getting<CountQuery, Counts<'xcmpTotal' | 'dhmpTotal' | 'dmpTotal'>>('minibus/getTotal'),

  addVehicleCheck: posting<Sent<VehicleCheckRecord>>('inspect/add'),
  updateVehicleCheck: posting<Sent<VehicleCheckRecord>>('inspect/update'),
  getVehicleCheckPage: posting<AreaPageQuery, Page<VehicleCheckRecord>>('inspect/getPage'),
  deleteVehicleCheck: posting<Ids>('inspect/delete'),
  getVehicleCheckCounts: getting<{ paramAreaid: number }, Counts<'inLibrary' | 'noLibrary'>>('inspect/getTotal'),

  getTricycleSurveyTotals: posting<TotalsQuery, Totals | null>('total/getTricycleTotal'),
  getMinibusSurveyTotals: posting<TotalsQuery, Totals | null>('total/getMinibusTotal'),
  getSalesTotals: posting<TotalsQuery, Totals | null>('total/getsalesTotal'),
}
