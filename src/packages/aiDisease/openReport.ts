import type { Page } from '@/platform/pages'
import type { DiseaseGather } from './aiDosease'
import type { Edition } from './editions'

/** Opens the report for a disease whose `detail` has been read. */
export async function openReport(page: Page, { folder }: Edition, item: DiseaseGather) {
  const report = await page.open(`${folder}/diseaseEventAdd`)
  report.emit('senderModel', { item })
}
