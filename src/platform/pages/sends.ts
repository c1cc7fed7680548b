import { shallowReactive } from 'vue'
import type { Page } from './page'

/**
 * - "change": of a stored record. Who leaves its page gives it up, and nothing of it goes out later: it could undo a newer one.
 * - "new": a new record. It can undo nothing, and goes on when its page is left.
 * - "end": ends something that can be ended again after a failure. It goes on too.
 * - "event": an event report. It goes on, and nobody is asked.
 */
export type SendKind = 'change' | 'new' | 'end' | 'event'

const open = shallowReactive(new Set<Send>())

/** What a page sends: from the reading of its photos until the answer. */
export class Send {
  /** The user has left the web view with it. */
  left = false
  private readonly stop = new AbortController()
  readonly signal = this.stop.signal

  /** `keep` runs before the web view closes in the middle. */
  constructor(readonly page: Page, readonly kind: SendKind, readonly keep?: () => unknown) {
    open.add(this)
  }

  get givenUp() {
    return this.signal.aborted
  }

  end() {
    open.delete(this)
  }

  giveUp() {
    this.end()
    this.stop.abort()
  }

  /** The promise, or nothing as soon as the user gives the change up. */
  until<T>(promise: Promise<T>): Promise<T | undefined> {
    return Promise.race([promise, new Promise<undefined>(done => this.signal.addEventListener('abort', () => done(undefined)))])
  }
}

let apart = false

/** What is asked here, at once, belongs to no change that is under way meanwhile. */
export function onItsOwn<T>(ask: () => T): T {
  apart = true
  try {
    return ask()
  } finally {
    apart = false
  }
}

/** Ends what is asked while the page on top sends a change, once that is given up. */
export const endOfChange = () => apart ? undefined : [...open].find(({ kind, page }) => kind === 'change' && page.isTop())?.signal

/** What the user doesn't leave without a question. With the last page of a web view go also those that went on without theirs. */
export const sendsEndingWith = (page: Page, closes: boolean) =>
  [...open].filter(send => !send.left && !send.page.finished.value && (closes || (send.page === page && send.kind !== 'event')))

/** The event reports on their way whose pages were opened after this one. */
export const reportsSince = (page: Pick<Page, 'number'>) => [...open].filter(send => send.kind === 'event' && send.page.number > page.number)
