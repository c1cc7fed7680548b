// @unocss-include
import { percentOf, type Figure } from '@/components/statistics/figures'
import type { RankListKey } from './AreaStatApi'
import type { AreaFigures } from './figures'
import { coveragePercent, percentText, rateText, readNumber, twoDecimals, wholeNumber } from './numbers'
import type { FigureCard, RankingSection } from './pieces/types'

/** By the level of the area. */
const words: { whole: string; parts: string; listKey: RankListKey }[] = [
  { whole: '全省', parts: '各市', listKey: 'cityRankList' },
  { whole: '全市', parts: '各县', listKey: 'countyRankList' },
  { whole: '全县', parts: '各乡镇', listKey: 'townRankList' },
]
/**
 * "range" has no entry, so a chosen range is compared with '较上期' in `overviewGrid`.
 */
const compareLabels: Record<string, string> = { day: '较昨日', month: '较上月', quarter: '较上季度', year: '较上年' }

/**
 * The defaults step in for undefined only, not for null; `loadFigures` has already turned null
 * data into undefined.
 */
export function overviewGrid({ scope, overview = {}, online: { onlineCount, patrolTotal } = {} }: AreaFigures) {
  // A missing rate reads as 0 and shows '↑ 0%' in green, whereas '-12.5%' shows '↓ 12.5%' in red.
  const compared = (rate: Figure) => ({
    rowName: compareLabels[scope.timeType] ?? '较上期',
    rowValue: rateText(rate),
    rowValueColor: readNumber(rate) < 0 ? '#E54857' : '#60BD58',
  })
  // With 1,200 of 1,600 online the ring stands at 75. Without figures the value is '-- / --' and
  // the ring stays, at 0.
  const cards: FigureCard[] = [
    {
      name: '巡查里程', value: twoDecimals(overview.mileage), unit: '公里', ...compared(overview.mileageRate),
      picture: '/packages/patrolStatistics/static/icons/icon_xctj_lc.png',
    },
    {
      name: '巡查时长', value: twoDecimals(overview.duration), unit: '小时', ...compared(overview.durationRate),
      picture: '/packages/patrolStatistics/static/icons/icon_xctj_sc.png',
    },
    {
      name: '实时在线人员', value: `${wholeNumber(onlineCount)} / ${wholeNumber(patrolTotal)}`, unit: '人', icon: 'i-tabler-users', fullRow: true,
      ringLabel: '在线率', ringValue: percentOf(readNumber(onlineCount), readNumber(patrolTotal)),
    },
  ]
  return { title: `${words[scope.level].whole}巡查概况`, cards }
}

/**
 * Rows keep the order of the answer. `||` also passes over an empty `regionName`, and a missing
 * list gives a table without rows.
 */
export const subAreaTable = ({ scope, overview }: AreaFigures) => ({
  title: `${words[scope.level].parts}巡查概况`,
  heads: [{ name: '区域' }, { name: '巡查里程', unit: '(公里)' }, { name: '巡查时长', unit: '(小时)' }],
  rows: (overview?.subRegionList ?? []).map(({ regionName, areaName, mileage, duration }) =>
    [{ value: regionName || areaName }, { value: twoDecimals(mileage) }, { value: twoDecimals(duration) }]),
})

/**
 * Reads the one list that fits the level: a county uses `townRankList`, and a `cityRankList` in
 * the same answer is ignored.
 */
export function coverageRanking({ scope, coverage }: AreaFigures): RankingSection {
  const { parts, listKey } = words[scope.level]
  const rows = (coverage?.[listKey] ?? []).map(({ areaName, regionName, coverageRate }) => {
    // Text and bar share this value, so 0.856 gives '85.6%' and a bar of about 85.6. A rate of 130
    // passes through uncapped.
    const progress = coveragePercent(coverageRate)
    return { name: areaName || regionName, value: percentText(progress), progress }
  })
  return { title: `${parts}巡查覆盖率`, subTitle: '(%)', showRank: false, rows }
}
