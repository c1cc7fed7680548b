// The shell's own patrol: it records track, time and metres, and sends the patrol at its end or keeps it for the client to send.
import { computed, ref, shallowRef } from 'vue'
import { parseJson } from '../../../src/platform/json.ts'
import { axis } from '../../backend/lines.ts'
import type { Point } from '../../backend/world.ts'
import { centre } from '../../county.json'
import { firstRoute, pointAfter } from './drive'
import { backend, close, notice, openPatrolScreen, phone, store, switches } from './phone'

const [STATUS, EVENT_IDS, UNSENT] = ['patrol_status', 'patrol_event_ids_key', 'patrol_offline_datas']
/** The shell's own notes on the running patrol; the client never reads them. */
const [RUN, SECONDS] = ['shell_patrol', 'shell_patrol_seconds']

/** Each half second is ten seconds on the road, at 36 km/h. */
const [TICK_MS, SECONDS_A_TICK, METRES_A_SECOND] = [500, 10, 10]
const METRES_A_POINT = 50

interface Run { patrolMenu: unknown; line: Point[] }

/** "0" none, "1" running, "2" paused. */
export const status = ref('0')
export const seconds = ref(0)
export const metres = computed(() => seconds.value * METRES_A_SECOND)
/** While the route is fetched, or the patrol is sent. */
export const busy = ref(false)
const run = shallowRef<Run>()
let askedMenu: unknown = ''

const pointAt = (driven: number) => (run.value && pointAfter(run.value.line, driven)) ?? centre as Point
export const track = computed(() => run.value ? Array.from({ length: metres.value / METRES_A_POINT + 1 }, (_, i) => pointAt(i * METRES_A_POINT)) : [])

/** Where the phone is during a patrol. */
export function patrolPosition() {
  const [longitude, latitude] = pointAt(metres.value)
  return run.value && { longitude, latitude }
}

export function setStatus(value: '0' | '1' | '2') {
  void store.set(STATUS, status.value = value)
}
const setSeconds = (value: number) => void store.set(SECONDS, String(seconds.value = value))

export function showPatrol(patrolMenu: unknown) {
  askedMenu = patrolMenu
  openPatrolScreen()
}

async function whileBusy(work: () => Promise<void>) {
  busy.value = true
  await work().catch(fault => notice(String(fault)))
  busy.value = false
}

export const startPatrol = () => whileBusy(async () => {
  run.value = { patrolMenu: askedMenu, line: await firstRoute() }
  void store.set(RUN, JSON.stringify(run.value))
  void store.set(EVENT_IDS, '')
  setSeconds(0)
  setStatus('1')
})

/** Why the backend doesn't have the patrol; nothing once it has. */
async function send(patrol: object): Promise<string | undefined> {
  if (switches.noNetwork) return '无网络'
  const address = `${backend()}road-inspect/patrol/submit?authKey=${phone.loginData?.authKey}`
  const answer = await fetch(address, { method: 'POST', body: JSON.stringify(patrol) }).then(reply => reply.json()).catch(() => ({ msg: '网络异常' }))
  return answer.code === 200 ? undefined : answer.msg ?? '提交失败'
}

/** Shells differ in how they write an entry: this one does both by turns. */
function keep(patrol: object) {
  const stored = parseJson(store.get(UNSENT))
  const kept: unknown[] = Array.isArray(stored) ? stored : []
  const entry = { ...patrol, saveTime: Date.now() }
  return store.set(UNSENT, JSON.stringify([...kept, kept.length % 2 ? JSON.stringify(entry) : entry]))
}

export const endPatrol = () => whileBusy(async () => {
  setStatus('2')
  const endTime = Date.now()
  const patrol = {
    // The clock has run faster than life, so the start lies further back than the tap on "开始巡查".
    id: endTime, startTime: endTime - seconds.value * 1000, endTime, duration: seconds.value, distance: metres.value, mapAxis: axis(...track.value),
    adminUserId: phone.loginData?.userId, inspectType: 1, patrolMenu: run.value?.patrolMenu, eventIds: store.get(EVENT_IDS),
  }
  const failure = await send(patrol)
  if (failure) await keep(patrol)
  notice(failure ? `${failure}，巡查已保存在本机` : '巡查已提交')
  run.value = undefined
  setSeconds(0)
  setStatus('0')
  if (phone.views.at(-1)?.patrol) close()
})

// A patrol outlives a reload of the shell's page.
void store.loaded.then(() => {
  if (!['1', '2'].includes(store.get(STATUS))) return
  status.value = store.get(STATUS)
  seconds.value = Number(store.get(SECONDS))
  run.value = parseJson(store.get(RUN), { line: [] })
})
setInterval(() => { if (status.value === '1') setSeconds(seconds.value + SECONDS_A_TICK) }, TICK_MS)
