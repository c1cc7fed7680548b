import type { Page } from './page'

/** The browser's history has one entry for each page, marked with the page and its place. */
interface Mark { page: string; at: number }

let last = -1

/** The entry that we are at. One without a mark was typed or linked, and comes after the one before it. */
export function mark(): Mark {
  if (history.state?.page === undefined) history.replaceState({ page: '', at: last + 1 } satisfies Mark, '')
  last = history.state.at
  return history.state
}

/** A new entry, for a page that is still to come. */
export function addEntry(url: string) {
  history.pushState({ page: '', at: mark().at + 1 } satisfies Mark, '', `#${url}`)
  mark()
}

/** The entry that we are at belongs to this page. */
export function takeEntry({ id, at, url }: Page) {
  history.replaceState({ page: id, at } satisfies Mark, '', `#${url}`)
  mark()
}

/** The mark of an entry that lies below the first page and only hears the back key. */
export const OUT = 'out'

/** Puts such an entry below the page. */
export function addOut(page: Page) {
  history.replaceState({ page: OUT, at: page.at } satisfies Mark, '')
  addEntry(page.url)
  page.at = mark().at
  takeEntry(page)
}

let travelling: (() => void) | null = null
/** Tells a journey of our own that the browser has moved; false when there is none, so that it was the user. */
export function arrived() {
  const journey = travelling
  journey?.()
  return !!journey
}

/** Goes to a place in the history. */
export function travel(to: number): Promise<void> {
  if (mark().at === to) return Promise.resolve()
  return new Promise((done) => {
    const end = () => {
      clearTimeout(late)
      travelling = null
      done()
    }
    const late = setTimeout(end, 1500)
    // The back key may have been pressed on the way: then we go on from there.
    travelling = () => mark().at === to ? end() : history.go(to - mark().at)
    history.go(to - mark().at)
  })
}

/** Goes to the place of a page, which has that entry from now on. */
export async function goTo(page: Page) {
  await travel(page.at)
  if (mark().page !== page.id) takeEntry(page)
}
