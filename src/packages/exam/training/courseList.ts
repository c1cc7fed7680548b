/*
 * Turns the server's course answers into what the list shows: rows out of bodies of several
 * shapes, the choices of the filters, and the texts of a card. It keeps no state. A card first
 * settles the state of its course, and that state decides whether there is a progress row and how
 * it reads.
 */
import type { RowsReply, TrainingCategory, TrainingCourse } from '../TrainingApi'
import { dayOf, getLearningStatus, Kind, Learning, requiredPercent, wholePercent } from './courses'

/** The rows of an answer, whatever its code. */
export function rowsIn<Row>(body: RowsReply<Row>): Row[] {
  const data = body.data ?? body
  const under = (holder: unknown, key: string) => (holder as Record<string, unknown>)[key]
  // The first array wins, even an empty one. With `records: null` and `items: [1]` the result is
  // [1]; a body with no array gives an empty list.
  return [data, ...['records', 'list', 'items', 'rows'].map(key => under(data, key)), under(body, 'rows')].find(Array.isArray) ?? []
}

export interface Choice<Value> { label: string; value: Value }

/**
 * A category without a status counts as enabled. The name is also the value sent as the filter.
 */
export const categoryChoices = (categories: TrainingCategory[]): Choice<string>[] => [
  { label: '全部分类', value: '' },
  ...categories.filter(({ status }) => !status || status === 'ENABLED').map(({ name }) => name || '未命名分类').map(name => ({ label: name, value: name })),
]

/** The filter counts the states from 1, the rows from 0. */
export const stateChoices: Choice<number | undefined>[] = [
  { label: '全部状态', value: undefined }, { label: '待学习', value: 1 }, { label: '学习中', value: 2 }, { label: '已学习', value: 3 },
]

function progressRow(course: TrainingCourse, state: number) {
  const required = requiredPercent(course.requiredPercent)
  // A waiting course shows 0 even if the server reports some percent watched.
  if (state === Learning.Waiting) return { caption: '完成要求 ', strong: `观看 ${required}%`, action: '开始学习', percent: 0 }
  const percent = wholePercent(course.watchPercent)
  return { caption: '观看进度 ', strong: `${percent}% / ${required}%`, action: '继续学习', percent }
}

/** What a card says of a course under the tab of this kind. */
export function courseCard(course: TrainingCourse, kind: number) {
  const { dueDate, deadline, deadlineAt, publishTime, publishedAt } = course
  // The tab decides which date is preferred, not the course's own type.
  const video = kind === Kind.Video
  const state = getLearningStatus(course, course.watchPercent)
  return {
    state,
    priority: course.priorityLevel ?? course.priority,
    deadline: dayOf(video ? dueDate || deadline : deadlineAt || dueDate || deadline) || '长期有效',
    published: (video ? publishTime || publishedAt : publishedAt || publishTime) || '-',
    progress: video && state !== Learning.Done ? progressRow(course, state) : undefined,
  }
}
