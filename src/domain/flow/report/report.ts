import { stampLines } from '@/components/media/AssetsUtil'
import { useMediaStrip } from '@/components/media/useMediaStrip'
import type { HandlerChoice } from '@/domain/eventPickers/handlers'
import { toast } from '@/platform/messages'
import { reportsSince, type Page } from '@/platform/pages'
import { ObjectKind } from '../records'

/** `label`: the title of the row that names the object. */
export interface ReportKind { stateTypeInt: number; type: string; label: string }

const kinds: ReportKind[] = [
  { stateTypeInt: ObjectKind.Section, type: '路线', label: '所在路段' },
  { stateTypeInt: ObjectKind.Slope, type: '边坡', label: '所在边坡' },
  { stateTypeInt: ObjectKind.Bridge, type: '桥梁', label: '所在桥梁' },
  { stateTypeInt: ObjectKind.Tunnel, type: '隧道', label: '所在隧道' },
]

/** What a common-flow report is on; whatever is none of the others is a route. */
export const reportKind = (stateTypeInt?: number) => kinds.find(kind => kind.stateTypeInt === stateTypeInt) ?? kinds[0]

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

/** A patrol takes the events with it that were reported on the way, so it waits for one that still comes. Tells the user so. */
export function reportsArrived(page: Pick<Page, 'number'>) {
  const arrived = !reportsSince(page).length
  if (!arrived) toast('事件正在上报，请稍候')
  return arrived
}

/** Opens the common flow's handler picker for a kind of object. */
export async function pickFlowHandler(page: Page, stateTypeInt: number, take: (choice: HandlerChoice) => void) {
  const picker = await page.open('/packages/slope/pages/event/EventHandlePeople', { selectedCallback: take })
  picker.emit('data', { stateTypeInt })
}
