/*
 * Keeps the work orders given out for water objects: it makes up 36 of them, lists those that
 * concern the user, and stores new or changed ones. Made-up and saved orders take their object
 * fields from the same `onObject`, so the filters treat both alike.
 */
import { areaWithin } from '../areas/areas.ts'
import { between, HOUR } from '../clock.ts'
import { tree, type EventType } from '../events/eventTypes.ts'
import { fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { fits, pictures, recordOf } from '../roadChiefs/common.ts'
import type { World } from '../world.ts'
import { waterObjectsOf, type WaterObject } from './waterObjects.ts'

/**
 * The four groups must stay in the order of the object kinds, because `ordersOf` picks its group
 * with `kind - 1`.
 */
const workTypes = tree('108836', '工单类型', [
  '河道管护: 水面保洁[漂浮物打捞 水草清理] 河道清淤 堤岸修复',
  '水库管护: 坝体巡检 溢洪道清障 闸门检修',
  '渠系管护: 渠道清淤 衬砌修补 渗漏处理',
  '农田设施: 田间道路维修 灌排设施维修',
]).child!

/** Every type by its id, named with those above it. */
const named = (types: EventType[], above: string[] = []): [number, string][] =>
  types.flatMap(({ id, name, child }) => [[id, [...above, name].join('-')], ...named(child ?? [], [...above, name])])
/**
 * Serves `saveWorkOrder` both as the check that a type exists and as the source of the stored
 * name.
 */
const typeNames = new Map(named(workTypes))

const onObject = (kind: number, { name, code, areaName, townIds }: WaterObject) =>
  ({ flowType: 3, stateTypeInt: kind, stateType: ['河流', '水库', '干渠', '高标准农田'][kind - 1], subName: name, subCode: code, areaName, townIds })

/** Orders are numbered apart from road events. */
const FIRST_ID = 50001

const ordersOf = (world: World) => world.table('workOrders', ({ people }) => Array.from({ length: 36 }, (_, at) => {
  const kind = at % 4 + 1
  const objects = waterObjectsOf(world, kind)
  // The kind changes with each order and the object after every four. Order 9 has kind 2 and
  // `Math.floor(9 / 4)` = 2, hence the third reservoir; the remainder starts again when the
  // objects run out.
  const object = objects[Math.floor(at / 4) % objects.length]
  // The head of the county's office, the deputy and a patroller give each other work.
  const [author, handler] = [people[at % 3], people[(at + 1) % 3]]
  const { name, child } = workTypes[kind - 1]
  const work = child![at % 5 % child!.length].name
  // Ids fall as age grows: the first is 50036 and three hours old, the last 50001 and 598 hours
  // old.
  return {
    id: FIRST_ID + 35 - at, ...onObject(kind, object), orderType: Math.floor(at / 3) % 3 + 1, eventName: `${name}-${work}`, eventSign: at % 5 ? 2 : 1,
    positionStr: object.areaName.replace('-', ''), mapAxis: object.mapAxis?.split(';')[0] ?? '', describeStr: `请安排${work}。`,
    imagePath: pictures('water/orders', at, 1), videoPath: '',
    createUserId: author.id, createUserName: author.name, createTime: Date.now() - (3 + at * 17) * HOUR, handlerId: handler.id,
  }
}))

/** `flowStatus` 1: the orders that wait for the user; 2: those that the user has given. */
export function workOrderPage({ world, input, user: { loginData: { userId } } }: Call) {
  const kinds = input.stateTypeInt ? String(input.stateTypeInt).split(',').map(Number) : undefined
  const within = input.areaid ? areaWithin(world, input.areaid) : undefined
  // Any `flowStatus` other than 1 lists the orders that the user has created.
  const orders = having(ordersOf(world), input.keyword, 'subName', 'subCode', 'createUserName').filter(order =>
    (Number(input.flowStatus) === 1 ? order.handlerId : order.createUserId) === userId
    && fits(input.orderType, order.orderType)
    && (!kinds || kinds.includes(order.stateTypeInt))
    && (!within || order.townIds.some(id => within.has(id)))
    && between(order.createTime, input.startTime, input.endTime))
  // `townIds` and `handlerId` serve the filter alone and are left out of the answer.
  return page(orders.map(({ townIds, handlerId, ...told }) => told), input)
}

/**
 * All checks come before the first write, so a refused order neither changes the table nor keeps
 * its uploads.
 */
export function saveWorkOrder({ world, body, user: { loginData } }: Call) {
  const kind = Number(body.stateTypeInt)
  const object = recordOf(waterObjectsOf(world, kind), body.roadId)
  // Ids start from 1 in each kind, so an id alone could hit an object of the wrong kind. The code,
  // with its letters, settles it.
  if (!object || object.code !== body.code) return fail(500, '档案不存在')
  const eventName = typeNames.get(Number(body.eventTypeId))
  if (!eventName) return fail(500, '工单类型不存在')
  const stored = recordOf(ordersOf(world), body.id)
  if (body.id && !stored) return fail(500, '工单不存在')
  // An edit keeps the id, creator and creation time of the stored order, while the fields below
  // are overwritten. A new order has no id yet; the answer takes it from what `put` returns.
  const order = put(ordersOf(world), {
    ...stored ?? { createUserId: loginData.userId, createUserName: loginData.displayName, createTime: Date.now() },
    ...onObject(kind, object), orderType: Number(body.orderType), eventName, eventSign: Number(body.eventSign),
    positionStr: body.location, mapAxis: body.mapAxis, describeStr: body.sceneDesc ?? '',
    imagePath: keepUploads(world, body.sceneImage), videoPath: keepUploads(world, body.sceneVideo), handlerId: Number(body.toUserId),
  })
  return ok(order.id, '提交成功')
}

export default {
  'road-inspect/stream/eventType/getStreamEventTypeList': ({ input }) => ok(input.eventTypeCode === '108836' ? workTypes : []),
} satisfies Feature
