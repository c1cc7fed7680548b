/*
 * Builds the event charts: one set of functions turns counts into slices, and `donut` turns slices
 * into a chart specification. A count stays undefined until an answer has come, and this
 * difference from 0 is carried through to the slice texts and the words in the middle. The counts
 * come either under field names or, for a patroller's own events, by their place among the rows.
 */
import type { ChartSpec } from '@/components/chart/spec'
import { numberOrZero } from '@/core/text/codes'
import type { EventKindCount, EventProportion } from '../records'

/** A count that has not come is none, and not 0. */
export interface Slice { word: string; count?: number; color?: string }
/**
 * A count of 0 gives "养护 0" and a missing one "养护 -". The event list later looks for the word in
 * this text to learn which slice was tapped.
 */
export const sliceText = ({ word, count }: Slice) => `${word} ${count ?? '-'}`

/**
 * The specification refers to this formatter by name alone, so the chart must know the function
 * under the same name.
 */
export const labelFormatEvent = { name: 'labelFormatEvent', func: (text: string) => `${text} 件` }

export function donut(title: string, slices: Slice[]): ChartSpec {
  // A missing count becomes NaN here and is not above 0. With nothing above 0 the labels are
  // hidden and the middle tells why: "-" if at least one count is missing, "数据为 0" if all are
  // known.
  const hasAny = slices.some(({ count }) => Number(count) > 0)
  const none = slices.some(({ count }) => count === undefined) ? '-' : '数据为 0'
  return {
    type: 'pie',
    data: [{ values: slices.map(slice => ({ type: sliceText(slice), value: slice.count })) }],
    color: slices.every(({ color }) => color) ? slices.map(({ color }) => color!) : undefined,
    innerRadius: 0.5,
    outerRadius: 0.8,
    padAngle: 1,
    pie: { style: { cornerRadius: 4 } },
    legends: { visible: true, orient: 'bottom' },
    label: { visible: hasAny, formatMethod: labelFormatEvent.name },
    indicator: { title: { style: { text: hasAny ? title : none } } },
  }
}

type Words = Record<string, keyof EventProportion>
const generalKinds: Words = { 养护: 'eventFacilities', 路政: 'eventProperty', 灾毁保险: 'eventInsurance', 其它: 'eventOthers' }
const vlKinds: Words = {
  养护类: 'eventFacilities', 路政类: 'eventProperty', 灾毁保险: 'eventInsurance', 大气污染防治: 'eventPollute', 漫水桥: 'eventManshui', 其它: 'eventOthers',
}

export const handlingSlices = (counts?: EventProportion): Slice[] => [
  { word: '已解决', count: counts && numberOrZero(counts.cCount), color: '#17A673' }, { word: '未解决', count: counts && numberOrZero(counts.sCount), color: '#F38F0D' },
]
/**
 * The order of the entries in the word map is the order of the slices. They carry no colours, so
 * `donut` leaves the palette to the chart.
 */
export const kindSlices = (counts: EventProportion | undefined, isVl: boolean) =>
  Object.entries(isVl ? vlKinds : generalKinds).map(([word, field]): Slice => ({ word, count: counts && numberOrZero(counts[field]) }))

/** A patroller's own counts come without names: each kind has its place among the rows. */
const generalPlaces = { 养护: 0, 路政: 1, 灾毁保险: 2, 其它: 4 }
/**
 * 其它 stands at place 3 here but at 4 in the general edition, which passes over place 3: rows of 1,
 * 0, 3, 9, 5 give 1, 0, 3 and 5 there.
 */
const vlPlaces = { 养护: 0, 路政: 1, 灾毁保险: 2, 其它: 3, 大气污染防治: 4, 漫水桥: 5 }

/** No rows are all 0. With too few of them nobody can tell which is which, and that throws. */
export const ownSlices = (rows: (EventKindCount | null)[] | undefined, isVl: boolean) => Object.entries(isVl ? vlPlaces : generalPlaces).map(([word, place]): Slice => {
  // An empty list passes and gives zeros. Two rows fill 养护 and 路政, then 灾毁保险 at place 2 throws, so
  // no partly filled chart comes out.
  if (rows?.length && place >= rows.length) throw new Error(`缺少${word}的事件数量`)
  return { word, count: rows && numberOrZero(rows[place]?.eventCount) }
})
