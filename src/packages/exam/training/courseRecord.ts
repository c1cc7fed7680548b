/*
 * Finds one course in an answer whose nesting and field names vary, and gives it one set of names.
 * A failed code ends the search; otherwise the first object that looks like a course is copied and
 * its fields are filled from their other names or a default. Apart from `dataType` the values keep
 * the form they came in, so readers must still convert them.
 */
import { isBlank } from '@/core/text/StringUtil'
import { isSuccess, type TrainingCourse } from '../TrainingApi'
import { Kind } from './courses'

export interface CourseRecord extends TrainingCourse {
  publisher?: string
  videoFileUrl?: string
  resumeSecond: number | string
  progress: number | string
  allowSkip: unknown
  dataType: number
}

type Fields = Record<string, unknown>

/** Each field with the other names under which it may come, in their order. */
const otherNames = {
  title: ['videoTitle', 'name'],
  categoryName: ['category'],
  category: ['categoryName'],
  description: ['remark', 'introduction'],
  publisher: ['publishUser', 'createUserName'],
  publishTime: ['createTime', 'updateTime'],
  dueDate: ['deadline', 'endTime'],
  videoFileName: ['fileName', 'name'],
  videoFileUrl: ['fileUrl', 'url'],
  duration: ['videoDuration'],
  durationSeconds: ['videoDurationSeconds', 'totalSeconds'],
  resumeSecond: ['watchedSeconds', 'currentSecond'],
  progress: ['watchPercent', 'progressPercent'],
  requiredPercent: ['completePercent'],
  watchPercent: ['progress', 'progressPercent'],
  allowSkip: ['canSkip'],
  completedFlag: ['isCompleted'],
  dataType: ['type'],
} satisfies Partial<Record<keyof CourseRecord, string[]>>
/**
 * A field not listed here ends up undefined when nothing was sent for it.
 */
const whenNone: Fields = { durationSeconds: 0, resumeSecond: 0, progress: 0, requiredPercent: 100, watchPercent: 0, allowSkip: false, completedFlag: 0 }

/**
 * An array yields no fields, so `data: []` doesn't hide a course in `result`.
 */
const fieldsOf = (value: unknown) => value && typeof value === 'object' && !Array.isArray(value) ? value as Fields : {}
const isCourse = (found: Fields) => ['id', 'title', 'videoFileUrl', 'fileUrl', 'videoFileName', 'fileName'].some(key => !isBlank(found[key]))

/** The course in the server's answer, wherever it lies there. `kind` holds where the course names none. */
export function courseIn(reply: { code?: number | null; data?: unknown; result?: unknown }, kind: number): CourseRecord | undefined {
  const { code, data, result } = reply
  if (code != null && !isSuccess({ code })) return
  // The inner object goes first: in `{ id: 9, data: course }` the wrapper has an id as well and
  // would otherwise be taken.
  const sent = [fieldsOf(data).data, data, fieldsOf(result).data, result, reply].map(fieldsOf).find(isCourse)
  if (!sent) return
  const course = { ...sent }
  for (const [field, others] of Object.entries(otherNames)) {
    // Reads from `sent`, not from the copy, so a field filled earlier can't feed a later one.
    course[field] = [field, ...others].map(name => sent[name]).find(value => !isBlank(value)) ?? whenNone[field]
  }
  // A type of 0 is not missing, so `kind` doesn't replace it; it becomes a video.
  return { ...course, dataType: Number(course.dataType ?? kind) || Kind.Video } as CourseRecord
}

export const allowsSkipping = ({ allowSkip }: Pick<CourseRecord, 'allowSkip'>) => allowSkip === '是' || allowSkip === true || allowSkip === 1
