/*
 * Serves the two asset ledgers with one set of handlers, built per ledger by ledgerActions, and
 * lists the squads that can take over an asset. A request first turns stored assets into rows,
 * which add the standing worked out from the operation records and the caller's right to change
 * them. The handlers for a single asset decide on that row, while save and delete work on the
 * stored tables.
 */
import { areaWithin } from '../areas/areas.ts'
import { drop, fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { only, picturesOf, roleOf, searched, standingOf } from './common.ts'
import { assetsOf, operationsOf, squadsOf, type Asset, type Ledger } from './tables.ts'

const fields = [
  'equipName', 'equipCode', 'areaid', 'areaName', 'townId', 'townName', 'specs', 'makerFactory', 'releaseCode', 'source', 'originalValue',
  'releaseDate', 'playTime', 'arriveTime', 'unitName', 'unitId', 'unitTime', 'unit01', 'unit01Time', 'remark',
]
const OFFICE = 7
const keepers = [1, 101, 102, OFFICE]

/**
 * `power` is 1 only for a keeper's role and an asset that isn't lent, so a lent one can't be
 * edited or deleted by anybody.
 */
function rowOf(call: Call, asset: Asset) {
  const { ledger, lent, ...shown } = asset
  return { ...shown as Asset, ...standingOf(call.world, asset), power: Number(!lent && keepers.includes(roleOf(call))) }
}

/**
 * An `id` in `more` makes it an edit, and leaving that id out of the duplicate check lets an asset
 * keep its own code. Codes are unique across both ledgers. `more` is spread last, so the form
 * can't override it.
 */
function save({ world, body }: Call, more: Partial<Asset>) {
  const missing = !body.equipName || !body.equipCode || !body.areaid
  if (missing) return fail(400, '资产名称、统一编号和所属区域不能为空')
  if (assetsOf(world).some(({ id, equipCode }) => equipCode === body.equipCode && id !== more.id)) return fail(400, '统一编号已存在')
  put(assetsOf(world), { ...only(body, fields), picUrl: picturesOf(world, body.picUrl, body.picFiles), updateTime: Date.now(), ...more })
  return ok(null, more.id ? '编辑成功' : '添加成功')
}

function ledgerActions(ledger: Ledger, noun: string): Feature {
  const rowsOf = (call: Call) => assetsOf(call.world).filter(asset => asset.ledger === ledger).map(asset => rowOf(call, asset))
  const withAsset = (then: (call: Call, asset: ReturnType<typeof rowOf>) => ReturnType<typeof ok>) => (call: Call) => {
    const asset = rowsOf(call).find(({ id }) => id === Number(call.input.id))
    return asset ? then(call, asset) : fail(404, '资产不存在')
  }

  return {
    [`vl/${ledger}/get${noun}Page`](call) {
      const { keyWord, state, gaveUp } = call.input
      // A truthy `gaveUp` other than 1 selects the assets that aren't scrapped.
      const rows = searched(rowsOf(call), call).filter(row => (!state || row.state === state) && (!gaveUp || row.gaveUp === Number(gaveUp === 1)))
      return page(having(rows, keyWord, 'equipName', 'equipCode', 'unitName'), call.input)
    },
    [`vl/${ledger}/get${noun}Detail`]: withAsset((_, asset) => ok(asset)),
    [`vl/${ledger}/add${noun}`]: call => roleOf(call) === OFFICE ? save(call, { ledger, createTime: Date.now() }) : fail(403, '只有路长办公室可以添加资产'),
    [`vl/${ledger}/update${noun}`]: withAsset((call, { id, power, gaveUp }) => {
      if (!power) return fail(403, '无权修改该资产')
      return gaveUp ? fail(400, '资产已报废，不能修改') : save(call, { id })
    }),
    [`vl/${ledger}/delete${noun}`]: withAsset(({ world }, { id, power }) => {
      if (!power) return fail(403, '无权删除该资产')
      // The records must go with their asset, because the operation handlers look up the asset of
      // a record without checking that it exists.
      drop(operationsOf(world), operationsOf(world).filter(({ assetId }) => assetId === id).map(record => record.id))
      drop(assetsOf(world), id)
      return ok(null, '删除成功')
    }),
  }
}

export default {
  ...ledgerActions('equipment', 'Equipment'),
  ...ledgerActions('material', 'Material'),

  // `id` names a squad to leave out: the one that hands over.
  'vl/equipment/getAdminUser'({ world, input }) {
    const within = areaWithin(world, input.areaid)
    return page(having(squadsOf(world).filter(({ id, areaid }) => within.has(areaid) && id !== Number(input.id)), input.keyWord, 'displayName'), input)
  },
} satisfies Feature
