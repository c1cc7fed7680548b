import type { RoadPoint, SurveyFacts } from './records'

type Facts = SurveyFacts & Pick<RoadPoint, 'name'>
type KeyOf<Value> = { [K in keyof Facts]-?: NonNullable<Facts[K]> extends Value ? K : never }[keyof Facts]

/** One fact of a survey. The form and the detail know it as a text. */
export interface SurveyField {
  key: keyof Facts
  label: string
  input: 'line' | 'text' | 'metres' | 'choice'
  options?: readonly string[]
  optional?: boolean
  /** Its text in a stored record. */
  read: (record: Facts) => string
  /** What is sent for a text. */
  write: (text: string) => Facts
}

export const line = (key: KeyOf<string>, label: string): SurveyField =>
  ({ key, label, input: 'line', read: record => record[key] ?? '', write: text => ({ [key]: text }) })

export const longText = (key: KeyOf<string>, label: string): SurveyField => ({ ...line(key, label), input: 'text' })

export const metres = (key: KeyOf<number>, label: string): SurveyField =>
  ({ key, label, input: 'metres', read: record => String(record[key] ?? ''), write: text => ({ [key]: Number(text) }) })

/** A choice that the server keeps as its text. */
export const named = (key: KeyOf<string>, label: string, options: readonly string[]): SurveyField => ({ ...line(key, label), input: 'choice', options })

/** A choice that the server keeps as its place, from 1. */
export const numbered = (key: KeyOf<number>, label: string, options: readonly string[]): SurveyField => ({
  key, label, input: 'choice', options,
  read: record => options[Number(record[key]) - 1] ?? '',
  write: text => ({ [key]: options.indexOf(text) + 1 }),
})
