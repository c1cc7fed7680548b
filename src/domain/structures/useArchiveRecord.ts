/*
 * Holds the record of one structure and loads what belongs to it. The record comes from the server
 * by its id, or from the opener's message; both ways end in `show`, which sets it and then starts
 * the QR code and the sign-ins side by side. The sign-ins write their result back into the record
 * as `isInspect`.
 */
import { ref, shallowRef } from 'vue'
import { monthBounds } from '@/components/date/useRecordCalendar'
import type { BridgeTunnelInspectRecord, StructureArchiveRecord } from '@/core/structures/records'
import { StructureApi } from '@/core/structures/StructureApi'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { isSignInMode, type ArchiveKind } from './archive'
import { countyOrOwnArea } from './areas'

/** The structure of an archive page, from its opener or by its id, with its QR code and this month's sign-ins. */
export function useArchiveRecord({ message, registry }: ArchiveKind) {
  const page = usePage()
  const signsIn = !!registry && isSignInMode(page.query.isSigin)
  // Without a registry this is undefined whatever the query says, so the page waits for its
  // opener.
  const id = registry && page.query.codeId
  const record = shallowRef<StructureArchiveRecord>()
  const failed = ref(false)
  const qrCode = ref('')
  const visits = shallowRef<BridgeTunnelInspectRecord[]>([])
  // One guard for each kind of request, so that a new QR code doesn't make the sign-ins outdated.
  const latest = { qrCode: latestOnly(), visits: latestOnly() }

  // The record has to be set before the two loads, which read its code.
  function show(given: StructureArchiveRecord | null) {
    if (!given) return
    record.value = { ...given }
    void loadQrCode()
    void loadVisits()
  }

  async function loadById() {
    if (!registry || !id) return
    failed.value = false
    page.showLoading('加载中...')
    const answer = await page.alive(registry.byId(id).catch(fault => void console.warn('获取详情失败', fault)))
    page.hideLoading()
    // No answer leaves the page open for another try; an answer without a record leads back after
    // 1.5 seconds.
    if (!answer) {
      failed.value = true
      return toast('获取详情失败')
    }
    if (accepted(answer) && answer.data) return show(answer.data)
    toast(registry.notFound)
    void page.backLater(1500)
  }

  async function loadQrCode() {
    if (!registry) return
    // Emptied first, so that a failed load doesn't leave the code of the record before.
    qrCode.value = ''
    try {
      const { data } = await latest.qrCode(registry.qrCode(record.value?.code ?? ''))
      if (data?.imgBase64) qrCode.value = `data:image/png;base64,${data.imgBase64.replace(/[\r\n]/g, '')}`
    } catch (fault) {
      console.warn(`获取${registry.category}二维码失败 e:`, (fault as Error).message)
    }
  }

  /** A load that fails leaves the records and the state as they were. */
  async function loadVisits() {
    // Without a code the search would bring the sign-ins of every structure.
    if (!registry || !signsIn || !record.value?.code) return
    const { areaid, level } = countyOrOwnArea()
    const answer = await latest.visits(StructureApi.getBridgeTunnelInspectPage({
      pageNo: 1, pageSize: 100, areaid, areaLevel: level, checkObjectType: registry.category, ...registry.visitQuery,
      ...monthBounds(), keyWord: record.value.code,
    })).catch(fault => void console.warn('巡查记录获取失败', fault))
    if (!answer || !accepted(answer)) return
    visits.value = answer.data?.list ?? []
    // `shallowRef` sees a new object, not a changed field: 1 with at least one sign-in this month,
    // 2 with none.
    record.value = { ...record.value, isInspect: visits.value.length ? 1 : 2 }
  }

  if (id) void loadById()
  else page.opener.on(message, show)

  return { record, byId: !!id, failed, loadById, qrCode, signsIn, visits, loadVisits }
}
