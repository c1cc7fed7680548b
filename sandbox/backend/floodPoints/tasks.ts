/*
 * Answers the requests about flood patrol tasks: listing them, taking one on, and showing which
 * points have been reported. Lists go through taskRows, which puts the asking user's own receipt
 * in place of the task's default. Taking a task writes that receipt, so the next list shows it.
 */
import { timeText } from '../clock.ts'
import { fail, having, ok, page, type Call, type Feature } from '../feature.ts'
import { floodPointsIn } from './points.ts'
import { ENDED, reportsOfTask, tasksOf } from './taskRecords.ts'

const taskRows = ({ world, user }: Call) => tasksOf(world).map(({ time, receipts, status, ...task }) =>
  ({ ...task, giveTime: timeText(time), status: receipts[user.loginData.userId] ?? status }))

const special = 'rca/submersible/special'

export default {
  [`${special}/getTakePage`]: (call) => {
    const { taskStatus: wanted } = call.input
    // Asking for 3 means ended tasks, whatever their receipt; other values are compared with the
    // receipt, where a missing one counts as 0.
    const fits = ({ status = 0, taskStatus }: { status?: number; taskStatus: number }) => wanted === 3 ? taskStatus === ENDED : status === wanted
    return page(taskRows(call).filter(task => wanted == null || fits(task)), call.input)
  },

  [`${special}/getTakeTask`]: ({ world, input, user }) => {
    const task = tasksOf(world).find(({ id }) => id === input.id)
    if (!task) return fail(400, '任务不存在')
    if (task.taskStatus === ENDED) return fail(400, '任务已结束')
    // Both 0 and a missing receipt count as unanswered. Task 2 can be taken once by each user,
    // while task 1 starts with 1 and is refused.
    if (task.receipts[user.loginData.userId] ?? task.status) return fail(400, '任务已处理，请勿重复操作')
    task.receipts[user.loginData.userId] = input.taskStatus
    return ok()
  },

  /** By pages, the tasks that the user has received; all at once, those of the whole office. */
  [`${special}/getTaskPage`]: (call) => {
    const { taskStatus, pageNo } = call.input
    const tasks = taskRows(call).filter(task => !taskStatus || task.taskStatus === taskStatus)
    return pageNo ? page(tasks.filter(({ status }) => status === 1 || status === 3), call.input) : ok(tasks)
  },

  [`${special}/getSpecialPage`]: ({ world, input }) => {
    if (!tasksOf(world).some(({ id }) => id === input.taskId)) return fail(400, '任务不存在')
    const seen = new Set(reportsOfTask(world, input.taskId).map(report => report.submersibleId))
    // The row id joins task and point: task 3 and point 7 give 3007. It needs a numeric taskId,
    // which the strict comparison above ensures.
    const rows = floodPointsIn(world, input.areaid).map(({ id, bridgeName, location, mapAxis }) =>
      ({ id: input.taskId * 1000 + id, submersibleId: id, bridgeName, location, mapAxis, specialStatus: seen.has(id) ? 1 : 2 }))
    return page(having(rows, input.keyWord, 'bridgeName').filter(row => !input.status || row.specialStatus === input.status), input)
  },
} satisfies Feature
