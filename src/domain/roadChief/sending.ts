import type { ApiResponse } from '@/core/request'
import { useAction, type Action } from '@/platform/lock'
import { prefixed } from '@/platform/outcome'
import { refreshLists } from './messages'

export type Step = Action<ApiResponse<unknown>>
/** What follows a success. */
export type Ending = Pick<Step, 'back' | 'wait' | 'then'>

/** A detail goes back to its list, which reloads. */
export const backToList: Ending = { back: 1, wait: 0, then: refreshLists }

export const warning = (text: string, confirm: string, confirmColor = '#ff3333') => ({ title: '提示', text, confirm, confirmColor })

/** The mask and the three outcomes of a step, made of its verb. */
export const wordsOf = (verb: string) =>
  ({ loading: `正在${verb}...`, done: `${verb}成功`, refused: prefixed(`${verb}失败:`), failed: `${verb}异常` })

export const finalDeletion = (send: Step['send']): Step => ({ ask: warning('删除不可恢复，是否确认删除？', '删除'), send, ...wordsOf('删除') })

/** Sends a form and tells the outcome in a dialog; a success then leads back to the list. */
export function useSave() {
  const { act } = useAction()
  return (send: Step['send'], own: Partial<Step> = {}) => act({
    // A picture that can't be read ends in the dialog too, after the toast that names it.
    send: () => send().catch((cause) => { throw new Error('提交异常', { cause }) }),
    loading: '正在提交中...',
    done: '提交成功',
    refused: '提交失败',
    failed: '提交异常',
    doneIn: 'dialog',
    failureIn: 'dialog',
    ...backToList,
    ...own,
  })
}
