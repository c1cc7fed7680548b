/*
 * Hands out the templates of check items and keeps the items that each task uses. The table starts
 * from the templates of a task's kinds, `setModelConfig` replaces the list of one task and kind,
 * and `getModelConfig` reads it back by stage and in groups.
 */
import { fail, ok, type Feature } from '../feature.ts'
import type { World } from '../world.ts'
import { SERVICE } from './editions.ts'
import type { Kind } from './objects.ts'
import { kindsOfTask, tasksOf } from './taskRecords.ts'
import { modelTypes, objectStates, stages, templateOf, type CheckItem } from './templates.ts'

/** The check items of each task, by its id and by kind. Ask for them before a task is added or changed. */
export const checklistsOf = (world: World) => world.table('specialChecklists', (): Record<number, Partial<Record<Kind, CheckItem[]>>> =>
  Object.fromEntries(tasksOf(world).map(task => [task.id, Object.fromEntries(kindsOfTask(task).map(kind =>
    [kind, templateOf(kind, task.taskType!).map(item => ({ ...item, taskId: task.id }))]))])))

/** Items in their groups; the server puts them now under `child`, now under `resultData`. */
export function inGroups<Item extends Pick<CheckItem, 'pidCode' | 'pidName'>>(items: Item[]) {
  // Groups stand in the order in which their code first appears. The first and third come under
  // `child`, the second under `resultData`.
  return [...new Set(items.map(item => item.pidCode))].map((typeCode, i) => {
    const members = items.filter(item => item.pidCode === typeCode)
    return { typeCode, typeName: members[0].pidName, [i % 2 ? 'resultData' : 'child']: members }
  })
}

export default {
  [`${SERVICE}db/inspect/getType`]: ({ input }) => ok(Number(input.type) === 1 ? stages : objectStates),
  [`${SERVICE}db/config/getDbModelType`]: () => ok(modelTypes),
  [`${SERVICE}db/config/getAreWordConfig`]: ({ input }) => ok(templateOf(Number(input.wordNo) as Kind, Number(input.taskType))),

  [`${SERVICE}db/config/getModelConfig`]: ({ world, input }) => {
    const items = checklistsOf(world)[input.taskId]?.[input.wordNo as Kind] ?? []
    // Without a stage this is NaN or 0, and all items pass. With 2, the items of stage 2 and those
    // without a stage remain.
    const stage = Number(input.taskStatus)
    return ok(inGroups(items.filter(item => !stage || !item.taskStatus || item.taskStatus === stage)))
  },

  [`${SERVICE}db/config/setModelConfig`]: ({ world, body }) => {
    const configs: { taskId: number; wordNo: Kind; modelList: CheckItem[] }[] = body
    // All tasks are checked before the first write, so one unknown id leaves every list as it was.
    if (!configs.every(({ taskId }) => tasksOf(world).some(({ id }) => id === taskId))) return fail(500, '任务不存在')
    for (const { taskId, wordNo, modelList } of configs) (checklistsOf(world)[taskId] ??= {})[wordNo] = modelList
    return ok(null, '下发成功')
  },
} satisfies Feature
