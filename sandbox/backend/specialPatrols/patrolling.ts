/*
 * Takes in special patrols, their answers and the handling of their dangers. A patrol is added
 * first, and its returned id is what `addWord` and `addDispose` refer to afterwards. Changes go
 * straight into the records of `patrolRecordsOf`, which the lists and statistics read as well. The
 * wrappers around the actions find the record and check edition and owner before the action runs.
 */
import { timeText } from '../clock.ts'
import { drop, fail, ok, put, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'
import { checklistsOf, inGroups } from './checklists.ts'
import { inBothEditions, SERVICE, type EditionHandler } from './editions.ts'
import { disposalOf, patrolRecordsOf, recordsOfTask, type PatrolRecord } from './patrolRecords.ts'
import { objectsOfTask, taskOf } from './taskRecords.ts'

const recordOf = (world: World, id: unknown) => patrolRecordsOf(world).find(record => record.id === Number(id))

/**
 * `key` names the query field that carries the record's id. A record whose task belongs to the
 * other edition is answered like one that does not exist.
 */
const onRecord = (key: string, act: (record: PatrolRecord, call: Call) => Answer): EditionHandler => (call, edition) => {
  const record = recordOf(call.world, call.input[key])
  return record && taskOf(call.world, edition, record.taskId) ? act(record, call) : fail(500, '巡查记录不存在')
}
const onOwnRecord = (act: (record: PatrolRecord, call: Call) => Answer) =>
  onRecord('id', (record, call) => record.userId === call.user.loginData.userId ? act(record, call) : fail(500, '只能修改或删除本人的巡查记录'))

/** What the form writes. */
function written({ world, body }: Call) {
  const paths = (kept: string | null, added: Parameters<typeof keepUploads>[1]) => [kept, keepUploads(world, added)].filter(Boolean).join(';')
  // Stage and state are stored as text. The statistics compare the state with '1' strictly, so a
  // number 1 would count there as a danger.
  return {
    taskStatus: String(body.taskStatus), submersibleStatus: String(body.submersibleStatus), measure: body.measure ?? null,
    taskLocation: body.taskLocation, taskAxis: body.taskAxis ?? null,
    imageUrl: paths(body.imageUrl, body.imageParamList),
    videoUrl: paths(body.videoUrl, body.videoList),
    recordingUrl: paths(body.recordingUrl, body.recordingList) || null,
  }
}

export default {
  ...inBothEditions('slope/task', {
    addSpecialDetail(call, edition) {
      const { world, body, user: { loginData } } = call
      const task = taskOf(world, edition, body.taskId)
      // Refuses an unknown task along with one not issued or already ended.
      if (task?.taskStatus !== 1) return fail(500, '任务不在进行中')
      // A kind that the task does not cover yields no objects, so it ends in the refusal below.
      const object = objectsOfTask(world, task, body.specialType).find(({ id }) => id === body.submersibleId)
      if (!object) return fail(500, '巡查对象不在本任务中')
      // Must be asked before the new record is put in, or that record would find itself and each
      // first check would become a re-check.
      const seenBefore = recordsOfTask(world, task).some(record => record.specialType === object.kind && record.submersibleId === object.id)
      const { id } = put(patrolRecordsOf(world), {
        ...written(call), ...disposalOf(body.submersibleStatus), taskId: task.id, specialType: object.kind, submersibleId: object.id,
        userId: loginData.userId, userName: loginData.displayName, time: Date.now(), isFirst: seenBefore ? 2 : 1,
        eventIds: body.eventIds ?? [], answers: [], steps: [],
      })
      return ok(id, '添加成功')
    },
    updateSpecialDetail: onOwnRecord((record, call) => {
      // A handling that has begun stays.
      Object.assign(record, written(call), !record.steps.length && disposalOf(call.body.submersibleStatus))
      return ok(null, '编辑成功')
    }),
    deleteSpecialDetail: onOwnRecord(({ id }, { world }) => ok(drop(patrolRecordsOf(world), id))),
  }),

  ...inBothEditions('db/taskInspect/slope', {
    getDispose: onRecord('id', ({ userName, time, measure, imageUrl, videoUrl, steps }) => {
      // The patrol itself opens the history as step 1, with `imageUrl` renamed to the `picUrl` of
      // the other steps.
      const patrol = { type: 1, userName, time, measure, picUrl: imageUrl, videoUrl }
      return ok([patrol, ...steps].map(({ time: at, ...step }) => ({ ...step, disposeTime: timeText(at) })))
    }),
    addDispose: onRecord('detailId', (record, { world, body, user }) => {
      if (record.disposeStatus === 1) return fail(500, '该记录无险情')
      // The form's numbers differ from the stored ones: `disType` 1 is advice and becomes type 2,
      // anything else becomes type 3.
      const isAdvice = Number(body.disType) === 1
      record.steps.push({
        type: isAdvice ? 2 : 3, userName: user.loginData.displayName, time: Date.now(), advise: body.advise, measure: body.measure, remark: body.remark,
        picUrl: keepUploads(world, body.picFiles), videoUrl: keepUploads(world, body.videoFiles),
      })
      // Advice leaves `disposeStatus` alone, and measures leave `feedback` alone.
      Object.assign(record, isAdvice ? { feedback: 2 } : { disposeStatus: 3 })
      return ok(null, '提交成功')
    }),
  }),

  [`${SERVICE}db/Inspect/word/addWord`]: ({ world, body }) => {
    const answers: { inspectId: number; typeCode: string; resultData: string | null }[] = body
    // The first answer names the record for all of them, so an empty list has to be turned away
    // before it is read.
    if (!answers.length) return fail(500, '巡查内容不能为空')
    const record = recordOf(world, answers[0].inspectId)
    if (!record) return fail(500, '巡查记录不存在')
    const items = checklistsOf(world)[record.taskId]?.[record.specialType] ?? []
    // Replaces all earlier answers. The items are copied, so the task's own checklist keeps its
    // values; an answer whose code is not in the checklist is dropped.
    record.answers = answers.flatMap(({ typeCode, resultData = null }) =>
      items.filter(item => item.typeCode === typeCode).map(item => ({ ...item, resultData })))
    return ok()
  },
  [`${SERVICE}db/Inspect/word/getWordList`]: ({ world, input }) => {
    const record = recordOf(world, input.inspectId)
    // An unknown record or another kind gives an empty list, not an error.
    return ok(inGroups(record?.specialType === Number(input.wordNo) ? record.answers : []))
  },
} satisfies Feature
