import { ask, toast, type Icon } from './messages'
import type { Page } from './pages'

/** How an outcome is told: by a toast, or in a dialog "提示" with "确定" alone or with "取消" beside it. */
export type Telling = 'toast' | 'dialog' | 'dialogWithCancel'

/** Settles when the user has read it: at once for a toast, and for a dialog however it is closed. */
export async function tellOutcome(text: string, icon?: Icon, how: Telling = 'toast') {
  if (how === 'toast') toast(text, { icon })
  else await ask({ title: '提示', text, showCancel: how === 'dialogWithCancel' })
}

/** A failure's text. Of a form that was left before, nothing can be sent again. */
export const orLost = (page: Page, text: string) => page.gone ? `${text}，内容未能保存` : text

/** Words a refusal as a prefix and the server's reason: `refused: prefixed('失败: ')`. */
export const prefixed = (prefix: string) => ({ desc }: { desc?: string | null }) => prefix + (desc ?? '')

/** Words a send without an answer as a prefix and its reason. The browser tells a lost connection by a TypeError, in English. */
export const withReason = (prefix: string) => (fault: unknown) =>
  prefix + (fault instanceof Error && !(fault instanceof TypeError) ? fault.message : '网络异常')
