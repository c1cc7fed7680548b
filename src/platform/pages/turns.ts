/** Navigations take turns, in the order in which they were asked for. */
type Kind = 'open' | 'replace' | 'relaunch' | 'tab' | 'back' | 'follow'
interface Turn { kind: Kind; run: () => Promise<void> }

const turns: Turn[] = []
// Nothing moves before the first page.
let busy = true

async function work() {
  if (busy) return
  busy = true
  while (turns.length) await turns.shift()!.run()
  busy = false
}

export function inTurn<T>(kind: Kind, job: () => Promise<T>): Promise<T> {
  return new Promise((done, failed) => {
    turns.push({ kind, run: () => job().then(done, failed) })
    void work()
  })
}

export const isWaiting = (...kinds: Kind[]) => turns.some(({ kind }) => kinds.includes(kind))

export function startTurns() {
  busy = false
  return work()
}

/** A page on its way. */
export interface Coming {
  /** Given up by the user. */
  over: boolean
  stopped: Promise<undefined>
  stop: () => void
  end: () => void
}
const coming = new Set<Coming>()

/** Until a page has come a tap opens nothing. */
export const somethingComes = () => coming.size > 0
/** The back key gives up the pages that nobody but a tap has asked for. */
export const giveUp = () => coming.forEach(page => page.stop())

export function announce(byTap: boolean): Coming {
  let stopped!: (nothing: undefined) => void
  const page: Coming = {
    over: false,
    stopped: new Promise(done => stopped = done),
    stop() {
      if (!byTap) return
      page.over = true
      stopped(undefined)
    },
    end: () => coming.delete(page),
  }
  coming.add(page)
  return page
}
