/*
 * Answers map web-service look-ups from the county's own data. lookUp picks a function by path,
 * turns away queries that break its rules and lays the function's result over a success envelope.
 * Addresses and outlines rest on the same shapes: a point is matched to a town by its ring, then
 * to the closest place or road. Nothing here keeps state between calls.
 */
import county from '../county.json' with { type: 'json' }
import { outlineOf } from './outlines.ts'

type Point = number[]
type Query = Record<string, string>

const nameOf = (areaid: number) => county.areas.find(a => a.areaid === areaid)?.name ?? ''
const rings = (areaid: number) => (county.shapes as Record<string, Point[][]>)[areaid]
/**
 * Flat-earth distance: the east-west part shrinks with the cosine of the first point's latitude,
 * so both parts count alike. A difference of 0.01 in latitude comes to about 1112.
 */
const far = ([x, y]: Point, [toX, toY]: Point) => Math.hypot((toX - x) * Math.cos(y * Math.PI / 180), toY - y) * 111_194
/**
 * On a tie the earlier one stays. The list must not be empty, as reduce has no start value here
 * and would throw.
 */
const nearest = <T extends { point: Point }>(all: T[], point: Point) => all.reduce((best, one) => far(one.point, point) < far(best.point, point) ? one : best)

export function inside([x, y]: Point, ring: Point[]) {
  let odd = false
  // j trails i by one and starts at the last corner, so the closing edge is tested without the
  // first point being repeated.
  for (let i = 0, j = ring.length - 1; i < ring.length; j = i++) {
    const [ax, ay] = ring[i], [bx, by] = ring[j]
    // The first half holds only for edges that cross the point's height, which also keeps by - ay
    // from being zero. For the edge (0,0)-(4,4) and the point (1,2) the crossing is at x = 2, so 1
    // < 2 flips the answer.
    if ((ay > y) !== (by > y) && x < (bx - ax) * (y - ay) / (by - ay) + ax) odd = !odd
  }
  return odd
}

/** An address as the service writes it; what it doesn't know is an empty list and not an empty text. */
function address({ location }: Query) {
  const point = (location ?? '').split(',').map(Number)
  // A missing location becomes the single number 0 and fails on length. The refusal's own status
  // replaces the OK one in lookUp.
  if (point.length < 2 || point.some(Number.isNaN)) return refused('INVALID_PARAMS', '20000')
  // Ids of more than six digits are the towns here; the county's 990123 would otherwise match
  // first.
  const townId = Object.keys(county.shapes).find(id => id.length > 6 && inside(point, rings(Number(id))[0]))
  if (!townId) return { regeocode: { formatted_address: [], addressComponent: { province: [], city: [], district: [], township: [], adcode: [] } } }
  const place = nearest(county.places, point)
  const town = nameOf(Number(townId))
  const road = nearest(county.sections.flatMap(s => s.line.map(p => ({ point: p, name: s.rdPathName }))), point)
  // A place within 800 wins over any road: with a place at 900 and a road point at 200, the road
  // is named.
  const rest = far(place.point, point) < 800 ? place.name : far(road.point, point) < 300 ? road.name : `${place.name}附近`
  const [province, city, district] = [990000, 990100, 990123].map(nameOf)
  return {
    regeocode: {
      formatted_address: `${province}${city}${district}${rest.startsWith(town) ? '' : town}${rest}`,
      addressComponent: { province, city, district, township: town, adcode: '990123', country: '中国' },
    },
  }
}

function places({ keywords = '', offset = '20', page = '1' }: Query) {
  // Each entry needs its town for the address. A village's id loses its last three digits:
  // 990123101200 gives 990123101. An office takes the point of its area's place and drops out if
  // there is none.
  const known = [
    ...county.places.map(p => ({ name: p.name, type: '地名', point: p.point, townId: p.level === 3 ? p.areaid : Math.floor(p.areaid / 1000) })),
    ...county.offices.flatMap(o => county.places.filter(p => p.areaid === o.areaid).map(p => ({ name: o.name, type: '政府机构', point: p.point, townId: p.areaid }))),
    ...[...county.bridges, ...county.tunnels].map(b => ({ name: b.name, type: '交通设施', point: b.point, townId: b.townId })),
  ]
  const word = keywords.trim()
  // Matches both ways, so a longer text such as 南渡镇路长 still finds 南渡镇.
  const found = word ? known.filter(p => p.name.includes(word) || word.includes(p.name)) : []
  // Text that is no number, or 0, falls back to 20 and 1. Page 3 with an offset of 10 starts at
  // entry 20.
  const size = Number(offset) || 20, from = ((Number(page) || 1) - 1) * size
  return {
    count: String(found.length),
    pois: found.slice(from, from + size).map(({ name, type, point, townId }, i) => ({
      id: `B${from + i}`, name, type, location: point.join(','), address: type === '地名' ? [] : name.startsWith(nameOf(townId)) ? name : `${nameOf(townId)}${name}`,
      pname: nameOf(990000), cityname: nameOf(990100), adname: nameOf(990123),
    })),
  }
}

/**
 * Calls itself with one level less until depth is 0 or an area has no children. Only the outermost
 * call may carry a polyline. The id must be in county.areas.
 */
function district(areaid: number, depth: number, outlines: boolean): object {
  const outline = outlineOf(areaid)
  return {
    adcode: String(areaid), name: nameOf(areaid), level: ['province', 'city', 'district', 'street', 'village'][county.areas.find(a => a.areaid === areaid)!.level],
    center: outline.centre.join(','),
    ...outlines && { polyline: outline.rings.map(ring => ring.map(p => p.join(',')).join(';')).join('|') },
    districts: depth ? county.areas.filter(a => a.pAreaid === areaid).map(a => district(a.areaid, depth - 1, false)) : [],
  }
}

function districts({ keywords = '', subdistrict = '1', extensions = 'base' }: Query) {
  const word = keywords.trim()
  // The last character may be left off, as in 临澜 for 临澜市.
  const found = word ? county.areas.filter(a => String(a.areaid) === word || a.name === word || a.name.slice(0, -1) === word) : []
  return { count: String(found.length), districts: found.map(a => district(a.areaid, Number(subdistrict), extensions === 'all')) }
}

function registered() {
  const points = rings(990123)[0]
  // Smallest values first, then largest, which gives west,south;east,north.
  const box = [Math.min, Math.max].map(edge => [0, 1].map(i => edge(...points.map(p => p[i]))).join(',')).join(';')
  return { province: nameOf(990000), city: nameOf(990100), adcode: '990100', rectangle: box }
}

const refused = (info: string, infocode: string) => ({ status: '0', info, infocode })
const paths: Record<string, (query: Query) => object> = {
  'v3/geocode/regeo': address, 'v3/place/text': places, 'v3/config/district': districts, 'v3/ip': registered,
}

/** The web-service look-ups. They belong to somebody else: a request that carries our session is refused, and so is a key that can't be one. */
export function lookUp(path: string, query: Query) {
  const answer = paths[path]
  if (!answer) return refused('SERVICE_NOT_AVAILABLE', '10002')
  // The mere presence of the name counts, so an empty authKey is refused too.
  if ('authKey' in query || 'sessionId' in query) return refused('SESSION_SENT_TO_A_STRANGER', '20000')
  if (query.key && !/^[0-9a-f]{32}$/.test(query.key)) return refused('INVALID_USER_KEY', '10001')
  // The answer is spread last so that a function can overrule the status with a refusal.
  return { status: '1', info: 'OK', infocode: '10000', ...answer(query) }
}
