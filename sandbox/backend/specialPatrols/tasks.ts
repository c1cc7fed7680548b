/*
 * Runs slope tasks from issue to deletion, on the task list kept in the world. An issuer creates a
 * task with one receipt for each addressed area, and that area's user later accepts or refuses it
 * through the receipt. `taskStatus` belongs to the whole task and goes from 1, under way, to 2,
 * ended, while the `status` of a receipt belongs to one area and leaves 0 when that area answers.
 * Handlers for a single task go through `onTask`, which finds it by id and edition before they
 * run.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import { timeText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'
import { checklistsOf } from './checklists.ts'
import { inBothEditions, SERVICE, type Edition, type EditionHandler } from './editions.ts'
import { patrolRecordsOf, recordsOfTask } from './patrolRecords.ts'
import { reaches, taskOf, tasksOf, type Task } from './taskRecords.ts'

const nameOf = (world: World, areaid: number) => areasOf(world).find(area => area.areaid === areaid)?.name ?? null

function rowOf(world: World, task: Task) {
  // Edition and receipts stay out of every row; `getTaskDetailNew` is what tells the receipts.
  const { edition: _, receipts: __, ...fields } = task
  return { ...fields, areaName: nameOf(world, task.areaid), inspectNum: recordsOfTask(world, task).length }
}

/** The tasks that were issued in this area or below it. */
function issuedIn(world: World, edition: Edition, areaid: unknown) {
  const within = areaWithin(world, areaid)
  return tasksOf(world).filter(task => task.edition === edition && within.has(task.areaid))
}

/** The tasks under way or done that the user's area has to do with, as issuer, above the issuer, or as one who patrols. */
function concerning({ world, user }: Call, edition: Edition) {
  const { areaid } = user.loginData
  const issued = issuedIn(world, edition, areaid)
  // `includes` compares by identity, so both filters must see the same task objects. Status 0 is
  // left out even for the issuer, who finds such tasks only through the `pageNum` list.
  return tasksOf(world).filter(task => task.edition === edition && task.taskStatus !== 0 && (issued.includes(task) || reaches(world, task, areaid)))
}

/** What is seeded from the tasks must stand before one of them changes. */
function settle(world: World) {
  patrolRecordsOf(world)
  checklistsOf(world)
}

const onTask = (act: (task: Task, call: Call) => Answer): EditionHandler => (call, edition) => {
  settle(call.world)
  const task = taskOf(call.world, edition, call.input.id)
  return task ? act(task, call) : fail(500, '任务不存在')
}

/** What the form writes. An area that stays in the task keeps its receipt. */
function written({ world, body }: Call, former?: Task) {
  // An empty side falls away, so no stray semicolon is left: null and "b.jpg" give "b.jpg", while
  // "a.jpg" and "b.jpg" give "a.jpg;b.jpg".
  const paths = (kept: string | null, added: string) => [kept, added].filter(Boolean).join(';')
  // Returns the former receipt object itself, so its status and note survive an edit. An area that
  // is taken off and put back later starts at 0 again, because its old receipt went with the
  // earlier edit.
  const receiptOf = (areaid: number) => former?.receipts.find(receipt => receipt.areaid === areaid) ?? { areaid, status: 0 }
  return {
    taskName: body.taskName, giveTime: body.giveTime, taskDescribe: body.taskDescribe ?? null, zdType: body.zdType ?? null, taskType: body.taskType ?? null,
    picUrl: paths(body.picUrl, keepUploads(world, body.picList)),
    fileUrl: paths(body.fileUrl, keepUploads(world, body.fileList)),
    receipts: ((body.areaList ?? []) as number[]).map(receiptOf),
  }
}

/**
 * Matches the user's own area exactly, so areas above or below an addressed one have no receipt
 * through it.
 */
const ownReceipt = (task: Task, { user }: Call) => task.receipts.find(({ areaid }) => areaid === user.loginData.areaid)

export default {
  [`${SERVICE}slope/task/getLowArea`]: ({ world, user }) =>
    ok(areasOf(world).filter(area => area.pAreaid === user.loginData.areaid).map(({ areaid, name }) => ({ areaid, areaName: name }))),

  ...inBothEditions('slope/task', {
    getTaskPage(call, edition) {
      const { world, user, input } = call
      // Only the issuing office's list sends `pageNum`.
      const tasks = input.pageNum ? issuedIn(world, edition, input.areaid ?? user.loginData.areaid) : concerning(call, edition)
      const rows = having(tasks, input.keyword, 'taskName')
        .filter(task => !input.taskStatus || task.taskStatus === Number(input.taskStatus))
        .map(task => rowOf(world, task))
      return input.pageNo ? page(rows, input) : ok(rows)
    },
    getAllTask: (call, edition) => ok(concerning(call, edition).map(task => rowOf(call.world, task))),
    getTaskDetailNew: onTask((task, { world }) => ok(task.receipts.map(({ areaid, status }) => ({ areaid, name: nameOf(world, areaid), status })))),

    insertTask(call, edition) {
      const { world, user: { loginData }, body } = call
      if (!body.taskName) return fail(500, '任务名称不能为空')
      // There is no task to look up yet, so `onTask` can't do this; it has to come before `put`
      // adds the new task to the list.
      settle(world)
      const issuer = { areaid: loginData.areaid, createUserName: loginData.displayName }
      return ok(put(tasksOf(world), { ...written(call), ...issuer, edition, taskStatus: 1, endTime: null }).id)
    },
    updateTask: onTask((task, call) => {
      if (task.taskStatus !== 1) return fail(500, '只有进行中的任务可以编辑')
      // `written` reads the old receipts before `assign` replaces them. The whole form is
      // rewritten, so an omitted description becomes null, while id, issuer, edition and status
      // stay.
      Object.assign(task, written(call, task))
      return ok()
    }),
    taskFinish: onTask((task) => {
      if (task.taskStatus !== 1) return fail(500, '任务不在进行中')
      Object.assign(task, { taskStatus: 2, endTime: timeText(Date.now()) })
      return ok()
    }),
    deleteTask: onTask((task, { world }) => {
      if (task.taskStatus === 1) return fail(500, '进行中的任务不能删除')
      // Records and checklist go with the task, or they would stay behind under an id that no task
      // has.
      drop(patrolRecordsOf(world), recordsOfTask(world, task).map(({ id }) => id))
      delete checklistsOf(world)[task.id]
      drop(tasksOf(world), task.id)
      return ok()
    }),

    getTakePage(call, edition) {
      const { world, input } = call
      const rows = tasksOf(world).filter(task => task.edition === edition && ownReceipt(task, call))
        .map(task => ({ ...rowOf(world, task), status: ownReceipt(task, call)!.status }))
      // Without `taskStatus` this is -1 and lets every row pass; 0 asks for receipts that are
      // still unanswered.
      const wanted = Number(input.taskStatus ?? -1)
      // An ended task stands under "3" alone, whatever its receipt says.
      return page(rows.filter(row => wanted < 0 || wanted === (row.taskStatus === 2 ? 3 : row.status)), input)
    },
    getTakeTask: onTask((task, call) => {
      const receipt = ownReceipt(task, call)
      if (!receipt) return fail(500, '该任务未下发到本单位')
      if (task.taskStatus !== 1) return fail(500, '任务已结束')
      // A receipt can be answered once; after that neither acceptance nor refusal can be changed
      // here.
      if (receipt.status !== 0) return fail(500, '该任务已处理，请勿重复操作')
      const status = Number(call.input.taskStatus)
      Object.assign(receipt, { status, note: call.input.keyWord })
      return ok(null, status === 1 ? '接收成功' : '已拒收该任务')
    }),
  }),
} satisfies Feature
