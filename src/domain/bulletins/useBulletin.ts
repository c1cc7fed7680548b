import { ref, shallowRef } from 'vue'
import { useMaskedLoad } from '@/components/list/useMaskedLoad'
import { useReread } from '@/platform/changes'
import { usePage } from '@/platform/pages'
import type { Bulletin, BulletinId, BulletinKind } from './kind'

/** The bulletin that a detail or form is about: first as its opener has handed it over, then as the server has it. */
export function useBulletin<Row extends Bulletin>(kind: BulletinKind<Row>) {
  const page = usePage()
  const maskedLoad = useMaskedLoad()
  const id = ref<BulletinId>(page.query.id ?? '')
  const record = shallowRef<Row>()
  const handed = ref(false)
  /** The record has all that its detail says, such as its attachments. */
  const whole = ref(false)
  /** How the last load ended; "missing": the server has no such record. */
  const outcome = ref<'loaded' | 'missing' | 'failed'>()

  page.opener.on('senderModel', (message?: { item?: Row | null }) => {
    if (!message?.item) return
    whole.value = !kind.briefRows
    record.value = { ...message.item }
    id.value = message.item.id ?? id.value
    handed.value = true
  })

  const { load, reread, unread } = useReread(async () => {
    if (!id.value) return
    const answer = await maskedLoad(kind.find(id.value), '详情获取失败')
    if (answer?.data) {
      whole.value = true
      record.value = answer.data
    }
    outcome.value = answer?.data ? 'loaded' : answer ? 'missing' : 'failed'
    return answer
  })
  void page.greeted.then(load)

  return { id, record, handed, whole, outcome, load, reread, unread }
}
