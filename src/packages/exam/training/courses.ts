/*
 * Reads the loose forms in which a course's state, priority, shares, dates and file name arrive,
 * and turns them into fixed numbers, tags and texts. The functions keep no state and give a
 * fallback for missing values. The number from `getLearningStatus` is what `stateTag` takes.
 */
import type { StatusTag } from '@/components/rows/tags'
import { clockText } from '../clock'
import type { TrainingCourse } from '../TrainingApi'

// What the list of courses and the page of one course have in common.

export const Kind = { Video: 1, File: 2 } as const
/**
 * The numbers are also the positions in `stateTags`, so both must keep the same order.
 */
export const Learning = { Waiting: 0, Begun: 1, Done: 2 } as const

const stateWords = new Map([['0', 0], ['1', 1], ['2', 2], ['待学习', 0], ['学习中', 1], ['已完成', 2], ['已学习', 2]])

/** `watched` is the share in percent that tells the state where the course itself doesn't. */
export function getLearningStatus({ completedFlag, status }: TrainingCourse, watched: unknown): number {
  // The flag outranks the status: '1' with status 0 is done.
  if (completedFlag === 1 || completedFlag === '1') return Learning.Done
  if (typeof status === 'number') return status
  // A word outside the map, such as 'ENABLED', leaves the decision to the percent: 35 means begun,
  // undefined means waiting.
  return stateWords.get(status ?? '') ?? (Number(watched) > 0 ? Learning.Begun : Learning.Waiting)
}

const stateTags: StatusTag[] = [{ name: '待学习', colorType: 'red' }, { name: '学习中', colorType: 'yellow' }, { name: '已学习', colorType: 'green' }]
export const stateTag = (state: number) => stateTags[state] ?? stateTags[Learning.Waiting]

const priorities: StatusTag[] = [{ name: '正常', colorType: 'grey' }, { name: '重要', colorType: 'yellow' }, { name: '紧急', colorType: 'red' }]
/** 1 to 3, or 0 for none. */
export const getPriorityLevel = (priority: unknown) => priorities.findIndex(({ name }, at) => [name, String(at + 1)].includes(String(priority))) + 1
/**
 * Level 0 looks at position -1, which holds nothing, so there is no tag.
 */
export const priorityTag = (priority: unknown): StatusTag | undefined => priorities[getPriorityLevel(priority) - 1]

type BadgeStyle = 'excel' | 'ppt' | 'pdf' | 'doc'
const badgeStyles = new Map<string, BadgeStyle>([['xls', 'excel'], ['xlsx', 'excel'], ['ppt', 'ppt'], ['pptx', 'ppt'], ['pdf', 'pdf']])

export function fileBadge(fileName?: string | null) {
  // A name without a dot is its own ending: 'notes' becomes 'NOTE'. A name that ends in a dot
  // gives 'FILE'.
  const ending = fileName ? fileName.split('.').at(-1)! : 'doc'
  return { text: ending.toUpperCase().slice(0, 4) || 'FILE', style: badgeStyles.get(ending.toLowerCase()) ?? 'doc' }
}

/**
 * `|| 0` catches NaN before the limits apply: 'x' gives 0, '49.5' gives 50 and 140 gives 100.
 */
export const wholePercent = (value: unknown) => Math.min(100, Math.max(0, Math.round(Number(value)) || 0))
/**
 * No share, or a share of zero, demands the whole course. The second test is there for the string
 * '0', which is truthy.
 */
export const requiredPercent = (value: unknown) => !value || Number(value) === 0 ? 100 : wholePercent(value)

/** The server's ready text, where it says anything. */
export const lengthText = (duration: string | null | undefined, seconds: unknown) => duration && duration !== '00:00' ? duration : clockText(Number(seconds))

export const categoryText = ({ categoryName, category }: TrainingCourse) => categoryName || category || '未分类'
export const dayOf = (time?: string | null) => String(time ?? '').slice(0, 10)
