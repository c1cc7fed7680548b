import { ref, shallowRef } from 'vue'
import { latestOnly } from '@/platform/latest'
import { DutyBlockApi } from './DutyBlockApi'
import { readBlockCounts, type AreaBlockCount, type BlockId } from './records'

/** The block counts of the area that a map shows. Without an answer the total is "-", and the sub-areas stay as they were. */
export function useBlockCounts() {
  const total = ref<number | string>('-')
  const subAreas = shallowRef<AreaBlockCount[]>([])
  const latest = latestOnly()

  async function load(areaid: BlockId) {
    const answer = await latest(DutyBlockApi.getStaticGridList({ paramAreaid: String(areaid), isExcel: 2, staticRange: '2' }).catch(() => undefined))
    const counts = answer?.code === 200 ? readBlockCounts(answer.data, areaid) : undefined
    total.value = counts?.total ?? '-'
    if (counts) subAreas.value = counts.subAreas
  }

  return { total, subAreas, load }
}
