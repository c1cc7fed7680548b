import type { PersonRecord } from './records'

/** One person, as every list of the address books holds it; the start of `id` tells the source. */
export interface ContactCard {
  id: string
  userId?: number | string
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

const card = (name: string, position: string, rest: Omit<ContactCard, 'name' | 'displayName' | 'position' | 'role' | 'tags'>): ContactCard =>
  ({ ...rest, name, displayName: name, position, role: position, tags: [] })

export function searchCard(row: PersonRecord, areaId: number | string, areaName?: string): ContactCard {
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

export function agencyCard(row: PersonRecord, agency: AgencyRef): ContactCard {
  const name = row.displayName || row.account || ''
  return card(name, row.dictNames || '', {
    id: `agency-${agency.agencyId ?? agency.id}-${row.userId || row.account || name}`, userId: row.userId,
    area: agency.areaName || '', areaId: Number(agency.areaId) || 0, org: agency.name || '', mobile: row.mobile || '', work: row.account || '',
  })
}

/** The duties that a person of the roster has been given. */
export const dutyNames = (row: PersonRecord): string => (row.intellDictEntityList ?? []).map(duty => duty.name).join('、')
/** What a person of the roster does: their duties, or the next best that the row tells. */
const dutyText = (row: PersonRecord): string => dutyNames(row) || row.dictNames || row.userAuthTypeStr || row.job || ''
/** Where a person of the roster belongs, as far as the row tells. */
export const placeText = (areaName?: string, townName?: string) => [areaName, townName].filter(Boolean).join('-')

export function rosterCard(row: PersonRecord, areaId: number | string, areaName?: string): ContactCard {
  const name = row.displayName || row.name || row.userName || ''
  return card(name, dutyText(row), {
    id: `duty-${row.id || row.userId || row.account || name}`, userId: row.userId || row.id,
    area: row.areaName || areaName || '', areaId: Number(row.paramAreaid || row.areaid || areaId),
    org: row.orgName || row.deptName || row.companyName || '', mobile: row.mobile || '', work: row.work || row.workCode || row.account || '',
  })
}

/** The card of a row of the duty people list. */
export function dutyPersonCard(row: PersonRecord, area: { areaId: number; name: string }): ContactCard {
  const name = row.displayName || row.name || row.userName || ''
  return card(name || '未知', dutyText(row), {
    id: `duty-component-${row.id || row.userId || row.account || name}`, userId: row.userId || row.id,
    area: placeText(row.areaName || area.name, row.towmName || row.townName), areaId: Number(row.paramAreaid || row.areaid || area.areaId),
    org: row.orgName || row.deptName || row.companyName || '', mobile: row.mobile || '', work: row.work || row.workCode || row.simpleCode || row.account || '',
  })
}

/** The card completed with the user's own record, as the shell needs it for a call. */
export function calledUser(card: ContactCard, user: PersonRecord) {
  const name = user.displayName || user.name || user.userName || card.displayName || card.name
  const position = user.positions || user.position || user.dictNames || card.position
  return {
    ...card, ...user, name, displayName: name, position, role: user.role || position || card.role,
    userId: user.userId || card.userId || user.id || card.id,
    area: user.areaName || user.area || card.area, areaId: Number(user.paramAreaid || user.areaid || user.areaId || card.areaId) || 0,
    org: user.orgName || user.deptName || user.companyName || user.description || card.org,
    mobile: user.mobile || card.mobile, work: user.account || user.work || user.workCode || card.work, tags: card.tags,
  }
}
