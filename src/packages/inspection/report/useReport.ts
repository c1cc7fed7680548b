import { ref, shallowRef } from 'vue'
import type { ApiResponse } from '@/core/request'
import type { InspectionRecord, SectionInspectionRecord } from '@/domain/inspection/records'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { usePage } from '@/platform/pages'
import { InspectionAPI, type InspectionEvent } from '../InspectionAPI'
import type { ReportEdition } from './editions'

/** The data of an answer, null where it has none; nothing for a refusal or no answer, and no message either. */
const dataOf = <T>(asked: Promise<ApiResponse<T>>) =>
  asked.then(answer => accepted(answer) ? answer.data ?? null : undefined, fault => void console.warn('巡检报告加载失败', fault))

/** The record of a report, from the opener or by the query `uid`, with its passages and events. */
export function useReport({ full }: ReportEdition) {
  const page = usePage()
  const uid = full ? page.query.uid : undefined
  const record = shallowRef<InspectionRecord>()
  const passages = shallowRef<SectionInspectionRecord[]>([])
  const events = shallowRef<InspectionEvent[]>([])
  /** How the search by `uid` stands. */
  const search = ref<'loading' | 'failed' | 'done'>()
  const latestEvents = latestOnly()

  async function loadEvents() {
    const found = await latestEvents(dataOf(InspectionAPI.newInspectVariableRecord(record.value!.id)))
    if (found?.length) events.value = found
  }

  async function show(given: InspectionRecord) {
    record.value = given
    if (full) void loadEvents()
    passages.value = await dataOf(InspectionAPI.getChildInspectRecord(given.id)) ?? []
  }

  async function find() {
    search.value = 'loading'
    const found = await dataOf(InspectionAPI.getRoadInspectPage({ inspectIdH5: uid, pageNo: 1, pageSize: 10 }))
    search.value = found === undefined ? 'failed' : 'done'
    if (found?.list?.[0]) await show(found.list[0])
  }

  page.opener.once('senderModel', show)
  if (uid) void find()
  return { record, passages, events, search, find, loadEvents }
}
