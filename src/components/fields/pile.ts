/** The kilometres and metres of a stake number: 12.045 → 12 and 45, 12 → 12 and nothing. */
export function splitPile(value: number | string | null | undefined): [km: string, metres: string] {
  const [km = '', decimals] = String(value ?? '').split('.')
  return [km, decimals ? String(Number(decimals.padEnd(3, '0').slice(0, 3))) : '']
}

/** 12 and 045 → 12.045. Both are whole numbers, so nothing is lost on the way. */
export const joinPile = (km: string, metres: string) => km || metres ? (Number(km) * 1000 + Number(metres)) / 1000 : undefined
