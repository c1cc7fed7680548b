/*
 * Holds the choices of order mode and turns a work order into the content of its card. Codes
 * become names through `nameIn`, for modes and water kinds alike.
 */
import { sameCode } from '@/core/text/codes'
import { timeText } from '@/core/text/TimeUtil'
import { isUrgent } from '@/domain/flow/eventCard'
import { waterKinds } from '@/domain/water/kinds'
import { WorkOrderMode, type WorkOrder } from './nsbdWorkApi'

/**
 * The first entry is the form's preset, so reordering the list changes the default mode.
 */
export const orderModes = [
  { name: '固定派单', value: WorkOrderMode.Fixed },
  { name: '预约派单', value: WorkOrderMode.Booked },
  { name: '随机派单', value: WorkOrderMode.Random },
]

/**
 * Gives undefined for an unknown or missing code, which leaves the card's line without a value.
 */
const nameIn = (choices: { name: string; value: number }[], code: unknown) => choices.find(({ value }) => sameCode(value, code))?.name

/** A work order as `NxEventCell` shows it. */
export const orderCard = (order: WorkOrder) => ({
  eventName: order.subName,
  urgent: isUrgent(order),
  list: [
    { title: '档案编码', value: order.subCode },
    { title: '档案类别', value: nameIn(waterKinds, order.stateTypeInt) },
    { title: '工单模式', value: nameIn(orderModes, order.orderType) },
    { title: '工单类型', value: order.eventName },
  ],
  userName: order.createUserName,
  date: timeText(order.createTime),
})
