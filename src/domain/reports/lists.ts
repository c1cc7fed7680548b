import type { AreaPickerProps } from '@/components/area/areaTree'
import type { DayRange, KeyedOptions, ListChoice } from '@/components/filter/useListFilter'
import type { StatusTag } from '@/components/rows/tags'
import type { ApiResponse, Page, PageQuery } from '@/core/request'
import type { SectionType } from '@/core/roads/RoadAPI'
import { sameCode } from '@/core/text/codes'
import { DealStatus, type Flag, type ReportKind, type RoadReport, type Text } from './records'

/** What an edition's cards show and where they lead. */
export interface CardRules<Row> {
  /** The lines under title and route. */
  lines: (row: Row) => [label: string, text: Text | undefined][]
  /** No status tags and no recorder. */
  plain?: boolean
  open: (row: Row) => unknown
  /** The route of the form for a new report. */
  add: string
  /** Without them no card can be swiped. */
  actions?: {
    deleteFlag: (row: Row) => Flag | undefined
    remove: (row: Row) => Promise<ApiResponse<unknown>>
    refused: (answer: ApiResponse<unknown>) => string
    edit: (row: Row) => unknown
  }
}

/** A list whose filter holds the road grades and the kinds of its reports. */
export interface ListEdition<Row> extends CardRules<Row> {
  page: (page: PageQuery, choice: ListChoice) => Promise<ApiResponse<Page<Row>>>
  area?: AreaPickerProps
  /** Options that stand before those of the two dictionaries. */
  groups?: KeyedOptions[]
  grades: () => Promise<ApiResponse<SectionType[] | null>>
  kinds: { title: string; key: string; ask: () => Promise<ApiResponse<ReportKind[] | null>>; sent: (id: number) => unknown }
  ranges: DayRange[]
}

export const recordTime = (): DayRange => ({ title: '记录时间', keys: ['startTime', 'endTime'] })

export const optionGroup = (title: string, key: string, list: string[] = [], values: unknown[] = []): KeyedOptions =>
  ({ title, key, list, values, index: -1, count: 3 })

export const isResolved = ({ dealStatus }: RoadReport) => sameCode(dealStatus, DealStatus.Resolved)
export const isUnresolved = ({ dealStatus }: RoadReport) => sameCode(dealStatus, DealStatus.Unresolved)

export const statusTags = (report: RoadReport): StatusTag[] => [
  sameCode(report.overdueStatus, 1) && { name: '逾期', colorType: 'red' },
  isResolved(report) && { name: '已解决', colorType: 'green' },
  isUnresolved(report) && { name: '未解决', colorType: 'yellow' },
].filter(tag => !!tag)

export const kindName = (kinds: ReportKind[] | undefined, id: unknown) => kinds?.find(kind => sameCode(kind.id, id))?.dictName ?? '-'
