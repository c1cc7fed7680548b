import type { HandlerNode } from '@/components/levels/handlers'
import { stampLines } from '@/components/media/AssetsUtil'
import { useMediaStrip } from '@/components/media/useMediaStrip'
import { toast } from '@/platform/messages'
import type { Page } from '@/platform/pages'

/** The pile of a common-flow report: an empty part goes as 0, and the metres stay as they were typed. */
export const reportPile = ({ km, metres }: { km: string; metres: string }) => `K${km || 0}+${metres || 0}`

/** The photos and videos of a report. Every pick stamps all photos with the pile and the point of then. */
export const useReportMedia = (place: { km: string; metres: string; mapAxis: string }) => ({
  photos: useMediaStrip({ stamp: () => stampLines(`K${place.km}+${place.metres}`, place.mapAxis), stampAll: true, compress: true }),
  videos: useMediaStrip({ kind: 'video' }),
})

/** Tells whether the report has all that it needs; if not, says the text of the first thing missing. */
export function hasAll(...needs: [given: unknown, otherwise: string][]) {
  const missing = needs.find(([given]) => !given)
  if (missing) toast(missing[1])
  return !missing
}

export interface PickedHandler { data: HandlerNode; groupId?: number | string }

/** Opens the common flow's handler picker for a kind of object. */
export async function pickFlowHandler(page: Page, stateTypeInt: number, take: (picked: PickedHandler) => void) {
  const picker = await page.open('/packages/slope/pages/event/EventHandlePeople', { selectedCallback: take })
  picker.emit('data', { stateTypeInt })
}
