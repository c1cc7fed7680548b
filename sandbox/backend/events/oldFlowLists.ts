import { between } from '../clock.ts'
import { having, page, type Call, type Feature } from '../feature.ts'
import { sectionsIn } from '../roads/sections.ts'
import { oldEventRow, oldEventsOf, type OldEvent } from './oldEvents.ts'

/** Whether an event stands on a user's first list (1) or second (2). Patrollers follow their reports until they are resolved. */
function listOf(event: OldEvent, { userId, userAuthType }: Record<string, any>) {
  if (event.handlerId === userId) return 1
  if (!event.steps.some(step => step.approvalUserId === userId)) return 0
  return userAuthType === 3 && event.eventState !== 5 ? 1 : 2
}

/** How many events the user has on the first list. */
export const eventsToDo = ({ world, user }: Call) => oldEventsOf(world).filter(event => listOf(event, user.loginData) === 1).length

/** An empty list narrows nothing. */
const among = (value: number, chosen?: unknown[] | null) => !chosen?.length || chosen.map(Number).includes(value)

function list({ world, input, user: { loginData } }: Call) {
  const eventType = Number(input.eventType)
  // Asked for the own area, the user's work also holds what was handed in from outside.
  const areaid = eventType !== 4 && Number(input.areaid) === loginData.areaid ? undefined : input.areaid
  const sections = new Set(sectionsIn(world, areaid).map(({ id }) => id))
  // On the to-do list the code of an untouched event is 2.
  const handling = ({ isHandle }: OldEvent) => eventType === 1 && isHandle === 1 ? 2 : isHandle
  const events = having(oldEventsOf(world), input.keyWord || input.searchContent, 'eventName', 'applyUserName').filter(event =>
    (eventType === 4 || listOf(event, loginData) === eventType)
    && sections.has(event.sectionId)
    && (!input.eventTypeCode || event.eventTypeCode === Number(input.eventTypeCode))
    && among(handling(event), input.eventIsHandleList)
    && among(event.eventLevel, input.eventLevelList)
    && among(event.eventObjectType, input.eventObjectTypeList)
    && between(event.createTime, input.searchStartTime, input.searchEndTime))
  return page(events.map(oldEventRow), input)
}

export default {
  'event': list,
  // What patrols have found.
  'event/getInspFlowList': call => list({ ...call, input: { ...call.input, eventLevelList: [1] } }),
} satisfies Feature
