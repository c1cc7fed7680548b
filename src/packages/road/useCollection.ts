/*
 * Records a line by taking a fix every five seconds between a confirmed start and a confirmed end,
 * then sends the joined points with the ids of the section. `startOrEnd` serves one button, and
 * `collecting` decides which of the two questions it asks. `points` holds what will be sent, while
 * the refs tell the page the state, distance and time. A set `stopTimer` also marks that a
 * collection was once started, which the show handler and the leave question rely on.
 */
import { shallowRef } from 'vue'
import { useLeaveQuestion } from '@/components/form/useLeaveQuestion'
import { locate } from '@/core/map/locate'
import { getDistanceKm, type MapPoint } from '@/core/map/MapUtils'
import type { RoadSection } from '@/core/roads/RoadAPI'
import { InspectionAPI } from '@/packages/inspection/InspectionAPI'
import { sendLock, useAction } from '@/platform/lock'
import { ask, toast } from '@/platform/messages'
import { onHide, onShow, usePage } from '@/platform/pages'

const SECONDS_BETWEEN_FIXES = 5

/** The one line that the server wants latitude first. */
const collectedAxis = (points: MapPoint[]) => points.map(({ latitude, longitude }) => `${latitude},${longitude}`).join(';')

/** Records a section's line on site. `moved` hears every fix. */
export function useCollection(section: () => RoadSection, moved: (fix: MapPoint) => void) {
  const page = usePage()
  const points: MapPoint[] = []
  const collecting = shallowRef(false)
  const kilometres = shallowRef(0)
  const seconds = shallowRef(0)
  /** Set from the first start on. */
  let stopTimer: (() => void) | undefined

  async function takeFix() {
    // A failed fix counts as none: the point is skipped and the timer tries again at its next
    // turn.
    const fix = await locate().catch(() => undefined)
    if (!fix) return
    const last = points.at(-1)
    // The first point has no predecessor and adds nothing. `|| 0` keeps a single NaN distance from
    // turning the whole total into NaN.
    if (last) kilometres.value += getDistanceKm(last.latitude, last.longitude, fix.latitude, fix.longitude) || 0
    points.push(fix)
    moved(fix)
  }

  async function start() {
    if (await ask({ text: '确认是否在起点开始采集', confirm: '确定起点' }) !== 'confirm') return
    collecting.value = true
    stopTimer = page.interval(() => {
      // The counter grows before the test, so the remainder is 1 at seconds 1, 6 and 11: the first
      // fix comes after one second, not after five.
      if (++seconds.value % SECONDS_BETWEEN_FIXES === 1) void takeFix()
    }, 1000)
  }

  const { act } = useAction()
  async function end() {
    if (await ask({ text: '确认是否在终点完成采集', confirm: '确定并结束' }) !== 'confirm') return
    collecting.value = false
    stopTimer?.()
    // Without a single point there is no line to send, so the page stays open and no request goes
    // out.
    if (!points.length) return toast('未采集到位置，请检查定位权限')
    const { adminUserId, rdPathCode, id } = section()
    await act({
      send: () => InspectionAPI.addSectionCollect({ adminUserId, rdPathCode, rdSectionId: id, mapAxis: collectedAxis(points) }),
      stores: 'new', done: '采集成功', refused: '采集失败', failed: '采集异常', back: 1, wait: 0,
    })
  }

  const { once } = sendLock(page)
  const startOrEnd = () => once(collecting.value ? end : start)

  // A hidden page gets no fixes, and its line would have a gap: the collection stays paused until it is ended.
  onHide(() => stopTimer?.())
  // Before the first start nothing is asked. After a pause `collecting` is still true, so coming
  // back puts the question of the end.
  onShow(() => stopTimer && startOrEnd())
  useLeaveQuestion({ text: '采集尚未提交，是否放弃？', changed: () => !!stopTimer && points.length > 0, backKey: true })

  return { collecting, kilometres, seconds, takeFix, startOrEnd }
}
