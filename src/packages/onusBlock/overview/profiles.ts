/*
 * Turns the totals of the administrators into a two-part ring chart. A `Profile` names the two
 * fields to compare, `slicesOf` reads them into labelled values, and `ringOf` wraps those into the
 * chart's spec.
 */
import type { ChartSpec } from '@/components/chart/spec'
import type { PatrolProfileTotals, ProfileField } from '../records'

export interface Profile { name: string; parts: [field: ProfileField, label: string][] }

/** The ways to part the rural road administrators in two. */
export const profiles: Profile[] = [
  { name: '性别', parts: [['man', '男性'], ['women', '女性']] },
  { name: '公益性岗位', parts: [['welfareJobCount', '公益性岗位'], ['unWelfareJobCount', '非公益性岗位']] },
  { name: '购买保险', parts: [['socialCardCount', '购买保险'], ['unSocialCardCount', '非购买保险']] },
  { name: '兼职其他岗位', parts: [['sidelineCount', '兼职其他岗位'], ['unSidelineCount', '无兼职其他岗位']] },
]

/**
 * With `{ man: 3 }` the slices read "男性 3" and "女性 0"; without totals both read "(无) 0", so that
 * unknown figures don't pass for counted ones.
 */
export const slicesOf = ({ parts }: Profile, totals?: PatrolProfileTotals) => parts.map(([field, label]) => {
  const value = totals?.[field] ?? 0
  return { type: `${totals ? label : '(无)'} ${value}`, value }
})
export type Slices = ReturnType<typeof slicesOf>

export const ringOf = (values: Slices): ChartSpec => ({
  type: 'pie',
  data: [{ values }],
  color: ['#3771F2', '#FBA433'],
  ringWidth: 30,
  legends: { visible: true, orient: 'bottom' },
  label: { visible: true, formatMethod: (_, { value, _percent_ }) => value > 0 ? `${_percent_}%` : '' },
  tooltip: { visible: false },
})
