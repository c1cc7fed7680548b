import { computed, ref } from 'vue'
import { mayChange } from './changes'
import { UnreadableFile } from './files/read'
import { ask, type Question } from './messages'
import { orLost, tellOutcome, type Telling } from './outcome'
import { usePage, type Page, type Send, type SendKind } from './pages'

export interface Answer { code: number | string; desc?: string | null; msg?: string | null; data?: any }

export interface Action<T extends Answer> {
  /** A question first; nothing is sent unless it is confirmed. */
  ask?: Question
  /** Text of the mask while sending. */
  loading?: string
  /** False: no mask, though the lock holds. "stay": after a success the mask stands until the page leaves. */
  mask?: boolean | 'stay'
  send: () => Promise<T>
  /** What becomes of it when the user leaves the page in the middle; a "change" when absent. */
  stores?: SendKind
  /** The success message; the server's text (else 操作成功) when absent, none when empty. */
  done?: string | ((answer: T) => string)
  /** Said when the server refuses without a text of its own. A function words every refusal: `prefixed('失败: ')`, `() => '保存失败'`. */
  refused?: string | ((answer: T) => string)
  /** False: a refusal's toast has no error icon. */
  refusedIcon?: boolean
  /** Said when no answer came. A function may add why: `withReason('提交异常:')`. */
  failed?: string | ((fault: unknown) => string)
  /** A toast when absent. What follows a success waits for its dialog, and follows also when the back key closes that. */
  doneIn?: Telling
  /** The same for a refusal and for no answer. */
  failureIn?: Telling
  /** Go back so many pages after the success message, or out of the shell's web view; 0 stays. */
  back?: number
  /** The pause before going back: a second after a toast, none after a dialog. */
  wait?: number
  /** Runs after a success: once the page has gone, or at once without `back`. After a change that was given up it gets no answer. */
  then?: (answer?: T) => unknown
}

export const textOf = (answer: Answer | undefined, otherwise: string) => answer?.desc || answer?.msg || otherwise
export const accepted = (answer: Answer | undefined) => Number(answer?.code) === 200

/** One send at a time: what is asked for while one runs is dropped. With a `page`, also all that follows its `backLater`. */
export function sendLock(page?: Page) {
  const running = ref(false)
  const sending = computed(() => running.value || !!page?.finished.value)
  async function once<T>(send: () => Promise<T>): Promise<T | undefined> {
    if (sending.value) return
    running.value = true
    try {
      return await send()
    } finally {
      running.value = false
    }
  }
  return { sending, once }
}

/**
 * The usual action of a page: ask, show loading, send, tell one of three outcomes, then go back or reload.
 * Locked from the first tap until it has failed or its page has gone, also while the success message stands.
 */
export function useAction() {
  const page = usePage()
  const { sending, once } = sendLock(page)

  function act<T extends Answer>(action: Action<T>): Promise<T | undefined> {
    return once(async () => {
      const { stores = 'change' } = action
      if (stores === 'change' && !mayChange(page)) return
      if (action.ask && await ask(action.ask) !== 'confirm') return
      const send = page.sends(stores)
      try {
        return await run(action, send)
      } finally {
        send.end()
      }
    })
  }

  async function run<T extends Answer>(action: Action<T>, send: Send) {
    const lost = (text: string) => action.stores === 'end' ? text : orLost(page, text)
    if (action.mask !== false) page.showLoading(action.loading)
    let answer: T
    try {
      answer = await send.until(action.send()) as T
    } catch (fault) {
      console.warn('请求失败', fault)
      const { failed = '网络异常' } = action
      // A file that can't be read has been told already, and by its name.
      if (!(fault instanceof UnreadableFile) || page.gone) void tellOutcome(lost(typeof failed === 'function' ? failed(fault) : failed), 'error', action.failureIn)
      return
    } finally {
      page.hideLoading()
    }
    if (send.givenUp) return leave(action)
    if (!accepted(answer)) {
      const { refused = '操作失败', refusedIcon = true } = action
      // What a web server finds too large stays so: only its text helps the user on.
      const text = typeof refused === 'string' ? textOf(answer, refused) : (answer.code === 413 && answer.desc) || refused(answer)
      void tellOutcome(lost(text), refusedIcon ? 'error' : undefined, action.failureIn)
      return answer
    }
    send.end()
    const text = typeof action.done === 'function' ? action.done(answer) : action.done ?? textOf(answer, '操作成功')
    const { doneIn = 'toast', wait = doneIn === 'toast' ? 1000 : 0 } = action
    if (text) await tellOutcome(text, 'success', doneIn)
    if (action.mask === 'stay') page.showLoading(action.loading)
    if (action.back) await page.backLater(wait, action.back)
    if (action.mask === 'stay') page.hideLoading()
    await action.then?.(answer)
    return answer
  }

  /** The user has given the change up: the page goes, and the lists reload, as after a success. */
  async function leave<T extends Answer>({ back, then }: Action<T>): Promise<undefined> {
    if (back) await page.backLater(0, back)
    await then?.()
    if (!page.finished.value) await page.backLater(0)
  }
  return { act, sending }
}
