import type { ApiResponse } from '@/core/request'
import type { EventTypeNode } from '@/domain/eventPickers/eventTypes'
import { usePage } from '@/platform/pages'

type TypeTree = (query: { stateType: number; eventTypeCode: number }, inPath: boolean) => Promise<ApiResponse<EventTypeNode[]>>

/** The root of the common flow's types. */
const eventTypeCode = 108836

/** The request of a type picker, for the kind of object that its opener names with "senderModel". */
export function useFlowTypes(getTree: TypeTree) {
  let stateType: number
  usePage().opener.on('senderModel', (given: number) => stateType = given)
  return () => getTree({ stateType, eventTypeCode }, true)
}
