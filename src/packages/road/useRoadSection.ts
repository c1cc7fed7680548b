/*
 * Fills `section` in one of two ways: a query that names a section starts a search and then loads
 * the full record by its id; otherwise the opener hands the record over. Both ways end in `show`,
 * which fetches the QR picture afterwards. `state` tells of waiting, loading and failing only:
 * after a success it stays at 'loading', and the filled `section` is the sign.
 */
import { shallowRef } from 'vue'
import { RoadAPI, type RoadSection } from '@/core/roads/RoadAPI'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { requiredData, sectionSearch } from './sections'

/** The section of the archive page, named by its query or else handed over, and the QR picture of its route. */
export function useRoadSection() {
  const page = usePage()
  const search = sectionSearch(page.query)
  const section = shallowRef<RoadSection>()
  const qrCode = shallowRef('')
  const state = shallowRef<'waiting' | 'loading' | 'missing' | 'failed'>('waiting')

  async function show(record: RoadSection) {
    section.value = record
    // The picture is an extra: if its request fails, the section stays shown and `qrCode` stays
    // empty.
    const answer = await RoadAPI.getRoadQRCode({ code: record.rdPathCode, areaid: record.areaid }).catch(() => undefined)
    if (answer?.data?.imgBase64) qrCode.value = `data:image/png;base64,${answer.data.imgBase64}`
  }

  function giveUp() {
    state.value = 'missing'
    toast('未找到路段信息')
    void page.backLater(1500)
  }

  async function lookUp() {
    state.value = 'loading'
    page.showLoading('加载中...')
    try {
      // `search` is undefined where the query names no section, so `lookUp` is meant for pages
      // opened with such a query.
      const found = await page.alive(search!())
      if (!found?.id) return giveUp()
      const record = requiredData(await page.alive(RoadAPI.getSectionInfoById(found.id)))
      if (!record) throw new Error('没有档案')
      // Not awaited, so the loading sign goes without waiting for the QR picture.
      void show(record)
    } catch (fault) {
      console.warn('没有取得路段', fault)
      state.value = 'failed'
      toast('获取详情失败')
    } finally {
      page.hideLoading()
    }
  }

  if (search) void lookUp()
  else page.opener.on('senderModel', (record?: RoadSection | null) => record && show(record))
  return { section, qrCode, state, lookUp }
}
