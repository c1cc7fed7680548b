import { getLocationInfo } from '@/core/map/getLocationInfo'
import { addressOf, type PickedPlace } from '@/domain/roads/useRoadPlace'
import { usePage } from '@/platform/pages'
import type { ReportDraft } from './draft'

/** The place of a report: where the device is, unless the user has picked another. */
export function useOwnPlace(draft: ReportDraft) {
  const page = usePage()
  let picked = false
  const take = (place: PickedPlace) => Object.assign(draft, { positionName: addressOf(place), longitude: place.longitude, latitude: place.latitude })

  return {
    pick(place: PickedPlace) {
      picked = true
      take(place)
    },
    /** Gives the parts of the address, if the position was taken. */
    async locate() {
      const found = await page.alive(getLocationInfo()).catch(fault => console.warn('定位失败', fault))
      if (!found || picked) return
      const { formatted_address: address, addressComponent } = found.address.regeocode
      take({ ...found.location, address })
      return addressComponent
    },
  }
}
