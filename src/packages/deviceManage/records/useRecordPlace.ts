import type { Ref } from 'vue'
import { getLocationInfo } from '@/core/map/getLocationInfo'
import { joinLngLat, type MapPoint } from '@/core/map/MapUtils'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { placePicker } from '../navigation'
import type { RecordDraft } from '../types'
import { forms } from './forms'
import type { KindName } from './kinds'

/** Each provider of positions has its own way to say why it has none. */
function reasonOf(fault: unknown) {
  const { message, errMsg } = Object(fault) as { message?: string; errMsg?: string }
  return (typeof fault === 'string' ? fault : message || errMsg) || '定位失败'
}

/** The place of a record: where the user is, for the kinds that start so, until one is chosen. Gives the way to choose. */
export function useRecordPlace(kind: KindName, draft: Ref<RecordDraft>, tellsFailure: boolean) {
  const page = usePage()
  const { place } = forms[kind]
  if (!place) return () => {}

  const take = ({ address, longitude, latitude }: MapPoint & { address: string }) => {
    draft.value[place.address] = address
    draft.value[place.axis] = joinLngLat(longitude, latitude)
  }
  const isOpen = () => (draft.value[place.address]?.length ?? 0) <= 1

  if (place.here) {
    // After the opener has spoken: an edited record brings its own place.
    page.alive(Promise.all([getLocationInfo(), page.greeted])).then(
      ([{ address, location }]) => { if (isOpen()) take({ ...location, address: address.regeocode.formatted_address }) },
      async (fault) => {
        await page.alive(page.greeted)
        if (tellsFailure && isOpen()) toast(reasonOf(fault), { icon: 'error' })
      },
    )
  }
  return () => page.open(placePicker, { mapLocation: take })
}
