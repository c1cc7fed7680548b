import { pathsOf } from '@/components/media/entries'
import { timeText } from '@/core/text/TimeUtil'
import { isSolved } from '@/domain/flow/eventCard'
import type { CommonFlowEvent, CommonFlowNode } from '@/domain/flow/records'

/** The files of several stored lists in one. A text of a single sign, such as ";", names none. */
export const mediaOf = (...lists: (string | null | undefined)[]) => lists.flatMap(list => list && list.length > 1 ? pathsOf(list) : [])

/** The photos of a step, then its videos. */
export const stepMedia = (step: CommonFlowNode) => mediaOf(step.fileUrls, step.videoPath)

export const isArchiving = (step: CommonFlowNode) => step.handleStatus === '归档'
export const isFeedback = (step: CommonFlowNode) => !!step.handleStatus?.includes('反馈')

/** What a finished event ended with, if its last step archived it. */
export function archiveResult(event: CommonFlowEvent) {
  const last = event.detailList?.at(-1)
  return isSolved(event) && last && isArchiving(last) ? last : undefined
}

/** Where an open event stands. */
export function latestStep(event: CommonFlowEvent) {
  const last = event.detailList?.at(-1)
  return !isSolved(event) && last ? { ...last, photos: pathsOf(last.fileUrls), time: timeText(last.createTime) } : undefined
}
