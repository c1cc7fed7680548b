import type { ApiResponse } from '@/core/request'
import { refreshLists } from '@/domain/roadChief/messages'
import { accepted, sendLock, useAction, type Action } from '@/platform/lock'
import { ask } from '@/platform/messages'

type Answer = ApiResponse<unknown>

/** Sends one step of the workflow, in words made of its verb, and has the lists reload after it. Tells whether it was taken. */
export function useNoticeSend() {
  const { act } = useAction()
  return async (verb: string, send: () => Promise<Answer>, own: Partial<Action<Answer>> = {}) => accepted(await act({
    send,
    loading: `正在${verb}中...`,
    done: `${verb}成功`,
    refused: `${verb}失败`,
    failed: `${verb}异常`,
    doneIn: 'dialog',
    failureIn: 'dialogWithCancel',
    then: refreshLists,
    ...own,
  }))
}

/** Asks before a step. One question at a time, so that a double tap never takes the step twice. */
export function useConfirmation() {
  const { once } = sendLock()
  return (text: string, step: () => unknown, confirm?: string) => once(async () => {
    if (await ask({ title: '提示', text, confirm }) === 'confirm') await step()
  })
}
