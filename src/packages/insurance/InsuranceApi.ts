/*
 * Sends the requests for insurance damage records to the backend: the paged list, the type tree,
 * saving, details, deletion and the weekly report.
 */
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { DamageRecord, DamageReport, DamageRow, DamageTypeNode } from './records'

export const InsuranceApi = {
  getDamageList: (query: PageQuery) => httpPost<Page<DamageRow>>('road-pool/disaster/damage/getDamageListApp', query),
  /** The first element is the root. */
  getDamageTypeTree: () => httpGet<DamageTypeNode[] | null>('road-event/stream/eventType/getDamageEventList', {}),
  // A report with an id updates its record; one without, or with an id of 0, is added as new.
  saveDamageReport: (report: DamageReport) =>
    httpPost(report.id ? 'road-pool/disaster/damage/updateData' : 'road-pool/disaster/damage/addReport', report),
  getDamageDetail: (key: Pick<DamageRow, 'id'>) => httpGet<DamageRecord | null>('road-pool/disaster/damage/findByIdApp', key),
  // Goes out as a GET, yet it changes data.
  deleteDamage: (key: Pick<DamageRow, 'id'>) => httpGet('road-pool/disaster/damage/delete', key),
  getDamageWeekReport: (query: Record<string, unknown>) => httpPost('road-pool/disaster/damage/getWeekReport', query),
}
