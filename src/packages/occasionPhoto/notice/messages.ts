import { useMessage } from '@/domain/roadChief/messages'
import { openToChange } from '@/platform/changes'
import { replacePage, type Page } from '@/platform/pages'
import { routeOf } from '../pieces/messages'
import type { NoticeRecord } from './records'

/** From which side of the list a record was opened. */
export interface Side {
  /** The publishing side. */
  release?: boolean
  /** The execution view. */
  execute?: boolean
}

/** Each page gets its record in one message that bears the page's name. */
export interface NoticeMessages {
  NoticeManagerList: { detail: NoticeRecord } & Side
  NoticeManagerDetail: { detail: NoticeRecord; needRequ: true; fromMyPublish: boolean } & Side
  NoticeManagerReview: { detail: NoticeRecord; needRequ: false } & Side
  NoticeManagerAddEdit: { detail: NoticeRecord; fromMyPublish?: boolean; editMode: boolean; /** Pages to go back after the save. */ delta?: number }
  NoticeManagerForward: { detail: NoticeRecord }
  NoticeManagerReport: { detail: NoticeRecord }
}
type PageName = keyof NoticeMessages
const forms: PageName[] = ['NoticeManagerAddEdit', 'NoticeManagerForward', 'NoticeManagerReport']

export async function openNoticePage<Name extends PageName>(page: Page, name: Name, message: NoticeMessages[Name]) {
  // A list that is given a notice shows its execution.
  const url = routeOf(name) + (name === 'NoticeManagerList' ? '?execute=1' : '')
  const opened = await (forms.includes(name) ? openToChange(page, url) : page.open(url))
  opened.emit(name, message)
}

export async function replaceByReview(message: NoticeMessages['NoticeManagerReview']) {
  const opened = await replacePage(routeOf('NoticeManagerReview'))
  opened.emit('NoticeManagerReview', message)
}

export const useNoticeMessage = <Name extends PageName>(name: Name) => useMessage<NoticeMessages[Name]>(name)
