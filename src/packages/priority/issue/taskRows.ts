/*
 * Turns a task into display data, once as the list's card and once as the upper rows of its
 * detail. Both views take title, state and issuer from the same helpers, so they agree on them.
 * Nothing is kept between calls.
 */
import type { DetailDescriptor } from '@/components/detail/types'
import type { SpecialTask } from '../records'
import { issuerOf, stateOf, titleOf } from '../tasks'

/** What the list's card shows of a task. */
export function cardOf(task: SpecialTask) {
  const { name, color } = stateOf(task)
  // A missing `inspectNum` counts as 0, and an empty `issueTime` gives way to `giveTime`. Without
  // an `endTime` the card has no such row at all, whereas the detail keeps a hidden one.
  return {
    title: titleOf(task),
    count: task.inspectNum ?? 0,
    tags: [{ label: name, color, hollow: true }],
    list: [
      { label: '行政区划', value: task.areaName },
      { label: '下发人', value: issuerOf(task) },
      { label: '下达时间', value: task.issueTime || task.giveTime },
      ...task.endTime ? [{ label: '结束时间', value: task.endTime }] : [],
    ],
  }
}

/** The rows of the detail above the receipts. */
export const factRows = (task: SpecialTask): DetailDescriptor[] => [
  { type: 5, label: titleOf(task), status: stateOf(task) },
  { type: 1, label: '下达时间', value: task.giveTime },
  { type: 1, label: '结束时间', labelBold: true, value: task.endTime, hidden: !task.endTime },
  { type: 2, label: '任务描述', value: task.taskDescribe },
  { type: 3, label: '图片', value: task.picUrl },
  { type: 19, label: '文件', value: task.fileUrl },
  { type: 1, label: '行政区划', labelBold: true, value: task.areaName },
  { type: 1, label: '下发人', labelBold: true, value: issuerOf(task) },
]
