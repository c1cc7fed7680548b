/*
 * Answers the queries for slope inspections and takes the new, changed and deleted ones. Slopes
 * and visits are two tables joined by `subCode`: a list starts from the slopes of an area or the
 * visits of one slope, adds the fields of the other side, and comes to the filter bar and the page
 * last. Both writes go through `save`, which refuses an unknown slope, and the reading side relies
 * on that check.
 */
import { between, timeText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'
import { archivesIn, archivesOf, yesNoItems, type Archive } from './archiveRecords.ts'
import { visitsOf, type Visit } from './visitRecords.ts'

const slopeOf = (world: World, subCode: unknown) => archivesOf(world).find(slope => slope.subCode === subCode)
/**
 * A missing or unreadable id becomes NaN, which equals no id, so the callers answer with `gone`.
 */
const visitOf = ({ world, input }: Call) => visitsOf(world).find(({ id }) => id === Number(input.id))
const gone = fail(400, '巡查记录不存在')

/** Those of the period that the call names, the newest first. */
const visitsAsked = ({ world, input }: Call, subCode: unknown) => visitsOf(world)
  .filter(visit => visit.subCode === subCode && between(visit.time, input.startTime, input.endTime))
  .sort((a, b) => b.time - a.time)

/**
 * The time leaves the record as the text `createTime`. Each visit must have its slope: without one
 * the destructuring throws.
 */
function recordOf(world: World, { time, ...visit }: Visit) {
  const { subName, code014 } = slopeOf(world, visit.subCode)!
  return { ...visit, subName, code014, createTime: timeText(time) }
}

/** The rows that pass the filter bar. */
function filtered<Row extends { subName: string; subCode: string; adminUserName?: string }>(rows: Row[], { input }: Call, ...keys: (keyof Row & string)[]) {
  // A key with an absent or empty value filters nothing. The rest compare as text, so "2" from the
  // query finds the number 2.
  return having(rows, input.keyWord, 'subName', 'subCode', 'adminUserName')
    .filter(row => keys.every(key => !input[key] || String(row[key]) === String(input[key])))
}

/**
 * Number and status tell of the asked period alone: a slope last visited before `startTime` counts
 * as 未巡查.
 */
function slopeRow(call: Call, slope: Archive) {
  const visits = visitsAsked(call, slope.subCode)
  const last = visits.at(0)
  return {
    ...slope,
    ...Object.fromEntries(yesNoItems.map(item => [item, slope[item] === '是' ? 1 : 0])),
    statusType: last ? 2 : 1, status: last ? '已巡查' : '未巡查', inspectNum: visits.length,
    subStatus: last?.subStatus, adminUserName: last?.adminUserName, inspectTime: last && timeText(last.time),
  }
}

/**
 * `inspectTime` stays a number here, since the page over all slopes still has to sort by it.
 */
function recordRows(call: Call, { subCode, areaName, townName, isKeynote }: Archive) {
  return visitsAsked(call, subCode).map((visit, _, all) =>
    ({ ...recordOf(call.world, visit), areaName, townName, isKeynote, inspectNum: all.length, inspectTime: visit.time }))
}

/** What the form sends replaces what was stored, also where it sends nothing. */
function save({ world, body }: Call, own: Partial<Visit>) {
  if (!slopeOf(world, body.subCode)) return fail(400, '边坡不存在')
  const { subCode, submersibleType, belongTown, mapAxis, localName, localAxis, subStatus, remark } = body
  // Kept paths come first, then the new uploads: 'a.jpg' and 'b.jpg' give 'a.jpg;b.jpg'. Empty
  // parts drop out, so no stray ';' remains.
  const paths = (kept: string, files: []) => [kept, keepUploads(world, files)].filter(Boolean).join(';')
  put(visitsOf(world), {
    ...own, subCode, submersibleType, belongTown, mapAxis, localName, localAxis, subStatus, remark,
    picUrl: paths(body.picUrl, body.picFiles), videoUrl: paths(body.videoUrl, body.videoFiles),
  })
  return ok(null, '提交成功')
}

const inspect = 'road-slope-project/rca/submersible/inspect'

export default {
  [`${inspect}/getInspectPage`]: (call) => {
    const rows = archivesIn(call.world, call.input.areaid).map(slope => slopeRow(call, slope))
    return page(filtered(rows, call, 'statusType', 'subStatus', 'code014', 'isKeynote'), call.input)
  },
  [`${inspect}/getInspectDataPage`]: (call) => {
    // Each slope brings its visits sorted only among themselves, so the joined list needs sorting
    // again.
    const rows = archivesIn(call.world, call.input.areaid).flatMap(slope => recordRows(call, slope)).sort((a, b) => b.inspectTime - a.inspectTime)
    return page(filtered(rows, call, 'userId', 'subStatus', 'code014', 'isKeynote'), call.input)
  },
  [`${inspect}/getInspect`]: call => page(visitsAsked(call, call.input.subCode).map(visit => recordOf(call.world, visit)), call.input),
  [`${inspect}/getInspectData`]: (call) => {
    const visit = visitOf(call)
    return visit ? ok(recordOf(call.world, visit)) : gone
  },

  // Patroller and time come from the login and the clock; `save` takes neither from the form.
  [`${inspect}/addInspect`]: call => save(call, { userId: call.user.loginData.userId, adminUserName: call.user.loginData.displayName, time: Date.now() }),
  [`${inspect}/updateInspect`]: call => visitOf(call) ? save(call, { id: call.input.id }) : gone,
  [`${inspect}/deleteInspect`]: ({ world, input }) => drop(visitsOf(world), input.id) ? ok() : gone,
} satisfies Feature
