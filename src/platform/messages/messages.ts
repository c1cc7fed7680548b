import { shallowRef, watch } from 'vue'
import { topPage, type Page } from '@/platform/pages'
import { pageTurned } from '@/platform/pages/secondTaps'

export type Icon = 'success' | 'error' | 'warning'
export interface Toast { text: string; icon?: Icon; position?: 'middle' | 'bottom' }
export interface Question {
  title?: string
  text?: string
  confirm?: string
  cancel?: string
  confirmColor?: string
  cancelColor?: string
  showCancel?: boolean
  /** A tap beside the question dismisses it. */
  closeOnMask?: boolean
  /** The question goes, dismissed, as soon as this is no longer so. */
  while?: () => boolean
}
export interface TextQuestion extends Question {
  placeholder?: string
  value?: string
  /** Shown when "confirm" is tapped on an empty text; the question stays open. */
  required?: string
  maxlength?: number
}
export interface Choice { name: string; color?: string; disabled?: boolean }
/** "dismiss": left by the back key, by a tap beside it, or because its page went. */
export type Outcome = 'confirm' | 'cancel' | 'dismiss'
export interface Dialog { id: number; page?: Page; question: TextQuestion; hasText: boolean; settle: (outcome: Outcome, text: string) => void }
export interface Sheet { page?: Page; title?: string; cancel?: string; choices: Choice[]; settle: (index: number) => void }

export const shownToast = shallowRef<Toast | null>(null)
export const dialogs = shallowRef<Dialog[]>([])
export const sheet = shallowRef<Sheet | null>(null)

let hiding = 0

/** A short message above everything. It outlives a page change; a later one replaces it. */
export function toast(text: unknown, { icon, duration = 2000, position }: { icon?: Icon; duration?: number; position?: 'middle' | 'bottom' } = {}) {
  clearTimeout(hiding)
  shownToast.value = text ? { text: String(text), icon, position } : null
  hiding = window.setTimeout(() => shownToast.value = null, duration)
}

/** Lets the back key close it instead of the page, and closes it with its page. */
export function boundToPage(dismiss: () => void) {
  const page = topPage()
  const offs = [
    page?.hook('back', ({ from }) => from === 'user' && (dismiss(), true)),
    page?.hook('unload', dismiss),
  ]
  return () => offs.forEach(off => off?.())
}

/** A question or sheet is covered with its page, and waits there for its answer. */
export const isShown = ({ page }: Dialog | Sheet) => !page || page === topPage()

let opened = 0
let openedAt = 0

/** The second half of the double tap that has opened a question or sheet doesn't answer it. */
function opens() {
  openedAt = performance.now()
  pageTurned()
}

/** A tap beside a question or sheet. One that comes just as that opens was meant for the page. */
export const tappedBeside = (dismiss: () => void) => { if (performance.now() - openedAt > 350) dismiss() }

function openDialog(question: TextQuestion, hasText: boolean) {
  return new Promise<{ outcome: Outcome; text: string }>((done) => {
    const dialog: Dialog = {
      id: ++opened,
      page: topPage(),
      question,
      hasText,
      settle(outcome, text) {
        unbind()
        unwatch?.()
        dialogs.value = dialogs.value.filter(other => other.id !== dialog.id)
        done({ outcome, text })
      },
    }
    const unbind = boundToPage(() => dialog.settle('dismiss', ''))
    const unwatch = question.while && watch(question.while, holds => { if (!holds) dialog.settle('dismiss', '') })
    dialogs.value = [...dialogs.value, dialog]
    opens()
  })
}

/** A question with its own button texts; tells confirmed, refused and dismissed apart. */
export const ask = async (question: Question): Promise<Outcome> => (await openDialog(question, false)).outcome

/** A question with a text box; null when it was not confirmed. */
export async function askText(question: TextQuestion): Promise<string | null> {
  const { outcome, text } = await openDialog(question, true)
  return outcome === 'confirm' ? text : null
}

/** A list of actions from the bottom; the index of the chosen one, or -1. */
export function chooseAction(choices: (string | Choice)[], { title, cancel = '取消' }: { title?: string; cancel?: string } = {}): Promise<number> {
  sheet.value?.settle(-1)
  return new Promise((done) => {
    const settle = (index: number) => {
      unbind()
      if (sheet.value?.settle === settle) sheet.value = null
      done(index)
    }
    const unbind = boundToPage(() => settle(-1))
    opens()
    sheet.value = { page: topPage(), title, cancel, choices: choices.map(choice => typeof choice === 'string' ? { name: choice } : choice), settle }
  })
}
