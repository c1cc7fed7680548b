import { computed, ref, shallowRef } from 'vue'
import { reportsArrived } from '@/domain/flow/report/report'
import type { RouteInspectionStatus } from '@/domain/inspection/records'
import { accepted, type Answer } from '@/platform/lock'
import { onHide, onShow, onUnload, usePage } from '@/platform/pages'
import { InspectionAPI } from '../InspectionAPI'
import type { MenuCode } from '../kinds'
import { awaitBriefly, COUNTDOWN, positionIsDue, progressUnder, usePosition, type EventId, type Run } from './onTheRoad'
import { openUploads, useUploads } from './useUploads'

export interface InspectionStart {
  data: RouteInspectionStatus
  detailType: number
  menuUrl: MenuCode
  /** The backend holds this inspection already. */
  has: boolean
}

/** An inspection below this many metres is void. */
const LEAST_DISTANCE = 20
const stored = progressUnder('inspection')

interface UploadedRun extends Run {
  /** The backend has taken these events, perhaps from a map that has closed since. */
  dropEvents: (ids: EventId[]) => void
}
/** The inspection that runs or is paused. */
let latest: UploadedRun | undefined

/** An inspection that sends its positions. The backend holds it; this counts its time while the page is shown. */
export function useInspection() {
  const page = usePage()
  const given = shallowRef<InspectionStart>()
  const started = ref(false)
  const countdown = ref(COUNTDOWN)
  const duration = ref(0)
  const { position, refresh } = usePosition()
  const { distance, distanceKnown, waitingIds, upload } = useUploads(
    () => ({ rdPathCode: given.value!.data.code, detailType: given.value!.detailType }),
    ids => run.dropEvents(ids),
  )
  let run: UploadedRun
  let phase: 'unopened' | 'open' | 'closing' | 'closed' = 'unopened'

  // One timer at a time: the countdown or the tick.
  let stopTimer = () => {}
  function everySecond(step: () => void) {
    stopTimer()
    if (!page.hidden) stopTimer = page.interval(step, 1000)
  }

  function start() {
    started.value = true
    everySecond(() => { if (positionIsDue(++duration.value)) void sendPosition() })
  }

  function open(sent: InspectionStart) {
    given.value = sent
    phase = 'open'
    run = latest = Object.assign((sent.has && latest) || { number: page.number }, { addEvent, dropEvents })
    void refresh()
    if (!sent.has) return everySecond(() => { if (!--countdown.value) start() })
    const progress = stored.read()
    distance.value = progress.distance
    distanceKnown.value = progress.distance > 0
    duration.value = progress.duration
    waitingIds.value = progress.reportEventIds
    // Events that wait go with a position, and the end may be asked for before the first fix.
    position.value ??= progress.position
    start()
  }

  async function sendPosition() {
    const fix = await refresh()
    // A fix may take its time; and an upload without an answer leaves everything to the next one.
    if (fix && phase === 'open' && !page.hidden && !page.gone) await upload(fix).catch(() => {})
  }

  const isLive = () => phase === 'open' || phase === 'closing'
  function store() {
    const ids = waitingIds.value
    if (!isLive() || run !== latest) return
    stored.write({ distance: distance.value, duration: duration.value, position: position.value, ...ids.length > 0 && { reportEventIds: ids } })
  }
  /** Stored at once: the camera of an event report is where a phone kills the page, and this one may have closed. */
  function setWaiting(ids: EventId[]) {
    waitingIds.value = ids
    store()
  }
  const addEvent = (id: EventId) => setWaiting([...waitingIds.value, id])
  const dropEvents = (ids: EventId[]) => setWaiting(waitingIds.value.filter(id => !ids.includes(id)))

  let interrupted = false
  function interrupt() {
    interrupted = true
    stopTimer()
    store()
  }
  onHide(interrupt)
  onUnload(interrupt)
  onShow(() => { if (interrupted && isLive()) start() })

  /** Nothing is uploaded from here on, unless the backend doesn't take the request: then the inspection goes on. */
  async function close(request: () => Promise<Answer>) {
    phase = 'closing'
    try {
      await awaitBriefly(openUploads)
      const answer = await request()
      if (!accepted(answer)) return answer
      phase = 'closed'
      latest = undefined
      stopTimer()
      distance.value = duration.value = 0
      stored.write({ distance: 0, duration: 0 })
      return answer
    } finally {
      if (phase === 'closing') phase = 'open'
    }
  }

  /** Events that still wait go in a last upload. */
  async function save() {
    const last = waitingIds.value.length && position.value && await upload(position.value)
    return last && !accepted(last) ? last : InspectionAPI.saveInspectH5()
  }

  return {
    given, started, countdown, duration, distance, position,
    tooShort: computed(() => distanceKnown.value && distance.value < LEAST_DISTANCE),
    open, start, sendPosition,
    addEvent: (id: EventId) => run.addEvent(id),
    reportsArrived: () => reportsArrived(run),
    cancel: () => close(InspectionAPI.cancelInspectH5),
    save: () => close(save),
  }
}
