/*
 * Gathers what a report shows. A record arrives from the opener or from the search, and both ways
 * end in `show`, which publishes it and then loads passages and events side by side. The page can
 * call `find` for another try and `loadEvents` after a change.
 */
import { ref, shallowRef } from 'vue'
import { dataOf } from '@/core/request'
import type { InspectionRecord, SectionInspectionRecord } from '@/domain/inspection/records'
import { latestOnly } from '@/platform/latest'
import { usePage } from '@/platform/pages'
import { InspectionAPI, type InspectionEvent } from '../InspectionAPI'
import type { ReportEdition } from './editions'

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

  // Needs `record` to be set. An empty or failed answer leaves the events as they are.
  async function loadEvents() {
    const found = await latestEvents(dataOf(InspectionAPI.newInspectVariableRecord(record.value!.id)))
    if (found?.length) events.value = found
  }

  async function show(given: InspectionRecord) {
    // Must come first, because `loadEvents` reads the id from it.
    record.value = given
    if (full) void loadEvents()
    passages.value = await dataOf(InspectionAPI.getChildInspectRecord(given.id)) ?? []
  }

  async function find() {
    search.value = 'loading'
    const found = await dataOf(InspectionAPI.getRoadInspectPage({ inspectIdH5: uid, pageNo: 1, pageSize: 10 }))
    // Undefined means that the request failed; an answer with an empty list is done, just without
    // a record.
    search.value = found === undefined ? 'failed' : 'done'
    if (found?.list?.[0]) await show(found.list[0])
  }

  page.opener.once('senderModel', show)
  if (uid) void find()
  return { record, passages, events, search, find, loadEvents }
}
