import type { TagItem } from '@/components/rows/tags'

/** A point on the map of a detail: "longitude,latitude", its picture, and its name in the legend. */
export interface EventPlace { axis?: string | null; icon: string; legend?: string }

export interface EventRow { title: string; value?: string | null; color?: string }

/** Who did what in a step of an event's history, and whom it went to. */
export interface StepHead { fromUserName?: string | null; handleStatus?: string | null; toUserName?: string | null }

const shifts: Record<string, string> = { 108831: '日间', 109331: '日间', 108832: '夜间', 109332: '夜间', 108833: '经常', 109333: '经常' }

/** Under the title of a detail: the shift of the patrol that found the event, and whether it is urgent. */
export function eventTags(eventTypeCode: unknown, urgent: boolean): TagItem[] {
  const shift = shifts[String(eventTypeCode)]
  return [
    ...shift ? [{ name: shift, color: '#2E5BFD', type: 'solid' as const }] : [],
    ...urgent ? [{ name: '紧急', color: '#ED4837', type: 'solid' as const }] : [],
  ]
}
