/** One person, as every list of the address books holds it; the start of `id` tells the source. */
export interface ContactCard {
  id: string
  userId: number | string
  name: string
  displayName: string
  position: string
  role: string
  area: string
  areaId: number
  org: string
  mobile: string
  /** Account or staff code. */
  work: string
  tags: string[]
  description?: string
  agencyIds?: number[]
}
export interface AgencyRef { id?: number | string; agencyId?: number | string; name?: string; areaName?: string; areaId?: number | string }

type Row = Record<string, any>
const card = (name: string, position: string, rest: Omit<ContactCard, 'name' | 'displayName' | 'position' | 'role' | 'tags'>): ContactCard =>
  ({ ...rest, name, displayName: name, position, role: position, tags: [] })

export function searchCard(row: Row, areaId: number | string, areaName?: string): ContactCard {
  const name = row.displayName || row.account || ''
  return {
    ...card(name, row.dictNames || '', {
      id: `search-${row.userId || row.account || name}`, userId: row.userId,
      area: areaName || '', areaId: Number(areaId) || 0, org: row.description || '', mobile: row.mobile || '', work: row.account || '',
    }),
    description: row.description || '',
    agencyIds: String(row.agencyIds ?? '').split(',').filter(id => id.trim()).map(Number),
  }
}

export function agencyCard(row: Row, agency: AgencyRef): ContactCard {
  const name = row.displayName || row.account || ''
  return card(name, row.dictNames || '', {
    id: `agency-${agency.agencyId ?? agency.id}-${row.userId || row.account || name}`, userId: row.userId,
    area: agency.areaName || '', areaId: Number(agency.areaId) || 0, org: agency.name || '', mobile: row.mobile || '', work: row.account || '',
  })
}

/** What a person of the duty roster does: their duties, or the next best that the row tells. */
export const dutyText = (row: Row): string =>
  row.intellDictEntityList?.length
    ? row.intellDictEntityList.map((duty: Row) => duty.name).join('、')
    : row.dictNames || row.userAuthTypeStr || row.job || ''

export function rosterCard(row: Row, areaId: number | string, areaName?: string): ContactCard {
  const name = row.displayName || row.name || row.userName || ''
  return card(name, dutyText(row), {
    id: `duty-${row.id || row.userId || row.account || name}`, userId: row.userId || row.id,
    area: row.areaName || areaName || '', areaId: Number(row.paramAreaid || row.areaid || areaId),
    org: row.orgName || row.deptName || row.companyName || '', mobile: row.mobile || '', work: row.work || row.workCode || row.account || '',
  })
}
