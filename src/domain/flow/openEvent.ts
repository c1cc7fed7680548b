import { sameCode } from '@/core/text/codes'
import type { Page } from '@/platform/pages'
import { FlowType, type CommonFlowEvent } from './records'

/** Opens the detail that fits an event's origin. From the records it offers no actions; `refresh` hears of each one taken. */
export async function openEvent(page: Page, event: Pick<CommonFlowEvent, 'id' | 'flowType'>, isRecord: boolean, refresh = () => {}) {
  const name = sameCode(event.flowType, FlowType.Public) ? 'EventDetailCrowd' : 'EventDetail'
  const detail = await page.open(`/packages/slope/pages/event/${name}`, { refresh })
  detail.emit('uid', { uid: event.id, isRecord })
}
