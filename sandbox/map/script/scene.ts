/*
 * Turns the county's data into painted figures and names for single map tiles. `survey` projects
 * everything onto the unit square once and adds invented woods and houses; `figuresOn` scales what
 * lies near a tile to its pixels, and `labelsAt` picks the names for a whole zoom level. `sceneOf`
 * ties them together and keeps the names of each level. Figures must be painted in the order of
 * their list, since later ones cover earlier ones.
 */
import county from '../../county.json' with { type: 'json' }

/** What stands on a tile of the base map, as a street map or as seen from above. The map script paints it, the tile service writes it as SVG. */
export type Look = 'standard' | 'satellite'
export interface Tile { x: number; y: number; z: number }
/** `path` and `clip` are SVG path data, in the tile's pixels. */
export interface Figure { path: string; fill?: string; stroke?: string; width?: number; dashed?: boolean; clip?: string }
/** A name stands centred on its point, with a white edge unless it lies on a plate. */
export interface Name { text: string; x: number; y: number; size: number; bold: boolean; fill: string; plate?: Figure }

type Spot = [number, number]
type Box = [left: number, top: number, right: number, bottom: number]
/**
 * `x` and `y` are pixels on the whole world at one zoom level, not on a tile.
 */
interface Label { text: string; x: number; y: number; width: number; size: number; kind: 'town' | 'village' | 'route' }

export const tileSize = 256
export const sans = 'PingFang SC, Noto Sans SC, WenQuanYi Micro Hei, Microsoft YaHei, sans-serif'
export const nameEdge = { colour: '#FFFFFFE6', width: 3 }

/**
 * `wood` may hold any number of shades, as a wood's `tint` is taken modulo its length. A grade
 * missing from `road` is painted in the `lane` colour.
 */
const looks = {
  standard: {
    land: '#EAEEF3', county: '#F1F4F7', wood: ['#DFEAD9', '#E4EDDF'], water: '#BBDCF3', house: '#DDE3EA', edge: '#9AA8BC', inner: '#C9D2DE',
    casing: '#CDD5E0', road: { 国道: '#F7C873', 省道: '#FBE0A2' } as Record<string, string>, lane: '#FFFFFF',
  },
  satellite: {
    land: '#4A5A42', county: '#52634A', wood: ['#3E5039', '#5D6B4B', '#6D7152', '#46583F'], water: '#2D4A58', house: '#B4AFA2', edge: '#8C977F', inner: '#52634A',
    casing: '#5A5F52', road: {} as Record<string, string>, lane: '#C3BFB0',
  },
}
/**
 * Pixels at zoom 12; `figuresOn` scales them for other levels.
 */
const widths: Record<string, number> = { 国道: 4.4, 省道: 3.8, 县道: 2.8, 乡道: 1.7, 村道: 1.2 }
/**
 * Painting order, so the grades at the end lie on top where roads cross.
 */
const order = ['村道', '乡道', '县道', '省道', '国道']
const isMain = (code: string) => /^[GSX]/.test(code)

/** Longitude and latitude on the unit square of the web projection. */
function project([lng, lat]: number[]): Spot {
  const sin = Math.sin(lat * Math.PI / 180)
  // Both run from 0 to 1, `y` downwards from the north, so longitude 0 on the equator lands on
  // 0.5, 0.5. The poles themselves have no finite `y`.
  return [lng / 360 + 0.5, 0.5 - Math.log((1 + sin) / (1 - sin)) / (4 * Math.PI)]
}

// The same numbers every time, so that neighbouring tiles agree.
function dice(seed: number) {
  // The seed must lie between 1 and 2147483646, as 0 would give 0 for ever. The product stays far
  // below 2 ** 53, so the arithmetic is exact.
  return () => (seed = seed * 16807 % 2147483647) / 2147483647
}

/** The county on the unit square. */
function survey(convert: (point: number[]) => number[]) {
  const place = (point: number[]) => project(convert(point))
  function shape(line: number[][]) {
    const points = line.map(place)
    const xs = points.map(p => p[0]), ys = points.map(p => p[1])
    return { points, box: [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)] as Box }
  }
  // Longer ids come first, so the county's outline is drawn over any borders with longer ids. Of
  // each area just the first ring is used.
  const areas = Object.entries(county.shapes as Record<string, number[][][]>).sort(([a], [b]) => b.length - a.length)
    .map(([id, rings]) => ({ outer: id.length === 6, ...shape(rings[0]) }))
  // The data must hold one area with an id of six characters; without it the reading of
  // `border.box` fails.
  const border = areas.find(a => a.outer)!
  const grades = Object.fromEntries(county.routes.map(r => [r.code, r.grade]))
  const roads = county.sections.map(s => ({ code: s.rdPathCode, grade: grades[s.rdPathCode], ...shape(s.line) }))
    .sort((a, b) => order.indexOf(a.grade) - order.indexOf(b.grade))
  const waters = [{ closed: false, ...shape(county.river) }, { closed: true, ...shape(county.lake) }]
  const places = county.places.map(({ name, level, point }) => ({ name, level, at: place(point) }))

  // Woods and houses draw from one sequence, so an added throw or a changed count moves everything
  // that comes after it.
  const throwDice = dice(20261226)
  const [west, north, east, south] = border.box
  const woods = Array.from({ length: 260 }, (_, tint) => {
    // Between 1.2 and 6.2 per cent of the county's width.
    const radius = (0.012 + throwDice() * 0.05) * (east - west)
    return { tint, x: west + throwDice() * (east - west), y: north + throwDice() * (south - north), radius, flat: 0.4 + throwDice() * 0.5, turn: throwDice() * Math.PI }
  })
  const houses = places.flatMap(({ level, at: [x, y] }) => Array.from({ length: level === 3 ? 220 : 46 }, () => {
    // The square root spreads the houses evenly over the disc; without it they would crowd in the
    // middle. A throw of 0.25 lands at half the radius.
    const far = Math.sqrt(throwDice()) * (level === 3 ? 2.6e-5 : 1e-5), way = throwDice() * 2 * Math.PI
    return { x: x + Math.cos(way) * far, y: y + Math.sin(way) * far, wide: 3e-7 + throwDice() * 5e-7, deep: 2.4e-7 + throwDice() * 2.4e-7, turn: throwDice() * 0.5 }
  }))
  return { areas, border, roads, waters, places, woods, houses }
}
type Survey = ReturnType<typeof survey>

function figuresOn({ areas, border, roads, waters, woods, houses }: Survey, { x: column, y: row, z: zoom }: Tile, look: Look) {
  const style = looks[look]
  // The world's width in pixels, 1048576 at zoom 12.
  const scale = tileSize * 2 ** zoom
  const left = column * tileSize, top = row * tileSize
  // A margin of 24 pixels, so that a broad line running just outside the tile still paints its
  // edge inside.
  const spare = 24 / scale
  const box = [left / scale - spare, top / scale - spare, (left + tileSize) / scale + spare, (top + tileSize) / scale + spare]
  const near = (b: number[]) => b[0] < box[2] && b[2] > box[0] && b[1] < box[3] && b[3] > box[1]
  const pixel = ([x, y]: Spot) => `${Math.round((x * scale - left) * 10) / 10} ${Math.round((y * scale - top) * 10) / 10}`
  const trace = (points: Spot[], closed = false) => `M${points.map(pixel).join('L')}${closed ? 'Z' : ''}`
  // Turns an offset about the point `x`, `y`, with `turn` in radians.
  const turned = (x: number, y: number, turn: number) => ([along, across]: number[]): Spot =>
    [x + along * Math.cos(turn) - across * Math.sin(turn), y + along * Math.sin(turn) + across * Math.cos(turn)]

  const figures: Figure[] = [{ path: `M0 0H${tileSize}V${tileSize}H0Z`, fill: style.land }]
  if (near(border.box)) {
    // Woods may reach over the border, so each is clipped to the county's outline.
    const clip = trace(border.points, true)
    figures.push({ path: clip, fill: style.county })
    for (const { tint, x, y, radius, flat, turn } of woods) {
      if (!near([x - radius, y - radius, x + radius, y + radius])) continue
      // The two ends of the long axis. The path runs from one to the other and back by half an
      // ellipse each time; SVG wants the turn in degrees.
      const [from, to] = [[-radius, 0], [radius, 0]].map(turned(x, y, turn)).map(pixel)
      const arc = `A${radius * scale} ${radius * flat * scale} ${turn * 180 / Math.PI} 0 1`
      figures.push({ path: `M${from}${arc} ${to}${arc} ${from}Z`, fill: style.wood[tint % style.wood.length], clip })
    }
  }
  for (const { points, closed } of waters.filter(water => near(water.box))) {
    // The river widens with the zoom but keeps at least 2 pixels: at zoom 10 it would be 1.6 and
    // becomes 2, at zoom 12 it is about 6.3.
    figures.push({ path: trace(points, closed), ...closed ? { fill: style.water } : { stroke: style.water, width: Math.max(2, 6e-6 * scale) } })
  }
  for (const { points, outer } of areas.filter(area => near(area.box))) {
    figures.push({ path: trace(points, true), stroke: outer ? style.edge : style.inner, width: outer ? 1.6 : 1, dashed: !outer })
  }
  // At zoom 14 a house is about 1.3 to 3.4 pixels wide; below that it would hardly be seen.
  for (const { x, y, wide, deep, turn } of zoom >= 14 ? houses : []) {
    if (!near([x, y, x, y])) continue
    const corners = [[-1, -1], [1, -1], [1, 1], [-1, 1]].map(([a, b]) => [a * wide / 2, b * deep / 2])
    figures.push({ path: trace(corners.map(turned(x, y, turn)), true), fill: style.house })
  }
  // Widths grow by 1.28 with each level, so 4.4 at zoom 12 becomes about 7.2 at zoom 14.
  const shown = roads.filter(road => near(road.box) && (zoom >= 11 || isMain(road.code)))
    .map(({ grade, points }) => ({ grade, path: trace(points), width: Math.max(0.8, widths[grade] * 1.28 ** (zoom - 12)) }))
  // All casings go under all roads, so no rim cuts across a junction. The extra 1.6 shows as 0.8
  // on either side.
  return figures.concat(
    shown.map(({ path, width }) => ({ path, stroke: style.casing, width: width + 1.6 })),
    shown.map(({ path, width, grade }) => ({ path, stroke: style.road[grade] ?? style.lane, width })),
  )
}

/** Names that find room at a zoom level, the important ones first. */
function labelsAt({ places, roads }: Survey, zoom: number) {
  const scale = tileSize * 2 ** zoom
  const named = (level: number, size: number, kind: Label['kind']) => places.filter(p => p.level === level).map(({ name, at }) => ({ text: name, at, size, kind }))
  const numbered = roads.filter(({ code }) => zoom >= (isMain(code) ? 11 : 14))
  // The order is the priority: a name takes its room before those after it. This is settled for
  // the whole county at once, so neighbouring tiles agree on which names appear.
  const wanted = [
    ...zoom >= 9 ? named(3, zoom > 11 ? 14 : 12, 'town') : [],
    ...numbered.map(({ code, points }) => ({ text: code, at: points[points.length >> 1], size: 10, kind: 'route' as const })),
    ...zoom >= 12 ? named(4, 12, 'village') : [],
  ]
  const found: Label[] = []
  for (const { at, ...label } of wanted) {
    // Names stand 12 pixels above their place, route numbers on the road itself.
    const x = at[0] * scale, y = at[1] * scale - (label.kind === 'route' ? 0 : 12)
    // An estimate without measuring: a name's character counts as wide as its size, a route's as
    // 0.62 of it. Three characters at 14 make 50 pixels, a code of four at 10 makes 32.8.
    const width = label.text.length * label.size * (label.kind === 'route' ? 0.62 : 1) + 8
    // Two names of width 50 need more than 54 pixels between their centres, or more than 20 in
    // height.
    if (found.every(other => Math.abs(other.x - x) > (other.width + width) / 2 + 4 || Math.abs(other.y - y) > 20)) found.push({ ...label, x, y, width })
  }
  return found
}

function nameOf({ text, width, size, kind }: Label, x: number, y: number): Name {
  if (kind !== 'route') return { text, x, y, size, bold: kind === 'town', fill: kind === 'town' ? '#2B3547' : '#657186' }
  const colour = text.startsWith('G') ? '#D9553F' : text.startsWith('S') ? '#D99A1E' : '#8A97AA'
  // A broad edge with round joints rounds the plate's corners.
  const plate = { path: `M${x - width / 2 + 4} ${y - 3}h${width - 8}v6h${8 - width}Z`, fill: colour, stroke: colour, width: 8 }
  return { text, x, y, size, bold: true, fill: '#FFFFFF', plate }
}

/** The base map in the county's own coordinates, or in those that `convert` makes of them. */
export function sceneOf(convert = (point: number[]) => point) {
  const land = survey(convert)
  const labels = new Map<number, Label[]>()
  return {
    figures: (tile: Tile, look: Look) => figuresOn(land, tile, look),
    names({ x: column, y: row, z: zoom }: Tile) {
      // Worked out on the first request for a level and kept, as all its tiles share the list.
      if (!labels.has(zoom)) labels.set(zoom, labelsAt(land, zoom))
      return labels.get(zoom)!.flatMap((label) => {
        const x = label.x - column * tileSize, y = label.y - row * tileSize
        // A name that crosses a tile's edge is given to both tiles, and each shows its part.
        return x + label.width < 0 || x - label.width > tileSize || y < -12 || y - 12 > tileSize ? [] : nameOf(label, x, y)
      })
    },
  }
}
