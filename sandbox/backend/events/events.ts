/*
 * Answers requests for event types; only the first route passes on the kind of object, so the
 * second answers code 108836 with the road tree.
 */
import { eventTypes } from './eventTypes.ts'
import { ok, type Feature } from '../feature.ts'

export default {
  'road-event/stream/eventType/getStreamEventTypeList': ({ query }) => ok([eventTypes(query.eventTypeCode, query.stateTypeInt)]),
  'road-event/stream/eventType/getEventTypeCodeList': ({ query }) => ok([eventTypes(query.eventTypeCode)]),
  'road-event/stream/eventType/getStreamEventTypeModelList': () => ok([{ eventTypeCode: '108832', name: '夜间巡查' }, { eventTypeCode: '108831', name: '日间巡查' }]),
} satisfies Feature
