import { computed } from 'vue'
import { useMessage } from '@/domain/roadChief/messages'
import { useSteps } from '../actions'
import { useQueryTitle, type RecordMessage, type Target } from '../messages'

/** What a detail page begins with: the record that its list hands over, and the steps of its buttons. */
export function useDetail<Row>({ message }: Target) {
  useQueryTitle()
  const sent = useMessage<RecordMessage<Row>>(message)
  return { record: computed(() => sent.value?.detail), steps: useSteps('detail') }
}
