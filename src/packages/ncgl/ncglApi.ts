import { httpGet, httpPost } from '@/core/request'

export type Uid = number | string
type Text = string | null

/** The daily patrol record of a rural road, form 102. Null is what nobody has typed; the empty text was cleared. */
export interface Ncgl102Record {
  patrolPerson: Text
  maintainPerson: Text
  startTime: Text
  endTime: Text
  weather: Text
  /** The patrolled line with its piles. */
  pile: Text
  patrolCondition: Text
  checkCondition: Text
  turnMatter: Text
  userName: Text
  superintendent: Text
  remark: Text

  id: Uid | null
  maintainUnit: Text
  fillTime: Text
  status: number | string | null
  areaid: Uid | null
  areaName: Text
  userId: Uid | null
  creatTime: Text
}

export const ncglApi = {
  findNcgl102ById: (query: { id: Uid }) => httpGet<Ncgl102Record | null>('road-interior-template/ncgl/102/findById', query),
  /** A record without an `id` is added. `data`: its uid. */
  insertUpdateNcgl102: (record: Ncgl102Record) => httpPost<Uid>('road-interior-template/ncgl/102/insertUpdate', record),
}
