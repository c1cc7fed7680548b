/*
 * Maps an `ensureType` to the endpoints, the name key and the form fields of its records. `kindOf`
 * picks one of three objects of the same shape, so a caller can list, add, update, remove and name
 * a record without knowing its kind. The fields are bound to numbered keys whose meaning shifts
 * from kind to kind.
 */
import { constructApi as api } from '../../constructApi'
import { date, heading, longText, namedArea, photos, prompted, text, year } from '../../pieces/fields'
import type { Handed } from '../../pieces/useRecordForm'
import type { EnsureRecord } from '../../siteRecords'

export const ensureForm = '/packages/construct/pages/ensure/ensureAdd'
export interface HandedEnsure extends Handed<EnsureRecord> { ensureType?: string; title?: string }

const code = (number: number) => `code${number}`
/** What leader supervision and titled records share, in the fields from `first` on. */
const ledProject = (first: number) => [
  text('项目名称', code(first)),
  text('牵头人', code(first + 1)),
  longText('说明备注', code(first + 2), 1000),
  date('时间', code(first + 3)),
  photos('图片', 'picList', code(first + 4)),
]
/**
 * The position of a source decides its codes: the first takes `code4` and `code5`, the sixth
 * `code14` and `code15`. Inserting or reordering sources would bind the later ones to other stored
 * fields.
 */
const sources = ['部级补助', '省级补助', '市级补助', '专项债', '一般债', '银行贷款'].flatMap((source, i) => [
  heading(source),
  prompted(text('争取资金额度', code(4 + 2 * i), { unit: '亿元' })),
  date('到位时间', code(5 + 2 * i)),
])

const lead = {
  page: api.getEnsureLeadPage, add: api.addEnsureLead, update: api.updateEnsureLead, remove: api.deleteEnsureLead,
  nameKey: 'code2' as const,
  fields: [namedArea, ...ledProject(2)],
}
const funding = {
  page: api.getEnsureFundPage, add: api.addEnsureFund, update: api.updateEnsureFund, remove: api.deleteEnsureFund,
  nameKey: 'code2' as const,
  fields: [namedArea, text('项目名称', 'code2'), year('年份', 'code3'), ...sources],
}
/**
 * The title occupies `code2`, so the shared fields start at `code3` and the photo paths end up in
 * `code7`.
 */
const titled = {
  page: api.getEnsureTitledPage, add: api.addEnsureTitled, update: api.updateEnsureTitled, remove: api.deleteEnsureTitled,
  nameKey: 'code3' as const,
  fields: [namedArea, text('标题', 'code2'), ...ledProject(3)],
}

/** Whatever is neither "2" nor "3" is leader supervision. */
export const kindOf = (ensureType?: string) => ensureType === '2' ? funding : ensureType === '3' ? titled : lead
