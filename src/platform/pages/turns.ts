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

/** A page on its way. Until it has come a tap opens nothing; the back key gives up those that nobody but a tap asked for. */
export class Coming {
  private static readonly all = new Set<Coming>()
  static readonly any = () => Coming.all.size > 0
  static giveUp() {
    for (const coming of Coming.all) if (coming.byTap) coming.stop()
  }

  /** Given up. */
  over = false
  private stop!: () => void
  readonly stopped = new Promise<undefined>(done => this.stop = () => {
    this.over = true
    done(undefined)
  })

  constructor(private readonly byTap: boolean) {
    Coming.all.add(this)
  }

  end() {
    Coming.all.delete(this)
  }
}
