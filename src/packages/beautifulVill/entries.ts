import type { Option } from '@/components/fields/options'
import { recordPile } from '@/core/piles/PileUtil'
import type { RoadPath } from '@/core/roads/RoadAPI'
import { numberIn } from '@/core/text/codes'
import { parseDateTime } from '@/core/text/TimeUtil'
import { pileBoxes } from '@/domain/roads/useRoadPlace'
import type { CountrysideDraft, CountrysideProgress, CountrysideRecord } from './BeautifulVillApi'
import { dataTypeOf } from './BeautifulVillUtil'

type Figure = number | string | null | undefined
interface Pile { km: string; metres: string }

/** What stands in the record form. */
export interface RecordEntries {
  rdPathName: string
  rdPathCode: string
  start: Pile
  end: Pile
  periodYear: string
  constructionScale: string
  completedScale: string
  level?: Option | null
}

const textOf = (value: Figure) => String(value ?? '')
const unless = (given: unknown, failure: string) => given ? undefined : failure
const isNumber = (text: string) => numberIn(text) !== undefined

export const withUnit = (value: Figure, unit: string) => textOf(value) ? `${value}${unit}` : '-'

/** Read as text, so that the very start of a route is a pile too. */
export const pileText = (pile: Figure) => recordPile(textOf(pile))
const boxesOf = (pile: Figure, otherwise: Pile = { km: '', metres: '' }) => pileBoxes(pileText(pile)) ?? otherwise
/** The metres are decimals of a kilometre: 12 and 50 are "12.050". */
const storedPile = ({ km, metres }: Pile) => `${km || 0}.${metres.padStart(3, '0')}`

export const entriesOf = (record: Partial<CountrysideRecord> = { dataType: 3 }): RecordEntries => ({
  rdPathName: textOf(record.rdPathName),
  rdPathCode: textOf(record.rdPathCode),
  start: boxesOf(record.startPile),
  end: boxesOf(record.endPile),
  periodYear: textOf(record.periodYear).slice(0, 4),
  constructionScale: textOf(record.constructionScale),
  completedScale: textOf(record.completedScale),
  level: dataTypeOf(record.dataType),
})

/** The entries once a route is chosen: its piles fill the boxes, where it has any. */
export const withRoute = (entries: RecordEntries, route: Partial<RoadPath>): RecordEntries => ({
  ...entries,
  rdPathName: textOf(route.name),
  rdPathCode: textOf(route.code),
  start: boxesOf(route.startPile, entries.start),
  end: boxesOf(route.endPile, entries.end),
})

export const recordFailures = (entries: RecordEntries) => ({
  route: unless(entries.rdPathName, '请选择路线'),
  year: unless(Number(entries.periodYear), '请选择周期'),
  constructionScale: unless(isNumber(entries.constructionScale), '请输入建设规模'),
  completedScale: unless(isNumber(entries.completedScale), '请输入已完成规模'),
  level: unless(entries.level, '请选择国家示范县'),
})

export const draftOf = (entries: RecordEntries, edited?: CountrysideRecord): CountrysideDraft => ({
  id: edited?.id ?? null,
  rdPathName: entries.rdPathName,
  rdPathCode: entries.rdPathCode,
  areaName: edited?.areaName ?? null,
  areaid: edited?.areaid ?? null,
  startPile: storedPile(entries.start),
  endPile: storedPile(entries.end),
  periodYear: entries.periodYear,
  constructionScale: Number(entries.constructionScale),
  completedScale: Number(entries.completedScale),
  dataType: entries.level?.value,
})

/** What stands in the progress form. */
export interface ProgressEntries { progressMonth: string; smileage: string; remark: string }

/** The months that a record's progress may be reported for; any, where it has no year. */
export const monthLimits = (periodYear: Figure) => ({
  min: parseDateTime(`${periodYear}-01-01`) || undefined,
  max: parseDateTime(`${periodYear}-12-31`) || undefined,
})

/** The record may have been moved to another year since its last report: that month is not offered again. */
export function progressEntriesOf({ progressMonth, smileage, remark }: Partial<CountrysideProgress> = {}, periodYear?: Figure): ProgressEntries {
  const month = textOf(progressMonth).slice(0, 7)
  return { progressMonth: month.startsWith(textOf(periodYear)) ? month : '', smileage: textOf(smileage), remark: textOf(remark) }
}

export const progressFailures = ({ progressMonth, smileage }: ProgressEntries) => ({
  month: unless(progressMonth, '请选择填报进度月份'),
  smileage: unless(isNumber(smileage), '请输入截止目前为止总建设规模'),
})
