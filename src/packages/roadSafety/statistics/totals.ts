/*
 * Decides what the statistics page counts and how the pie is drawn. `kindOf` turns the page's
 * `type` into a request and its slices, `totalsQuery` builds the parameters for it, and `pieOf`
 * combines the slices with the answer into a chart.
 */
import type { ChartSpec, RegisteredFunction } from '@/components/chart/spec'
import { VehicleApi, type AreaTotals, type TotalKey, type TotalsQuery } from '../VehicleApi'

export interface Slice { key: TotalKey; name: string }

/**
 * The position in this list is the number in the page's address, so entries must not be reordered.
 * A key's meaning depends on its kind: `ymp01` is a tricycle with a plate, but a minibus surveyed
 * on site.
 */
const kinds: { ask: typeof VehicleApi.getSalesTotals; slices: Slice[] }[] = [
  {
    ask: VehicleApi.getTricycleSurveyTotals,
    slices: [
      { key: 'ymp01', name: '有牌(已摸排)' }, { key: 'ymp02', name: '无牌(已摸排)' },
      { key: 'dmp01', name: '有牌(待摸排)' }, { key: 'dmp02', name: '无牌(待摸排)' },
    ],
  },
  {
    ask: VehicleApi.getMinibusSurveyTotals,
    slices: [{ key: 'ymp02', name: '电话摸排' }, { key: 'ymp01', name: '现场摸排' }, { key: 'dmp', name: '待摸排' }],
  },
  { ask: VehicleApi.getSalesTotals, slices: [{ key: 'ycs', name: '已出售' }, { key: 'dtj', name: '待提交' }] },
]

/** What the query's `type` counts: tricycles where it is no number, nothing for a number that means nothing. */
export const kindOf = (type?: string): typeof kinds[number] | undefined => kinds[Number(type) || 0]

export interface TotalsFilter { areaid: number; start?: string; end?: string }

/**
 * Both days count in full, from the first second to the last. An unset or empty bound spreads
 * nothing, so its key is left out.
 */
export const totalsQuery = ({ areaid, start, end }: TotalsFilter): TotalsQuery => ({
  paramAreaid: areaid,
  ...start && { startTime: `${start} 00:00:00` },
  ...end && { endTime: `${end} 23:59:59` },
})

export const countOf = (totals: AreaTotals, { key }: Slice) => Number(totals[key]) || 0

/**
 * The chart refers to this function by name, so the name has to match `formatMethod` in `pieOf`.
 */
export const labelFormats: RegisteredFunction[] = [{ name: 'labelFormatHoleCover', func: (_, slice) => `${slice._percent_}%` }]

export function pieOf(slices: Slice[], totals: AreaTotals): ChartSpec {
  // The count is part of the category's name, which lets the legend show it, as in "已出售 4".
  const values = slices.map(slice => ({ type: `${slice.name} ${countOf(totals, slice)}`, value: countOf(totals, slice) }))
  // If all counts are 0 the labels are hidden and the title reads "数据为 0".
  const counted = values.some(({ value }) => value > 0)
  return {
    type: 'pie',
    data: [{ id: 'id0', values }],
    valueField: 'value',
    categoryField: 'type',
    innerRadius: 0,
    outerRadius: 0.8,
    padAngle: 0.6,
    pie: { style: { cornerRadius: 5 } },
    hover: { enable: false },
    select: { enable: false },
    legends: { visible: true, orient: 'bottom' },
    title: { visible: false, text: '摸排统计' },
    indicator: { title: { autoFit: false, style: { text: counted ? '摸排统计' : '数据为 0', fontSize: 13 } } },
    label: { visible: counted, formatMethod: 'labelFormatHoleCover' },
    tooltip: { visible: false },
  }
}

/** Before the first answer nothing is known, not even that there is nothing. */
export const blankPie: ChartSpec = { type: 'pie', data: [{ id: 'id0', values: [] }] }
