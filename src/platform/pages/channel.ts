type Listener = (payload: any) => void

/** One end of the line between a page and the page that opened it: hears what the other end sends. */
export interface Channel {
  on(name: string, listener: Listener): void
  once(name: string, listener: Listener): void
  off(name: string, listener?: Listener): void
  emit(name: string, payload?: unknown): void
}

/** Keeps a message until somebody listens for its name, delivers it once and in order. Payloads go by reference. */
class End implements Channel {
  other!: End
  private readonly listeners = new Map<string, { listener: Listener; once: boolean }[]>()
  private readonly waiting = new Map<string, unknown[]>()

  on(name: string, listener: Listener) {
    this.listen(name, listener, false)
  }

  once(name: string, listener: Listener) {
    this.listen(name, listener, true)
  }

  off(name: string, listener?: Listener) {
    const left = listener ? this.listeners.get(name)?.filter(entry => entry.listener !== listener) : []
    this.listeners.set(name, left ?? [])
  }

  emit(name: string, payload?: unknown) {
    this.other.hear(name, payload)
  }

  private listen(name: string, listener: Listener, once: boolean) {
    this.listeners.set(name, [...(this.listeners.get(name) ?? []), { listener, once }])
    const kept = this.waiting.get(name) ?? []
    this.waiting.delete(name)
    for (const payload of kept) this.hear(name, payload)
  }

  private hear(name: string, payload: unknown) {
    const entries = this.listeners.get(name) ?? []
    if (!entries.length) {
      this.waiting.set(name, [...(this.waiting.get(name) ?? []), payload])
      return
    }
    this.listeners.set(name, entries.filter(entry => !entry.once))
    for (const { listener } of entries) {
      try {
        listener(payload)
      } catch (fault) {
        console.error(`"${name}"`, fault)
      }
    }
  }
}

/** The two ends of a new line; it lives as long as somebody holds one of them, also after both pages have gone. */
export function channelPair(): [Channel, Channel] {
  const [one, two] = [new End(), new End()]
  one.other = two
  two.other = one
  return [one, two]
}

/** The channel of a page that no page of ours opened: nobody speaks, nobody hears. */
export class SilentChannel implements Channel {
  /** The messages that are listened for in vain. */
  readonly awaited = new Set<string>()
  on(name: string) { this.awaited.add(name) }
  once(name: string) { this.awaited.add(name) }
  off() {}
  emit() {}
}
export const silentChannel = (): Channel => new SilentChannel()
