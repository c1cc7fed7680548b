import { httpPost } from '@/core/request'
import type { EventKey, OldFlowEventDetail, WithdrawCandidate } from './records'

/** An event is asked for by its own key, or by that of the disease that it was reported for. */
export type DetailQuery = EventKey | { gatherId: number }

/** Without people and remark it deletes a disease that has no event yet. */
interface Withdrawal { currentUserIdS?: WithdrawCandidate['currentUserId'][]; opinion?: string; eventLevel?: number | string; eventId: number }

export const getEventDetail = (query: DetailQuery) => httpPost<OldFlowEventDetail | null>('road-event/event/getEventDetail', query)

/** Those from whom the event can be taken back. */
export const withdrawByUser = (eventId: number) => httpPost<WithdrawCandidate[] | null>('road-event/event/withdrawByUser', { eventId })

export const withdrawEvent = (withdrawal: Withdrawal) => httpPost('road-event/event/withdraw', withdrawal)
