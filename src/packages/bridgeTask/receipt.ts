/*
 * Tells how the user has answered a task and sends a new answer. Two fields are read together:
 * `status` is the user's receipt, `taskStatus` the state of the task itself, and either can say
 * that it has ended.
 */
import { sendLock, useAction, type Action, type Answer } from '@/platform/lock'
import { askText } from '@/platform/messages'
import { plainly } from './actions'
import { BridgeTaskApi } from './BridgeTaskApi'
import { Receipt, type SpecialTask } from './records'
import { TaskStatusEnded } from './TaskConstant'

const hasEnded = ({ taskStatus }: SpecialTask) => taskStatus === TaskStatusEnded

/**
 * A receipt of `Ended` alone doesn't count as handled; the task's own status must say so.
 */
export const isHandled = (task: SpecialTask) => task.status === Receipt.Received || task.status === Receipt.Refused || hasEnded(task)

export function receiptText(task: SpecialTask) {
  // Returns early so that the suffix below can't repeat it: receipt 3 on an ended task reads
  // '已结束', not '已结束/已结束'.
  if (task.status === Receipt.Ended) return '已结束'
  const text = task.status === Receipt.Received ? '已接收' : task.status === Receipt.Refused ? '已拒收' : '未接收'
  return hasEnded(task) ? `${text}/已结束` : text
}

export function receiptColor(task: SpecialTask) {
  // An ended task is grey whatever the answer was, though its text still names the answer.
  if (hasEnded(task)) return '#404040'
  return task.status === Receipt.Received ? '#2E5BFE' : task.status === Receipt.Refused ? '#E54857' : '#404040'
}

const questions = {
  [Receipt.Received]: { title: '接收任务', placeholder: '请描述接收此次巡查任务的备注', value: '已接收本次巡查任务' },
  [Receipt.Refused]: { title: '不接收任务', placeholder: '请描述不接收此次巡查任务的备注', value: '' },
}

/** Receives or refuses a task, with a remark that may be empty. `ending` is what follows a success. */
export function useReceipt(ending: Pick<Action<Answer>, 'back' | 'wait' | 'then'>) {
  const { once } = sendLock()
  const { act } = useAction()
  // The question and the sending both run inside one `once` call, so the lock spans the whole
  // answer and not just the request.
  const answer = (taskStatus: keyof typeof questions) => ({ id }: SpecialTask) => once(async () => {
    const keyWord = await askText({ ...questions[taskStatus], maxlength: 500 })
    // Null sends nothing, while an empty text is a valid remark and is sent; hence the comparison
    // with null rather than a truth test.
    if (keyWord !== null) await act({ ...plainly, send: () => BridgeTaskApi.getTakeTask({ id, taskStatus, keyWord }), done: '', ...ending })
  })
  return { receive: answer(Receipt.Received), refuse: answer(Receipt.Refused) }
}
