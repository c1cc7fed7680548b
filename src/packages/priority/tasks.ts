/*
 * Reads a task's state codes and names for display. The codes are compared through `sameCode`, and
 * the states, titles and receipts are derived from the record on each call, with nothing stored.
 */
import type { ColorType } from '@/components/rows/tags'
import { sameCode } from '@/core/text/codes'
import { ReceiptState, SpecialTaskState, type SpecialTask, type TaskAreaReceipt } from './records'

type Stated = Pick<SpecialTask, 'taskStatus'>

export const isRunning = (task: Stated) => sameCode(task.taskStatus, SpecialTaskState.Running)
export const hasEnded = (task: Stated) => sameCode(task.taskStatus, SpecialTaskState.Ended)

/** A task's state in a word, with its colour on a card and in a detail's header. */
export function stateOf(task: Stated): { name: string; color: string; colorType: ColorType } {
  if (isRunning(task)) return { name: '进行中', color: '#00A25B', colorType: 'green' }
  if (hasEnded(task)) return { name: '已结束', color: '#FF6B6B', colorType: 'red' }
  // Whatever is neither running nor ended is grey; an unknown or absent code shows a dash instead
  // of a name.
  return { name: sameCode(task.taskStatus, SpecialTaskState.NotIssued) ? '待下发' : '-', color: '#939393', colorType: 'grey' }
}

/**
 * Without an area the prefix is dropped whole, and without a name the title may be empty.
 */
export const titleOf = ({ areaName, taskName }: SpecialTask) => (areaName ? `${areaName}下发任务：` : '') + (taskName ?? '')
/**
 * `||` also passes over an empty `createUserName`.
 */
export const issuerOf = (task: SpecialTask) => task.createUserName || task.userName

export const receiptsOf = (areas?: TaskAreaReceipt[] | null) =>
  (areas ?? []).map(({ name, status }) => ({ name: name ?? '', received: sameCode(status, ReceiptState.Received) }))
