import type { Point } from '../backend/world.ts'
import { readCql, type Properties } from './cql.ts'
import { offSegment, Picture, type Shape } from './picture.ts'

/** A road (`points` is its line) or a structure (one point, and a `symbol`), in degrees. */
export interface MapFeature { id: string; points: Point[]; symbol?: Shape; colour: string; properties: Properties }
/** The layers of a server, by their names. */
export type Layers = Record<string, () => MapFeature[]>
export interface MapAnswer { status: number; type: string; body: Buffer }
type Query = Record<string, string | undefined>

const RADIUS = 6378137
const projections: Record<string, (point: Point) => Point> = {
  'EPSG:4326': point => point,
  'EPSG:3857': ([lng, lat]) => [lng * Math.PI / 180 * RADIUS, Math.log(Math.tan((90 + lat) * Math.PI / 360)) * RADIUS],
}

/** The asked box and size, and where a place lies in it. */
function viewOf({ SRS = '', BBOX = '', WIDTH, HEIGHT }: Query) {
  if (!Object.hasOwn(projections, SRS)) throw new Error(`Unknown SRS: ${SRS}`)
  const [west, south, east, north] = BBOX.split(',').map(Number)
  if (!(west < east && south < north)) throw new Error(`Invalid BBOX: ${BBOX}`)
  const [width, height] = [Number(WIDTH), Number(HEIGHT)]
  if (![width, height].every(side => Number.isInteger(side) && side > 0 && side <= 4096)) throw new Error('Invalid WIDTH or HEIGHT')
  return {
    width, height,
    metresPerPixel: (east - west) / width * (SRS === 'EPSG:4326' ? 111_320 : 1),
    pixelOf(point: Point): Point {
      const [x, y] = projections[SRS](point)
      return [(x - west) / (east - west) * width, (north - y) / (north - south) * height]
    },
  }
}

/** The features of a layer that pass a filter. Throws at an unknown layer, and at a filter that can't be read or names what no feature has. */
export function featuresOf(layers: Layers, name = '', filter?: string) {
  if (!Object.hasOwn(layers, name)) throw new Error(`Could not find layer ${name}`)
  const features = layers[name]()
  const passes = readCql(filter, new Set(features.flatMap(({ properties }) => Object.keys(properties))))
  return features.filter(({ properties }) => passes(properties))
}

function draw(features: MapFeature[], query: Query) {
  const { width, height, metresPerPixel, pixelOf } = viewOf(query)
  const picture = new Picture(width, height)
  const scale = metresPerPixel > 120 ? 0.6 : metresPerPixel > 30 ? 0.85 : 1.2
  // From far away the structures must not hide the roads.
  const radius = metresPerPixel > 200 ? 2.2 : 6 * scale
  const roads = features.filter(({ symbol }) => !symbol).map(({ points, colour }) => ({ line: points.map(pixelOf), colour }))
  // A white edge sets them off from the drawn map and the satellite picture alike.
  for (const { line } of roads) picture.line(line, '#ffffff', 4 * scale + 2)
  for (const { line, colour } of roads) picture.line(line, colour, 4 * scale)
  for (const { points, symbol, colour } of features) {
    if (!symbol) continue
    picture.symbol(pixelOf(points[0]), symbol, '#ffffff', radius * 1.15 + 0.6)
    picture.symbol(pixelOf(points[0]), symbol, colour, radius)
  }
  return picture.png()
}

/** What lies within `BUFFER` pixels of the asked one: structures first, then the nearest. */
function found(features: MapFeature[], query: Query) {
  const { pixelOf } = viewOf(query)
  const asked: Point = [Number(query.X), Number(query.Y)]
  if (!asked.every(Number.isInteger)) throw new Error('Invalid X or Y')
  const distanceTo = (pixels: Point[]) => Math.min(...pixels.map((pixel, i) => offSegment(asked, pixel, pixels[i + 1] ?? pixel)))
  return features
    .map(feature => ({ feature, distance: distanceTo(feature.points.map(pixelOf)) }))
    .filter(({ distance }) => distance <= Number(query.BUFFER ?? 5))
    .sort((a, b) => Number(!a.feature.symbol) - Number(!b.feature.symbol) || a.distance - b.distance)
    .map(({ feature }) => feature)
}

const geoJson = ({ id, points, symbol, properties }: MapFeature) =>
  ({ type: 'Feature', id, geometry: symbol ? { type: 'Point', coordinates: points[0] } : { type: 'LineString', coordinates: points }, properties })

export function refusal(reason: string, status = 400): MapAnswer {
  const report = `<ServiceExceptionReport><ServiceException>${reason.replace(/&/g, '&amp;').replace(/</g, '&lt;')}</ServiceException></ServiceExceptionReport>`
  return { status, type: 'application/vnd.ogc.se_xml;charset=UTF-8', body: Buffer.from(report) }
}

/** Answers a WMS request, GetMap or GetFeatureInfo, from these layers. It converts nothing: a layer lies in the frame of its points. */
export function answerWms(given: Record<string, string>, layers: Layers): MapAnswer {
  const query: Query = Object.fromEntries(Object.entries(given).map(([name, value]) => [name.toUpperCase(), value]))
  try {
    if (query.SERVICE !== 'WMS') return refusal(`No service: ${query.SERVICE}`)
    if (query.REQUEST === 'GetMap') return { status: 200, type: 'image/png', body: draw(featuresOf(layers, query.LAYERS, query.CQL_FILTER), query) }
    if (query.REQUEST !== 'GetFeatureInfo') return refusal(`No such operation: ${query.REQUEST}`)
    const features = found(featuresOf(layers, query.QUERY_LAYERS, query.CQL_FILTER), query).map(geoJson)
    return { status: 200, type: 'application/json;charset=UTF-8', body: Buffer.from(JSON.stringify({ type: 'FeatureCollection', features })) }
  } catch (fault) {
    return refusal((fault as Error).message)
  }
}
