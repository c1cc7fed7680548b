import { ref, watch } from 'vue'
import { leavePage } from '@/core/leavePage'
import { sendLock } from '@/platform/lock'
import { ask } from '@/platform/messages'
import { isSending, onBackPress, usePage } from '@/platform/pages'

export interface LeaveQuestion {
  title?: string
  text: string
  /** Whether something would be lost. */
  changed: () => boolean
  /** The device's back key asks too; else it leaves at once. */
  backKey?: boolean
  /** The way out, where it is not `leavePage`. */
  close?: () => unknown
}

/**
 * The question before a changed form is left. Gives what the arrow and "取消" do:
 *
 *   const leave = useLeaveQuestion({ text: '是否取消上报，已填写信息将不会保存', changed: everChanged(() => form) })
 *   <NxNavBar :can-back="false" @click-left="leave" />  <BarButton border @click="leave">取消</BarButton>
 *
 * A form that has been saved and waits to go (`backLater`, `back` of `useAction`) asks nothing, and one that is sending asks another question.
 */
export function useLeaveQuestion({ title, text, changed, backKey = false, close }: LeaveQuestion) {
  const page = usePage()
  const { once } = sendLock()
  let agreed = false
  const mustAsk = () => !agreed && !page.finished.value && !isSending(page) && changed()

  const leave = () => once(async () => {
    if (mustAsk()) {
      if (await ask({ title, text }) !== 'confirm') return
      agreed = true
    }
    // A step that the shell is asked for in the middle of a send would only be held, and cross the one that follows the save.
    await (close && !isSending(page) ? close() : leavePage(page))
  })

  if (backKey) {
    onBackPress(({ from }) => {
      if (from !== 'user' || !mustAsk()) return false
      void leave()
      return true
    })
  }
  return leave
}

/** Tells whether anything in a form's state has changed from now on, also where the change was taken back. */
export function everChanged(state: () => unknown) {
  const changed = ref(false)
  watch(state, () => { changed.value = true }, { deep: true, once: true, flush: 'sync' })
  return () => changed.value
}
