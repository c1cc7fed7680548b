/*
 * Runs the tricycle and minibus registers from one builder. `vehicles` joins a register's rules
 * with its state function and adds the scrapping, list, totals and lookup handlers; the two calls
 * give only what differs. The survey state is worked out from the photos or the survey type, while
 * `status` is stored: `toScrap` sets it to 报废, and from then on `update` is refused. Tricycles
 * also have QR codes that carry their number and lead back to the record.
 */
import { timeText } from '../clock.ts'
import { fail, having, ok, page, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { qrCode } from '../files/qr.ts'
import { countOf, flag, isWithinRights, numbered, register, type Entry, type Rules } from './register.ts'
import { minibusesOf, tricyclesOf, vehicleNumber } from './seeds.ts'

const photos = numbered('01', '02', '03', '04')

/** A tricycle is surveyed once it has all its photos. */
export function tricycleState(entry: Entry) {
  // Two of four photos give 待使用; only a full set counts as surveyed.
  const taken = photos.filter(([path]) => entry[path]).length
  return taken === photos.length ? '已摸排' : taken ? '待使用' : '待摸排'
}
export const minibusState = (entry: Entry): string => entry.mpType || '待摸排'

/**
 * Deleting does not pass through this test, so a scrapped vehicle can still be removed.
 */
const inUse = (entry: Entry, call: Call) => entry.status !== '报废' && isWithinRights(entry, call)

type Own = Pick<Rules, 'rows' | 'fields' | 'required' | 'slots' | 'saved'>

/** What both registers answer. `totals` names the state that each count is of. */
function vehicles(name: string, stateOf: (entry: Entry) => string, totals: Record<string, string>, own: Own) {
  const { shown, changing, of, writes } = register({
    ...own,
    mayChange: isWithinRights,
    view: (entry, call) => ({
      areaid: entry.paramAreaid, createTime: timeText(entry.createdAt), mpStatus: stateOf(entry),
      updPower: flag(inUse(entry, call)), bfPower: flag(inUse(entry, call)), delPower: flag(isWithinRights(entry, call)),
    }),
  })
  const path = `road-pool/da/${name}/`
  const handlers = writes(name)
  const feature: Feature = {
    ...handlers,
    // Must come after `...handlers`, whose `update` it replaces and then calls. Without the
    // refusal, a save would let the minibus `saved` overwrite 报废 with 正常 or 异常.
    [`${path}update`]: call => own.rows(call.world).some(({ id, status }) => id === Number(call.body.id) && status === '报废')
      ? fail(500, '车辆已报废，不能修改')
      : handlers[`${path}update`](call),
    [`${path}getPage`](call) {
      const { paramAreaid, mpStatus, keyWord } = call.input
      const found = having(of(call, paramAreaid), keyWord, 'plateNum', 'carNo', 'belongName', 'driverName')
      return page(found.filter(entry => stateOf(entry) === mpStatus).map(entry => shown(entry, call)), call.input)
    },
    [`${path}getTotal`](call) {
      const all = of(call, call.query.paramAraid)
      return ok(Object.fromEntries(Object.entries(totals).map(([key, state]) => [key, countOf(all, entry => stateOf(entry) === state)])))
    },
    [`${path}toScrap`]: call => changing(call.query.id, call, (entry) => {
      entry.status = '报废'
      return ok()
    }, inUse),
    [`${path}getDetailByCode`]: call => ok(known(own.rows(call.world), call.query.carNo).map(entry => shown(entry, call))),
  }
  // `shown` goes out too because the QR lookup, outside this builder, presents its tricycle the
  // same way.
  return { feature, shown }
}

/** The vehicles that bear this plate or number. */
export function known(entries: Entry[], code: unknown) {
  const wanted = String(code ?? '').trim().toUpperCase()
  // Without the test for an empty code, every vehicle whose plate is '' would match. Plates ignore
  // case; `carNo` is compared as stored and so must be in capitals.
  return wanted ? entries.filter(({ plateNum, carNo }) => plateNum?.toUpperCase() === wanted || carNo === wanted) : []
}

const tricycles = vehicles('tricycle', tricycleState, { dmpTotal: '待摸排', dsyTotal: '待使用', ympTotal: '已摸排' }, {
  rows: tricyclesOf,
  fields: [
    'plateNum', 'permitType', 'belongName', 'belongPhone', 'driverName', 'driverPhone', 'address', 'source', 'carType', 'brand', 'power',
    'carColor', 'frame', 'purchaseTime', 'inspectTime', 'regTime', 'inspectUser',
  ],
  slots: photos,
  saved(entry) {
    entry.carNo ??= vehicleNumber('SL', entry.id)
    entry.status ??= '正常'
    // The time is set by the first save that finds all four photos and kept by later ones; a save
    // that leaves a slot empty clears it.
    entry.mpTime = tricycleState(entry) === '已摸排' ? entry.mpTime ?? timeText(Date.now()) : null
  },
})

const minibuses = vehicles('minibus', minibusState, { xcmpTotal: '现场摸排', dhmpTotal: '电话摸排', dmpTotal: '待摸排' }, {
  rows: minibusesOf,
  fields: [
    'plateNum', 'risk', 'mpType', 'isExce', 'exceType', 'exceRemark', 'belongName', 'address', 'enrollTime', 'inspectTime', 'inspectUser',
    'carCondition', 'remark',
  ],
  required: { plateNum: '车牌号' },
  slots: [['vinUrl', 'vinList'], ['carUrl', 'carList'], ...photos],
  saved(entry) {
    entry.carNo ??= vehicleNumber('MB', entry.id)
    // Each save derives this anew from `isExce`; a form cannot set `status` itself, as it is not
    // among the fields.
    entry.status = entry.isExce === '是' ? '异常' : '正常'
  },
})

export default {
  ...tricycles.feature,
  ...minibuses.feature,

  /** A tricycle's code holds its vehicle number. The picture comes in each of its three forms in turn. */
  'road-pool/da/tricycle/getQRCodeAndMesg'({ world, body, backend }) {
    const entry = tricyclesOf(world).find(({ id, paramAreaid }) => id === Number(body.id) && paramAreaid === Number(body.areaid))
    if (!entry) return fail(500, '未找到该车辆')
    const base64Code = qrCode(`/packages/roadSafety/pages/VehicleDetail?qrcodeId=${entry.carNo}`)
    // The remainder decides the form: id 48 gives the image itself, 46 a stored path, 47 a full
    // address.
    if (entry.id % 3 === 0) return ok({ imgBase64: base64Code })
    const path = keepUploads(world, [{ fileName: `${entry.carNo}.PNG`, base64Code }])
    return ok({ imgBase64: entry.id % 3 === 1 ? path : `${backend}files${path}` })
  },
  'road-pool/da/tricycle/qrcodeId'(call) {
    const entry = tricyclesOf(call.world).find(({ carNo }) => carNo === call.query.qrcodeId)
    return entry ? ok(tricycles.shown(entry, call)) : fail(500, '二维码无效')
  },
} satisfies Feature
