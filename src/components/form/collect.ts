import { parseLngLat } from '@/core/map/MapUtils'
import type { AddDescriptor, AddModel, FormParams, PickerField } from './types'

type Hook = ((field: AddDescriptor) => FormParams | null | undefined | void) | undefined

/** What is left of a choice after the page has set another `value` or other `columns`: it counts only while its label is shown. */
export function standingChoice({ pickerItem, columns = [], value }: PickerField) {
  const shows = (column: { label?: string }) => String(column.label ?? column) === String(value)
  const shown = columns.filter(shows)
  if (pickerItem && shows(pickerItem) && (!shown.length || shown.some(column => column.value === pickerItem.value))) return pickerItem
  return shown.length === 1 ? shown[0] : undefined
}

/** The code of an untouched picker: that of the one column that shows its text. Otherwise the edited record keeps its own. */
function pickerCode({ pickerItem, columns = [], value, rkey }: PickerField, params: FormParams) {
  if (pickerItem) return pickerItem.value
  const shown = columns.filter(column => column.label === value)
  if (shown.length === 1) return shown[0].value
  return rkey! in params ? params[rkey!] : value || undefined
}

function place(params: FormParams, { value, latlng }: { value?: string | null; latlng?: string | null }) {
  params.location = value ?? ''
  params.mapAxis = latlng ?? ''
  const point = parseLngLat(latlng)
  if (point) Object.assign(params, { longitude: point.longitude, latitude: point.latitude })
}

/** What one field adds to the request, over what earlier fields have written. */
export function addParams(params: FormParams, field: AddDescriptor) {
  const { rkey } = field
  const given = (field.rkeyFun as Hook)?.(field)
  if (field.type === 13 && rkey && given) params[rkey] = [...params[rkey] ?? [], given]
  if (field.rkeyFun) return Object.assign(params, given)
  if (field.type === 7) place(params, field)
  if (!rkey) return
  switch (field.type) {
    case 2: {
      const code = pickerCode(field, params)
      if (code !== undefined) params[rkey] = code
      break
    }
    case 6:
    case 26:
      params[rkey] = field.value?.value
      break
    case 8:
      params[rkey] = field.files
      break
    case 9:
      if (field.files) params[rkey] = field.files
      break
    default:
      params[rkey] = field.value
  }
}

/**
 * The fields of the edited record, and over them what each field gives. Fields are asked one after the other;
 * the first that refuses has told the user why, and nothing is given. A hidden field that refuses is left out in silence.
 * With `everyPlace` a place gives its usual keys also when it has an `rkeyFun`, whose keys then win.
 */
export async function collectParams({ item, adds }: AddModel, { everyPlace = false } = {}): Promise<FormParams | null> {
  const params: FormParams = { ...item }
  for (const field of adds.slice()) {
    const refused = await field.fullFunc?.(!!field.hidden)
    if (refused === false || refused as unknown === 0) {
      if (field.hidden) continue
      return null
    }
    if (everyPlace && field.type === 7) place(params, field)
    addParams(params, field)
  }
  return params
}
