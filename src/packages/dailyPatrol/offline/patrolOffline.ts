// Patrols that the shell could not send wait in its object store. The shell may add one at any moment, so every
// change reads the store anew and writes it in the same step, and finds its entry by content, never by position.
import { reactive, ref } from 'vue'
import { readObject, writeObject } from '@/core/shell'
import { PatrolApi } from '../PatrolApi'
import type { StoredPatrol } from '../records'

const KEY = 'patrol_offline_datas'
const displayFields = ['offlineKey', 'durationText', 'distanceText', 'startTimeText', 'endTimeText', 'saveTimeText']

/** An entry's element of the store as JSON. Under a symbol it follows every copy, and is neither stored nor sent. */
const CONTENT = Symbol('content')
export type OfflinePatrol = StoredPatrol & { offlineKey?: string; [CONTENT]?: string }

/** Counts the changes made in this web view, for lists and badges to follow. */
export const offlineChanges = ref(0)
const onTheirWay = reactive(new Set<string>())
/** Accepted, but the store has not let go of them: they must not be offered again. */
let arrived: string[] = []

const isRecord = (value: unknown): value is StoredPatrol => typeof value === 'object' && value !== null && !Array.isArray(value)
const payloadOf = (entry: object): StoredPatrol => Object.fromEntries(Object.entries(entry).filter(([name]) => !displayFields.includes(name)))
const contentOf = (entry: OfflinePatrol) => entry[CONTENT] ?? JSON.stringify(payloadOf(entry))

/** The record that an element is or holds as JSON text. One that can't be read stays as it was. */
function readElement(element: unknown) {
  try {
    const record: unknown = element && typeof element === 'string' ? JSON.parse(element) : element
    return isRecord(record) ? payloadOf(record) : element
  } catch (fault) {
    console.warn('parse offline patrol item failed:', fault)
    return element
  }
}

const withoutOne = (contents: string[], content: string) => {
  const at = contents.indexOf(content)
  return contents.filter((_, i) => i !== at)
}

/** The elements in their order, each as JSON. */
function read(): string[] {
  try {
    const stored: unknown = JSON.parse(readObject(KEY, '[]'))
    return Array.isArray(stored) ? arrived.reduce(withoutOne, stored.map(element => JSON.stringify(readElement(element)))) : []
  } catch (fault) {
    console.warn('load offline patrol data failed:', fault)
    return []
  }
}

/** The shell doesn't say whether it has kept a text; only reading does. */
function saveOfflinePatrols(contents: string[]) {
  const [before, text] = [readObject(KEY), `[${contents.join(',')}]`]
  writeObject(KEY, text)
  const kept = text === before || readObject(KEY) !== before
  if (kept) arrived = []
  offlineChanges.value++
  return kept
}

export const loadOfflinePatrols = (): OfflinePatrol[] => read().map((content, position) => {
  const element: unknown = JSON.parse(content)
  const record = isRecord(element) ? element : {}
  return { ...record, offlineKey: [record.id, record.saveTime, record.startTime, position].join('_'), [CONTENT]: content }
})

export const countOfflinePatrols = () => read().length
/** A key holds its entry's position: it is good until the list changes. */
export const findOfflinePatrol = (offlineKey: string) => loadOfflinePatrols().find(entry => entry.offlineKey === offlineKey)
export const isStored = (entry: OfflinePatrol) => read().includes(contentOf(entry))
export const isOnItsWay = (entry: OfflinePatrol) => onTheirWay.has(contentOf(entry))

/** Tells whether the entry is out of the store now. */
export function removeOfflinePatrol(entry: OfflinePatrol) {
  const contents = read()
  return !contents.includes(contentOf(entry)) || saveOfflinePatrols(withoutOne(contents, contentOf(entry)))
}

/**
 * Sends an entry. An accepted one leaves the store at once, whatever has become of the page; a refused one is
 * written back, also if the shell has removed it meanwhile. Rejects when no answer comes.
 */
export async function submitOfflinePatrol(entry: OfflinePatrol) {
  const [content, payload] = [contentOf(entry), payloadOf(entry)]
  if (!Object.keys(payload).length) return { success: false, message: '提交失败' }
  onTheirWay.add(content)
  try {
    const { code, msg } = await PatrolApi.submitPatrol(payload)
    if (code === 200) {
      if (!removeOfflinePatrol(entry)) arrived.push(content)
      return { success: true, message: msg || '提交成功' }
    }
    const contents = read()
    saveOfflinePatrols(contents.includes(content) ? contents : [...contents, content])
    return { success: false, message: msg || '巡查提交失败' }
  } finally {
    onTheirWay.delete(content)
  }
}
