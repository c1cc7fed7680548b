import dayjs from 'dayjs'
import type { FilterCellDescriptor, ListModel, ListPageRequest, ListTab, OptionCell } from '@/components/listengine/types'
import { getUserInfo } from '@/core/user'
import { visitStates } from './cards'

/** Monday at midnight, in local time; a Sunday ends its week. */
export function weekStart(now = Date.now()) {
  const today = dayjs(now)
  return today.subtract((today.day() + 6) % 7, 'day').format('YYYY-MM-DD 00:00:00')
}

const grid = (label: string, rkey: string, options: [name: string, value?: number][]): OptionCell =>
  ({ type: 1, label, rkey, optionKey: 'name', options: options.map(([name, value]) => ({ name, value: value ?? name })) })

interface PatrolList<Row> extends Pick<ListModel<Row>, 'pageFun' | 'clickCellFun' | 'readOnly'> {
  placeholder?: string
  /** Which of the two cells that not every list has stand in the filter. */
  filters: ('visited' | 'days')[]
  /** What the list adds to each of its queries. */
  adds?: () => object
}

const filterCells = (filters: PatrolList<unknown>['filters']): FilterCellDescriptor[] => [
  ...filters.includes('visited') ? [grid('巡查情况', 'statusType', [['已巡查', 2], ['未巡查', 1]])] : [],
  grid('状态', 'subStatus', visitStates.map(state => [state])),
  grid('综合评价', 'code014', [['稳定'], ['基本稳定'], ['欠稳定'], ['不稳定']]),
  grid('是否重点边坡', 'isKeynote', [['是', 1], ['否', 2]]),
  ...filters.includes('days') ? [{ type: 2, label: '巡查时间', startrKey: 'startTime', endrKey: 'endTime' } as const] : [],
]

const queryOf = ({ filterParams, filterModel: { areaid, level, keyWord = '' } = {} }: ListPageRequest) =>
  ({ ...filterParams, statusType: filterParams.statusType ?? 0, areaid, level, keyWord })

/** One tab of the slope list or the record list. It starts in the user's own area. */
export function patrolTab<Row>(name: string, busType: string, list: PatrolList<Row>): ListTab<Row> {
  const { placeholder = '搜索名称/编号/巡查员', filters, adds, ...hooks } = list
  const { areaid, level } = getUserInfo()
  return {
    name,
    busType,
    listItem: {
      ...hooks,
      filterModel: { placeholder, areaid, level, items: filterCells(filters) },
      confirmPageParams: request => ({ ...queryOf(request), ...adds?.() }),
    },
  }
}
