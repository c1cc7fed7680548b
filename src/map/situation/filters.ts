import { all, cqlText, inArea, inBlocks, ofTypes } from '../cql'

type Id = number | string

/** What a situation map wants its map server to draw. */
export interface WmsDatas {
  road?: boolean
  typeList?: Id[]
  provCode?: Id
  city?: Id
  areaid?: Id
  townCode?: Id
  gridIdList?: Id[]
  /** A piece of a route's code. */
  search?: string
  annualYear?: number
}

/** Road types: the main roads show at every zoom, the lesser ones from `CLOSE_ZOOM` on. */
export const MAIN_ROADS = [100, 101, 105]
export const LESSER_ROADS = [102, 103, 104, 106, 107]
export const OUTSIDE_REPORT = 108
export const CLOSE_ZOOM = 12

/** The proxy takes these three characters for "%"; they are encoded once more on the way, like the rest of the filter. */
export const routeLike = (code: string) => `rd_path_code ilike ${cqlText(`%25${code}%25`)}`

/** The roads of an annual report: beside those of the chosen types, or else alone, with the types of the zoom. */
function withReport(base: string[], ofReport: string[], wanted: WmsDatas, typesOfZoom: number[]) {
  const types = ofTypes(wanted)
  return types.length ? `(${all(base)}) or (${all([...ofReport, ...types])})` : all([...ofReport, `type in (${typesOfZoom.join(', ')})`])
}

/** The filter of the layer of sections, tunnels and bridges. */
export function networkFilter(wanted: WmsDatas, zoom: number) {
  const base = [...wanted.road ? ofTypes(wanted) : [], ...inArea(wanted), ...inBlocks(wanted), ...wanted.search ? [routeLike(wanted.search)] : []]
  if (!wanted.annualYear) return all(base)
  return withReport(base, [...base, `annual_year = ${wanted.annualYear}`], wanted, zoom < CLOSE_ZOOM ? MAIN_ROADS : [...LESSER_ROADS, OUTSIDE_REPORT])
}

/** The filter of the layer that holds the sections year by year. */
export function historyFilter(wanted: WmsDatas, zoom: number, year = new Date().getFullYear()) {
  const rest = [
    ...ofTypes(wanted), ...wanted.typeList?.includes(OUTSIDE_REPORT) ? ['is_nomaint = 1'] : [], ...inArea(wanted, cqlText), ...inBlocks(wanted),
  ]
  const base = wanted.typeList?.length ? [`annual_year = '${year}'`, ...rest] : rest
  if (!wanted.annualYear) return all(base)
  return withReport(base, [...rest, `annual_year = ${wanted.annualYear}`], wanted, zoom < CLOSE_ZOOM ? MAIN_ROADS : [...MAIN_ROADS, ...LESSER_ROADS])
}

/** A filter that names only an area would draw everything in it. */
export const asksForRoads = (filter: string) => /type|grid_id/.test(filter)
