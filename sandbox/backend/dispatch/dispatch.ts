/*
 * Handles documents that one area sends to others, which sign for them and may forward them
 * further. A task holds one receipt per receiving area, and signing, urging and forwarding are
 * changes to these receipts. Wrappers around the actions find the task and check that the user is
 * its creator or that the user's area has a receipt. Creation and change share one save, which
 * carries existing receipts over.
 */
import { areaWithin } from '../areas/areas.ts'
import { between, readTime, timeText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { receiptOf, receiptsVia, tasksOf, waitsFor, type Receipt, type Task } from './records.ts'
import { mayForward, receiptRow, taskDetail, taskRow } from './views.ts'

/**
 * The values that a request sends as `type` to choose a tab of the list.
 */
const Tab = { Sent: 1, Pending: 2, All: 3, Signed: 4 }
const PATROLLER = 3

const ownArea = ({ user }: Call): number => user.loginData.areaid
const now = () => timeText(Date.now())
/**
 * Numbers are made before duplicates are removed, so '5' and 5 become one area. Anything but an
 * array gives an empty list.
 */
const idsIn = (value: unknown) => Array.isArray(value) ? [...new Set(value.map(Number))] : []

function allWithinOwnArea(call: Call, areaids: number[]) {
  const within = areaWithin(call.world, ownArea(call))
  // `every` is true for an empty list, so the length check is what refuses a task without
  // receivers.
  return areaids.length > 0 && areaids.every(areaid => within.has(areaid))
}

function list(call: Call) {
  const { world, input } = call
  const type = Number(input.type)
  // Only the tab of all tasks may look at another area, and only at one within the user's own. Any
  // other request falls back to the own area without an error.
  const areaid = type === Tab.All && allWithinOwnArea(call, [Number(input.paramAreaid)]) ? Number(input.paramAreaid) : ownArea(call)
  // The four answers are worked out and `type` picks one. An unknown type picks undefined, so the
  // list is empty.
  const onTab = (task: Task) => ({
    [Tab.Sent]: task.paramAreaid === areaid,
    [Tab.Pending]: waitsFor(task, areaid),
    [Tab.Signed]: !!receiptOf(task, areaid)?.signTime,
    [Tab.All]: task.paramAreaid === areaid || !!receiptOf(task, areaid),
  })[type]
  const fits = (asked: unknown, value: unknown) => !asked || Number(asked) === value
  // For urgeType, 1 asks for urged receipts and 2 for the rest, among them tasks for which the
  // area has no receipt.
  const tasks = having(tasksOf(world), input.title, 'title').filter(task => onTab(task)
    && fits(input.fileType, task.fileType) && fits(input.urgencyLevel, task.urgencyLevel)
    && fits(input.urgeType, receiptOf(task, areaid)?.urged ? 1 : 2)
    && between(readTime(task.startTime)!, input.queryStartTime, input.queryEndTime))
  // The row shows the receipt of the user's own area, even while the tab looks at a lower one. On
  // the sent tab there is none to show.
  return page(tasks.map(task => taskRow(world, task, type === Tab.Sent ? undefined : receiptOf(task, ownArea(call)))), input)
}

type OnTask = (task: Task, call: Call) => Answer

const onTask = (act: OnTask) => (call: Call) => {
  // Some requests name the task by taskId and others by id; taskId wins if both are there.
  const task = tasksOf(call.world).find(({ id }) => id === Number(call.input.taskId ?? call.input.id))
  return task ? act(task, call) : fail(500, '任务不存在或已删除')
}
const byCreator = (word: string, act: OnTask) =>
  onTask((task, call) => task.createUserId === call.user.loginData.userId ? act(task, call) : fail(500, `只有下发人可以${word}`))
const byReceiver = (act: (receipt: Receipt, task: Task, call: Call) => Answer) => onTask((task, call) => {
  const receipt = receiptOf(task, ownArea(call))
  return receipt ? act(receipt, task, call) : fail(500, '本区域不在分发范围内')
})

/** An area that stays keeps its receipt; one that goes takes along those to which it had forwarded. */
function receiptsFor(areaids: number[], task?: Task): Receipt[] {
  // An earlier receipt keeps its signature and forwarding time. `via` is cleared, so an area once
  // reached by forwarding becomes a direct receiver if it is now chosen itself.
  const direct = areaids.map(areaid => ({ ...task && receiptOf(task, areaid), areaid, via: undefined }))
  // Follows the forwarding downwards: if 1 forwarded to 11 and 11 to 111, keeping 1 keeps both,
  // and dropping 1 loses them. Areas now chosen directly are skipped, as they already have a
  // receipt in the list.
  const below = ({ areaid }: Receipt): Receipt[] =>
    (task ? receiptsVia(task, areaid) : []).filter(receipt => !areaids.includes(receipt.areaid)).flatMap(receipt => [receipt, ...below(receipt)])
  return [...direct, ...direct.flatMap(below)]
}

function save(call: Call, task?: Task) {
  const { world, body, user } = call
  const areaids = idsIn(body.receiveAreaids)
  if (Number(user.loginData.userAuthType) === PATROLLER) return fail(500, '没有下发权限')
  if (!body.title || !body.sendUnit || !body.startTime) return fail(500, '请完善下发信息')
  if (!allWithinOwnArea(call, areaids)) return fail(500, '分发范围不正确')
  const { title, sendUnit, fileType, urgencyLevel = null, content = '', executeLevel, startTime, endTime = null } = body
  // Without a task the id is undefined, which marks a new record. A change writes receipts worked
  // out from the old task, so signatures survive an edit.
  put(tasksOf(world), {
    id: task?.id, title, sendUnit, fileType, urgencyLevel, content, executeLevel, startTime, endTime,
    paramAreaid: ownArea(call), createUserId: user.loginData.userId,
    enclosure: [body.enclosure, keepUploads(world, body.files)].filter(Boolean).join(';'),
    receipts: receiptsFor(areaids, task),
  })
  return ok(task ? '修改成功' : '下发成功')
}

export default {
  'road-way/dispatch/getTaskList': list,
  'road-way/dispatch/getTaskProgress': onTask((task, call) => ok(taskDetail(call.world, task, ownArea(call)))),
  'road-way/dispatch/getProgressDrill': onTask((task, { world, input }) =>
    ok(receiptsVia(task, Number(input.paramAreaid)).map(receipt => receiptRow(world, receipt)))),
  'road-way/dispatch/addTask': call => save(call),
  'road-way/dispatch/updateTask': byCreator('修改', (task, call) => save(call, task)),

  'road-way/dispatch/deleteTask': byCreator('删除', (task, { world }) => {
    drop(tasksOf(world), [task.id])
    return ok('删除成功')
  }),

  'road-way/dispatch/urge': byCreator('催办', (task, { body }) => {
    // Areas that no longer wait are passed over, and the request is refused only if none is left.
    // The `!` below relies on waitsFor being true solely for areas with a receipt.
    const late = idsIn(body.targetAreaids).filter(areaid => waitsFor(task, areaid))
    if (!late.length) return fail(500, '该区域无需催办')
    for (const areaid of late) receiptOf(task, areaid)!.urged = true
    return ok('已发送催办')
  }),

  'road-way/dispatch/signReceipt': byReceiver((receipt) => {
    // Keeps the first signing time from being overwritten by a second request.
    if (receipt.signTime) return fail(500, '该文件已签收，请勿重复签收')
    receipt.signTime = now()
    return ok('签收成功')
  }),

  'road-way/dispatch/forward': byReceiver((receipt, task, call) => {
    const areaids = idsIn(call.body.targetAreaids)
    // An area forwards a task once, so its targets have to be complete in that one request.
    if (receipt.forwardTime) return fail(500, '该文件已转发')
    if (!mayForward(call.world, receipt) || !allWithinOwnArea(call, areaids)) return fail(500, '转发区域不正确')
    receipt.forwardTime = now()
    // Areas that already have a receipt are left out, which keeps one receipt per area. `via`
    // records who forwarded, and both the progress drill and later edits of the task follow it.
    task.receipts.push(...areaids.filter(areaid => !receiptOf(task, areaid)).map(areaid => ({ areaid, via: receipt.areaid })))
    return ok('转发成功')
  }),
} satisfies Feature
