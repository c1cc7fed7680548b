import type { TagItem } from '@/components/rows/tags'

/** A point on the map of a detail: "longitude,latitude", its picture, and its name in the legend. */
export interface EventPlace { axis?: string | null; icon: string; legend?: string }

export interface EventRow { title: string; value?: string | null; color?: string }

/** Who did what in a step of an event's history, and whom it went to. */
export interface StepHead { fromUserName?: string | null; handleStatus?: string | null; toUserName?: string | null }

const shifts: Record<string, number> = { 108831: 1, 109331: 1, 108832: 2, 109332: 2, 108833: 3, 109333: 3 }
/** The patrol that found an event, as `NxEventCell` counts them: 1 day, 2 night, 3 frequent, 0 none of these. */
export const shiftOf = (eventTypeCode: unknown) => shifts[String(eventTypeCode)] ?? 0

/** Under the title of a detail: the shift of the patrol that found the event, and whether it is urgent. */
export function eventTags(eventTypeCode: unknown, urgent: boolean): TagItem[] {
  const shift = ['', '日间', '夜间', '经常'][shiftOf(eventTypeCode)]
  return [
    ...shift ? [{ name: shift, color: '#2E5BFD', type: 'solid' as const }] : [],
    ...urgent ? [{ name: '紧急', color: '#ED4837', type: 'solid' as const }] : [],
  ]
}
