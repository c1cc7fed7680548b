/*
 * Wraps the server's address book requests. Some hand back the server's records as they come; the
 * searches for people, agency members and duty staff turn them into contact cards on the way.
 * These share one helper that keeps the answer's code and message and replaces its data, so
 * callers get the same card type from all three sources.
 */
import { httpGet, httpPost, type ApiResponse, type Page, type PageQuery } from '@/core/request'
import { agencyCard, rosterCard, searchCard, type AgencyRef, type ContactCard } from './cards'
import type { PersonRecord, UsersAnswer } from './records'

export interface DutyGroup { id: number | string; name?: string; userAuthTypeStr?: string }
export interface MailGroup { mailGroupCode: number | string; mailGroupLevel: number | string; mailGroupName: string; mailCount: number }

/**
 * `intellDictIds` narrows a roster to duty groups and is left out for the whole roster.
 */
type RosterQuery = PageQuery & { enabled: number; paramAreaid: number | string; keyWord: string; systemId: number; intellDictIds?: string }
/** One page that holds everything: the address book groups and filters on the device. */
export const whole = { pageNo: 1, pageSize: 100_000 }

/**
 * Waits for an answer, picks its rows and makes a card of each. `data` is a list even after a
 * refusal without data, so callers must look at the code to tell a failure from an empty result; a
 * rejected request stays rejected.
 */
async function cards<Data>(
  request: Promise<ApiResponse<Data>>, rows: (data: Data) => PersonRecord[] | undefined, card: (row: PersonRecord) => ContactCard,
): Promise<ApiResponse<ContactCard[]>> {
  const answer = await request
  // `rows` also runs on the data of a refusal, so each picker passed in has to cope with null.
  const list = rows(answer.data)
  return { ...answer, data: Array.isArray(list) ? list.map(card) : [] }
}
/**
 * Accepts 1 and its text; a row without the field is dropped, since its number is NaN.
 */
const enabled = (data: PersonRecord[] | null) => Array.isArray(data) ? data.filter(row => Number(row.enabled) === 1) : []

export const ContactApi = {
  getMailList: (mailGroupCode?: number | string, mailGroupLevel?: number | string, searchContent?: string) =>
    httpPost<{ adminUserVOS: PersonRecord[]; mailGroupBackParams: MailGroup[] }>('user/user/getMailList', { mailGroupCode, mailGroupLevel, searchContent }),
  getIntellRoster: (query: RosterQuery) => httpPost<Page<PersonRecord>>('road-way/intell/getIntellRoster', query),
  getIntellDictAll: (query: { paramAreaid: number | string; keyWord: string; dictType: string }) => httpPost<DutyGroup[]>('road-way/intell/getIntellDictAll', query),
  getAgencyUserDetail: (userId: number | string) => httpGet<PersonRecord>('road/agency/user/getUserDetail', { userId }),
  getIntellRosterDetail: (id: number | string) => httpGet<PersonRecord>('road-way/intell/getIntellRosterDetail', { id, systemId: 3 }),
  // The answer comes as a list, a record around a list or a single user; the caller has to unwrap
  // it.
  getUsersByIds: (userIds: (number | string)[]) => httpPost<UsersAnswer>('user/user/getUserByIds', { userIds }),

  // `areaName` is taken out of the query: the server isn't sent it, the cards are given it.
  searchContacts: ({ areaName, ...query }: { paramAreaid: number | string; keyWord: string; areaName?: string }) =>
    cards(httpGet<PersonRecord[] | null>('road/agency/user/searchUsers', query), enabled, row => searchCard(row, query.paramAreaid, areaName)),
  // Falls back to `id` when `agencyId` is null or undefined; an `agencyId` of 0 would still be
  // sent.
  getAgencyContacts: (agency: AgencyRef) =>
    cards(httpGet<PersonRecord[] | null>('road/agency/user/getUsersByAgencyId', { agencyId: agency.agencyId ?? agency.id }), enabled, row => agencyCard(row, agency)),
  // Here the request itself asks for enabled people, so the rows aren't filtered again. Empty or
  // absent `intellDictIds` spreads nothing, and the field is then missing from the query instead
  // of being sent empty.
  getDutyContacts: ({ areaId, areaName, intellDictIds }: { areaId: number | string; areaName?: string; intellDictIds?: string }) =>
    cards(ContactApi.getIntellRoster({ ...whole, enabled: 1, paramAreaid: areaId, keyWord: '', systemId: 1, ...intellDictIds && { intellDictIds } }),
      data => data?.list, row => rosterCard(row, areaId, areaName)),
}
