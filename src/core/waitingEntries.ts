import { reactive, shallowRef } from 'vue'
import { storage } from '@/platform/storage'

const LOOK_AGAIN = 1000

/**
 * Does the work unless another web view holds the name. The browser gives a lock back when its document goes, and never takes
 * it from a covered one. Where it has none (without https, or refused to the page) this web view knows only of itself.
 */
async function alone<T>(name: string, work: () => Promise<T>, taken: () => void): Promise<T | undefined> {
  let answered = false
  try {
    return await navigator.locks.request(name, { ifAvailable: true }, (lock) => {
      answered = true
      return lock ? work() : taken()
    }) as T | undefined
  } catch (fault) {
    if (answered) throw fault
    return work()
  }
}

async function heldNames() {
  try {
    return (await navigator.locks.query()).held?.map(({ name = '' }) => name) ?? []
  } catch {
    return []
  }
}

/** The list without one entry for each id. */
function without<T>(list: T[], ids: string[], idOf: (entry: T) => string) {
  const rest = [...list]
  for (const id of ids) {
    const at = rest.findIndex(entry => idOf(entry) === id)
    if (at >= 0) rest.splice(at, 1)
  }
  return rest
}

/**
 * What the web views of a device must know together of the entries that wait under a key of the shell's store: which are
 * on their way, and which have arrived though the store has not let go of them. An id tells one entry from another.
 * `ended`: another web view has sent or changed one.
 */
export function waitingEntries(key: string, ended: () => void) {
  const nameOf = (id: string) => `${key}:${id}`
  const here = reactive(new Set<string>())
  const elsewhere = shallowRef<string[]>([])
  let following = false

  /** Finds what other web views have on its way, and follows it to its end. */
  async function lookAround() {
    if (following) return
    following = true
    do {
      const before = elsewhere.value
      if (before.length) await new Promise(done => setTimeout(done, LOOK_AGAIN))
      // One of our own may end while the answer is on its way.
      const own = new Set(here)
      const ids = (await heldNames()).filter(name => name.startsWith(nameOf(''))).map(name => name.slice(nameOf('').length))
      elsewhere.value = ids.filter(id => !own.has(id) && !here.has(id))
      if (before.some(id => !elsewhere.value.includes(id))) ended()
    } while (elsewhere.value.length)
    following = false
  }

  const isOnItsWay = (id: string) => here.has(id) || elsewhere.value.includes(id)

  /** Until `work` has ended, no web view sends, opens or deletes the entry. Nothing is done while another one does so. */
  async function whileOnItsWay<T>(id: string, work: () => Promise<T>): Promise<T | undefined> {
    if (isOnItsWay(id)) return
    let taken = false
    here.add(id)
    try {
      return await alone(nameOf(id), work, () => { taken = true })
    } finally {
      here.delete(id)
      if (taken) void lookAround()
    }
  }

  const arrivedKey = `${key}_arrived`
  /** For a browser whose own storage is full as well; that keeps the list that it has. */
  let remembered: string[] = []
  function arrived() {
    const stored = storage.get<string[]>(arrivedKey) ?? []
    return [...stored, ...without(remembered, stored, id => id)]
  }

  function arrive(id: string) {
    remembered = [...arrived(), id]
    storage.set(arrivedKey, remembered)
  }

  /** The stored entries without those that have arrived. The store is asked once more to let go of these: `keep` tells whether it holds the rest alone. */
  function unsent<T>(stored: T[], idOf: (entry: T) => string, keep: (rest: T[]) => boolean) {
    const ids = arrived()
    if (!ids.length) return stored
    const rest = without(stored, ids, idOf)
    if (rest.length === stored.length || keep(rest)) {
      remembered = []
      storage.remove(arrivedKey)
    }
    return rest
  }

  return { isOnItsWay, whileOnItsWay, lookAround, hasArrived: () => arrived().length > 0, arrive, unsent }
}
