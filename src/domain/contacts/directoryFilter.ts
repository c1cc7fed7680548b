import type { ContactCard } from '@/core/contacts/cards'
import type { Organization, Unit } from '@/core/contacts/directory'

const holds = (text: unknown, word: string) => String(text ?? '').toLowerCase().includes(word.toLowerCase())
const fields = ['name', 'displayName', 'position', 'role', 'area', 'org', 'work'] as const

export const named = ({ name }: { name: string }, word: string) => holds(name, word)
/** The people in whose card the word stands; without a word all of them. */
export const matchingPeople = (people: ContactCard[], word: string) => people.filter(person => fields.some(field => holds(person[field], word)))

export interface AgencyStaff { agency: Unit; people: ContactCard[] }
export interface FoundOrganization extends AgencyStaff { agency: Organization; units: AgencyStaff[] }

/** The organisations that the word leaves, with the people and units in which it stands. */
export function matchingOrganizations(organizations: Organization[], staffOf: (agency: Unit) => ContactCard[], word: string): FoundOrganization[] {
  const staff = (agency: Unit) => matchingPeople(staffOf(agency), word)
  return organizations
    .map(agency => ({
      agency, people: staff(agency),
      units: agency.units.map(unit => ({ agency: unit, people: staff(unit) })).filter(unit => unit.people.length || named(unit.agency, word)),
    }))
    .filter(({ agency, people, units }) => people.length || units.length || named(agency, word))
}
