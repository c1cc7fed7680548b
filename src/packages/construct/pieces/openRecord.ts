import type { Page } from '@/platform/pages'

/** A page and what it is told: as "senderModel", unless `message` names another. */
export interface Opening { url: string; sent: object; message?: string }

/** Opens a form or detail; `reload` hears that it has changed something. */
export async function openRecord(page: Page, { url, sent, message = 'senderModel' }: Opening, reload: () => void) {
  const opened = await page.open(url, { reload })
  opened.emit(message, sent)
}
