import Decimal from 'decimal.js'

// Piles mark a place along a route: as kilometres with the metres as decimals (12.345), or as text (K12+345).

function decimal(text: string | number) {
  try {
    return new Decimal(text || 0)
  } catch {
    return new Decimal(NaN)
  }
}

/** Whole metres from the route's origin. */
function parsePileMetres(text: string) {
  const pile = text.replace('k', '').replace('K', '').replace(/\s/g, '')
  if (pile.includes('.') || !pile.includes('+')) return decimal(pile).times(1000).trunc()
  const [km, metres] = pile.split('+')
  return decimal(km).times(1000).plus(decimal(metres.slice(0, 3))).trunc()
}

/** The pile text of a text (K12+345, 12.345). A number comes back as its plain text: see `recordPile`. */
export function pileFormat(value: unknown): string {
  if (!value || typeof value !== 'string') return value ? String(value) : ''
  const metres = parsePileMetres(value)
  if (metres.isNaN()) return value
  const rest = metres.mod(1000)
  return `K${metres.div(1000).trunc()}${rest.isZero() ? '' : `+${rest}`}`
}

/** The pile text of a server's field, which may be the number 12.3 as well as its text; 0 as a number is no pile. */
export const recordPile = (value: unknown) => pileFormat(value && String(value))

/** Kilometres, with the metres as decimals. */
export const pileNumberByKmString = (text: string) => parsePileMetres(text).toNumber() / 1000

/** Kilometres and, if there are any, metres as the texts of two input boxes. */
export const getPileNumbers = (value: unknown): string[] | null => pileFormat(value).match(/\d+/g)

type Part = number | string | null | undefined

export function pileNumberByKmAndMetres(km: Part, metres: Part) {
  if (!km && !metres) return undefined
  return decimal(km || 0).times(1000).plus(decimal(metres || 0)).div(1000).toDecimalPlaces(3).toNumber()
}
