import { sameCode } from '@/core/text/codes'

export const TaskStatusRunning = 1
export const TaskStatusEnded = 2
export type TaskStatus = typeof TaskStatusRunning | typeof TaskStatusEnded

/** In the daily patrol the two numbers mean the opposite. */
export const PointPatrolled = 1
export const PointNotPatrolled = 2
export type PatrolStatus = typeof PointPatrolled | typeof PointNotPatrolled

/** The water as a report tells it. The monitoring counts the other way: its 1 is flooded. */
export const WaterStatus = { Safe: 1, AboutToFlood: 2, Flooded: 3 } as const
export type WaterStatus = typeof WaterStatus[keyof typeof WaterStatus]

/** Where a report stands, and the kinds of its steps. */
export const ApprovalState = { Waiting: 1, Rejected: 2, Approved: 3 } as const
export type ApprovalState = typeof ApprovalState[keyof typeof ApprovalState]

/** What an approver does. It travels under the same key as the state, with other numbers. */
export const ApprovalAction = { Reject: 1, Approve: 2, Withdraw: 3 } as const
export type ApprovalAction = typeof ApprovalAction[keyof typeof ApprovalAction]

// Maps, since a code that arrives as text must match no row.
const waters = new Map<unknown, { text: string; color: string; background: string; border: string }>([
  [WaterStatus.Safe, { text: '安全水位', color: '#2E5BFE', background: '#DDF2FF', border: '#2E5BFE' }],
  [WaterStatus.AboutToFlood, { text: '即将漫水', color: '#F28C61', background: '#FFF0EA', border: '#F28C61' }],
  [WaterStatus.Flooded, { text: '已漫水', color: '#E54857', background: '#FFE4E7', border: '#FC2828' }],
])
const approvals = new Map<unknown, { text: string; color: string }>([
  [ApprovalState.Waiting, { text: '待审批', color: '#A2A2A2' }],
  [ApprovalState.Rejected, { text: '审批驳回', color: '#E54857' }],
  [ApprovalState.Approved, { text: '审批通过', color: '#2E5BFE' }],
])
const sources = new Map<unknown, string>([[1, '人工巡查'], [2, '智能设备'], [3, '智能监测']])

export const waterStatusText = (status: unknown) => waters.get(status)?.text ?? ''
export const waterStatusColor = (status: unknown) => waters.get(status)?.color ?? '#404040'
export const waterStatusBackground = (status: unknown) => waters.get(status)?.background ?? '#ffffff'
export const waterStatusBorder = (status: unknown) => waters.get(status)?.border ?? '#ffffff'

export const approvalStateText = (state: unknown) => approvals.get(state)?.text ?? ''
export const approvalStateColor = (state: unknown) => approvals.get(state)?.color ?? '#757575'

export const dataSourceText = (source: unknown) => sources.get(source) ?? ''

export const isFlagOn = (value: unknown) => sameCode(value, 1)
export const patrolStatusText = (status: unknown) => sameCode(status, PointPatrolled) ? '已巡查' : '未巡查'
export const patrolStatusColor = (status: unknown) => sameCode(status, PointPatrolled) ? '#2E5BFE' : '#757575'
