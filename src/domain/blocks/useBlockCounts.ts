import { ref, shallowRef } from 'vue'
import { latestOnly } from '@/platform/latest'
import { DutyBlockApi } from './DutyBlockApi'
import { readBlockCounts, type AreaBlockCount, type BlockId } from './records'

/** The block counts of the area that a map shows. A failed load makes the total 0 and leaves the sub-areas as they were. */
export function useBlockCounts() {
  const total = ref(0)
  const subAreas = shallowRef<AreaBlockCount[]>([])
  const latest = latestOnly()

  async function load(areaid: BlockId) {
    const answer = await latest(DutyBlockApi.getStaticGridList({ paramAreaid: String(areaid), isExcel: 2, staticRange: '2' }).catch(() => undefined))
    const counts = answer?.code === 200 ? readBlockCounts(answer.data, areaid) : undefined
    total.value = counts?.total ?? 0
    if (counts) subAreas.value = counts.subAreas
  }

  return { total, subAreas, load }
}
