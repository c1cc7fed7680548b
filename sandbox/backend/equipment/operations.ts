/*
 * Keeps the upkeep, repair, transfer and scrap records of assets and takes them through approval.
 * A record is saved or reported, then approved or returned, and a returned one can be edited and
 * reported again; upkeep carries no state and skips all this. The handlers check state and role
 * first and then write through change, which also marks the asset as changed. An asset's own
 * standing isn't written here: standingOf derives it from these records, so moving a record on is
 * what blocks or frees its asset.
 */
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import type { World } from '../world.ts'
import { newestFirst, only, picturesOf, roleOf, searched, standingOf } from './common.ts'
import {
  APPROVED, assetsOf, operationsOf, REPAIR, REPORTED, RETURNED, SAVED, SCRAP, SENT_BACK, TRANSFER, UPKEEP, type Asset, type Ledger, type Operation,
} from './tables.ts'

const fields = [
  'createUserName', 'createUserId', 'remark', 'changeType', 'caption', 'location01', 'axis01', 'location02', 'axis02', 'repairMoney', 'amount',
  'useUserName', 'useUserId', 'belongYear', 'belongMonth', 'supName', 'leaveUserName', 'leaveUserId', 'arriveUserName', 'arriveUserId',
]
const PATROLLER = 3
/**
 * Upkeep has no entry, so a batch that contains it fails the role check for everybody.
 */
const approvers: Record<number, number> = { [REPAIR]: 42, [TRANSFER]: 7, [SCRAP]: 7 }

/** The states that each `appState` of a query selects; 0 selects all. */
const selected: Record<number, (number | null)[] | undefined> = {
  1: [REPORTED], 2: [SAVED], 3: [RETURNED, SENT_BACK], 4: [APPROVED], 6: [REPORTED], 7: [RETURNED, SENT_BACK, APPROVED],
}
/**
 * Approval alone doesn't end a repair: standingOf keeps the asset in state 3 under the same
 * condition, until toWX sets `isWx` to 1.
 */
const awaitsResult = ({ operate, reState, isWx }: Operation) => operate === REPAIR && reState === APPROVED && isWx !== 1
/**
 * Upkeep records, whose state is null, count as in own hands too and stay open to editing and
 * deletion.
 */
const isInOwnHands = ({ reState }: Operation) => reState !== REPORTED && reState !== APPROVED
const assetOf = (world: World, record: Operation) => assetsOf(world).find(({ id }) => id === record.assetId)!

/**
 * The asset's name, code and area are read at each request, so a later edit of the asset shows in
 * its old records as well.
 */
function rowOf(world: World, record: Operation) {
  const { ledger, assetId, backList, ...shown } = record
  const asset = assetOf(world, record)
  const { equipName, equipCode, areaid, areaName, townId, townName } = asset
  return { ...shown as Operation, equipName, equipCode, areaid, areaName, townId, townName, gaveUp: standingOf(world, asset).gaveUp }
}

/** Why no record can be filed or reported up for this asset now. */
function objectionTo(world: World, asset: Asset | undefined) {
  // Undefined means no objection. Scrapping needs its own test, since an approved scrap record no
  // longer waits and leaves `state` at 1. Saved drafts don't block, so one asset can have several.
  if (!asset) return fail(404, '资产不存在')
  const { state, gaveUp } = standingOf(world, asset)
  if (gaveUp) return fail(400, '该资产已报废')
  if (state !== 1) return fail(400, '该资产有未办结的维修、调拨或报废记录')
}

function change(world: World, record: Operation, changes: Partial<Operation>, desc: string) {
  Object.assign(record, changes, { updateTime: Date.now() })
  // The changes are already assigned here, so when an edit moves the record to another asset, the
  // new one gets the time. It then comes first in lists sorted by the last change.
  assetOf(world, record).updateTime = record.updateTime
  return ok(null, desc)
}

function decide(world: World, record: Operation, review: number, backExplain: string) {
  // The newest explanation goes to the front, and earlier ones are kept.
  if (review === 2) return change(world, record, { reState: RETURNED, backList: [{ createTime: Date.now(), backExplain }, ...record.backList] }, '退回成功')
  // Only approval moves the asset to the arriving squad; a transfer without `arriveUserId` leaves
  // the unit as it was.
  if (record.operate === TRANSFER && record.arriveUserId) Object.assign(assetOf(world, record), { unitName: record.arriveUserName, unitId: record.arriveUserId })
  return change(world, record, { reState: APPROVED }, '通过成功')
}

function recordActions(ledger: Ledger, prefix: string, noun: string): Feature {
  // The upkeep of both ledgers is filed through the equipment service, so both read all of it.
  const isSeen = (thing: { ledger: Ledger }, operate: number) => thing.ledger === ledger || operate === UPKEEP
  const recordsOf = (world: World) => operationsOf(world).filter(record => isSeen(record, record.operate))
  const namedAsset = ({ world, body }: Call, operate: number) => assetsOf(world).find(asset => asset.equipCode === body.equipCode && isSeen(asset, operate))

  // An `appState` of 0 or one missing from `selected` keeps all states. `isWx` narrows further: 1
  // keeps finished repairs, 2 those approved but not finished, anything else has no effect.
  const rowsOf = ({ world, input }: Call) => recordsOf(world)
    .filter(({ operate, reState }) => operate === input.operate && (selected[input.appState]?.includes(reState) ?? true))
    .filter(record => input.isWx === 1 ? record.isWx === 1 : input.isWx !== 2 || awaitsResult(record))
    .map(record => rowOf(world, record))

  const withRecord = (then: (call: Call, record: Operation) => Answer) => (call: Call) => {
    const record = recordsOf(call.world).find(({ id }) => id === Number(call.input.id))
    return record ? then(call, record) : fail(404, '记录不存在')
  }
  // State, kind and asset aren't among `fields`, so a form can't approve its own record or move it
  // past the checks.
  const written = ({ world, body }: Call) => ({ ...only(body, fields), picUrl: picturesOf(world, body.picUrl, body.picFiles) })

  const actions: Feature = {
    getOperatePage: call => page(having(searched(rowsOf(call), call), call.input.keyWord, 'equipName', 'equipCode', 'createUserName'), call.input),
    getOperateList: call => page(rowsOf(call).filter(row => row.equipCode === call.input.equipCode).sort(newestFirst), call.input),
    getOperateData: withRecord(({ world }, record) => ok({ ...rowOf(world, record), backList: record.backList })),

    [`add${noun}Operate`](call) {
      const { world, body: { operate, isApp } } = call
      const asset = namedAsset(call, operate)
      const objection = objectionTo(world, asset)
      if (objection) return objection
      // From the app a record is reported at once, elsewhere it starts as a draft that toProgress
      // reports later.
      const reState = operate === UPKEEP ? null : isApp === 1 ? REPORTED : SAVED
      // The record takes the ledger of the service, not of the asset: upkeep of a material filed
      // through the equipment service is stored under `equipment`.
      const record = put(operationsOf(world), { ledger, operate, assetId: asset!.id, reState, isWx: operate === REPAIR ? 0 : null, backList: [], createTime: Date.now() })
      return change(world, record, written(call), '添加成功')
    },
    [`upDate${noun}Operate`]: withRecord((call, record) => {
      if (!isInOwnHands(record)) return fail(400, '已上报或审批通过的记录不能编辑')
      const asset = namedAsset(call, record.operate)
      // Keeping the same asset needs no check. If the code names no asset, the ids differ and
      // objectionTo answers 404, so `asset` exists below.
      const objection = asset?.id === record.assetId ? undefined : objectionTo(call.world, asset)
      return objection ?? change(call.world, record, { ...written(call), assetId: asset!.id }, '编辑成功')
    }),
    deleteOperateData: withRecord(({ world }, record) => {
      if (!isInOwnHands(record)) return fail(400, '已上报或审批通过的记录不能删除')
      drop(operationsOf(world), record.id)
      return ok(null, '删除成功')
    }),

    toProgress: withRecord(({ world }, record) => {
      // Upkeep is ruled out by kind, as its null state would pass the other test.
      if (record.operate === UPKEEP || !isInOwnHands(record)) return fail(400, '当前状态不能上报')
      // The asset is checked again because another draft may have been reported meanwhile: of two
      // repair drafts for one asset, the second is refused once the first is reported.
      return objectionTo(world, assetOf(world, record)) ?? change(world, record, { reState: REPORTED }, '上报成功')
    }),
    // A batch is decided whole or not at all.
    toApp(call) {
      const { ids = [], review, backExplain } = call.body as { ids?: number[]; review: number; backExplain: string }
      const records = recordsOf(call.world).filter(({ id }) => ids.includes(id))
      // A repeated id also ends here, since [5, 5] finds one record for two ids.
      if (!records.length || records.length < ids.length) return fail(404, '记录不存在')
      // Transfers and scrappings share an approver and can go in one batch; a repair among them
      // makes it fail.
      if (records.some(({ operate }) => approvers[operate] !== roleOf(call))) return fail(403, '没有审批权限')
      if (records.some(({ reState }) => reState !== REPORTED)) return fail(400, '记录不在待审批状态')
      if (review !== 1 && (review !== 2 || !backExplain)) return fail(400, '请填写退回原因')
      // All checks come before the first decision. The answers are alike, so the first stands for
      // the batch.
      return records.map(record => decide(call.world, record, review, backExplain))[0]
    },
    toWX: withRecord((call, record) => {
      const { world, body } = call
      if (roleOf(call) !== PATROLLER) return fail(403, '只有巡查员可以填写维修情况')
      if (!awaitsResult(record)) return fail(400, '当前状态不能填写维修情况')
      return change(world, record, { isWx: 1, wxState: body.wxState, wxPicUrl: picturesOf(world, body.wxPicUrl, body.wxPicFiles) }, '添加成功')
    }),
  }
  return Object.fromEntries(Object.entries(actions).map(([action, handler]) => [prefix + action, handler]))
}

export default {
  ...recordActions('equipment', 'vl/equipment/operate/', 'Equipment'),
  ...recordActions('material', 'vl/Material/operate/', 'Material'),
} satisfies Feature
