import { getLocationInfo } from '@/core/map/getLocationInfo'
import { BRIDGE, type BridgeOrTunnel, type BridgeTunnelInspectRecord } from '@/core/structures/records'
import type { PickedPlace } from '@/domain/roads/useRoadPlace'
import { latestOnly } from '@/platform/latest'
import { usePage } from '@/platform/pages'
import { BridgeTunnelSiginApi } from '../BridgeTunnelSiginApi'
import { pointText, visitOf, type Visit } from './visit'

/**
 * Where the user is, and at which structure. What was chosen by hand is never replaced by a late answer;
 * a place or category chosen after it brings its nearest structure again, unless the structure is `fixed`.
 */
export function useVisitPlace(visit: Visit, fixed: boolean) {
  const page = usePage()
  const latest = latestOnly()
  const byUser = { place: false, structure: false }
  /** What the structure of a stored record is, while no category is chosen. */
  let storedCategory: string | null | undefined

  async function findNearest() {
    if (fixed || !visit.category || byUser.structure) return
    const near = visit.category === BRIDGE ? BridgeTunnelSiginApi.getNearBridge : BridgeTunnelSiginApi.getNearTunnel
    const answer = await page.alive(latest(near(pointText(visit)))).catch(fault => void console.warn('附近桥隧查询失败', fault))
    if (answer?.data?.[0] && !byUser.structure) visit.structure = answer.data[0]
  }

  async function locate() {
    const found = await page.alive(getLocationInfo()).catch(fault => void console.warn('定位失败', fault))
    if (!found || byUser.place) return
    const { longitude, latitude } = found.location
    Object.assign(visit, { longitude, latitude, address: found.address.regeocode.formatted_address })
    await findNearest()
  }

  function pickPlace(place: PickedPlace) {
    Object.assign(byUser, { place: true, structure: false })
    // A place picked without a network has no address.
    Object.assign(visit, { longitude: place.longitude, latitude: place.latitude, address: place.address || pointText(place) })
    return findNearest()
  }

  function pickCategory(category: string) {
    const before = visit.category || storedCategory
    // A bridge must not be stored as a tunnel when no tunnel is near.
    if (before && before !== category) visit.structure = {}
    visit.category = category
    byUser.structure = false
    return findNearest()
  }

  function pickStructure(structure: BridgeOrTunnel | null | undefined) {
    if (!structure) return
    byUser.structure = true
    visit.structure = structure
  }

  function restore(record: BridgeTunnelInspectRecord) {
    Object.assign(byUser, { place: true, structure: true })
    storedCategory = record.checkObjectType
    Object.assign(visit, visitOf(record))
  }

  return { locate, pickPlace, pickCategory, pickStructure, restore }
}
