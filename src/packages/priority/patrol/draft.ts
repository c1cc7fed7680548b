import { reactive } from 'vue'
import { getLocationInfo } from '@/core/map/getLocationInfo'
import { joinLngLat, type MapPoint } from '@/core/map/MapUtils'
import type { FormMessage, RecordDraft } from '../patrolRecords'

export const NORMAL = '1'
export const ABNORMAL = '2'

export function placeDraft(draft: RecordDraft, { address, longitude, latitude }: MapPoint & { address?: string | null }) {
  draft.taskLocation = address ?? null
  draft.taskAxis = joinLngLat(longitude, latitude)
}

/** What the form starts with: the stored values of an edited record; for a new one the device's position, unless a place is picked first. */
export function beginDraft({ item, isEdit }: FormMessage) {
  const { taskStatus, submersibleStatus, measure = null, taskLocation = null, taskAxis = null } = isEdit ? item : {}
  const draft = reactive<RecordDraft>({
    taskStatus: String(taskStatus ?? '1'), submersibleStatus: String(submersibleStatus ?? NORMAL), measure, taskLocation, taskAxis,
  })
  if (!isEdit) {
    getLocationInfo().then(({ address, location }) => {
      if (!draft.taskAxis) placeDraft(draft, { ...location, address: address.regeocode.formatted_address })
    }, fault => console.warn('没有取得当前位置', fault))
  }
  return draft
}
