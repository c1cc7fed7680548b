import { formatLngLatWithUnits } from '@/core/map/MapUtils'
import { recordPile } from '@/core/piles/PileUtil'
import type { StructureArchiveRecord } from '@/core/structures/records'
import { sameCode } from '@/core/text/codes'

type Value = StructureArchiveRecord[string]

export interface FactRow { title: string; value: Value; color?: string }
/** A row of an archive: its title, its field, and how that is written where not as it stands. */
export type Fact = [title: string, field: string, write?: (value: Value) => string]

export const asPile = recordPile
export const asPoint = (value: Value) => formatLngLatWithUnits(String(value ?? ''))
/** "是" for this code, "否" for another, nothing for none. */
export const yesFor = (code: number) => (value: Value) => (value ?? '') === '' ? '' : sameCode(value, code) ? '是' : '否'

export const factRows = (facts: Fact[], record: StructureArchiveRecord): FactRow[] =>
  facts.map(([title, field, write]) => ({ title, value: write ? write(record[field]) : record[field] }))

/** Rows that tunnels and culverts have in common: who built it, and how its parts were assessed. */
export const builderFacts: Fact[] = [
  ['建设单位名称', 'buildUnitName'], ['设计单位名称', 'designUnitName'], ['施工单位名称', 'cstrucUnitName'],
  ['监理单位名称', 'superviUnitName'], ['监管单位名称', 'regulator'],
]
export const historyFacts: Fact[] = [
  ['当前病害部位', 'diseaseSite'], ['主要病害描述', 'diseaseDesc'], ['改建年度', 'rebuild'], ['改造完工日期', 'rebuCompDate'],
  ['新建年度', 'newlyBuilt'], ['总造价(万元)', 'totalCost'],
]
export const assessmentFacts: Fact[] = [
  ['土建结构评定等级(数字)', 'cseStatus1'], ['土建结构评定等级(文字)', 'cseStatus2'], ['土建结构评定日期', 'cseData'], ['土建结构评定单位', 'cseUnit'],
  ['机电设施评定等级', 'mefeStatus'], ['机电设施评定日期', 'mefeData'], ['机电设施评定单位', 'mefeUnit'],
  ['其他工程设施评定等级', 'oefaStatus'], ['其他工程设施评定日期', 'oefaData'], ['其他工程设施评定单位', 'oefaUnit'],
]
export const reportFacts: Fact[] = [['是否报部', 'isReport'], ['审核说明', 'auditState'], ['报部备注', 'reportRemark']]
