import type { AddressComponent, MapPoint } from '@/core/map/MapUtils'
import { sameCode } from '@/core/text/codes'
import type { ReportDraft } from '@/domain/reports/draft'
import { useAskedOnce } from '@/domain/reports/useAskedOnce'
import { latestOnly } from '@/platform/latest'
import { loadMapScript } from '@/platform/map'
import { usePage } from '@/platform/pages'
import { report, type AreaNode } from './report'

/** How long a save waits for the area of a place that was just picked. */
const patience = 5000

const flatten = (nodes?: AreaNode[] | null): AreaNode[] => (nodes ?? []).flatMap(node => [node, ...flatten(node.child)])

async function addressAt({ longitude, latitude }: MapPoint) {
  const { Geocoder } = await loadMapScript('Geocoder')
  return new Promise<AddressComponent | undefined>(done => new Geocoder({ city: '全国', radius: 1000 })
    .getAddress([longitude, latitude], (status, result) => done(status === 'complete' ? result?.regeocode?.addressComponent : undefined)))
}

/** An edited report moves into the area of its new place. */
export function useAreaOfPlace(draft: ReportDraft) {
  const page = usePage()
  const areas = useAskedOnce(report.getAllAreas)
  void areas.load()
  const latest = latestOnly()

  async function take(place: MapPoint) {
    const [address, tree] = await latest(Promise.all([addressAt(place).catch(fault => console.warn('没有取得地址', fault)), areas.load()]))
    // The map service gives an empty list for a part that it doesn't know.
    if (!address?.province?.length) return
    draft.areaName = [address.province, address.city, address.district].filter(part => part?.length).join('-')
    draft.areaid = flatten(tree).find(({ areaid }) => sameCode(areaid, address.adcode))?.areaid ?? draft.areaid
  }

  let taken = Promise.resolve()
  return {
    follow(place: MapPoint) { taken = take(place) },
    /** Settles when the draft has the area of its place, or that can't be had in time. */
    known: () => page.forChange(Promise.race([taken, new Promise(done => setTimeout(done, patience))])),
  }
}
