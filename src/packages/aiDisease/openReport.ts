import { openToChange } from '@/platform/changes'
import type { Page } from '@/platform/pages'
import type { DiseaseGather } from './aiDosease'
import type { Edition } from './editions'

/** Opens the report for a disease whose `detail` has been read. It also settles the disease, which is reported once. */
export async function openReport(page: Page, { folder }: Edition, item: DiseaseGather) {
  const report = await openToChange(page, `${folder}/diseaseEventAdd`)
  report.emit('senderModel', { item })
}
