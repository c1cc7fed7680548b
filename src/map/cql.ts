// The terms of which each map builds its own filter for its map server. A term that has nothing to say is an empty list.

type Value = number | string

/** What a map server writes into `type` for a road section. */
export const ROAD_TYPES = [100, 101, 102, 103, 104, 105, 106, 107, 108]

const areaColumns = { provCode: 'prov_code', city: 'city', areaid: 'areaid', townCode: 'town_code', villageid: 'villageid' }
type AreaKey = keyof typeof areaColumns

export const cqlText = (value: Value) => `'${String(value).replace(/'/g, '\'\'')}'`
/** Numbers stand bare in a filter, everything else is a text. */
const cqlValue = (value: Value) => typeof value === 'number' ? String(value) : cqlText(value)
/** An area's code stands bare too, but only as digits: anything else could change what the filter says. */
const cqlCode = (code: Value) => /^\d+$/.test(String(code)) ? String(code) : cqlText(code)

export const inArea = (area: Partial<Record<AreaKey, Value | null>>, write = cqlCode) => Object.entries(areaColumns).flatMap(([key, column]) => {
  const value = area[key as AreaKey] ?? ''
  return value === '' ? [] : `${column} = ${write(value)}`
})
export const ofTypes = ({ typeList }: { typeList?: Value[] }) => typeList?.length ? [`type in (${typeList.map(cqlValue).join(',')})`] : []
export const inBlocks = ({ gridIdList }: { gridIdList?: Value[] }) => gridIdList?.length ? [`grid_id in (${gridIdList.map(cqlText).join(',')})`] : []

export const all = (terms: string[]) => terms.join(' and ')
