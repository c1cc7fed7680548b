import type { Answer } from '@/platform/lock'

/** How an action page ends after a success: it goes `back` so many pages a second later, and tells its opener these messages. */
export interface ActionExit {
  tell: string[]
  /** They are told at the end of that second instead of at once. */
  late?: boolean
  /** They are told once the page has gone. */
  onceGone?: boolean
  /** A pause other than that second. */
  wait?: number
  back: number
}

/** Something that is done with an event, as its form stands now. */
export interface FlowAction {
  /** Names the button, the question and the outcomes: "反馈", "是否反馈", "反馈成功", "反馈失败". */
  word: string
  /** What the user is told when the form lacks something. */
  missing?: string
  send: () => Promise<Answer>
  exit: ActionExit
}
