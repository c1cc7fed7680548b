import { toRaw, watch } from 'vue'
import { normalizeAreaList } from '@/core/documents/SendFileUtils'
import { storedIn } from './attachments'
import type { AddDescriptor } from './types'

function entered(field: AddDescriptor): unknown {
  switch (field.type) {
    case 6:
    case 26:
      return field.value?.value ?? field.value?.name ?? ''
    case 16:
      return [storedIn(field.value), (field.files ?? []).map(file => typeof file === 'string' ? file : file.fileName)]
    case 25:
      return normalizeAreaList(field.areas).map(area => area.areaid).sort()
    default:
      return field.value ?? ''
  }
}
const snapshotOf = (field: AddDescriptor) => JSON.stringify(entered(field))

/**
 * Tells whether a form's fields differ from how they began: a change that was taken back is none. A new list of fields
 * begins anew. It knows texts, dates, single choices, areas and attachments.
 *
 *   const baseline = useBaseline(() => form.adds)
 *   const leave = useLeaveQuestion({ text, changed: baseline.changed })
 */
export function useBaseline(fields: () => AddDescriptor[]) {
  const began = new WeakMap<AddDescriptor, string>()
  /** What the field holds now is not the user's doing: a default that came late. */
  const accept = (field: AddDescriptor) => void began.set(toRaw(field), snapshotOf(field))
  watch(fields, fresh => fresh.forEach(accept), { immediate: true, flush: 'sync' })
  return { accept, changed: () => fields().some(field => began.get(toRaw(field)) !== snapshotOf(field)) }
}
