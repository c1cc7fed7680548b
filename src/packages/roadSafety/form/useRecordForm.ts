import { computed, ref, watch, type Ref } from 'vue'
import { getLocationInfo } from '@/core/map/getLocationInfo'
import { joinLngLat } from '@/core/map/MapUtils'
import type { ApiResponse } from '@/core/request'
import { useMessage } from '@/domain/roadChief/messages'
import { usePage } from '@/platform/pages'
import { useSave, type FailureWords } from '../actions'
import { useQueryTitle, type RecordMessage, type Target } from '../messages'
import type { Sent } from '../records'
import { isFilled, type Draft, type Field } from './fields'

/** The form of a register: it adds a record, or edits the one that its opener sends. */
export interface RecordForm<Row, Key extends string> {
  target: Target
  editTitle?: string
  /** The rows, card by card. */
  cards: Field<Key>[][]
  /** What a new record begins with. */
  blank: () => Draft<Key>
  draftOf: (record: Row) => Draft<Key>
  add: (body: Sent<Row>) => Promise<ApiResponse>
  update: (body: Sent<Row>) => Promise<ApiResponse>
  failures?: FailureWords
}

export function useRecordForm<Row, Key extends string>(form: RecordForm<Row, Key>) {
  const page = usePage()
  useQueryTitle()
  const fields = form.cards.flat()
  const draft = ref(form.blank()) as Ref<Draft<Key>>

  const message = useMessage<RecordMessage<Row>>(form.target.message)
  const stored = computed(() => message.value?.detail)
  watch(stored, (record) => {
    if (!record) return
    draft.value = form.draftOf(record)
    if (form.editTitle) page.title.value = form.editTitle
  }, { immediate: true, flush: 'sync' })

  /** A new record lies where the user is, unless a place is picked first. */
  async function locateNew(key: Key | 'areaName') {
    await page.greeted
    if (stored.value || page.gone) return
    const before = draft.value.mapAxis
    const found = await getLocationInfo().catch(() => undefined)
    if (!found || stored.value || draft.value.mapAxis !== before) return
    const { longitude, latitude } = found.location
    Object.assign(draft.value, { [key]: found.address.regeocode.formatted_address, mapAxis: joinLngLat(longitude, latitude) })
  }
  const place = fields.find(({ kind }) => kind === 'place')
  if (place) void locateNew(place.key)

  const { save, sending } = useSave()
  /** `body` is made behind the mask: photos take their time. */
  const send = (body: () => Sent<Row> | Promise<Sent<Row>>) =>
    save(async () => (stored.value ? form.update : form.add)(await body()), message.value?.delta || 1, form.failures, stored.value ? undefined : 'new')

  return { draft, stored, filled: computed(() => isFilled(fields, draft.value)), sending, send }
}
