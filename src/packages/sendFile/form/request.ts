/*
 * Shapes collected form values into the body of an add or an edit, and compares the deadline with
 * the start. Later spreads win: the edited record, then the form's values, then the derived
 * fields.
 */
import { normalizeMinuteTime } from '@/core/documents/SendFileUtils'
import { sameCode } from '@/core/text/codes'
import { parseDateTime } from '@/core/text/TimeUtil'
import { ExecuteLevel, TaskType, type SendFileTask } from '../records'

/**
 * An equal time is refused and a missing deadline passes: for a start at 08:30, 08:30:00 is too
 * early and 08:31 is not.
 */
export const endsTooEarly = ({ startTime, endTime }: SendFileTask) => !!endTime && parseDateTime(endTime) <= parseDateTime(startTime)

/** What is sent of the collected values. `edited` is the record of an edit; `ownAreaid` the user's area. */
export function taskRequest(collected: SendFileTask, edited: SendFileTask | null | undefined, ownAreaid: number): SendFileTask {
  const { endTime, enclosure, ...values } = collected
  const task: SendFileTask = {
    ...edited,
    ...values,
    ...endTime && { endTime: normalizeMinuteTime(endTime) },
    ...edited && { enclosure: enclosure ?? '', taskState: edited.taskState ?? 1 },
    paramAreaid: Number(edited?.paramAreaid || ownAreaid),
    executeLevel: values.executeLevel ?? ExecuteLevel.Below,
    startTime: normalizeMinuteTime(values.startTime),
    files: values.files ?? [],
  }
  // Replaces whatever the hidden area field still held: [2, 3] becomes [7] for a user of area 7.
  if (sameCode(task.executeLevel, ExecuteLevel.Own)) task.receiveAreaids = ownAreaid ? [ownAreaid] : []
  // Runs on the merged task, so a level that came from the edited record goes too.
  if (!sameCode(task.fileType, TaskType.Emergency)) delete task.urgencyLevel
  return task
}
