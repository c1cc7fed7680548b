import { locate } from './locate'
import { getLocationAddress, joinLngLat, type AddressAnswer, type MapPoint } from './MapUtils'

/** How long a report waits for the name of its place. */
const patience = 5000

/** Where the user is, with the address. Without one (no network, a slow look-up) the coordinates stand in its place: the position is what counts. */
export async function getLocationInfo(): Promise<{ address: AddressAnswer & Required<Pick<AddressAnswer, 'regeocode'>>; location: MapPoint }> {
  const location = await locate()
  const asked = getLocationAddress(location.latitude, location.longitude).catch(() => undefined)
  const address = await Promise.race([asked, new Promise<undefined>(done => setTimeout(done, patience))])
  const regeocode = { addressComponent: { province: '', city: '', district: '', township: '', adcode: '' }, ...address?.regeocode }
  return {
    address: { status: '0', ...address, regeocode: { ...regeocode, formatted_address: address?.regeocode?.formatted_address || joinLngLat(location.longitude, location.latitude) } },
    location,
  }
}
