/** The number that a backend field holds, also as text; nothing for a missing, blank or other text. */
export function numberIn(value: unknown) {
  if (value === null || value === undefined || String(value).trim() === '') return
  const number = Number(value)
  return Number.isNaN(number) ? undefined : number
}

/** Codes and roles come as numbers or as their texts; a missing one equals none. */
export const sameCode = (a: unknown, b: unknown) => numberIn(a) !== undefined && numberIn(a) === numberIn(b)
