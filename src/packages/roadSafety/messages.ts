import { openToChange } from '@/platform/changes'
import { usePage, type Page } from '@/platform/pages'

/** A page of this feature, and the message in which it takes its record. */
export interface Target { path: string; message: string }
export const target = (name: string, message = name): Target => ({ path: `/packages/roadSafety/pages/${name}`, message })

/** `delta`: how many pages a form goes back after its save. */
export interface RecordMessage<Row> { detail: Row; delta?: number }

/** Opens a detail, or a list. */
export async function openWith<Message extends { detail: unknown }>(page: Page, { path, message }: Target, sent: Message) {
  const opened = await page.open(path)
  opened.emit(message, sent)
}

/** Opens a form on a stored record. */
export async function openFormWith(page: Page, { path, message }: Target, sent: RecordMessage<unknown>) {
  const opened = await openToChange(page, path)
  opened.emit(message, sent)
}

/** A page that is opened from a menu bears the entry's name. */
export function useQueryTitle() {
  const page = usePage()
  if (page.query.title) page.title.value = page.query.title
}
