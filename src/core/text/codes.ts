/** The number that a backend field holds, also as text; nothing for a missing, blank or other text. */
export function numberIn(value: unknown) {
  if (value === null || value === undefined || String(value).trim() === '') return
  const number = Number(value)
  return Number.isNaN(number) ? undefined : number
}

/** Codes and roles come as numbers or as their texts; a missing one equals none. */
export const sameCode = (a: unknown, b: unknown) => numberIn(a) !== undefined && numberIn(a) === numberIn(b)

/** A figure to count with: 0 for whatever is no number. */
export const numberOrZero = (value: unknown) => Number(value) || 0

/** The entries of a list of ids or codes, or of its text ("3, 7,"); trimmed, and without the empty ones. */
export const commaList = (list: unknown) => String(list ?? '').split(',').map(entry => entry.trim()).filter(Boolean)
