import type { Page } from './page'

/** The browser's history has one entry for each page, marked with the page and its place. */
interface Mark { page: string; at: number }

export const mark = (): Mark | null => history.state?.page ? history.state : null

const markOf = ({ id, at }: Page): Mark => ({ page: id, at })
const hash = ({ url }: Page) => `#${url}`
export const addEntry = (page: Page) => history.pushState(markOf(page), '', hash(page))
export const takeEntry = (page: Page) => history.replaceState(markOf(page), '', hash(page))

let travelling: (() => void) | null = null
/** Tells a journey of our own that the browser has moved; false when there is none, so that it was the user. */
export function arrived() {
  const journey = travelling
  journey?.()
  return !!journey
}

/** Goes to a place in the history. `here` tells where we are. */
export function travel(to: number, here: () => number): Promise<void> {
  if (here() === to) return Promise.resolve()
  return new Promise((done) => {
    const end = () => {
      clearTimeout(late)
      travelling = null
      done()
    }
    const late = setTimeout(end, 1500)
    // The back key may have been pressed on the way: then we go on from there.
    travelling = () => here() === to ? end() : history.go(to - here())
    history.go(to - here())
  })
}
