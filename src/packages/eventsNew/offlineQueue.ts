// Reports that could not be sent wait in the shell's object store. Other web views write there too, so every
// change reads the store anew. The text is many megabytes: it is parsed once for each read, and none of it is kept.
import { onUnmounted, shallowRef } from 'vue'
import { readObject, writeObject } from '@/core/shell'
import { millisOf, timeText } from '@/core/text/TimeUtil'
import { waitingEntries } from '@/core/waitingEntries'
import type { FlowReportRequest } from '@/domain/flow/records'
import { parseJson } from '@/platform/json'
import type { FlowReportForm } from './reportForm'

/** `createTimeStr` tells one queued report from another. */
export type DailyReport = FlowReportRequest & { createTimeStr: string }
export interface OfflineEventRecord { request: DailyReport; cache: FlowReportForm }
/** What a list needs of a queued report: its request without the media. */
export type QueuedReport = Omit<DailyReport, `${string}PathFileList`> & { eventCode?: string; areaName?: string }

type Stored = (Partial<OfflineEventRecord> | null)[]

const KEY = 'event_offline_datas'
const followers = new Set<(queue: Stored) => void>()
const waiting = waitingEntries(KEY, () => tell(read()))
/** By `createTimeStr`. */
export const { isOnItsWay, whileOnItsWay } = waiting

const timeOf = (record: Stored[number]) => record?.request?.createTimeStr ?? ''

/** Of two reports of one second, the later takes the next that is free. */
function apart(queue: Stored) {
  const taken = new Set<string>()
  for (const record of queue) {
    const request = record?.request
    if (!request?.createTimeStr) continue
    while (taken.has(request.createTimeStr)) request.createTimeStr = timeText(millisOf(request.createTimeStr) + 1000)
    taken.add(request.createTimeStr)
  }
  return queue
}

/** JSON with Chinese as escapes: one such sign doubles the size of the whole text in memory, and the time of every step over the bridge. */
const narrowJson = (value: unknown) =>
  JSON.stringify(value).replace(/[\u0080-\uffff]/g, sign => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`)

/** What is to be sent. Some of it may be on its way from another web view. */
function read(text = readObject(KEY)): Stored {
  void waiting.lookAround()
  const queue: unknown = parseJson(text)
  return Array.isArray(queue) ? waiting.unsent(apart(queue), timeOf, rest => keep(() => narrowJson(rest))) : []
}

/** Reading a full queue holds the page up for seconds: what the user is to see meanwhile must be drawn first. */
export const screenDrawn = () => new Promise(done => requestAnimationFrame(() => setTimeout(done)))

const tell = (queue: Stored) => followers.forEach(follow => follow(queue))

/** The shell doesn't say whether it has kept a text; only reading it back does. */
function keep(toText: () => string) {
  try {
    const text = toText()
    writeObject(KEY, text)
    return readObject(KEY) === text
  } catch (fault) {
    console.warn('离线事件保存失败', fault)
    return false
  }
}

function write(queue: Stored, toText = () => narrowJson(queue)) {
  const kept = keep(toText)
  if (kept) tell(queue)
  return kept
}

/** Tells whether the record is in the store now; outside the shell it never is. It may have got another `createTimeStr`. */
export function queueReport(record: OfflineEventRecord) {
  const [text, asStored] = [readObject(KEY), !waiting.hasArrived()]
  const older = read(text)
  const queue = apart([...older, record])
  if (!older.length || !asStored) return write(queue)
  // The older records stay as they are, so their text need not be made again.
  return write(queue, () => `${text.slice(0, text.lastIndexOf(']'))},${narrowJson(record)}]`)
}

/** Tells whether the record is out of the store now. */
export function removeQueued(time: string) {
  const queue = read()
  const others = queue.filter(record => timeOf(record) !== time)
  if (others.length < queue.length) return write(others)
  tell(queue)
  return true
}

/** The server has the report: it leaves the store at once, or is never offered again. */
export function removeSent(time: string) {
  waiting.arrive(time)
  tell(read())
}

/** The record as it is stored now. One that has left meanwhile leaves the lists too. */
export function findQueued(time: string) {
  const queue = read()
  const found = queue.find(record => timeOf(record) === time)
  if (!found) tell(queue)
  return found as OfflineEventRecord | undefined
}

function withoutMedia(request: DailyReport): QueuedReport {
  const { imagePathFileList: _photos, videoPathFileList: _videos, voicePathFileList: _voices, ...rest } = request
  return rest
}

/** The queued reports, oldest first. They follow every change made in this web view; reading finds those of others. */
export function useQueuedReports() {
  const reports = shallowRef<QueuedReport[]>([])
  let followed = false

  function show(queue: Stored) {
    reports.value = queue.flatMap(record => record?.request ? [withoutMedia(record.request)] : [])
  }
  function follow(queue: Stored) {
    followed = true
    show(queue)
  }
  followers.add(follow)
  onUnmounted(() => followers.delete(follow))

  async function reread() {
    await screenDrawn()
    show(read())
  }

  return {
    reports,
    reread,
    /** For the "reload" that comes after a change: one that was made here is shown already. */
    catchUp() {
      if (!followed) void reread()
      followed = false
    },
  }
}
