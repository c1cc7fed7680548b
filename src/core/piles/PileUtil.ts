// Piles mark a place along a route: as kilometres with the metres as decimals (12.345), or as text (K12+345).

export type Part = number | string | null | undefined

/** Metres of a decimal number of kilometres. The text is multiplied, not the binary number: 1.001 km is 1001 m, and not a little less. */
const inMetres = (km: Part) => Number(`${km || 0}e3`)

/** Whole metres from the route's origin. */
function parsePileMetres(text: string) {
  const pile = text.replace('k', '').replace('K', '').replace(/\s/g, '')
  const [km, metres = ''] = pile.includes('.') ? [pile] : pile.split('+')
  return Math.trunc(inMetres(km) + Number(metres.slice(0, 3)))
}

/** The pile text of a text (K12+345, 12.345). A number comes back as its plain text: see `recordPile`. */
export function pileFormat(value: unknown): string {
  if (!value || typeof value !== 'string') return value ? String(value) : ''
  const metres = parsePileMetres(value)
  if (Number.isNaN(metres)) return value
  const rest = metres % 1000
  return `K${Math.trunc(metres / 1000)}${rest ? `+${rest}` : ''}`
}

/** The pile text of a server's field, which may be the number 12.3 as well as its text; 0 as a number is no pile. */
export const recordPile = (value: unknown) => pileFormat(value && String(value))

/** Kilometres, with the metres as decimals; 0 where there is no pile. */
export const pileNumberByKmString = (text: Part) => parsePileMetres(String(text ?? '')) / 1000

/** Kilometres and, if there are any, metres as the texts of two input boxes. */
export const getPileNumbers = (value: unknown): string[] | null => pileFormat(value).match(/\d+/g)

/** The two input boxes of a number of kilometres: 12.045 → 12 and 45, 12 → 12 and nothing. */
export function splitPile(value: Part): [km: string, metres: string] {
  const [km = '', metres = ''] = getPileNumbers(String(value ?? '')) ?? []
  return [km, metres]
}

export function pileNumberByKmAndMetres(km: Part, metres: Part) {
  if (!km && !metres) return undefined
  return Math.round(inMetres(km) + Number(metres || 0)) / 1000
}
