import { getUserInfo } from '@/core/user'

/** The values of a form. Beside its texts, its area is `paramAreaid` and `areaName`, and its place has a `mapAxis`. */
export type Draft<Key extends string = never> = Record<Key | 'areaName', string> & { paramAreaid?: number; mapAxis?: string }

export interface Field<Key extends string> {
  kind: 'text' | 'count' | 'long' | 'choice' | 'date' | 'datetime' | 'area' | 'place' | 'fixed'
  key: Key | 'areaName'
  label: string
  /** The form can't be sent while the row is shown and empty. */
  require?: boolean
  placeholder?: string
  options?: string[]
  maxlength?: number
  shown?: (draft: Draft<Key>) => boolean
  /** A picked area is shown with the areas above it. */
  tellsPath?: boolean
  /** A button in the row takes over the value of another. */
  copy?: { from: Key; label: string }
}

type Rest<Key extends string> = Partial<Omit<Field<Key>, 'kind' | 'key' | 'label'>>

/** Makes the rows of a form with these keys. */
export function fieldsOf<Key extends string>() {
  const of = (kind: Field<Key>['kind'], asking?: string) => (key: Key, label: string, rest?: Rest<Key>): Field<Key> =>
    ({ kind, key, label, placeholder: asking && asking + label, ...rest })
  return {
    text: of('text', '请输入'),
    count: of('count'),
    long: of('long', '请填写'),
    date: of('date', '请选择'),
    datetime: of('datetime', '请选择'),
    place: of('place'),
    choice: (key: Key, label: string, options: string[], rest?: Rest<Key>) => of('choice')(key, label, { options, ...rest }),
    area: { kind: 'area', key: 'areaName', label: '所属地', require: true } satisfies Field<Key>,
    /** A row that only tells something. */
    fixed: (label: string, placeholder: string): Field<Key> => ({ kind: 'fixed', key: 'areaName', label, placeholder }),
  }
}

export const required = { require: true }
export const YES_OR_NO = ['否', '是']
export const RISKS = ['低', '中', '高']
export const IRREGULARITIES = ['未年检', '未保险', '非法改装', '其它']

export const shownFields = <Key extends string>(fields: Field<Key>[], draft: Draft<Key>) => fields.filter(field => field.shown?.(draft) ?? true)
export const isFilled = <Key extends string>(fields: Field<Key>[], draft: Draft<Key>) =>
  shownFields(fields, draft).every(field => !field.require || !!draft[field.key])

type Values<Key extends string> = Partial<Record<Key | 'areaName', string | number | null>> & { paramAreaid?: number }

/** A value for every row: that of the record, else an empty one. */
export function draftOf<Key extends string>(fields: Field<Key>[], record: Values<NoInfer<Key>>) {
  const values = Object.fromEntries(fields.map(({ key }) => [key, record[key] ?? '']))
  return { ...values, paramAreaid: record.paramAreaid } as Draft<Key>
}

export function ownArea() {
  const { areaid, areaName } = getUserInfo()
  return { paramAreaid: Number(areaid), areaName }
}

/** What is sent of a draft: the server names the area by itself. */
export const sentOf = <Given extends Draft>({ areaName, ...sent }: Given) => sent
