/*
 * Turns the filled-in forms for dispatching, feeding back and archiving an event into a
 * `FlowAction`: a word for the user, a `send` and an exit. Each `send` first awaits the fields
 * that `common` builds, then adds its own and calls `EventAPI`, so photos are read only when the
 * action is really sent.
 */
import type { MediaStripState } from '@/components/media/useMediaStrip'
import { userListOf, type HandlerChoice } from '@/domain/eventPickers/handlers'
import type { ActionExit, FlowAction } from '@/domain/flow/action'
import type { EventKey } from '@/domain/flow/old/records'
import { bareTexts } from '@/domain/flow/old/report'
import { EventAPI } from '../EventAPI'

/* What each action of the old flow sends and tells. None checks its form: that is the server's to do. Photos go as they were picked. */

type Photos = Pick<MediaStripState, 'uploads'>

/**
 * Picks the two key fields out, so that a fuller event passed in does not send its other fields
 * along. No photos gives null, not an empty list.
 */
async function common({ eventId, eventLevel }: EventKey, opinion: string, photos: Photos) {
  const picture = await bareTexts(photos)
  return { picture: picture.length ? picture : null, eventId, eventLevel, opinion }
}

/**
 * The server takes a number, and an unfinished event is 2, not 0.
 */
const handleMark = (complete: boolean) => complete ? 1 : 2
/** The event has left the user's hands, so its detail closes too. */
const pastDetail: ActionExit = { tell: ['refresh'], wait: 0, back: 2 }

export interface DispatchForm { handler?: HandlerChoice; opinion: string }

export const dispatch = (event: EventKey, { handler, opinion }: DispatchForm, photos: Photos): FlowAction => ({
  word: '派发',
  // Without a chosen handler the request still goes out, with group 0, and the server's refusal is
  // what the user sees.
  send: async () => EventAPI.downEvent({ ...await common(event, opinion, photos), groupId: handler?.groupId ?? 0, userList: userListOf(handler?.data) }),
  exit: pastDetail,
})

export interface FeedbackForm { complete: boolean; opinion: string }

export const feedback = (event: EventKey, { complete, opinion }: FeedbackForm, photos: Photos): FlowAction => ({
  word: '反馈',
  send: async () => EventAPI.upwardEvent({ ...await common(event, opinion, photos), handleMark: handleMark(complete) }),
  exit: pastDetail,
})

export interface ArchiveForm extends FeedbackForm { emergencyMeasure: string; orSuggestions: string }

export const archive = (event: EventKey, { complete, opinion, ...measures }: ArchiveForm, photos: Photos): FlowAction => ({
  word: '归档',
  // `measures` is what remains of the form, so a field added to `ArchiveForm` is sent as well.
  send: async () => EventAPI.passAudit({ ...await common(event, opinion, photos), ...measures, handleMark: handleMark(complete) }),
  exit: { tell: ['handleSuccess'], onceGone: true, wait: 0, back: 1 },
})
