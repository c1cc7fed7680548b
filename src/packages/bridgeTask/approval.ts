/*
 * Decides what can be done with a report and how its approval history reads. `buttonsOf` picks the
 * button texts from the report's state and flags, and those texts are the keys by which
 * `decisions` gives the action to send, the question and the success message. `flowOf` turns the
 * stored steps into titled ones for display.
 */
import type { SpecialReport, SpecialReportStep } from './records'
import { ApprovalAction, ApprovalState, isFlagOn } from './TaskConstant'

/**
 * A report without a state, or with 0, counts as waiting too.
 */
const isWaiting = ({ operateType }: SpecialReport) => !operateType || operateType === ApprovalState.Waiting

/**
 * Needs a decision to take back, and refuses reports sent by a device even when they are decided.
 */
export const mayWithdraw = ({ operateType, isEquip }: SpecialReport) =>
  (operateType === ApprovalState.Rejected || operateType === ApprovalState.Approved) && !isFlagOn(isEquip)

export interface ReportButtons { left?: '删除' | '驳回' | '撤回审批'; right?: '编辑' | '通过' }

/** The province reads the approval list, but decides nothing. */
export function buttonsOf(report: SpecialReport, provinceUser: boolean): ReportButtons {
  // Outside the approval list, and for a province user even inside it, the report's own flags
  // decide. Approval buttons can't appear on this path.
  if (!report.isApproveMenu || provinceUser) {
    return { left: isFlagOn(report.canDelete) ? '删除' : undefined, right: isFlagOn(report.canUpdate) ? '编辑' : undefined }
  }
  // Comes before the withdrawal test, so a waiting report from a device can still be decided.
  if (isWaiting(report)) return { left: '驳回', right: '通过' }
  return mayWithdraw(report) ? { left: '撤回审批' } : {}
}

/** By the text of their buttons. */
export const decisions = {
  驳回: { action: ApprovalAction.Reject, ask: { text: '是否驳回？', confirm: '驳回' }, done: '驳回成功' },
  通过: { action: ApprovalAction.Approve, ask: { text: '是否通过？', confirm: '通过' }, done: '通过成功' },
  撤回审批: { action: ApprovalAction.Withdraw, ask: { text: '是否撤回审批？', confirm: '撤回' }, done: '撤回成功' },
}

export interface FlowStep {
  title: string
  color?: string
  timeLabel?: string
  time?: string | null
  remarkLabel?: string
  remark?: string | null
  /** The approver writes the remark here. */
  remarkBox?: boolean
}

const looks: Record<ApprovalState, FlowStep> = {
  [ApprovalState.Waiting]: { title: '数据提交', color: '#333333', timeLabel: '巡查时间' },
  [ApprovalState.Rejected]: { title: '审批驳回', color: '#E54857', timeLabel: '驳回时间', remarkLabel: '驳回备注' },
  [ApprovalState.Approved]: { title: '审批通过', color: '#2E5BFE', timeLabel: '审批时间', remarkLabel: '审批备注' },
}

/** After a submission that nobody has answered yet, one step more stands for the decision to come. */
export function flowOf(steps: SpecialReportStep[], approving: boolean): FlowStep[] {
  // A step of an unknown type keeps its time and remark under the title '-'.
  const past = steps.map(step => ({ ...looks[step.operateType] ?? { title: '-' }, time: step.createTimeStr, remark: step.explanation }))
  // Looks at the last step alone: types 1, 2, 1 gain a fourth step, while 1, 3 stay two. An empty
  // list has no last step and stays empty.
  if (steps.at(-1)?.operateType !== ApprovalState.Waiting) return past
  return [...past, { title: approving ? '审批备注' : '审批中', color: '#333333', remarkBox: approving }]
}
