// The piles of the road-chief office's photo and ranking pages. Numbers are metres here, unlike in PileUtil.

const EQUATOR_KM = 6378.137
type Place = [lng: number, lat: number]

/** Kilometres, to 10 m. */
function distance([lng1, lat1]: Place, [lng2, lat2]: Place) {
  const radians = Math.PI / 180
  const half = (a: number, b: number) => Math.sin((a - b) * radians / 2) ** 2
  const km = 2 * Math.asin(Math.sqrt(half(lat1, lat2) + Math.cos(lat1 * radians) * Math.cos(lat2 * radians) * half(lng1, lng2))) * EQUATOR_KM
  return Number((Math.round(km * 1e4) / 1e4).toFixed(2))
}

/** The pile (kilometres) of the line's point nearest to the place; nothing without a line. */
export function getPileAtPoint(
  mapAxis: string | null | undefined, lng: number, lat: number, startAxis: string | null | undefined, endAxis: string | null | undefined,
  startPile: number | string, endPile: number | string,
) {
  if (!mapAxis) return undefined
  const texts = mapAxis.split(';').filter(Boolean)
  if (texts[0] !== startAxis || texts.at(-1) !== endAxis) texts.reverse()
  const points = texts.map(text => text.split(',').map(Number) as Place)
  const distances = points.map(point => distance(point, [lng, lat]))
  const nearest = distances.indexOf(Math.min(...distances))
  const sign = Number(startPile) < Number(endPile) ? 1 : -1
  return points.slice(1, nearest + 1).reduce((pile, point, i) => pile + sign * distance(points[i], point), Number(startPile))
}

function ofMetres(value: number) {
  const [km, metres] = [Math.floor(value / 1000), value % 1000]
  return km || metres ? `K${km}+${Math.trunc(metres)}` : 'K0'
}

/** The pile text of metres or of a text; nothing for a text of no known form. */
export function normalizePileText(value: unknown): string | null | undefined {
  if (value == null) return value as null | undefined
  if (typeof value === 'number') return ofMetres(value)
  if (typeof value !== 'string') return undefined
  if (/^\d+$/.test(value)) return ofMetres(Number(value))
  const named = /k/i.test(value)
  if (named && /\d\.\d/.test(value)) return value.replace('.', '+').toUpperCase()
  const [, km, decimals] = /^(\d+)\.(\d+)/.exec(value) ?? []
  if (km) return ofMetres(Number(km) * 1000 + Number(decimals.slice(0, 3).padEnd(3, '0')))
  return named ? value.toUpperCase() : undefined
}
