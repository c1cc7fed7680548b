import { locate } from '@/core/map/locate'
import { buildMarker, parseLngLat } from '@/core/map/MapUtils'
import type { AddModel } from './types'

const chosen = 999

/** Shows the chosen place on the form's map: one marker, and the map around it. */
export function placeOnMap(form: AddModel, latlng: string) {
  const point = parseLngLat(latlng)
  if (!point) return
  form.location = { ...form.location, ...point }
  form.markers = [...(form.markers ?? []).filter(({ id }) => id !== chosen), buildMarker(point, chosen)!]
}

/** Until it has something to show, the form's map stands where the user does. No field is filled by that. */
export const startAtDevice = (form: AddModel) =>
  locate().then((here) => { if (!form.markers?.length) form.location = here }, fault => console.log('定位失败', fault))
