/*
 * Turns the server paths for sales, persons and hidden dangers into functions that take only their
 * parameters. Additions, updates, page queries and deletions go through `posting`, which sends a
 * copy of its argument, while the totals are fetched by `counting` with the area written into the
 * address.
 */
import { httpGet, type Page } from '@/core/request'
import type { HiddenDangerRecord, PersonRecord, SaleRecord, Sent } from './records'
import { BASE, posting, type AreaPageQuery, type Counts, type Ids } from './requests'

/**
 * `counting('sales/getTotal', 'paramAreaid')(5)` asks for
 * `road-pool/da/sales/getTotal?paramAreaid=5`, with an empty object as the call's own parameters.
 * `Key` exists for the compiler only. Since a count may be absent, null or a string, callers have
 * to convert it before they reckon with it.
 */
const counting = <Key extends string>(path: string, areaKey: string) => (areaid: number) =>
  httpGet<Counts<Key>>(`${BASE}${path}?${areaKey}=${encodeURIComponent(areaid)}`, {})

export const roadSafetyAPI = {
  addSaleRecord: posting<Sent<SaleRecord>>('sales/add'),
  updateSaleRecord: posting<Sent<SaleRecord>>('sales/update'),
  getSalePage: posting<AreaPageQuery, Page<SaleRecord>>('sales/getPage'),
  deleteSaleRecords: posting<Ids>('sales/delete'),
  getSaleTotal: counting<'sales' | 'unSales'>('sales/getTotal', 'paramAreaid'),

  addPersonRecord: posting<Sent<PersonRecord>>('user/add'),
  updatePersonRecord: posting<Sent<PersonRecord>>('user/update'),
  getPersonPage: posting<AreaPageQuery, Page<PersonRecord>>('user/getPage'),
  deletePersonRecords: posting<Ids>('user/delete'),
  // The server spells this one key so.
  getPersonTotal: counting<'ympTotal' | 'dhmpTotal'>('user/getTotal', 'paramAraid'),

  addHiddenDanger: posting<Sent<HiddenDangerRecord>>('hidden/add'),
  updateHiddenDanger: posting<Sent<HiddenDangerRecord>>('hidden/update'),
  getHiddenDangerPage: posting<AreaPageQuery, Page<HiddenDangerRecord>>('hidden/getPage'),
  deleteHiddenDangers: posting<Ids>('hidden/delete'),
  getHiddenDangerTotal: counting<'handle' | 'unHandle'>('hidden/getTotal', 'paramAreaid'),
  handleHiddenDanger: posting<Sent<HiddenDangerRecord>>('hidden/toHandle'),
}
