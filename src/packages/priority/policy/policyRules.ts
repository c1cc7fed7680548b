/*
 * Gives the policy list two interchangeable sets of rules, one going by feedback and one by
 * disposal state. A list reads its toggles, turns the chosen stage and toggle into query fields
 * through `inRows` and `inCounts`, and labels each row with `statusOf`. The two sets name the
 * stage differently in the query, so their functions must not be mixed.
 */
import type { StatusTag } from '@/components/rows/tags'
import { numberIn, sameCode } from '@/core/text/codes'
import type { Toggle } from '../lists/description'
import { isUnsolved } from '../lists/tags'
import { DisposeState, type PatrolQuery, type SpecialPatrolRecord } from '../patrolRecords'
import type { Code } from '../records'

/** What an edition's policy list goes by. */
export interface PolicyRules {
  toggles: Toggle[]
  firstToggle?: number
  /** The chosen stage and toggle as the two requests carry them. */
  inRows: (stage: Code | null, toggle: number | null) => Partial<PatrolQuery>
  inCounts: (stage: Code | null) => Partial<PatrolQuery>
  statusOf: (record: SpecialPatrolRecord) => StatusTag
  /** `feedback` of a record that has the button "反馈". */
  awaitsFeedback: number
}

export const byFeedback: PolicyRules = {
  toggles: [
    { value: 1, label: ({ waitBack }) => `待反馈(${waitBack ?? 0}次)` },
    { value: 2, label: ({ haveBack }) => `已反馈(${haveBack ?? 0}次)` },
  ],
  // With no toggle chosen it asks for 3, both kinds of feedback, instead of leaving the field
  // empty.
  inRows: (stage, toggle) => ({ taskStatus: stage, feedback: toggle ?? 3 }),
  // The counts here cover all stages, whichever one is chosen.
  inCounts: () => ({}),
  statusOf: ({ feedback }) => sameCode(feedback, 1) ? { name: '待反馈', colorType: 'grey' } : { name: '已反馈', colorType: 'green' },
  awaitsFeedback: 1,
}

/**
 * A stage that gives no number is sent as null, so the key stays in the query.
 */
const stageAsNumber = (stage: Code | null) => ({ status: numberIn(stage) ?? null })

export const byDisposal: PolicyRules = {
  toggles: [
    { value: DisposeState.Unsolved, label: ({ waitBack, waitSolve }) => `待解决(${waitBack ?? waitSolve ?? 0}次)` },
    { value: DisposeState.Solved, label: ({ haveBack, haveSolve }) => `已解决(${haveBack ?? haveSolve ?? 0}次)` },
  ],
  firstToggle: DisposeState.Unsolved,
  inRows: (stage, toggle) => ({ ...stageAsNumber(stage), disposeStatus: toggle }),
  inCounts: stageAsNumber,
  statusOf(record) {
    // Solved is tested first; whatever is neither solved nor unsolved, null included, reads as no
    // danger.
    if (sameCode(record.disposeStatus, DisposeState.Solved)) return { name: '已解决', colorType: 'green' }
    return { name: isUnsolved(record) ? '待解决' : '无险情', colorType: 'grey' }
  },
  awaitsFeedback: 111111,
}
