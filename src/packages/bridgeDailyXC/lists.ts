/*
 * Describes each tab of the daily patrol lists as an object, so that whoever shows a list needs to
 * know nothing of its query. `newFilter` makes a fresh filter, and `ask` turns paging, area,
 * search word and filter into a request to `bridgeDaily`. The two point lists differ by the
 * `statusType` they send, the two record lists by whether the user's id goes along.
 */
import type { FilterViewModel } from '@/components/filter/model'
import type { ApiResponse, Page, PageQuery } from '@/core/request'
import type { Id } from '@/core/structures/StructureApi'
import { getUserInfo } from '@/core/user'
import { bridgeDaily } from './bridgeDaily'
import { DailyState, type PointInspectRow, type SubmersibleInspect } from './records'

export interface ListChoice { areaid?: Id; word: string; filter: FilterViewModel }

/** The list of one tab. Each tells the server in its own way that nothing is chosen: by null, by "" or by no key. */
export interface DailyListKind<Row> {
  placeholder: string
  newFilter: () => FilterViewModel
  ask: (paging: PageQuery, choice: ListChoice) => Promise<ApiResponse<Page<Row> | null>>
}

/**
 * Made anew on each call, because the choice is kept in `selecteds` inside the object and lists
 * must not share it. `chosenIn` relies on the order of the two items.
 */
const kindAndStatus = (): FilterViewModel => ({
  items: [
    { title: '类型', values: ['漫水桥', '道路', '涵洞'], maxColumn: 3, selecteds: [] },
    { title: '状态', values: ['安全水位', '已漫水', '即将漫水'], maxColumn: 3, selecteds: [] },
  ],
})

/**
 * Reads the items by position, type first and status second, and takes the first selected index of
 * each. A status item with `selecteds` [1] gives '已漫水'; an empty or absent `selecteds` gives
 * `none`.
 */
function chosenIn({ items }: FilterViewModel, none: '' | null) {
  const [submersibleType, subStatus] = items.map(({ values, selecteds }) => selecteds?.length ? values[selecteds[0]] : none)
  return { submersibleType, subStatus, startTime: null, endTime: null }
}

/** The points that have not been patrolled. */
export const bridgeDailyInspectionPage: DailyListKind<PointInspectRow> = {
  placeholder: '搜索名称/编码',
  newFilter: () => ({ items: [], hiddenDate: false }),
  // The end day counts in full, up to its last second.
  ask: (paging, { areaid, word, filter: { startDate, endDate } }) => bridgeDaily.getInspectPage({
    ...paging, areaid, statusType: DailyState.NotPatrolled, keyWord: word,
    startTime: startDate ? `${startDate} 00:00:00` : null, endTime: endDate ? `${endDate} 23:59:59` : null,
  }),
}

/** Those that have. */
export const bridgeDailyPage: DailyListKind<PointInspectRow> = {
  placeholder: '搜索名称/编码/巡查员',
  newFilter: kindAndStatus,
  ask: (paging, { areaid, word, filter }) =>
    bridgeDaily.getInspectPage({ ...paging, areaid, statusType: DailyState.Patrolled, keyWord: word || null, ...chosenIn(filter, null) }),
}

const recordQuery = (paging: PageQuery, { areaid, word, filter }: ListChoice) => ({ ...paging, areaid, keyWord: word, ...chosenIn(filter, '') })

export const wholeRecord: DailyListKind<SubmersibleInspect> = {
  placeholder: '搜索名称/编码/巡查员',
  newFilter: kindAndStatus,
  ask: (paging, choice) => bridgeDaily.getInspectDataPage(recordQuery(paging, choice)),
}

export const personalRecord: DailyListKind<SubmersibleInspect> = {
  placeholder: '搜索名称/编码',
  newFilter: kindAndStatus,
  ask: (paging, choice) => bridgeDaily.getInspectDataPage({ ...recordQuery(paging, choice), userId: getUserInfo().userId }),
}
