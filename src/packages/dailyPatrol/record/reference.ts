import type { Page } from '@/platform/pages'
import { firstPresent } from '../figures'
import type { IdList, Value } from '../records'
import { withQuery } from '../requests'

/** What a page knows of a patrol record before it has loaded it. */
export interface RecordReference { id?: Value; sectionRecordId?: Value; eventIds?: IdList }
export type ToldReference = RecordReference & { masterId?: Value }

/** An empty field overwrites nothing; a message that names none leaves the very same reference. */
export function mergeReference(known: RecordReference, told: ToldReference | null): RecordReference {
  const fields = { id: firstPresent(told?.id, told?.masterId), sectionRecordId: told?.sectionRecordId, eventIds: told?.eventIds }
  const present = Object.entries(fields).filter(([, value]) => firstPresent(value) !== undefined)
  return present.length ? { ...known, ...Object.fromEntries(present) } : known
}

export async function openRecord(page: Page, title: string, reference: RecordReference, reload = () => {}) {
  const { id, eventIds } = reference
  const detail = await page.open(withQuery('/packages/dailyPatrol/page/PatrolDailyRecordInfo', { title, id, eventIds }), { reload })
  detail.emit('info', reference)
}
