/*
 * Turns the agency's and the roster's records of a person into labelled rows, and merges both into
 * one address book card. Rows pass absent values on as they are, while the card replaces them with
 * empty strings.
 */
import type { ContactCard } from '@/core/contacts/cards'
import type { PersonRecord } from '@/core/contacts/records'
import { isPatrollerType } from '@/core/user'

type Rows = [label: string, value: unknown][]

/**
 * The row for subordinate agencies appears only when there is a value; the other rows stay even
 * when empty.
 */
export const agencyRows = (agency: PersonRecord): Rows => [
  ['行政区划', agency.areaNameStr],
  ['职务', agency.positions],
  ['机构', agency.agencies],
  ...(agency.subordinateAgencies ? [['下属机构', agency.subordinateAgencies]] as Rows : []),
  ['部门', agency.departments],
]

/**
 * Trims first, so blanks at the end don't use up places; null gives an empty string.
 */
const lastSix = (text: unknown) => String(text ?? '').trim().slice(-6)
/**
 * Codes count from 1: 2 picks `second`. Null becomes 0, thus index -1, and gives undefined like
 * any other unknown code.
 */
const one = (value: unknown, first: string, second: string) => [first, second][Number(value) - 1]
const yesNo = (value: unknown) => one(value, '是', '否')

/** Patrollers are known in more detail than others on the duty roster. */
export function rosterRows(roster: PersonRecord): Rows {
  const patroller = isPatrollerType(roster.userAuthType)
  const more: Rows = patroller
    ? [
        ['身份证号码后六位', lastSix(roster.identity)],
        ['兼职其他岗位', yesNo(roster.sideline)],
        ['是否购买保险', yesNo(roster.socialCard)],
        ['是否公益性岗位', yesNo(roster.welfareJob)],
      ]
    : [['连续码', lastSix(roster.workCode)]]
  return [
    ['账号', roster.account],
    ['用户名', roster.displayName],
    ['人员编码', roster.workCode],
    ['性别', one(roster.gender, '男', '女')],
    ['联系电话', roster.mobile],
    ['联系地址', roster.address],
    ...more,
    ['是否中共党员', yesNo(roster.isParty)],
  ]
}

/** The person as the lists of the address book keep them. */
export function personCard(pageUserId: string, agency: PersonRecord, roster: PersonRecord): ContactCard {
  // `||` also passes over 0 and empty strings. The chosen id goes into the card's `id` as well,
  // for example `detail-7`.
  const userId = agency.userId || pageUserId || roster.id || ''
  const name = agency.displayName || roster.displayName || ''
  const position = agency.positions || roster.job || roster.userAuthTypeStr || ''
  return {
    id: `detail-${userId}`, userId, name, displayName: name, position, role: position,
    area: agency.areaNameStr || roster.areaName || '', areaId: 0,
    org: agency.agencies || agency.subordinateAgencies || agency.departments || roster.company || '',
    mobile: agency.mobile || roster.mobile || '', work: agency.account || roster.account || roster.workCode || '', tags: [],
  }
}
