/*
 * Defines the four class tables of the facility page and the order of their rows. `columnsOf`
 * turns short tuples into a name column and one column for each class, and `tableRows` moves the
 * totals from the front to the end. An empty list still gives a '合计' row, so emptiness has to be
 * caught before.
 */
import type { Column } from '../../components/columns'
import type { InfrastructureStatRow } from '../../StatisticsBasicApi'

type Row = InfrastructureStatRow
type Class = [field: keyof Row, head: string, note?: string]

/**
 * Matched to the classes by position; a fifth class would get no dot.
 */
const dots = ['#2E5BFE', '#17A673', '#F38F0D', '#ED4837']

/**
 * Missing, null and 0 all come out as '0', so no cell of a class stays blank.
 */
const columnsOf = (classes: Class[], { dotted = true } = {}): Column<Row>[] => [
  { head: '区域', width: 136, value: row => row.areaName },
  ...classes.map(([field, head, note], i) => ({ head, note, dot: dotted ? dots[i] : undefined, value: (row: Row) => row[field] || '0' })),
]

export const classTables: Record<string, { title: string; unit?: string; columns: Column<Row>[] }> = {
  TypeRankRoad: {
    title: '里程统计',
    columns: columnsOf([['countyRoad', '县道(公里)'], ['townshipRoad', '乡道(公里)'], ['villageRoad', '村道(公里)']], { dotted: false }),
  },
  TypeRankBridge: {
    title: '桥梁', unit: '(座)',
    columns: columnsOf([
      ['extraLargeBridgeCount', '特大桥'], ['largeBridgeCount', '大桥'], ['mediumBridgeCount', '中桥'], ['smallBridgeCount', '小桥'],
    ]),
  },
  TypeRankTunel: {
    title: '隧道', unit: '(座)',
    columns: columnsOf([
      ['longTunnelCount', '长隧道', '(>3000m)'], ['mediumTunnelCount', '中隧道', '(1000-3000m)'], ['shortTunnelCount', '短隧道', '(<1000m)'],
    ]),
  },
  TypeRankSlope: {
    title: '边坡', unit: '(处)',
    columns: columnsOf([
      ['stableSlope', '稳定'], ['basicallyStableSlope', '基本稳定'], ['underStableSlope', '欠稳定'], ['unstableSlope', '不稳定'],
    ]),
  },
}

/** The server sends the totals first; a table ends with them. */
export const tableRows = ([totals, ...areas]: Row[]): Row[] => [...areas, { ...totals, areaName: '合计' }]
