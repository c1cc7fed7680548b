import { openToChange } from '@/platform/changes'
import type { Page } from '@/platform/pages'
import type { RoadPoint } from './records'

const pages = '/packages/occasionPhoto/pages/'

export const surveyFormUrl = (fromType: string) => `${pages}SpecialRepairAddEdit?fromType=${fromType}`

/** `deleted` hears that the record is no more. */
export async function openSurvey(page: Page, fromType: string, message: { detail: RoadPoint; fromPointList?: boolean }, deleted: () => void) {
  const opened = await page.open(`${pages}SpecialRepairDetail?fromType=${fromType}`, { success: deleted })
  opened.emit('SpecialRepairDetail', message)
}

/** `delta`: the pages to go back after the save, where more than the form lies over the list. */
export async function editSurvey(page: Page, fromType: string, message: { detail: RoadPoint; delta?: number }) {
  const opened = await openToChange(page, `${surveyFormUrl(fromType)}&edit=1`)
  opened.emit('SpecialRepairAddEdit', message)
}
