import { toPosition } from '@/core/map/places'

type MapAxis = string | null | undefined

/** The pairs of a `mapAxis` that can be read. Half a pair is none: it would lie on the equator. */
export const verticesOf = (mapAxis: MapAxis) => (mapAxis ?? '').replace(/\s/g, '').split(';')
  .map(pair => toPosition(pair.split(',').slice(0, 2)))
  .filter(vertex => vertex !== null)

/** The text as it is stored, where it names a place at all. */
export const coordinatesOf = (mapAxis: MapAxis) => verticesOf(mapAxis).length ? mapAxis : null
