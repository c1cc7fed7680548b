import type { MediaUploadItem } from '@/components/media/useUploads'
import type { AreaId } from '@/core/areas'
import { httpPost, type Page } from '@/core/request'

type Text = string | null

/** Something to be put right, from a quarterly check or from the ranking. */
export interface DynamicTaskRecord {
  id: number | string
  /** The address. */
  position?: Text
  mapAxis?: Text
  areaid?: AreaId
  areaName?: Text
  indexNo?: Text
  /** The management zone. */
  area?: Text
  maintSituation?: Text
  problem?: Text
  measures?: Text
  /** The deadline, "YYYY-MM-DD". */
  term?: Text
  /** 1 done, 2 not done. */
  result?: number
  /** 1 quarterly check, 2 ranking. */
  type?: number
  /** The day of the report. */
  appTime?: Text
  remark?: Text
  /** Stored pictures, joined by ";". */
  urls?: Text
  createTime?: number | Text
  /** The application for its close-out: 1 waiting, 3 rejected, 4 approved. */
  deleteApply?: number | null
}

type TaskId = DynamicTaskRecord['id']
export type TaskToSave = Partial<DynamicTaskRecord> & { files: MediaUploadItem[] }

export interface TaskFilter {
  result?: number
  type?: number
  /** As `deleteApply`, and 2 for tasks without an application. */
  appStatus?: number
  appStartTime?: string
  appEndTime?: string
  startTime?: string
  endTime?: string
}

export const DynamicTaskApi = {
  getPage: (areaid: AreaId, level: number | string | undefined, pageNo: number, pageSize: number, keyWord = '', filter: TaskFilter = {}) =>
    httpPost<Page<DynamicTaskRecord>>('message/task/getPage', { areaid, level, pageSize, pageNo, keyWord, ...filter }),
  add: (task: TaskToSave) => httpPost('message/task/add', task),
  update: (task: TaskToSave) => httpPost('message/task/update', task),
  delete: (id: TaskId) => httpPost('message/task/delete', { ids: [id] }),
  applyDeleteTask: (id: TaskId) => httpPost(`message/task/applyDeleteTask?id=${encodeURIComponent(id)}`, {}),
  /** 1 approves, 2 rejects. */
  examineDeleteTaskApply: (id: TaskId, examineState: number) => httpPost('message/task/examineDeleteTaskApply', { id, examineState }),
}
