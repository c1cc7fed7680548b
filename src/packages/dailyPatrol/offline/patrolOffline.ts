// Patrols that the shell could not send wait in its object store. The shell may add one at any moment, so every
// change reads the store anew and writes it in the same step, and finds its entry by content, never by position.
import { ref } from 'vue'
import { readObject, writeObject } from '@/core/shell'
import { waitingEntries } from '@/core/waitingEntries'
import { PatrolApi } from '../PatrolApi'
import type { StoredPatrol } from '../records'

const KEY = 'patrol_offline_datas'
const displayFields = ['offlineKey', 'durationText', 'distanceText', 'startTimeText', 'endTimeText', 'saveTimeText']

/** What an entry holds. Under a symbol it follows every copy, and is neither stored nor sent. */
const CONTENT = Symbol('content')
export type OfflinePatrol = StoredPatrol & { offlineKey?: string; [CONTENT]?: string }

/** Counts the changes that this web view has made or seen, for lists and badges to follow. */
export const offlineChanges = ref(0)
const waiting = waitingEntries(KEY, () => { offlineChanges.value++ })

const isRecord = (value: unknown): value is StoredPatrol => typeof value === 'object' && value !== null && !Array.isArray(value)
const payloadOf = (entry: object): StoredPatrol => Object.fromEntries(Object.entries(entry).filter(([name]) => !displayFields.includes(name)))

/** The same text for the same content, in whatever order the shell has written the keys. */
const contentIn = (element: unknown) => JSON.stringify(element, (_name, part) =>
  isRecord(part) ? Object.fromEntries(Object.entries(part).sort(([a], [b]) => a < b ? -1 : 1)) : part)
const contentOf = (entry: OfflinePatrol) => entry[CONTENT] ?? contentIn(payloadOf(entry))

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

/** Nothing if the text can't be read. */
function readStore(): unknown[] | undefined {
  try {
    const stored: unknown = JSON.parse(readObject(KEY, '[]'))
    if (Array.isArray(stored)) return stored.map(readElement)
  } catch (fault) {
    console.warn('load offline patrol data failed:', fault)
  }
}

/** The elements that are to be sent, in their order. Some may be on their way from another web view. */
function read() {
  void waiting.lookAround()
  const stored = readStore()
  return stored ? waiting.unsent(stored, contentIn, keep) : []
}

/** The shell doesn't say whether it has kept a text; only reading does. */
function keep(elements: unknown[]) {
  writeObject(KEY, JSON.stringify(elements))
  return contentIn(readStore()) === contentIn(elements)
}

function saveOfflinePatrols(elements: unknown[]) {
  const kept = keep(elements)
  offlineChanges.value++
  return kept
}

export const loadOfflinePatrols = (): OfflinePatrol[] => read().map((element, position) => {
  const record = isRecord(element) ? element : {}
  return { ...record, offlineKey: [record.id, record.saveTime, record.startTime, position].join('_'), [CONTENT]: contentIn(element) }
})

export const countOfflinePatrols = () => read().length
/** A key holds its entry's position: it is good until the list changes. */
export const findOfflinePatrol = (offlineKey: string) => loadOfflinePatrols().find(entry => entry.offlineKey === offlineKey)
const placeOf = (entry: OfflinePatrol, elements: unknown[]) => elements.findIndex(element => contentIn(element) === contentOf(entry))
export const isStored = (entry: OfflinePatrol) => placeOf(entry, read()) >= 0
export const isOnItsWay = (entry: OfflinePatrol) => waiting.isOnItsWay(contentOf(entry))
export const whileOnItsWay = <T>(entry: OfflinePatrol, work: () => Promise<T>) => waiting.whileOnItsWay(contentOf(entry), work)

/** Tells whether the entry is out of the store now. */
export function removeOfflinePatrol(entry: OfflinePatrol) {
  const elements = read()
  const place = placeOf(entry, elements)
  return place < 0 || saveOfflinePatrols(elements.filter((_, at) => at !== place))
}

/**
 * Sends an entry. An accepted one leaves the store at once, or is never offered again, whatever has become of the page;
 * a refused one is written back, also if the shell has removed it meanwhile. Rejects when no answer comes.
 */
export async function submitOfflinePatrol(entry: OfflinePatrol) {
  const payload = payloadOf(entry)
  if (!Object.keys(payload).length) return { success: false, message: '提交失败' }
  const { code, msg } = await PatrolApi.submitPatrol(payload)
  if (code === 200) {
    waiting.arrive(contentOf(entry))
    read()
    offlineChanges.value++
    return { success: true, message: msg || '提交成功' }
  }
  const elements = read()
  saveOfflinePatrols(placeOf(entry, elements) >= 0 ? elements : [...elements, payload])
  return { success: false, message: msg || '巡查提交失败' }
}
