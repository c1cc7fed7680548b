import { locate } from './locate'
import { getLocationAddress, joinLngLat, type AddressComponent, type MapPoint } from './MapUtils'

export interface LocationInfo {
  address: { regeocode: { formatted_address: string; addressComponent: AddressComponent } }
  location: MapPoint
}

/** How long a report waits for the name of its place. */
const patience = 5000

/** Where the user is, with the address. Without one (no network, a slow look-up) the coordinates stand in its place: the position is what counts. */
export async function getLocationInfo(): Promise<LocationInfo> {
  const location = await locate()
  const asked = getLocationAddress(location.latitude, location.longitude).catch(() => undefined)
  const known = await Promise.race([asked, new Promise<undefined>(done => setTimeout(done, patience))])
  const regeocode = {
    addressComponent: { province: '', city: '', district: '', township: '', adcode: '', ...known?.regeocode?.addressComponent },
    formatted_address: known?.regeocode?.formatted_address || joinLngLat(location.longitude, location.latitude),
  }
  return { address: { ...known, regeocode }, location }
}
