/*
 * Carries a task from its record into the form and back. `draftOf` fills absent texts with empty
 * ones and parses the point, `newDraft` uses it for a fresh task in the user's own area, and
 * `taskToSave` lays the edited fields over the stored record.
 */
import type { SentFiles } from '@/components/media/usePickedFiles'
import type { AreaId } from '@/core/areas'
import type { MapPoint } from '@/core/map/MapUtils'
import { numberIn } from '@/core/text/codes'
import { formatNow } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import { pointOf, storedAxis } from '@/domain/roadChief/points'
import type { DynamicTaskRecord, TaskToSave } from './DynamicTaskApi'

const texts = ['position', 'areaName', 'indexNo', 'area', 'maintSituation', 'problem', 'measures', 'term', 'appTime', 'remark'] as const
type Texts = Record<typeof texts[number], string>

/** What the form of a task holds. */
export interface TaskDraft extends Texts { point?: MapPoint; areaid: AreaId; result?: number; type?: number }

export function draftOf(task: Partial<DynamicTaskRecord>): TaskDraft {
  return {
    ...Object.fromEntries(texts.map(key => [key, task[key] ?? ''])) as Texts,
    point: pointOf(task.mapAxis),
    areaid: task.areaid,
    result: numberIn(task.result),
    type: numberIn(task.type),
  }
}

export function newDraft() {
  const { areaid, areaName } = getUserInfo()
  // A new task starts as a finished quarterly check reported today.
  return draftOf({ areaid, areaName, result: 1, type: 1, appTime: formatNow('YYYY-MM-DD') })
}

const required = ['position', 'areaid', 'indexNo', 'area', 'maintSituation', 'problem', 'result', 'type', 'appTime'] as const
/**
 * Any falsy value counts as missing, a 0 as well as an empty text.
 */
export const isComplete = (draft: TaskDraft) => required.every(key => draft[key])

/** A stored task without a point keeps what it had until a place is picked. */
export function taskToSave({ point, ...fields }: TaskDraft, { files, kept }: SentFiles, stored?: DynamicTaskRecord): TaskToSave {
  // Later spreads win, so `mapAxis` is replaced only by a point. `urls` is written for an edit
  // alone, and is empty when no picture was kept.
  return { ...stored, ...fields, ...point && { mapAxis: storedAxis(point) }, files, ...stored && { urls: kept.join(';') } }
}
