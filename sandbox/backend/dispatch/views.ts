import type { World } from '../world.ts'
import { areaOf, receiptOf, receiptsVia, type Receipt, type Task } from './records.ts'

const COUNTY_LEVEL = 2

const ownFields = (world: World, { receipts: _, ...task }: Task) => ({ ...task, taskState: 1, areaName: areaOf(world, task.paramAreaid)?.name })

/** Counts the areas that have the task from its issuer. */
function summaryOf(task: Task) {
  const receipts = receiptsVia(task)
  const signedCount = receipts.filter(receipt => receipt.signTime).length
  const progress = Math.round(signedCount / (receipts.length || 1) * 10_000) / 100
  return { totalCount: receipts.length, signedCount, unsignedCount: receipts.length - signedCount, progress }
}

export function receiptRow(world: World, { areaid, signTime, forwardTime }: Receipt) {
  const { name, level } = areaOf(world, areaid)!
  return {
    id: areaid, receiveAreaid: areaid, receiveLevel: level, areaName: name,
    signState: signTime ? 1 : 0, signTime: signTime ?? null, forwardTime: forwardTime ?? null,
  }
}

/** Forwarding ends at the towns. */
export const mayForward = (world: World, { areaid }: Receipt) => areaOf(world, areaid)!.level <= COUNTY_LEVEL

function viewerFields(world: World, receipt: Receipt) {
  const { id: _id, areaName: _name, ...state } = receiptRow(world, receipt)
  return { ...state, urgeFlag: receipt.urged ? 1 : 0, ...mayForward(world, receipt) && { forwardState: receipt.forwardTime ? 1 : 0 } }
}

/** A row of the list: with the viewer's receipt where there is one, else with the progress. */
export const taskRow = (world: World, task: Task, receipt?: Receipt) =>
  ({ ...ownFields(world, task), ...receipt ? viewerFields(world, receipt) : summaryOf(task) })

/** A receiving area sees its own receipt, from which it can drill down; the issuer and those above see the first level. */
export function taskDetail(world: World, task: Task, viewer: number) {
  const own = receiptOf(task, viewer)
  const rows = own && viewer !== task.paramAreaid ? [own] : receiptsVia(task)
  return { task: ownFields(world, task), summary: summaryOf(task), ...own && viewerFields(world, own), detailList: rows.map(row => receiptRow(world, row)) }
}
