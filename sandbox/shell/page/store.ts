// The shell's object store. It answers at once, so it lies in memory; IndexedDB keeps it beyond a reload of this page.

const settled = <T>(request: IDBRequest<T>) => new Promise<T>((done, failed) => {
  request.onsuccess = () => done(request.result)
  request.onerror = () => failed(request.error)
})

/** The texts of one world. */
export function openStore(world: string) {
  const texts = new Map<string, string>()
  const opening = indexedDB.open(`shell:${world}`)
  opening.onupgradeneeded = () => opening.result.createObjectStore('texts')
  const database = settled(opening)

  async function load() {
    const kept = (await database).transaction('texts').objectStore('texts')
    const [keys, values] = await Promise.all([settled(kept.getAllKeys()), settled(kept.getAll())])
    // What a script has set meanwhile is newer.
    keys.map(String).forEach((key, i) => texts.has(key) || texts.set(key, values[i]))
  }

  async function save(key: string, value: string) {
    const writing = (await database).transaction('texts', 'readwrite')
    writing.objectStore('texts').put(value, key)
    await new Promise((done, failed) => {
      writing.oncomplete = done
      writing.onabort = () => failed(writing.error)
    })
  }

  let saving: Promise<unknown> = Promise.resolve()
  return {
    /** What an earlier visit has left is in memory. */
    loaded: load().catch(fault => console.warn('The store starts empty', fault)),
    get: (key: string) => texts.get(key) ?? '',
    /** Can be read at once; the promise tells when it would outlive a reload. */
    set(key: string, value: string) {
      texts.set(key, value)
      return saving = save(key, value).catch(fault => console.warn('Kept in memory only', key, fault))
    },
    /** All that was set so far would outlive a reload. */
    saved: () => saving,
  }
}
