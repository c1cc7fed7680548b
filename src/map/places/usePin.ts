import { ref } from 'vue'
import { getLocationAddress, type AddressAnswer, type MapPoint } from '@/core/map/MapUtils'
import { latestOnly } from '@/platform/latest'
import { toast } from '@/platform/messages'
import type { Page } from '@/platform/pages'

export interface ChosenPlace extends MapPoint { address: string }

/** Where the map stands until a place is known. */
export const beginning: MapPoint = { longitude: 116.397477, latitude: 39.908692 }

/** How long the pin must rest before its address is asked for, and how long a confirmed place waits for its address (ms). */
export const waits = { rest: 1500, address: 4000 }

/** The place under the pin of a map, and its address, which comes a little later. `plain`: at once and without a word. */
export function usePin(page: Page, plain = false) {
  let pin = beginning
  /** The place that the address belongs to. */
  let named = pin
  const address = ref('')
  const city = ref('')
  const loading = ref(false)
  const latest = latestOnly()
  let wait = () => {}
  let asked: Promise<AddressAnswer> | undefined

  async function ask() {
    const place = pin
    loading.value = !plain
    try {
      const answer = await page.alive(latest(asked = getLocationAddress(place.latitude, place.longitude)))
      if (answer?.status === '0' && !plain) toast('授权有点问题')
      if (answer?.regeocode) {
        address.value = answer.regeocode.formatted_address
        city.value = answer.regeocode.addressComponent.city
        named = place
      }
    } catch (fault) {
      asked = undefined
      console.warn('没有取得地址', fault)
    }
    loading.value = false
  }

  function drop() {
    wait()
    latest.drop()
    asked = undefined
  }

  return {
    address,
    city,
    loading,
    /** The pin stands where somebody or something has put it. */
    placed: () => pin !== beginning,
    /** The pin stands elsewhere: asks for the address there, once it has come to rest. */
    moveTo(place: MapPoint) {
      drop()
      pin = place
      // What is shown is what would be sent: never the address of another place.
      address.value = ''
      loading.value = !plain
      if (plain) void ask()
      else wait = page.timeout(ask, waits.rest)
    },
    /** A place whose address is known. */
    take(place: ChosenPlace) {
      drop()
      pin = named = place
      address.value = place.address
      loading.value = false
    },
    /** The place as it stands. One whose address hasn't come yet gets it now, or goes without: never with that of another place. */
    async chosen(): Promise<ChosenPlace> {
      const { longitude, latitude } = pin
      if (named === pin) return { address: address.value, longitude, latitude }
      wait()
      if (!asked) void ask()
      const late = new Promise<undefined>(done => setTimeout(done, waits.address))
      const answer = await Promise.race([asked?.catch(() => undefined), late])
      return { address: answer?.regeocode?.formatted_address ?? '', longitude, latitude }
    },
  }
}
