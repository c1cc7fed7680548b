import type { HandlerChoice } from '@/domain/eventPickers/handlers'
import type { Page } from '@/platform/pages'

/** Opens the old flow's handler picker for a section. */
export async function pickHandler(page: Page, rdSectionCode: string | null | undefined, take: (choice: HandlerChoice) => void) {
  const picker = await page.open('/packages/events/eventAdd/eventType/eventHandlePeople', { selectedCallback: take })
  picker.emit('rdSectionCode', rdSectionCode ?? '')
}
