/** Missing or the empty text; 0 and false are values. */
export const isBlank = (value: unknown): value is null | undefined | '' => value === null || value === undefined || value === ''

/** What a page shows for a value: 0 is a value, nothing else that is empty is. */
export const valueOrPlaceholder = <T>(value: T, placeholder = '-', usePlaceholder = true) =>
  value || value === 0 ? value : usePlaceholder ? placeholder : ''

/** The letter of an avatar. */
export const firstCharOrNone = (text?: string | null) => [...text ?? ''][0] ?? '无'

export function getValueByKey(key: string, record: Record<string, any> | null | undefined, fallback: any = null) {
  if (!record) return fallback
  return Object.hasOwn(record, key) ? record[key] : null
}
