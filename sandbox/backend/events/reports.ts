import { fail, ok, type Feature } from '../feature.ts'
import { saveWorkOrder } from '../water/workOrders.ts'
import { addFlowEvent, findPerson } from './commonFlowRecords.ts'

/** Patrollers and administrators. */
const reporters = [3, 1, 101, 102]

export default {
  'road-event/event/checkReport': ({ user }) => ok(reporters.includes(user.loginData.userAuthType) ? 1 : 0),

  // Equal reports are never merged: one that is sent twice makes two events.
  'road-event/commonFlow/reportFlow': (call) => {
    const { world, user, body } = call
    if (!findPerson(world, body?.toUserId)) return fail(500, '事件处理人不存在')
    return body.orderType ? saveWorkOrder(call) : ok(addFlowEvent(world, user, body).id, '上报成功')
  },
} satisfies Feature
