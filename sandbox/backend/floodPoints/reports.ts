/*
 * Handles the reports that are filed for a special task and the decisions on them. A report
 * carries its history as a list of steps: submitting or changing it adds a step, approving or
 * rejecting adds another, and withdrawing takes the last one off. What a user may do next depends
 * on the state that stateOf reads from the report, so the checks come before any change to the
 * steps.
 */
import { timeText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { floodPointOf, floodPointsIn, storedFiles } from './points.ts'
import { reportsOf, reportsOfTask, RUNNING, stateOf, Step, tasksOf, type Report } from './taskRecords.ts'

/**
 * A rejected report stays open to its author, who can correct it and submit it again; approval
 * closes it.
 */
const mayChange = ({ user }: Call, report: Report) => report.userId === user.loginData.userId && stateOf(report) !== Step.Approved

function rowOf(call: Call, report: Report) {
  const { steps, time, sourceType, ...own } = report
  const { bridgeName, location, mapAxis } = floodPointOf(call.world, report.submersibleId)!
  const may = Number(mayChange(call, report))
  // Source 1 is a report filled in by a person and gives 0; any other source gives 1.
  const isEquip = Number(sourceType !== 1)
  // What a device has sent carries no state until somebody has decided on it.
  const operateType = isEquip && steps.length === 1 ? undefined : stateOf(report)
  return { ...own, bridgeName, location, mapAxis, updateTime: timeText(time), operateType, isEquip, canUpdate: may, canDelete: may }
}

/** What a form has sent, as one more submission. */
const submitted = ({ world, body }: Call, before: Report['steps']) => ({
  submersibleStatus: body.submersibleStatus, measure: body.measure ?? '', time: Date.now(),
  imageUrl: storedFiles(world, body.imageUrl, body.imageParamList), recordingUrl: storedFiles(world, body.recordingUrl, body.recordingList),
  steps: [...before, { operateType: Step.Submitted, time: Date.now(), explanation: '' }],
})

/**
 * Some calls name the report by id and others by specialId; id wins if both are there.
 */
const onReport = (answer: (report: Report, call: Call) => Answer) => (call: Call) => {
  const report = reportsOf(call.world).find(({ id }) => id === Number(call.input.id ?? call.input.specialId))
  return report ? answer(report, call) : fail(400, '填报记录不存在')
}

const changing = (change: (report: Report, call: Call) => unknown) => onReport((report, call) => {
  // Both reasons lead to a refusal, but approval is named first, even to somebody who isn't the
  // author.
  if (!mayChange(call, report)) return fail(400, stateOf(report) === Step.Approved ? '已审批通过，不能修改' : '只能修改本人的填报记录')
  change(report, call)
  return ok()
})

const [REJECT, WITHDRAW] = [1, 3]

/**
 * A decision needs a waiting report and a withdrawal a decided one, so the two alternate. Of the
 * numbers, 1 rejects, 3 withdraws and any other approves.
 */
function decide(report: Report, { input }: Call) {
  const waiting = stateOf(report) === Step.Submitted
  if (input.operateType === WITHDRAW) {
    if (waiting) return fail(400, '该记录尚未审批')
    if (report.sourceType !== 1) return fail(400, '设备上报的记录不能撤回')
    // The report has been decided on, so the step taken off is the decision, and the submission
    // before it counts again.
    report.steps.pop()
  } else {
    if (!waiting) return fail(400, '该记录已审批')
    if (!input.explanation) return fail(400, '审批备注不能为空')
    report.steps.push({ operateType: input.operateType === REJECT ? Step.Rejected : Step.Approved, time: Date.now(), explanation: input.explanation })
  }
  return ok()
}

const special = 'rca/submersible/special'

export default {
  [`${special}/getSpecialDetailPage`]: (call) => {
    const { taskId, areaid, isUserId, keyWord, operate } = call.input
    // A report knows only the id of its point, so the area is turned into a set of point ids to
    // check against.
    const points = new Set(floodPointsIn(call.world, areaid).map(({ id }) => id))
    // For `operate`, 2 asks for the reports that still wait and another value for the decided
    // ones; without it, both come.
    const rows = reportsOfTask(call.world, taskId)
      .filter(report => points.has(report.submersibleId) && (isUserId !== 1 || report.userId === call.user.loginData.userId))
      .filter(report => !operate || (operate === 2) === (stateOf(report) === Step.Submitted))
      .map(report => rowOf(call, report))
    return page(having(rows, keyWord, 'bridgeName'), call.input)
  },

  [`${special}/addSpecialDetail`]: (call) => {
    const { world, body: { taskId, submersibleId }, user: { loginData } } = call
    const task = tasksOf(world).find(({ id }) => id === taskId)
    if (!task || !floodPointOf(world, submersibleId)) return fail(400, '任务或漫水点不存在')
    if (task.taskStatus !== RUNNING) return fail(400, '任务已结束')
    // Source 1 marks the report as a person's, which allows its decision to be withdrawn later. It
    // starts from an empty history, so its only step is the submission.
    put(reportsOf(world), { ...submitted(call, []), taskId, submersibleId, userId: loginData.userId, userName: loginData.displayName, sourceType: 1 })
    return ok()
  },
  [`${special}/updateSpecialDetail`]: changing((report, call) => Object.assign(report, submitted(call, report.steps))),
  [`${special}/deleteSpecialDetail`]: changing(({ id }, { world }) => drop(reportsOf(world), id)),

  [`${special}/getOperateList`]: onReport(({ steps }) => ok(steps.map(({ time, ...step }) => ({ ...step, createTimeStr: timeText(time) })))),
  [`${special}/operateSpecial`]: onReport(decide),
} satisfies Feature
