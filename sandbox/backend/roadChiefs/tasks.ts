/*
 * Manages road maintenance tasks and the requests to sign them off. A task can be listed, added,
 * edited and deleted, while `deleteApply` moves separately: an application sets it to WAITING, and
 * an examination turns that into APPROVED or REJECTED. The edit route respects that state, and
 * `fieldsOf` keeps forms from writing it.
 */
import { areaWithin } from '../areas/areas.ts'
import { between, DAY, dayText, HOUR, readTime, startOfDay } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'
import { fits, joined, missing, onlyFor, pictures, placeNumber, recordOf } from './common.ts'

interface Task {
  /**
   * `mapAxis` may be null, and `term` is empty for a task without measures.
   */
  id: number; position: string; mapAxis: string | null; areaid: number; areaName: string; indexNo: string; area: string
  maintSituation: string; problem: string; measures: string; term: string; result: number; type: number; appTime: string
  remark: string; urls: string; createTime: number; deleteApply: number
}

/**
 * Situation, problem and measures, in the order in which `seed` takes them apart. The empty
 * measures of the fourth row lead to a task without a term.
 */
const findings = [
  ['日常养护不到位', '边沟淤积约60米，雨后路面积水', '清理边沟，疏通涵洞进出口'],
  ['已列入小修计划', '路面坑槽3处，面积约4平方米', '挖补坑槽，恢复路面'],
  ['管养基本到位', '波形护栏受撞变形两跨', '更换护栏板和立柱'],
  ['巡查频次不足', '路肩杂草遮挡警示标志', ''],
  ['路域环境较差', '沿线堆放建筑垃圾，占用路肩', '联合乡镇执法队清运'],
  ['安防设施缺失', '急弯路段缺少凸面镜，标线磨损严重，夜间行车视线不良，群众多次反映', '增设凸面镜，重新施划标线'],
]
/**
 * NONE is what a task without an application stores; NOT_APPLIED is the value by which the list
 * filter asks for such tasks. The seeds and handlers here never store it.
 */
const [NONE, WAITING, NOT_APPLIED, REJECTED, APPROVED] = [0, 1, 2, 3, 4]

function seed(world: World, i: number): Task {
  const id = 26 - i
  const { section, position, mapAxis } = placeNumber(world, id)
  const [maintSituation, problem, measures] = findings[i % findings.length]
  // Steps of three days keep the rows newest first: i = 0 is yesterday at 09:00, and i = 1 is four
  // days ago at 10:02:07.
  const createTime = startOfDay() - (i * 3 + 1) * DAY + (9 + i % 8) * HOUR + i * 127_000
  // `measures &&` passes the empty string on as the term instead of working out a date.
  return {
    id, position, mapAxis: i === 4 ? null : mapAxis, areaid: section.townId, areaName: section.townName,
    indexNo: `ZG-${String(id).padStart(3, '0')}`, area: `${section.townName}${id}号片区`, maintSituation, problem, measures,
    term: measures && dayText(createTime + 20 * DAY), result: i % 3 === 2 ? 1 : 2, type: i % 4 === 1 ? 2 : 1, appTime: dayText(createTime - DAY),
    remark: i % 5 ? '' : '整改完成后请上传对比照片。', urls: pictures('tasks', id, (i + 2) % 3), createTime,
    deleteApply: [NONE, WAITING, APPROVED, REJECTED, NONE, NONE, WAITING][i % 7],
  }
}
const tasksOf = (world: World) => world.table('dynamicTasks', () => Array.from({ length: 26 }, (_, i) => seed(world, i)))

/** `urls` names the stored pictures that stay; the new ones follow them. */
function fieldsOf({ world, body }: Call): Partial<Task> {
  // State and creation time are taken out so that an edit cannot change them; the add route sets
  // both itself. The id stays in, because the update needs it.
  const { files, urls, deleteApply: _state, createTime: _time, ...fields } = body
  return { ...fields, urls: joined(urls, keepUploads(world, files)) }
}

export default {
  'message/task/getPage': ({ world, input }) => {
    const within = areaWithin(world, input.areaid)
    // A stored 0 is compared as 2, so asking for status 2 finds tasks nobody has applied for. An
    // application date that cannot be read counts as time 0.
    const tasks = tasksOf(world).filter(task => within.has(task.areaid)
      && fits(input.result, task.result) && fits(input.type, task.type) && fits(input.appStatus, task.deleteApply || NOT_APPLIED)
      && between(readTime(task.appTime) ?? 0, input.appStartTime, input.appEndTime) && between(task.createTime, input.startTime, input.endTime))
    return page(having(tasks, input.keyWord, 'area', 'position', 'problem', 'indexNo'), input)
  },
  'message/task/add': (call) => {
    put(tasksOf(call.world), { ...fieldsOf(call), id: undefined, createTime: Date.now(), deleteApply: NONE })
    return ok()
  },
  'message/task/update': (call) => {
    const task = recordOf(tasksOf(call.world), call.body.id)
    if (!task) return missing()
    // A task is locked only while its application waits; after approval or rejection it can be
    // edited again.
    if (task.deleteApply === WAITING) return fail(400, '销号申请中禁止编辑')
    put(tasksOf(call.world), fieldsOf(call))
    return ok()
  },
  'message/task/delete': onlyFor([1, 101], ({ world, body }) => drop(tasksOf(world), body.ids) ? ok() : missing()),
  'message/task/applyDeleteTask': ({ world, query }) => {
    const task = recordOf(tasksOf(world), query.id)
    if (!task) return missing()
    // Only a waiting application blocks another one, so a rejected task can be put forward again.
    if (task.deleteApply === WAITING) return fail(400, '已有销号申请待审核')
    task.deleteApply = WAITING
    return ok()
  },
  'message/task/examineDeleteTaskApply': onlyFor([1, 101, 7], ({ world, body }) => {
    const task = recordOf(tasksOf(world), body.id)
    if (task?.deleteApply !== WAITING) return fail(400, '没有待审核的销号申请')
    // Approval only changes the state and the task stays in the table; removing it takes the
    // delete route. Anything but the number 1 rejects.
    task.deleteApply = body.examineState === 1 ? APPROVED : REJECTED
    return ok()
  }),
} satisfies Feature
