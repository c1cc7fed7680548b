import { openToChange } from '@/platform/changes'
import type { Page } from '@/platform/pages'

/** A page and what it is told: as "senderModel", unless `message` names another. */
export interface Opening {
  url: string
  sent: object
  message?: string
  /** It is a form that starts from a stored record. */
  changes?: boolean
}

/** Opens a form or detail; `reload` hears that it has changed something. */
export async function openRecord(page: Page, { url, sent, message = 'senderModel', changes }: Opening, reload: () => void) {
  const opened = await (changes ? openToChange(page, url, { reload }) : page.open(url, { reload }))
  opened.emit(message, sent)
}
