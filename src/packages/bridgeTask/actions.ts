import { openToChange } from '@/platform/changes'
import type { Action, Answer } from '@/platform/lock'
import { withReason } from '@/platform/outcome'
import { usePage } from '@/platform/pages'
import { BridgeTaskApi } from './BridgeTaskApi'
import type { SpecialReport } from './records'

/** How every write of the special tasks tells a failure. */
export const plainly = { refusedIcon: false, failed: withReason('') }

export const deletionOf = ({ id }: SpecialReport): Action<Answer> => ({
  ...plainly,
  ask: { text: '删除不可恢复，是否确认删除？', confirm: '删除' },
  mask: false,
  send: () => BridgeTaskApi.deleteSpecialDetail(id),
  done: '删除成功',
})

/** Ends a page after a success: back at once, and then its opener is told to reload. */
export function useResultEnding() {
  const { opener } = usePage()
  return { back: 1, wait: 0, then: () => opener.emit('onResult', { status: true }) }
}

/** Opens a page of a task's reports with these messages. */
export function useReportPages(onResult?: () => unknown) {
  const page = usePage()
  return async (name: 'ReportInfo' | 'TaskPatrolAdd' | 'reportRecord' | 'PatrolList', messages: Record<string, unknown>) => {
    const corrects = name === 'TaskPatrolAdd' && 'info' in messages
    const [url, listeners] = [`/packages/bridgeTask/pages/patrol/${name}`, onResult && { onResult }]
    const opened = await (corrects ? openToChange(page, url, listeners) : page.open(url, listeners))
    for (const [message, payload] of Object.entries(messages)) opened.emit(message, payload)
  }
}
