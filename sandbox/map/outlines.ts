import county from '../county.json' with { type: 'json' }

type Point = number[]
export interface Outline { rings: Point[][]; centre: Point }

const shapes = county.shapes as Record<string, Point[][]>
const [east, north] = county.centre
const rounded = (point: Point) => point.map(part => Number(part.toFixed(6)))

/** The county's border runs once round its centre from the east, against the clock; the larger areas are laid around it point for point. */
const border = shapes[990123][0]
const quarter = border.length / 4
const city = border.map((_, i) => {
  const angle = i / border.length * 2 * Math.PI
  const reach = 1 + 0.09 * Math.sin(3 * angle + 1) + 0.05 * Math.sin(7 * angle) + 0.02 * Math.sin(19 * angle)
  return [east + 0.85 * reach * Math.cos(angle), north + 0.5 * reach * Math.sin(angle)]
})

/** The points of a ring from one to another, going on past its end. */
const arc = (ring: Point[], from: number, to: number) => [...ring, ...ring].slice(from, to + 1)

/** The land between two lines that run the same way. */
function between(inner: Point[], outer: Point[]): Outline {
  const half = inner.length >> 1
  return { rings: [[...outer, ...inner.toReversed()]], centre: [0, 1].map(i => (inner[half][i] + outer[half][i]) / 2) }
}

const northEdge = arc(city, quarter / 4, quarter * 7 / 4)
/** The city's northern edge, arched northwards by so many degrees. */
const arched = (degrees: number) => northEdge.map(([x, y], i) => [x, y + degrees * Math.sqrt(Math.abs(Math.sin(i / (northEdge.length - 1) * Math.PI)))])

/** The city and the province go round the lake, which gives them a second ring. */
const around: Record<number, Outline> = {
  990000: { rings: [[...arched(0.9), ...arc(city, quarter * 7 / 4 + 1, quarter * 17 / 4 - 1)], county.lake], centre: [east, north + 0.4] },
  990100: { rings: [city, county.lake], centre: [east, north - 0.35] },
  990200: between(northEdge, arched(0.9)),
  990221: between(northEdge, arched(0.45)),
  990124: between(arc(border, quarter, quarter * 3), arc(city, quarter, quarter * 3)),
  990125: between(arc(border, quarter * 3, quarter * 5), arc(city, quarter * 3, quarter * 5)),
}

/** The part of a ring that lies nearer to one place than to another. */
function nearerTo(ring: Point[], own: Point, other: Point) {
  const lead = ([x, y]: Point) => (x - other[0]) ** 2 + (y - other[1]) ** 2 - (x - own[0]) ** 2 - (y - own[1]) ** 2
  return ring.flatMap((point, i) => {
    const next = ring[(i + 1) % ring.length]
    const part = lead(point) / (lead(point) - lead(next))
    const crossing = lead(point) >= 0 !== lead(next) >= 0 ? [point.map((value, at) => value + part * (next[at] - value))] : []
    return lead(point) >= 0 ? [point, ...crossing] : crossing
  })
}

const placeOf = (areaid: number) => county.places.find(place => place.areaid === areaid)?.point ?? county.centre

/** The villages share their town out among themselves. */
function village(areaid: number): Outline {
  const { pAreaid: town } = county.areas.find(area => area.areaid === areaid)!
  const neighbours = county.areas.filter(area => area.pAreaid === town && area.areaid !== areaid)
  const centre = placeOf(areaid)
  return { rings: [neighbours.reduce((ring, other) => nearerTo(ring, centre, placeOf(other.areaid)), shapes[town][0])], centre }
}

/** The outline and the middle of an area of any level; each lies inside the one above it. */
export function outlineOf(areaid: number): Outline {
  const { rings, centre } = around[areaid] ?? (shapes[areaid] ? { rings: shapes[areaid], centre: placeOf(areaid) } : village(areaid))
  return { rings: rings.map(ring => ring.map(rounded)), centre: rounded(centre) }
}
