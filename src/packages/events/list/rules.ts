/*
 * Decides what an event list shows and asks for, given its tab, its menu code and the user.
 * `filterOf` builds an empty filter from that scope, the page lets the user change it, and
 * `listQuery` turns it into a request with the same scope. The two are tied by the titles and
 * values of the items, so a renamed one must be changed in both.
 */
import type { FilterItem, FilterViewModel } from '@/components/filter/model'
import type { AreaId } from '@/core/areas'
import { sameCode } from '@/core/text/codes'
import { dayBounds } from '@/core/text/TimeUtil'
import { AreaLevel, isPatrollerType } from '@/core/user'
import { handlingOf, isResolved, statusTags } from '@/domain/flow/old/card'
import { EventLevel, type OldFlowEvent } from '@/domain/flow/old/records'

export type MenuCode = string | number | null
interface User { userAuthType?: number | string; level?: number | string; areaid?: AreaId; areaName?: string }

/** The places of the tabs. */
export const Tab = { ToDo: 0, Done: 1, Records: 2 } as const

/** One list: its tab, and who looks at it. With a menu code it holds the events of a kind of patrol (inspector mode). */
export interface ListScope { tab: number; code: MenuCode; user: User }

/**
 * Returns the code in the form it came, number or text, so later comparisons go through
 * `sameCode`. 108831 passes, while 108301 and a missing code give null.
 */
export const inspectorCode = (menuUrl?: MenuCode) => String(menuUrl).includes('1088') ? menuUrl! : null

/** The road chiefs' offices and the chiefs of villages. */
export const seesRecords = (user: User) => [4, 7, 11].some(role => sameCode(user.userAuthType, role))

export function listStatus(event: Partial<OldFlowEvent>, { tab, user }: Omit<ListScope, 'code'>) {
  switch (handlingOf(event)) {
    // A patroller sees even a resolved event as untouched here, while other users see it as
    // resolved.
    case 1: return isResolved(event) && !isPatrollerType(user.userAuthType) ? statusTags.resolved : statusTags.untouched
    case 2: return tab === Tab.Records ? null : statusTags.resolved
    case 3: return statusTags.followed
    default: return null
  }
}

/**
 * Each call makes a new `selecteds` array, so two filters do not share their choices.
 */
const item = (title: string, ...values: string[]): FilterItem => ({ title, values, maxColumn: 3, ismulti: true, selecteds: [] })

function choicesOf({ tab, code, user }: ListScope): Pick<FilterViewModel, 'items' | 'area'> {
  const open = tab === Tab.ToDo ? [item('处理状态', '未处理', '待跟进')] : []
  const handled = tab === Tab.ToDo ? [] : [item('处理状态', '已解决', '待跟进')]
  // Without a menu code the user's role plays no part. The later branches hold for inspector mode
  // only.
  if (code === null) return { items: [item('类型筛选', '巡查员事件', '险情任务'), item('类别筛选', '路线'), ...open] }
  if (isPatrollerType(user.userAuthType)) return { items: open }
  // Must stand before the County check, which a town's level would pass too and so be offered an
  // area to choose.
  if (sameCode(user.level, AreaLevel.Town)) return { items: handled }
  if (Number(user.level) >= AreaLevel.County) return { items: handled, area: { areaName: user.areaName, areaid: user.areaid, miniLevel: AreaLevel.Town } }
  return { items: [] }
}

export const filterOf = (scope: ListScope): FilterViewModel =>
  ({ ...choicesOf(scope), hiddenDate: false, dateType: 'date', startDate: null, endDate: null })

/** What the server takes for each choice. It has no code for "已解决". */
const codes: Record<string, number> = { 未处理: 2, 待跟进: 3, 巡查员事件: EventLevel.Patroller, 险情任务: EventLevel.OfficialAccount, 路线: 1 }

function chosenUnder({ items }: FilterViewModel, title: string) {
  const { selecteds = [], values = [] } = items.find(other => other.title === title) ?? {}
  // Turns places into values and values into codes. A value without a code adds nothing, so
  // choosing 已解决 alone filters by no status.
  return selecteds.flatMap(at => codes[values[at]] ?? [])
}

/**
 * Needs the filter that `filterOf` made for the same scope.
 */
export function listQuery({ tab, code, user }: ListScope, filter: FilterViewModel, keyWord: string) {
  const isRecords = tab === Tab.Records
  // A chosen area replaces both area and level. Otherwise the user's own area is taken, with level
  // 0 for the records.
  const { areaid, level } = filter.area?.areaInfox ?? { areaid: user.areaid, level: isRecords ? 0 : user.level }
  const { startTime, endTime } = dayBounds(filter)
  const levels = chosenUnder(filter, '类型筛选')
  return {
    keyWord,
    searchContent: keyWord,
    areaid,
    level,
    eventType: isRecords ? 4 : tab + 1,
    eventIsHandleList: chosenUnder(filter, '处理状态'),
    searchStartTime: startTime,
    searchEndTime: endTime,
    eventLevelList: isRecords && !levels.length ? [EventLevel.Patroller] : levels,
    eventObjectTypeList: chosenUnder(filter, '类别筛选'),
    // The daily patrol is of no one shift.
    eventTypeCode: sameCode(code, 108834) ? null : code,
    ...isRecords && { isAll: 1 },
  }
}
