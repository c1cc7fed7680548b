import { shallowRef } from 'vue'
import { getP2VList, type P2VArea } from '@/core/areas'
import { accepted } from '@/platform/lock'
import { usePage } from '@/platform/pages'

/** All areas, asked for at once; `load` asks again while they have not come. */
export function useAreaList() {
  const page = usePage()
  const areas = shallowRef<P2VArea[]>()
  const failed = shallowRef(false)

  async function load() {
    if (areas.value) return areas.value
    failed.value = false
    const answer = await page.forChange(getP2VList().catch(fault => void console.warn('没有取得行政区划', fault)))
    if (accepted(answer)) areas.value = answer?.data ?? []
    failed.value = !areas.value
    return areas.value ?? []
  }
  void load()
  return { areas, failed, load }
}
