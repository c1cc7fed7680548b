/*
 * Runs the dialogue by which an area takes or declines a task. The chosen reply supplies both the
 * wording of the question and the state to send, and the request goes out only after the note is
 * confirmed.
 */
import type { ApiResponse } from '@/core/request'
import { sendLock, useAction, type Action } from '@/platform/lock'
import { askText } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { ReceiptState, type TaskReceipt } from '../records'
import type { SpecialPatrolApi } from '../SpecialPatrolApi'

const replies = {
  accept: { taskStatus: ReceiptState.Received, title: '接收任务', value: '已接收本次巡查任务', placeholder: '请输入' },
  refuse: { taskStatus: ReceiptState.Refused, title: '不接收任务', value: '', placeholder: '请描述不接受此次巡查任务的原因' },
}
export type Reply = keyof typeof replies

/** Asks for a note, accepts or refuses the task with it, and tells the server's word. Gives the answer, if one came. */
export function useTaskAnswer(api: SpecialPatrolApi, afterSuccess: Pick<Action<ApiResponse>, 'back' | 'wait' | 'then'> = {}) {
  const { once } = sendLock(usePage())
  const { act } = useAction()

  // The question is inside `once` too, so the lock covers the time spent typing.
  return ({ id }: TaskReceipt, reply: Reply) => once(async () => {
    const { taskStatus, ...question } = replies[reply]
    const keyWord = await askText({ ...question, maxlength: 500 })
    // Only null means cancelled; an empty note is a valid answer and is sent.
    if (keyWord !== null) return act({ ...afterSuccess, send: () => api.getTakeTask({ id, taskStatus, keyWord }) })
  })
}
