import { ref } from 'vue'
import { joinLngLat, type MapPoint } from '@/core/map/MapUtils'
import { getUserInfo } from '@/core/user'
import { accepted } from '@/platform/lock'
import { InspectionAPI } from '../InspectionAPI'
import type { EventId } from './onTheRoad'

/**
 * Uploads without an answer yet, also those of a map that was left since:
 * one that lands after the end would open a new inspection.
 */
export const openUploads = new Set<Promise<unknown>>()

/**
 * The positions of one inspection on their way to the backend, the events that go with them, and the metres that come back.
 * `taken` hears which events the backend has accepted.
 */
export function useUploads(inspected: () => { rdPathCode: string; detailType: number }, taken: (ids: EventId[]) => void) {
  const distance = ref(0)
  /** False where the backend may hold metres that this page has not heard of. */
  const distanceKnown = ref(true)
  /** Reported events that the backend has not yet accepted. */
  const waitingIds = ref<EventId[]>([])
  let sent = 0
  let shown = 0

  async function send({ longitude, latitude }: MapPoint) {
    const number = ++sent
    const reportEventIds = [...waitingIds.value]
    const answer = await InspectionAPI.inspectH5Cache({
      adminUserId: getUserInfo().userId,
      position: joinLngLat(longitude, latitude),
      ...inspected(),
      timeStr: String(Math.round(Date.now() / 1000)),
      reportEventIds,
    })
    if (!accepted(answer)) return answer
    if (typeof answer.data === 'number' && number > shown) {
      shown = number
      distance.value = answer.data
      distanceKnown.value = true
    }
    if (reportEventIds.length) taken(reportEventIds)
    return answer
  }

  function upload(position: MapPoint) {
    const open = send(position).finally(() => openUploads.delete(open))
    openUploads.add(open)
    return open
  }

  return { distance, distanceKnown, waitingIds, upload }
}
