/*
 * Answers map requests from proxiedLayers, WMS through answerWms and WFS as GeoJSON through
 * answerWfs. Both pass the filter through filterOf first, which turns X%25 into X%.
 */
import { answerWms, featuresOf, refusal, type MapFeature } from '../../geo/wms.ts'
import type { Call, Feature } from '../feature.ts'
import { proxiedLayers } from './layers.ts'

/** The proxy decodes a filter once more before it hands it on. */
const filterOf = ({ CQL_FILTER = '' }: Call['query']) => CQL_FILTER.replaceAll('%25', '%')

/** Some sections were surveyed in two goes, and come as two lines. */
function geometryOf({ points, properties }: MapFeature) {
  if (Number(properties.code_id) % 3) return { type: 'LineString', coordinates: points }
  // Both halves keep the middle point so that no gap opens: of five points the first line gets 0
  // to 2, the second 2 to 4.
  const middle = points.length >> 1
  return { type: 'MultiLineString', coordinates: [points.slice(0, middle + 1), points.slice(middle)] }
}

function answerWfs({ world, query }: Call) {
  if (query.SERVICE !== 'WFS' || query.REQUEST !== 'GetFeature') return refusal(`No such operation: ${query.SERVICE} ${query.REQUEST}`)
  try {
    // Features with a symbol, which layers.ts doesn't count as sections either, never reach
    // geometryOf.
    const features = featuresOf(proxiedLayers(world), query.typeName, filterOf(query)).filter(({ symbol }) => !symbol)
      .map(feature => ({ type: 'Feature', id: feature.id, geometry: geometryOf(feature), properties: feature.properties }))
    return { status: 200, type: 'application/json;charset=UTF-8', body: Buffer.from(JSON.stringify({ type: 'FeatureCollection', features })) }
  } catch (fault) {
    // Whatever throws above becomes a refusal with its message.
    return refusal((fault as Error).message)
  }
}

export default {
  'road-way/geoMap/getGeoData': ({ world, query }) => answerWms({ ...query, CQL_FILTER: filterOf(query) }, proxiedLayers(world)),
  'road-way/geoMap/getWfsData': answerWfs,
} satisfies Feature
