import { ask } from '@/platform/messages'
import { giveUpComing, isSending, leaveSends, openPages, type Page } from '@/platform/pages'
import { isMTByType } from './mode'
import { clostWebview, isUn, tellOnce, webBackward } from './shell'

/** A page that is the only one of the shell's web view leaves by closing that. Tells whether it did. */
export function closeWebView(page: Page) {
  if (!isMTByType() || openPages().length > 1 || !page.isTop()) return false
  page.leave()
  tellOnce(clostWebview, page.id)
  return true
}

/** The shell has opened this page during its own patrol. */
export const isPatrolPage = (page: Page) => isMTByType() && page.isTop() && openPages().length === 1 && !isUn()

/** Asks before the page is left in the middle of a send. Tells whether it stays; also when the send has ended meanwhile, or the page now leaves by itself. */
export const waitsForSend = async (page: Page) =>
  await ask({ text: '正在提交，离开可能丢失本次填写的内容，是否离开？', while: () => isSending(page) }) !== 'confirm' || leaveSends(page)

/** Back by so many pages, or out of the web view. Tells whether a page of ours is shown again. */
export async function leavePage(page: Page, delta = 1) {
  const stays = page.staysToSend()
  if ((stays && await stays) || closeWebView(page)) return false
  if (page.isTop()) await giveUpComing()
  return page.back(delta)
}

/** Back after a report: the shell has opened its page and steps back itself. Tells whether a page of ours is shown again and can be told. */
export async function pageBack(page: Page, delta = 1) {
  if (!isMTByType()) return page.back(delta)
  webBackward()
  return false
}
