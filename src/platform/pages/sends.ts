import { shallowReactive } from 'vue'
import type { Page } from './page'

/** A change of stored records under way: from its request until its page has told a failure, or has gone after the success. */
export interface OpenSend {
  page: Page
  /** It only adds an event. */
  report: boolean
  accepted: boolean
  /** Keeps what is being sent, before the user leaves the web view with it. */
  keep?: () => unknown
  /** The user doesn't wait for it. */
  left?: boolean
}

const open = shallowReactive(new Set<OpenSend>())

/** Gives the function that ends it, and tells whether the server has accepted it. */
export function beginSend(page: Page, report: boolean, keep?: OpenSend['keep']) {
  const send: OpenSend = { page, report, accepted: false, keep }
  open.add(send)
  return (accepted = false) => {
    send.accepted ||= accepted || page.finished.value
    open.delete(send)
  }
}

export const isOpen = (send: OpenSend) => open.has(send)

function liesUnder(page: Page, upper: Page) {
  for (let lower = upper.under; lower; lower = lower.under) if (lower === page) return true
  return false
}

/** The open sends of pages that lay above this one. The tab pages have no part in them. */
export const sendsOver = (page: Page) => page.entry?.tab ? [] : [...open].filter(send => liesUnder(page, send.page))

/** What would be lost with the web view if this, its last page, were left: its own sends and those of forms that were left before. */
const sendsEndingWith = (page: Page) =>
  [...[...open].filter(send => send.page === page), ...sendsOver(page)].filter(send => !send.left && !send.page.finished.value)

/** The page, or one that lay above it, is sending something. The server has not accepted it yet, and the user waits for it. */
export const isSending = (page: Page) => sendsEndingWith(page).length > 0

/** The user leaves the page with its sends. Settles when what they hold has been kept, as far as it can be. */
export const leaveSends = (page: Page) => Promise.allSettled(sendsEndingWith(page).map(async (send) => {
  // Closing a web view may take several steps back, and each would ask again.
  send.left = true
  await send.keep?.()
}))
