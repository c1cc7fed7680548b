import { getAreaById, getAreaByName, getChildAreas, type P2VArea } from '@/core/areas'
import type { LoginData } from '@/core/session'
import { numberIn, sameCode } from '@/core/text/codes'
import { AreaLevel } from '@/core/user'
import type { RoadLeader } from './RoadDirectoryApi'

type Areas = readonly P2VArea[]
type User = Partial<Pick<LoginData, 'areaid' | 'areaName' | 'level'>>

/** The form's rows "所属市县", "所属区" and "所属乡镇": what they hold, which are shown, and what they offer. */
export interface AreaRows {
  areaName: string
  regionName: string
  townName: string
  /** Sent while `regionName` names no area. */
  regionId: number
  picksCity: boolean
  picksDistrict: boolean
  showsDistrict: boolean
  showsTown: boolean
  cities: string[]
  districts: string[]
}

const NO_REGION = -1

/** What can be said without the area list. */
export function firstRows({ level, areaName }: User, record?: RoadLeader): AreaRows {
  const picksDistrict = Number(level) <= AreaLevel.City
  return {
    areaName: (record ? record.areaName : sameCode(level, AreaLevel.City) && areaName) || '',
    regionName: record?.regionName ?? '',
    townName: record?.townName ?? '',
    regionId: numberIn(record?.regionId) ?? NO_REGION,
    picksCity: sameCode(level, AreaLevel.Province),
    picksDistrict,
    showsDistrict: false,
    showsTown: !!record?.regionName,
    cities: [],
    districts: [],
  }
}

/** The rows follow the level of an area. */
function follow(rows: AreaRows, areas: Areas, area: P2VArea | null) {
  if (!area) return
  const below = getChildAreas(areas, area.areaid).map(({ name }) => name)
  if (sameCode(area.level, AreaLevel.Province)) rows.cities = below
  else if (sameCode(area.level, AreaLevel.City)) {
    Object.assign(rows, { districts: below, showsDistrict: true })
    if (rows.picksDistrict) rows.showsTown = false
  } else Object.assign(rows, { showsDistrict: false, showsTown: true })
}

/** Users of a county, a town or a village file under their own. A county right under the province stands for the city too. */
function ownNames(areas: Areas, { areaid, level }: User) {
  if (Number(level) < AreaLevel.County) return
  const parentOf = (area: P2VArea | null) => area && getAreaById(areas, area.pAreaid)
  const own = getAreaById(areas, areaid)
  const town = sameCode(level, AreaLevel.Vill) ? parentOf(own) : sameCode(level, AreaLevel.Town) ? own : null
  const county = town ? parentOf(town) : own
  if (!county) return
  const above = parentOf(county)
  const areaName = sameCode(above?.level, AreaLevel.Province) ? county.name : county.pName ?? above?.name ?? ''
  return { areaName, regionName: county.name, townName: town?.name ?? '' }
}

/** The area list has come. A record's values stand; a new entry gets the user's own. */
export function completeRows(rows: AreaRows, areas: Areas, user: User, record?: RoadLeader) {
  if (!record) Object.assign(rows, ownNames(areas, user))
  follow(rows, areas, getAreaById(areas, user.areaid))
  if (!record) return
  follow(rows, areas, getAreaById(areas, record.areaid))
  if (rows.regionName) rows.showsTown = true
}

export function pickCity(rows: AreaRows, areas: Areas, name: string) {
  if (name === rows.areaName) return
  rows.areaName = name
  if (rows.picksDistrict) Object.assign(rows, { regionName: '', regionId: NO_REGION, showsTown: false })
  follow(rows, areas, getAreaByName(areas, name))
}

export function pickDistrict(rows: AreaRows, name: string) {
  Object.assign(rows, { regionName: name, showsTown: true })
}

/** Throws when "所属市县" names no area. Two cities may have districts of one name, so the city's own come first. */
export function areaFields({ areaName, regionName, regionId, townName }: AreaRows, areas: Areas) {
  const city = getAreaByName(areas, areaName)
  if (!city) throw new Error(`没有这个市县: ${areaName}`)
  const district = getAreaByName([...getChildAreas(areas, city.areaid), city], regionName) ?? getAreaByName(areas, regionName)
  return { areaid: city.areaid, areaName, regionName, regionId: Number(district?.areaid ?? regionId), townName }
}
