import { DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import { formatTimestamp } from '@/core/text/TimeUtil'
import type { RecordQuery } from '../InspectionAPI'

interface RecordTab {
  /** It has the search bar, and under the daily menu the switch between day and night. */
  searches: boolean
  /** What it adds to the query. */
  terms: (kind: number, switchable: boolean) => Partial<RecordQuery>
}

const WEEK = 604_800_000

export const recordTabs = {
  DailInspectionAll: {
    searches: true,
    terms: kind => ({ detailType: kind, mainType: kind === DETAIL_TYPE_OFTEN ? 2 : 1 }),
  },
  InspectionAll: {
    searches: true,
    terms: (kind, switchable) => switchable ? { detailType: kind, mainType: 1 } : {},
  },
  InspectionWeek: {
    searches: false,
    terms: () => ({ startTime: formatTimestamp(Date.now() - WEEK, 'YYYY-MM-DD 00:00:00') }),
  },
} satisfies Record<string, RecordTab>

export type RecordTabName = keyof typeof recordTabs
