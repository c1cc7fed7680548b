/*
 * Serves the lists and details of rivers, reservoirs, canals and farmland through one pair of
 * handler makers. Each route fixes its kind, from 1 to 4, when the table is built; the handler
 * then reads that kind's records, filters or finds, and strips the fields that the answer leaves
 * out.
 */
import { areaWithin } from '../areas/areas.ts'
import { having, ok, page, type Feature, type Handler } from '../feature.ts'
import { fits, missing, recordOf } from '../roadChiefs/common.ts'
import { waterObjectsOf, type WaterObject } from './waterObjects.ts'

/** The stored level that each code of the filter asks for; its 0 asks for all. */
const levels: Record<string, number | undefined> = { 1: 1, 3: 2, 4: 3, 5: 4 }

const detailOf = ({ townIds, ...told }: WaterObject) => told
const rowOf = ({ townIds, villageEntityList, picUrl, ...told }: WaterObject) => told

/** The maps name word and area with other keys than the picker does. */
const list = (kind: number): Handler => ({ world, input }) => {
  const areaid = input.paramAreaid ?? input.areaid
  // Without an area, `within` stays undefined and the filter below lets objects of all towns
  // through. With one, a single shared town is enough.
  const within = areaid ? areaWithin(world, areaid) : undefined
  const rows = having(waterObjectsOf(world, kind), input.keyWord ?? input.keyword, 'name', 'code', 'alias').filter(object =>
    (!within || object.townIds.some(id => within.has(id))) && fits(input.isNomaint, object.isNomaint) && fits(levels[input.level], object.level))
  return page(rows.map(rowOf), input)
}

const detail = (kind: number): Handler => ({ world, input }) => {
  const object = recordOf(waterObjectsOf(world, kind), input.id)
  return object ? ok(detailOf(object)) : missing()
}

export default {
  'nsbd/river/getRiver': list(1),
  'nsbd/river/getRiverDetail': detail(1),
  'nsbd/reservoir/getReservoir': list(2),
  'nsbd/reservoir/getReservoirDetail': detail(2),
  'nsbd/canal/getCanal': list(3),
  'nsbd/canal/getCanalDetail': detail(3),
  'nsbd/Farmland/getFarmland': list(4),
  'nsbd/Farmland/getDetail': detail(4),
} satisfies Feature
