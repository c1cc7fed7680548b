/*
 * Builds the directory of one area from three requests that run side by side: agencies, statistics
 * of the areas below, and duty groups. `section` and `dutySections` turn a failure into a status
 * and a text, so one broken source leaves the other two usable. The region is made once all three
 * have settled, because its name may have to come from the agency rows, and is then filled in
 * place. Lists of people start empty here, as do the lists inside child regions.
 */
import { httpGet, httpPost, type ApiResponse, type Page } from '@/core/request'
import { settings } from '@/settings'
import type { ContactCard } from './cards'
import { ContactApi, whole } from './ContactApi'
import type { AgencyRecord, AreaStats } from './records'

export type DirectoryLevel = 'province' | 'city' | 'county' | 'town' | 'village'
export interface Unit { id: string; agencyId: number; name: string; people: ContactCard[]; areaName: string; areaId: number; raw: AgencyRecord }
/**
 * `units` holds plain units, so the directory goes two levels deep; agencies further down remain
 * only in `raw`.
 */
export interface Organization extends Unit { type: 'normal'; note: string; units: Unit[] }
export interface DutySection { id: string; dutyId: string; title: string; people: ContactCard[] }
export interface Region {
  id: string
  areaId: number
  name: string
  level: DirectoryLevel
  orgTitle: string
  childTitle: string
  childrenLevelName: string
  organizations: Organization[]
  duties: DutySection[]
  children: (Region & { childCount: number; userCount: number })[]
}
type Status = 'success' | 'fail'
export interface AreaDirectory {
  region: Region
  path: Pick<Region, 'id' | 'areaId' | 'name' | 'level'>[]
  sectionStatus: Record<'organizations' | 'children' | 'duties', Status> & Record<'organizationError' | 'childError' | 'dutyError', string>
}

/**
 * The order matters: `levelBelow` takes the next entry as the level underneath, and past the end
 * it stays at 'village'.
 */
const levels: DirectoryLevel[] = ['province', 'city', 'county', 'town', 'village']
const below: Record<DirectoryLevel, string> = { province: '地市', city: '县区', county: '乡镇', town: '村', village: '人员' }
const levelBelow = (level: DirectoryLevel) => levels[levels.indexOf(level) + 1] ?? 'village'

/** The level of an area, from the digits of its id. */
export function directoryLevel(areaId: number | string): DirectoryLevel {
  // Four zeros at the end are checked before the length, so 9901230000 is a province too. After
  // that 990100 is a city, 990123 a county, nine digits such as 990123101 a town, and anything
  // longer a village.
  const digits = String(areaId)
  if (digits.endsWith('0000')) return 'province'
  if (digits.length <= 6) return digits.endsWith('00') ? 'city' : 'county'
  return digits.length <= 9 ? 'town' : 'village'
}

/** A region whose agencies, duties and child areas aren't known. */
export const emptyRegion = (areaId: number, name: string, level = directoryLevel(areaId)): Region => ({
  id: `area-${areaId}`, areaId, name, level,
  orgTitle: `${name || '本级'}机构单位`,
  childTitle: level === 'village' ? '最终人员' : `下辖${below[level]}`,
  childrenLevelName: below[level],
  organizations: [], duties: [], children: [],
})

const listIn = <T>(data: T[] | null | undefined) => Array.isArray(data) ? data : []
/**
 * Closed agencies go, whether the status is 0 or '0'; a row without a status stays. The filter
 * makes a new array, so sorting leaves the answer's own list alone. A missing or unreadable `sort`
 * counts as 0, and equal ones are ordered by id.
 */
const inOrder = (agencies: AgencyRecord[] | null | undefined) => listIn(agencies).filter(agency => String(agency.status) !== '0')
  .sort((a, b) => (Number(a.sort) || 0) - (Number(b.sort) || 0) || a.id - b.id)

/**
 * The row's own area wins over the one passed in, and `paramAreaid` over `areaid`.
 */
const unit = (row: AgencyRecord, areaName: string, areaId: number): Unit => ({
  id: String(row.id), agencyId: Number(row.id), name: row.agencyName || '', people: [],
  areaName: row.areaName || areaName, areaId: Number(row.paramAreaid || row.areaid || areaId), raw: row,
})

function organization(row: AgencyRecord, region: Region): Organization {
  // Built first because the units below inherit its area name, which is the row's own or else the
  // region's.
  const own = unit(row, region.name, region.areaId)
  return {
    ...own, type: 'normal', note: [row.agencyLevel, row.remark].filter(Boolean).join(' / '),
    units: inOrder(row.child).map(child => unit(child, own.areaName, region.areaId)),
  }
}

/** What became of a request whose failure is told in its own section. */
async function section<T>(request: Promise<ApiResponse<T>>, failure: string) {
  // The request is already running when it gets here. Awaiting it inside the `try` is what turns a
  // rejection into a failed section; returned without `await`, it would escape the `catch`.
  try {
    const answer = await request
    return answer.code === 200 ? { data: answer.data, error: '', status: 'success' as const } : { data: null, error: answer.desc || failure, status: 'fail' as const }
  } catch {
    return { data: null, error: failure, status: 'fail' as const }
  }
}

async function dutySections(areaId: number) {
  try {
    const { data } = await ContactApi.getIntellDictAll({ paramAreaid: areaId, keyWord: '', dictType: 'struct' })
    const groups = Array.isArray(data) ? data : []
    // The prefix makes the id of the section, while `dutyId` keeps the bare one: group 8 gives
    // 'duty-8' and '8'.
    return { status: 'success' as const, error: '', duties: groups.map(group => ({ id: `duty-${group.id}`, dutyId: String(group.id), title: group.name || group.userAuthTypeStr || '未分类', people: [] })) }
  } catch {
    return { status: 'fail' as const, error: '责任人员获取失败', duties: [] }
  }
}

/** The directory of an area: its agencies, duty groups and child areas. Each of the three may fail by itself; the answer has always code 200. */
export async function loadAreaDirectory({ areaId, areaName }: { areaId?: number | string; areaName?: string }): Promise<ApiResponse<AreaDirectory>> {
  // A missing, zero or unreadable id means the root area.
  const id = Number(areaId) || settings.rootArea.areaid
  const level = directoryLevel(id)
  // `Promise.all` rejects as soon as one of its promises does, so each entry has to handle its own
  // failure. Provinces and cities put in a finished result instead of a request, and their duties
  // count as a success.
  const [agencies, stats, duty] = await Promise.all([
    section(httpPost<Page<AgencyRecord>>('road/agency/getAgencyPage', { ...whole, paramAreaid: id }), '机构列表获取失败'),
    section(httpGet<AreaStats[]>('road/agency/getAreaStats', { paramAreaid: id }), '下级区域获取失败'),
    level === 'province' || level === 'city' ? { status: 'success' as const, error: '', duties: [] } : dutySections(id),
  ])
  const rows = listIn(agencies.data?.list)
  // The caller's name comes first, then the first agency row that names its area. If neither has
  // one the name stays empty and the title reads 本级机构单位.
  const region = emptyRegion(id, areaName || rows.find(row => row.areaName)?.areaName || '', level)
  region.organizations = inOrder(rows).map(row => organization(row, region))
  region.duties = duty.duties
  // A child's level follows from its parent and not from its digits: below a county each one is a
  // town. Counts that are missing or no number become 0.
  region.children = listIn(stats.data).map(row => ({
    ...emptyRegion(Number(row.areaid), row.areaName || '', levelBelow(level)),
    childCount: Number(row.childCount) || 0, userCount: Number(row.userCount) || 0,
  }))
  return {
    code: 200, desc: '操作成功',
    data: {
      region, path: [{ id: region.id, areaId: id, name: region.name, level }],
      sectionStatus: {
        organizations: agencies.status, children: stats.status, duties: duty.status,
        organizationError: agencies.error, childError: stats.error, dutyError: duty.error,
      },
    },
  }
}
