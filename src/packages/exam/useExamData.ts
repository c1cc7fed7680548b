import { ref, shallowRef } from 'vue'
import { latestOnly } from '@/platform/latest'
import { dataIfAny, type Asking } from './answers'

/** One record of the exam service. Only the newest load counts, and one that fails leaves the record as it was. */
export function useExamData<T>() {
  const data = shallowRef<T>()
  const failed = ref(false)
  const latest = latestOnly()

  async function load(asking: Asking<T>) {
    failed.value = false
    const fresh = await latest(dataIfAny(asking))
    failed.value = !fresh
    if (fresh) data.value = fresh
  }

  /** Holds this record, or none, whatever is under way. */
  function set(record?: T) {
    latest.drop()
    failed.value = false
    data.value = record
  }

  return { data, failed, load, set }
}
