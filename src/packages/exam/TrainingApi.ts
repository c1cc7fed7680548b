import { httpGet, httpPost, type ApiResponse, type PageQuery } from '@/core/request'

type Text = string | null
/** Figures and codes come as numbers or as texts. */
type Value = number | string | null

/** A course with the signed-in user's progress. Deployments name some of its fields differently. */
export interface TrainingCourse {
  id?: Value
  title?: Text
  description?: Text
  categoryName?: Text
  category?: Text
  priorityLevel?: Value
  priority?: Value
  /** 1 a video, 2 a file. */
  dataType?: Value
  status?: Value
  completedFlag?: Value | boolean
  watchPercent?: Value
  requiredPercent?: Value
  durationSeconds?: Value
  duration?: Text
  dueDate?: Text
  deadline?: Text
  deadlineAt?: Text
  publishTime?: Text
  publishedAt?: Text
  videoFileName?: Text
}
export interface TrainingCategory { name?: Text; status?: Text }
export interface TrainingProgress {
  videoId: number | string
  /** The furthest second reached. */
  watchedSeconds: number
  totalSeconds: number
  /** In spite of its name: the seconds from the playing position to the end. */
  lastWatchSecond: number
}

/** Rows come as the list itself, or in it under one of several names. */
export type Rows<Row> = Row[] | Partial<Record<'records' | 'list' | 'items' | 'rows', Row[] | null>> | null
export type RowsReply<Row> = ApiResponse<Rows<Row>>

interface CourseQuery extends PageQuery { category: string; areaid?: number; status?: number; dataType: number }

const learning = 'road-pool/api/learning'
const course = (id: string) => `${learning}/videos/${encodeURIComponent(id)}`

/** "." and ".." are no ids: even encoded, they would lead to another path. */
export const courseId = (text = '') => /^\.\.?$/.test(text) ? '' : text

/** This service tells success by 0 or by 200. */
export const isSuccess = ({ code }: Pick<ApiResponse, 'code'>) => ['0', '200'].includes(String(code))

export const TrainingApi = {
  getTrainingCategories: (params: { areaid?: number }) => httpGet<Rows<TrainingCategory>>(`${learning}/categories`, params),
  queryTrainingVideos: (params: CourseQuery) => httpPost<Rows<TrainingCourse>>(`${learning}/videos/query`, params),
  getTrainingVideo: (id: string) => httpGet(course(id)),
  saveTrainingProgress: (id: string, body: TrainingProgress) => httpPost(`${course(id)}/progress`, body),
  completeTrainingVideo: (id: string, body: TrainingProgress) => httpPost(`${course(id)}/complete`, body),
}
