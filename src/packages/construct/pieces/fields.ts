import { reactive } from 'vue'
import type { AssembleAddDescriptor, AssembleAddModel, AssembleDetailDescriptor, DateRow, OptionRow, TextRow } from '@/components/assemble/types'
import { TIME_FORMAT } from '@/core/text/TimeUtil'
import type { Amount, Fields } from '../records'

interface Extras {
  /** The field whose value the row shows, where that isn't the one that it sends. */
  from: string
  /** Of a row that the record leaves empty. */
  preset: string
  /** A 是/否 row that is stored as 1 or 2. */
  isFlag: boolean
  /** The key of the 是/否 row that brings this one into the form. */
  shownBy: string
  /** What the detail page says otherwise; false: it leaves the row out. */
  detail: false | { label?: string; from?: string; unit?: string }
  /** What follows a new value, and the leaving of the field; `FormPane` calls them. */
  changed(): void
  left(): void
  /** Whether a tap opens the picker of a row with `isConfirm`. */
  mayOpen(): boolean
}
/** One line of the table from which a form and its detail page are made: a row of the form, still without its value. */
export type Field = AssembleAddDescriptor<Extras>
export type OptionField = Field & OptionRow
type More = Partial<Omit<TextRow, 'type'> & Extras>

export const heading = (label: string, detail?: Extras['detail']): Field => ({ type: 8, label, detail })
export const text = (label: string, key?: string, more?: More): Field => ({ type: 2, label, key, ...more })
export const longText = (label: string, key: string, len: number, placeholder?: string): Field => ({ type: 3, label, key, len, placeholder })
export const figure = (label: string, key: string, unit: string, more?: More) => text(label, key, { textType: 'digit', unit, ...more })
export const amount = (label: string, key: string, more?: More) => figure(label, key, '万元', more)
export const flag = (label: string, key: string): Field => ({ type: 6, label, key, isFlag: true })
export const documents = (label: string, key: string, key2: string): Field => ({ type: 12, label, key, key2, from: key2 })
export const photos = (label: string, key: string, key2?: string): Field => ({ type: 14, label, key, key2, from: key2 })
export const date = (label: string, key: string, more?: Partial<DateRow>): Field => ({ type: 1, label, key, format: 'YYYY-MM-DD', ...more })
export const moment = (label: string, key: string) => date(label, key, { format: TIME_FORMAT })
export const year = (label: string, key: string) => date(label, key, { datetype: 'year', format: 'YYYY' })
export const choice = (label: string, key: string, options: unknown[], more?: Partial<OptionRow & Extras>): Field => ({ type: 10, label, key, options, ...more })
/** The place of a text among the options, from 1; null when it is none of them. */
export const codeOf = (options: string[], chosen: unknown) => options.indexOf(chosen as string) + 1 || null
export const textOfCode = (options: string[], code: unknown): string | undefined => options[Number(code) - 1]
/** Shown as its text, sent as its code. */
export const codedChoice = (label: string, key: string, options: string[]) =>
  choice(label, key, options, { keyFun: ({ value }) => ({ [key]: codeOf(options, value) }) })
export const gap: Field = { type: 0 }
/** Sends both name and id. */
export const namedArea: Field = { type: 4, label: '行政区划', key: 'areaName', require: true }
/** The server finds the name by itself. */
export const area: Field = { type: 4, label: '行政区划', from: 'areaName', require: true, keyFun: ({ areaid }) => ({ areaid }) }

export const workedOut = { disabled: true, placeholder: '自动计算' }
export const required = (field: Field): Field => ({ ...field, require: true })
/** Names the field in its placeholder. */
export const prompted = (field: Field): Field => ({ ...field, placeholder: (field.type === 10 || field.type === 1 ? '请选择' : '请输入') + field.label })
export const axisHint = '请输入路线经纬度（经纬度使用“,”隔开，多个经纬度使用“;”隔开）'

function storedValue({ key, from = key, isFlag }: Pick<Field, 'key' | 'from' | 'isFlag'>, record: object) {
  const stored = from ? (record as Fields)[from] as Amount | undefined : undefined
  if (isFlag) return Number(stored) === 1 ? '是' : '否'
  return typeof stored === 'number' ? String(stored) : stored
}

/** The live rows of a form, filled from a record. */
export function formRows(fields: Field[], record: object = {}) {
  const rows = reactive(fields.map((field) => {
    const stored = storedValue(field, record)
    return {
      ...field,
      value: stored || (field.preset ?? stored),
      ...field.type === 4 && { areaid: (record as Fields).areaid },
      ...field.isFlag && { keyFun: ({ value }: Field) => ({ [field.key!]: value === '是' ? 1 : 2 }) },
    }
  })) as Field[]
  for (const row of rows.filter(({ shownBy }) => shownBy)) {
    const follow = () => { row.show = valueOf(rows, row.shownBy!) === '是' }
    follow()
    whenChanged(rows, [row.shownBy!], follow)
  }
  return rows
}

/** Those of a form that edits a record, or that adds one and sends what stays untouched as empty. */
export const rowsFor = (fields: Field[], item?: object | null) => item ? formRows(fields, item) : formRows(fields.map(field => ({ preset: '', ...field })))

/** Lets the kit's own form run what the rows have to do. */
export const fieldHooks: Pick<AssembleAddModel, 'valueWatchFun' | 'valueBlurFun' | 'optionConfirmFun'> = {
  valueWatchFun: (row: Field) => row.changed?.(),
  valueBlurFun: (row: Field) => row.left?.(),
  optionConfirmFun: (row: OptionField) => { row.isContinue = row.mayOpen?.() },
}

export const rowOf = (rows: Field[], key: string) => rows.find(row => row.key === key)!
export const optionRowOf = (rows: Field[], key: string) => rowOf(rows, key) as OptionField
export const valueOf = (rows: Field[], key: string) => rowOf(rows, key).value as Amount | undefined

export function whenChanged(rows: Field[], keys: string[], changed: () => void) {
  for (const key of keys) Object.assign(rowOf(rows, key), { isWatch: true, changed })
}
export function whenLeft(rows: Field[], key: string, left: () => void) {
  Object.assign(rowOf(rows, key), { isBlur: true, left })
}

/** Works rows out anew whenever one of the operands changes; what was stored stays until then. */
export function workOut(rows: Field[], operands: string[], results: Record<string, (...amounts: (Amount | undefined)[]) => string>) {
  whenChanged(rows, operands, () => {
    for (const [key, rule] of Object.entries(results)) rowOf(rows, key).value = rule(...operands.map(operand => valueOf(rows, operand)))
  })
}

/** The number that a text begins with; 0 when it begins with no digit. */
export const leadingCount = (typed: unknown) => Number(/^\d+/.exec(String(typed ?? '').trim())?.[0] ?? 0)

/** Headings, long texts, photos and documents keep their kind; all else is a value beside its label. */
const detailTypes: Record<number, 0 | 1 | 4 | 5 | 6> = { 0: 0, 3: 6, 8: 1, 12: 5, 14: 4 }

/** The same table, to be read. */
export const detailRows = (fields: Field[], record: object) => fields.filter(({ detail }) => detail !== false).map((field) => {
  const shown = { unit: field.type === 2 ? field.unit : undefined, ...field, ...field.detail }
  return { type: detailTypes[field.type] ?? 2, label: shown.label, value: storedValue(shown, record), unit: shown.unit } as AssembleDetailDescriptor
})
