import dayjs from 'dayjs'
import { ref, shallowRef } from 'vue'
import { RoadAPI } from '@/core/roads/RoadAPI'
import { reportsArrived } from '@/domain/flow/report/report'
import type { RouteInspectionStatus } from '@/domain/inspection/records'
import { accepted, textOf, type Answer } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { onHide, onUnload, usePage } from '@/platform/pages'
import { sectionsOf } from '../choice/routeFigures'
import { InspectionAPI } from '../InspectionAPI'
import type { MenuCode } from '../kinds'
import { awaitBriefly, COUNTDOWN, positionIsDue, progressUnder, usePosition, type EventId, type InspectionProgress, type Run } from '../run/onTheRoad'

export interface SimpleStart {
  data: RouteInspectionStatus[]
  /** A running inspection is resumed. */
  has: boolean
  detailType: number
  menuUrl: MenuCode
  /** Its routes as the backend has reported them, if it has. */
  preChioceRdCode?: string[]
}

/** `has`: the backend knows of the start. */
interface InspectionCacheState extends InspectionProgress { has: boolean; intervalId: null }
const stored = progressUnder<InspectionCacheState>('bralith_inspection')

interface SimpleRun extends Run {
  /** The backend knows of the start. */
  registered: boolean
  registering?: Promise<void>
}
/** The inspection that runs or is paused. */
let latest: SimpleRun | undefined

/** An inspection of several routes. The backend hears of its start and its end only; its time counts on under other pages. */
export function useSimpleInspection() {
  const page = usePage()
  const given = shallowRef<SimpleStart>()
  const sections = shallowRef<{ mapAxis?: string }[]>([])
  const started = ref(false)
  const countdown = ref(COUNTDOWN)
  const duration = ref(0)
  const { position, refresh } = usePosition()
  let codeList: string[] = []
  let reportEventIds: EventId[] = []
  let run: SimpleRun
  /** Of the countdown, and after the start of the tick. */
  let stopTimer = () => {}

  function open(sent: SimpleStart) {
    given.value = sent
    const runningCodes = sent.has && sent.preChioceRdCode?.length ? sent.preChioceRdCode : undefined
    codeList = runningCodes ?? sent.data.map(({ code }) => code)
    run = latest = (sent.has && latest) || { number: page.number, addEvent, registered: false }
    run.addEvent = addEvent
    // Without them it may be one that was left in its countdown.
    if (runningCodes) run.registered = true
    void refresh()
    if (sent.has) return resume()
    stored.remove()
    sections.value = sectionsOf(...sent.data)
    stopTimer = page.interval(() => { if (!--countdown.value) start() }, 1000)
  }

  function resume() {
    const progress = stored.read()
    duration.value = progress.duration
    reportEventIds = progress.reportEventIds
    start()
    RoadAPI.getRoadSectionByPathCodeList(codeList).then(
      ({ data }) => { sections.value = Object.values(data ?? {}).flatMap(list => list ?? []) },
      fault => console.warn('路段获取失败', fault),
    )
  }

  function start() {
    if (started.value) return
    started.value = true
    stopTimer()
    stopTimer = page.interval(() => { if (positionIsDue(++duration.value)) void refresh() }, 1000)
    if (!run.registered) run.registering ??= register()
  }

  /** Whatever comes of it, the inspection goes on. */
  async function register() {
    const answer = await InspectionAPI.insertInspectCache({ codeList }).catch(() => undefined)
    run.registered ||= accepted(answer)
    run.registering = undefined
    if (!run.registered) toast(textOf(answer, '请检查网络，重新巡查'), { icon: 'error' })
  }

  function store() {
    if (started.value && run === latest) stored.write({ distance: 0, duration: duration.value, reportEventIds, has: run.registered, intervalId: null })
  }
  onUnload(store)
  onHide(() => started.value ? store() : stopTimer())

  function addEvent(id: EventId) {
    reportEventIds = [...reportEventIds, id]
    store()
  }

  async function close(request: () => Promise<Answer>) {
    // A start that landed after the end would be a running inspection again.
    await awaitBriefly([run.registering])
    const answer = await request()
    if (!accepted(answer)) return answer
    latest = undefined
    stopTimer()
    duration.value = 0
    stored.remove()
    return answer
  }

  return {
    given, sections, started, countdown, duration, position,
    open, start, refresh,
    addEvent: (id: EventId) => run.addEvent(id),
    reportsArrived: () => reportsArrived(run),
    cancel: () => close(InspectionAPI.deleteInspectCache),
    save: () => close(() => InspectionAPI.saveInspect({ codeList, startTime: dayjs().format('YYYY.M.D'), reportEventIds })),
  }
}
