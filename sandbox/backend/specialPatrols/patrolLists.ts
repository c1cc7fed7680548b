/*
 * Lists and counts what a task has to patrol and what was patrolled, for both editions. One path
 * goes by objects, so that those without a patrol show up too; the other goes by records. Both
 * find the task by edition first and share the filters for object and record. The totals count the
 * same rows as the lists, but before keyword and paging.
 */
import { areaWithin } from '../areas/areas.ts'
import { between, timeText } from '../clock.ts'
import { having, ok, page, type Call, type Feature } from '../feature.ts'
import { inBothEditions, type Edition } from './editions.ts'
import { objectRow } from './objectRows.ts'
import { objectsOf, type PatrolObject } from './objects.ts'
import { recordsOfTask, type PatrolRecord } from './patrolRecords.ts'
import { objectsOfTask, taskOf } from './taskRecords.ts'

type Input = Call['input']

/** Every field that the query names has the value that it asks for. */
const matches = (row: Record<string, unknown>, input: Input, ...fields: string[]) =>
  fields.every(field => input[field] == null || input[field] === '' || String(row[field]) === String(input[field]))

/**
 * The areas are worked out once for a query, and the returned test then serves each object.
 */
const fitsObject = ({ world, input }: Call) => {
  const within = areaWithin(world, input.areaid)
  // A field that the kind lacks reads as "undefined", so asking slopes for a `techStatus` finds
  // none.
  return (object: PatrolObject) => within.has(object.areaid)
    && matches(objectRow(world, object), input, 'isKeynote', 'code014', 'techStatus', 'maintLevel', 'isDanger')
}

/** An object that has no record fits only while neither stage, state nor days are asked for. */
function fitsRecord(record: PatrolRecord | undefined, input: Input, stage: unknown) {
  const inDays = record ? between(record.time, input.startTime, input.endTime) : !input.startTime && !input.endTime
  // The stage is passed in separately because the queries name it differently; it overrides the
  // `taskStatus` of the input.
  return inDays && matches({ ...record }, { ...input, taskStatus: stage }, 'taskStatus', 'submersibleStatus')
}

/** The task's objects of one kind, each with its latest patrol. */
function objectRows(call: Call, edition: Edition, stage: unknown) {
  const { world, input } = call
  const task = taskOf(world, edition, input.taskId)
  if (!task) return []
  return objectsOfTask(world, task, input.baseType).filter(fitsObject(call)).flatMap((object) => {
    const records = recordsOfTask(world, task).filter(record => record.specialType === object.kind && record.submersibleId === object.id)
    // Records come newest first, so this is the latest. Only it is tested: an object patrolled in
    // stage 1 and again in stage 3 is not found under stage 1, while `inspectNum` counts both.
    const latest = records.at(0)
    if (!fitsRecord(latest, input, stage)) return []
    return {
      ...objectRow(world, object), specialStatus: latest ? 1 : 2, inspectNum: records.length,
      userName: latest?.userName ?? null, inspectTime: latest ? timeText(latest.time) : null,
      taskStatus: latest?.taskStatus ?? null, submersibleStatus: latest?.submersibleStatus ?? null,
    }
  })
}

/** The task's records of one kind, newest first. */
function recordRows(call: Call, edition: Edition) {
  const { world, input, user: { loginData: { userId } } } = call
  const task = taskOf(world, edition, input.taskId)
  const fits = fitsObject(call)
  return (task ? recordsOfTask(world, task) : []).flatMap((record) => {
    // Kind and id are needed together, since a slope and a bridge may share an id.
    const object = objectsOf(world).find(({ id, kind }) => id === record.submersibleId && kind === record.specialType)!
    const isOwn = record.userId === userId
    // `isUserId` 1 narrows the list to the caller's own records. The stage may come as
    // `taskStatus` or, where that is absent, as `status`.
    const wanted = object.kind === Number(input.baseType) && (isOwn || Number(input.isUserId) !== 1) && fits(object)
      && fitsRecord(record, input, input.taskStatus ?? input.status) && matches({ ...record }, input, 'disposeStatus', 'isFirst')
    if (!wanted) return []
    const { answers: _, steps: __, time, ...fields } = record
    const facts = objectRow(world, object)
    // The records of the slope edition mark a dangerous bridge with 0, though its filter says 2.
    const danger = edition === 'slope' && 'isDanger' in facts && facts.isDanger === 2 && { isDanger: 0 }
    // Later parts win: the 0 for a dangerous bridge must follow the facts to replace their 2.
    return { ...facts, ...danger, ...fields, createTime: timeText(time), canDelete: isOwn ? 1 : 0 }
  })
}

/**
 * Compares strictly, so a field holding the text "1" would not count as 1.
 */
const count = (rows: Record<string, unknown>[], field: string, value: number) => rows.filter(row => row[field] === value).length

export default inBothEditions('db/taskInspect/slope', {
  getSpecialPage(call, edition) {
    const { input } = call
    // Here `status` asks whether the object was patrolled, 1 yes and 2 no; the stage is in
    // `taskStatus`.
    const rows = objectRows(call, edition, input.taskStatus).filter(row => !input.status || row.specialStatus === Number(input.status))
    return page(having(rows, input.keyWord, 'subName', 'subCode'), input)
  },
  getTaskInspectTotal(call, edition) {
    // In this query `status` is the stage.
    const rows = objectRows(call, edition, call.input.status)
    return ok({ waitInspect: count(rows, 'specialStatus', 2), haveInspect: count(rows, 'specialStatus', 1) })
  },

  getSpecialDetailPage(call, edition) {
    const { input } = call
    const feedback = Number(input.feedback)
    // 3 asks for both, and so for no record without a danger.
    const rows = recordRows(call, edition).filter(row => !feedback || (feedback === 3 ? !!row.feedback : row.feedback === feedback))
    return page(having(rows, input.keyWord, 'subName', 'subCode', 'userName'), input)
  },
  getDisposeTotal(call, edition) {
    const rows = recordRows(call, edition)
    // The key edition follows the advice, the slope edition the solution. Records without a danger
    // count in neither pair, but still in `first` or `second`.
    const policies = edition === 'key'
      ? { waitBack: count(rows, 'feedback', 1), haveBack: count(rows, 'feedback', 2) }
      : { waitSolve: count(rows, 'disposeStatus', 2), haveSolve: count(rows, 'disposeStatus', 3) }
    return ok({ first: count(rows, 'isFirst', 1), second: count(rows, 'isFirst', 2), ...policies })
  },
}) satisfies Feature
