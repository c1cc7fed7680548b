import L from 'leaflet'
import { lake, places, river, routes, sections, shapes } from '../../county.json'

/** The base map: the county drawn tile by tile, as a street map or as seen from above. */
type Look = 'standard' | 'satellite'
interface Shape { points: [number, number][]; box: [number, number, number, number] }
interface Label { text: string; x: number; y: number; width: number; font: string; kind: 'town' | 'village' | 'route' }

const tile = 256
const looks = {
  standard: { land: '#EAEEF3', county: '#F1F4F7', wood: ['#DFEAD9', '#E4EDDF'], water: '#BBDCF3', house: '#DDE3EA', edge: '#9AA8BC', inner: '#C9D2DE', casing: '#CDD5E0', road: { 国道: '#F7C873', 省道: '#FBE0A2' } as Record<string, string>, lane: '#FFFFFF' },
  satellite: { land: '#4A5A42', county: '#52634A', wood: ['#3E5039', '#5D6B4B', '#6D7152', '#46583F'], water: '#2D4A58', house: '#B4AFA2', edge: '#8C977F', inner: '#52634A', casing: '#5A5F52', road: {} as Record<string, string>, lane: '#C3BFB0' },
}
const widths: Record<string, number> = { 国道: 4.4, 省道: 3.8, 县道: 2.8, 乡道: 1.7, 村道: 1.2 }
const order = ['村道', '乡道', '县道', '省道', '国道']

/** Longitude and latitude on the unit square of the web projection. */
const place = ([lng, lat]: number[]): [number, number] => {
  const sin = Math.sin(lat * Math.PI / 180)
  return [lng / 360 + 0.5, 0.5 - Math.log((1 + sin) / (1 - sin)) / (4 * Math.PI)]
}
function shape(line: number[][]): Shape {
  const points = line.map(place)
  const xs = points.map(p => p[0]), ys = points.map(p => p[1])
  return { points, box: [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)] }
}

// The same numbers every time, so that neighbouring tiles agree.
function dice(seed: number) {
  return () => (seed = seed * 16807 % 2147483647) / 2147483647
}

const areas = Object.entries(shapes as Record<string, number[][][]>).sort(([a], [b]) => b.length - a.length).map(([id, rings]) => ({ outer: id.length === 6, ...shape(rings[0]) }))
const county = areas.find(a => a.outer)!
const grades = Object.fromEntries(routes.map(r => [r.code, r.grade]))
const roads = sections.map(s => ({ code: s.rdPathCode, grade: grades[s.rdPathCode], ...shape(s.line) })).sort((a, b) => order.indexOf(a.grade) - order.indexOf(b.grade))
const waters = [{ closed: false, ...shape(river) }, { closed: true, ...shape(lake) }]

const throwDice = dice(20261226)
const [west, north, east, south] = county.box
const woods = Array.from({ length: 260 }, (_, i) => {
  const radius = (0.012 + throwDice() * 0.05) * (east - west)
  return { tint: i, x: west + throwDice() * (east - west), y: north + throwDice() * (south - north), radius, flat: 0.4 + throwDice() * 0.5, turn: throwDice() * Math.PI }
})
const houses = places.flatMap(({ level, point }) => {
  const [x, y] = place(point)
  return Array.from({ length: level === 3 ? 220 : 46 }, () => {
    const far = Math.sqrt(throwDice()) * (level === 3 ? 2.6e-5 : 1e-5), way = throwDice() * 2 * Math.PI
    return { x: x + Math.cos(way) * far, y: y + Math.sin(way) * far, wide: 3e-7 + throwDice() * 5e-7, deep: 2.4e-7 + throwDice() * 2.4e-7, turn: throwDice() * 0.5 }
  })
})

const pen = document.createElement('canvas').getContext('2d')!
const sans = 'PingFang SC, Noto Sans SC, WenQuanYi Micro Hei, Microsoft YaHei, sans-serif'

/** Names that find room at a zoom level, the important ones first; worked out once for the whole county. */
const labels = new Map<number, Label[]>()
function labelsAt(zoom: number) {
  let found = labels.get(zoom)
  if (found) return found
  const scale = tile * 2 ** zoom
  const wanted: Omit<Label, 'width'>[] = [
    ...(zoom >= 9 ? places.filter(p => p.level === 3).map(p => ({ text: p.name, point: place(p.point), font: `600 ${zoom > 11 ? 14 : 12}px ${sans}`, kind: 'town' as const })) : []),
    ...(zoom >= 11 ? roads.filter(r => zoom >= 14 || /^[GSX]/.test(r.code)).map(r => ({ text: r.code, point: r.points[r.points.length >> 1], font: `600 10px ${sans}`, kind: 'route' as const })) : []),
    ...(zoom >= 12 ? places.filter(p => p.level === 4).map(p => ({ text: p.name, point: place(p.point), font: `12px ${sans}`, kind: 'village' as const })) : []),
  ].map(({ point, ...label }) => ({ ...label, x: point[0] * scale, y: point[1] * scale - (label.kind === 'route' ? 0 : 12) }))
  found = []
  for (const label of wanted) {
    pen.font = label.font
    const width = pen.measureText(label.text).width + 8
    if (found.every(other => Math.abs(other.x - label.x) > (other.width + width) / 2 + 4 || Math.abs(other.y - label.y) > 20)) found.push({ ...label, width })
  }
  labels.set(zoom, found)
  return found
}

function draw(canvas: HTMLCanvasElement, { x: tileX, y: tileY, z: zoom }: L.Coords, look: Look) {
  const ratio = Math.min(2, window.devicePixelRatio || 1)
  canvas.width = canvas.height = tile * ratio
  const ctx = canvas.getContext('2d')!
  const style = looks[look]
  const scale = tile * 2 ** zoom
  const left = tileX * tile, top = tileY * tile
  const spare = 24 / scale
  const box = [left / scale - spare, top / scale - spare, (left + tile) / scale + spare, (top + tile) / scale + spare]
  const near = (b: number[]) => b[0] < box[2] && b[2] > box[0] && b[1] < box[3] && b[3] > box[1]
  const trace = (points: [number, number][], closed = false) => {
    ctx.beginPath()
    for (const [x, y] of points) ctx.lineTo(x * scale - left, y * scale - top)
    if (closed) ctx.closePath()
  }

  ctx.scale(ratio, ratio)
  ctx.lineJoin = ctx.lineCap = 'round'
  ctx.fillStyle = style.land
  ctx.fillRect(0, 0, tile, tile)
  if (near(county.box)) {
    ctx.save()
    trace(county.points, true)
    ctx.fillStyle = style.county
    ctx.fill()
    ctx.clip()
    for (const { tint, x, y, radius, flat, turn } of woods) {
      if (!near([x - radius, y - radius, x + radius, y + radius])) continue
      ctx.beginPath()
      ctx.ellipse(x * scale - left, y * scale - top, radius * scale, radius * flat * scale, turn, 0, 7)
      ctx.fillStyle = style.wood[tint % style.wood.length]
      ctx.fill()
    }
    ctx.restore()
  }
  for (const water of waters) {
    if (!near(water.box)) continue
    trace(water.points, water.closed)
    ctx.fillStyle = ctx.strokeStyle = style.water
    if (water.closed) ctx.fill()
    else {
      ctx.lineWidth = Math.max(2, 6e-6 * scale)
      ctx.stroke()
    }
  }
  for (const area of areas) {
    if (!near(area.box)) continue
    trace(area.points, true)
    ctx.setLineDash(area.outer ? [] : [5, 5])
    ctx.lineWidth = area.outer ? 1.6 : 1
    ctx.strokeStyle = area.outer ? style.edge : style.inner
    ctx.stroke()
  }
  ctx.setLineDash([])

  if (zoom >= 14) {
    ctx.fillStyle = style.house
    for (const { x, y, wide, deep, turn } of houses) {
      if (!near([x, y, x, y])) continue
      ctx.save()
      ctx.translate(x * scale - left, y * scale - top)
      ctx.rotate(turn)
      ctx.fillRect(-wide * scale / 2, -deep * scale / 2, wide * scale, deep * scale)
      ctx.restore()
    }
  }
  const shown = roads.filter(road => near(road.box) && (zoom >= 11 || /^[GSX]/.test(road.code)))
  const grow = 1.28 ** (zoom - 12)
  for (const casing of [true, false]) {
    for (const { grade, points } of shown) {
      trace(points)
      ctx.lineWidth = Math.max(0.8, widths[grade] * grow) + (casing ? 1.6 : 0)
      ctx.strokeStyle = casing ? style.casing : style.road[grade] ?? style.lane
      ctx.stroke()
    }
  }
  if (look === 'satellite') return

  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  for (const { text, x, y, width, font, kind } of labelsAt(zoom)) {
    if (x + width < left || x - width > left + tile || y + 12 < top || y - 12 > top + tile) continue
    ctx.font = font
    if (kind === 'route') {
      ctx.beginPath()
      ctx.roundRect?.(x - left - width / 2, y - top - 7, width, 14, 4)
      ctx.fillStyle = text.startsWith('G') ? '#D9553F' : text.startsWith('S') ? '#D99A1E' : '#8A97AA'
      ctx.fill()
      ctx.fillStyle = '#FFFFFF'
    } else {
      ctx.lineWidth = 3
      ctx.strokeStyle = '#FFFFFFE6'
      ctx.strokeText(text, x - left, y - top)
      ctx.fillStyle = kind === 'town' ? '#2B3547' : '#657186'
    }
    ctx.fillText(text, x - left, y - top)
  }
}

const Ground = L.GridLayer.extend({
  createTile(this: L.GridLayer & { options: { look: Look } }, coords: L.Coords) {
    const canvas = document.createElement('canvas')
    draw(canvas, coords, this.options.look)
    return canvas
  },
}) as unknown as new (options: L.GridLayerOptions & { look: Look }) => L.GridLayer

export const ground = (look: Look, zIndex = 1) => new Ground({ look, zIndex, tileSize: tile, keepBuffer: 1, updateWhenZooming: false })
