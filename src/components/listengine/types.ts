import type { BottomButton } from '@/components/bars/buttons'
import type { DateKind } from '@/components/date/wheels'
import type { GivenStyle } from '@/platform/rpx'

interface Cell<Type extends number> {
  type: Type
  label?: string
  /** False: no gap below. */
  isSpace?: boolean
  /** The query parameter that takes the `value` of the chosen option. */
  rkey?: string
  /** Gives several parameters, in place of the rule for the cell's type. */
  rkeyFun?(cell: this): Record<string, any> | null | undefined | void
  value?: any
}
/** A cell whose value is no option: only `rkeyFun` brings it into the query. */
interface PlainCell<Type extends number> extends Cell<Type> {
  /** Would send nothing here: use `rkeyFun`. */
  rkey?: never
}

interface Choice {
  options?: any[]
  /** The field of an option that is shown; without it the option is the text. */
  optionKey?: string
  /** Several may be chosen; only `rkeyFun` sends them. */
  ismulti?: boolean
  /** Places of the chosen options, in the order chosen. */
  selecteds?: number[]
}
/** Boxes in a grid. The chosen option, or the list of them, is the value. */
export interface OptionCell extends Cell<1>, Choice { column?: number }
/** Rows with a check mark. */
export interface CheckCell extends Cell<5>, Choice {}

interface Range {
  start?: string | null
  end?: string | null
  startTimestamp?: number | null
  endTimestamp?: number | null
  format?: string
  datetype?: DateKind
  maxDate?: number
  starPlaceholder?: string
  endPlaceholder?: string
  separator?: string
  /** Hears each accepted change. */
  func?(start?: string | null, end?: string | null): void
}
export interface DateRangeCell extends PlainCell<2>, Range {
  /** The query parameters that take the first and the last second of the span. */
  startrKey?: string
  endrKey?: string
}
export interface TimeRangeCell extends PlainCell<6>, Range {}

export interface DateCell extends PlainCell<3> {
  placeholder?: string
  format?: string
  datetype?: DateKind
  maxDate?: number
  timestamp?: number | null
}
/** One of a column of options. `value` is the shown text; the list sends the `value` of the option at `optionIdx`. */
export interface PickerCell extends Cell<4> {
  options?: any[]
  optionKey?: string
  placeholder?: string
  optionIdx?: number | null
}
export interface InputCell extends PlainCell<7> {
  placeholder?: string
  isNumber?: boolean
  decimalPlaces?: number
}
/** The page chooses the value: `clickFun` opens its chooser, which writes `value` (shown) and `data`. */
export interface TapCell extends PlainCell<8> {
  placeholder?: string
  clickFun?(cell: TapCell): void
  data?: any
}

/** One cell of a list's filter; its `type` says which, and which keys it has. */
export type FilterCellDescriptor = OptionCell | DateRangeCell | DateCell | PickerCell | CheckCell | TimeRangeCell | InputCell | TapCell

/** The whole state of a list's filter. The header writes `keyWord`, `areaid` and `level`, the cells write into themselves. */
export interface FilterModel {
  items?: FilterCellDescriptor[]
  placeholder?: string
  keyWord?: string
  areaid?: number | null
  level?: number | string | null
  /** Written by the header, which shows this name for as long as `areaid` is this area's. */
  chosenArea?: { areaid: number; name: string }
  defaultAreaName?: string
  defaultAreaid?: number
  showArea?: boolean
  editArea?: boolean
  /** The deepest level of areas on offer. */
  miniLevel?: number
  showSearch?: boolean
  showCancel?: boolean
  /** Has no effect: the drop-down always starts right under the header. */
  offset?: number
  /** One more cell, at the right end of the header. */
  rightItem?: FilterCellDescriptor
}

export interface FilterTag { name: string; value: any }

export interface SwipeAction<Row = any> {
  label: string
  bgColor?: string
  /** "edit" and "delete" are done by the list; any other calls `fun`. */
  type?: string
  fun?(row: Row, index: number): unknown
}

/** One page that the list asks for. */
export interface ListPageRequest {
  pageNum: number
  pageSize: number
  filterModel?: FilterModel
  selectTages: FilterTag[]
  /** The query by the usual rules; a page sends it as it is, or takes from it what it needs. */
  filterParams: Record<string, any>
}

/**
 * A whole list page in one record. Make it `reactive` at once and change it in place: the list, the page and the pages
 * opened from the list share this one object.
 *
 *   const list: ListModel<Workshop> = reactive<ListModel<Workshop>>({
 *     filterModel: { placeholder: '请输入工区名称' },
 *     confirmPageParams: ({ filterParams }) => filterParams,
 *     pageFun: WorkshopApi.page,
 *     detailUrl: '/packages/workshop/pages/Detail',
 *   })
 *   <NxList :model-value="list"><template #cell="{ item }">…</template></NxList>
 *
 * `Own` names what else the page keeps on the model: `ListModel<Workshop, { year: number }>`, or, for a list that opens
 * the assemble pages, `ListModel<Workshop, AssemblePages<Workshop>>`.
 */
export type ListModel<Row = any, Own = unknown> = ListFields<Row> & Own

interface ListFields<Row> {
  filterModel?: FilterModel
  /** Quick filters in a strip under the header. */
  filterTags?: FilterTag[]
  filterTagsKey?: string
  isTagSingle?: boolean
  selectTages?: FilterTag[]
  filterTagFun?(tag: FilterTag): void
  /** Offers the "我的待办" switch. */
  showTodo?: boolean
  toToRkey?: string
  isTodo?: boolean

  pageParams?: any
  confirmPageParams?(request: ListPageRequest): any
  /** Asks for one page. Without a promise the list waits for `requestSucceed` or `requestError`. */
  pageFun(pageParams: any): any
  /** Reads the rows from an answer in place of the usual rule. */
  pageSucceed?(answer: any): Row[] | Promise<Row[]>
  pageError?(): void
  /** Reloads from the first page; set by the list. */
  reloadFunc?(): void
  /** No row ever becomes the start of a change: see `PagedList`. */
  readOnly?: boolean

  isAdd?: boolean
  clickAddFun?(): void
  addUrl?: string
  isAssembleAdd?: boolean
  editUrl?: string
  detailUrl?: string
  isAssembleDetail?: boolean
  clickCellFun?(row: Row, index: number): void
  /** Passed on to the pages that the list opens. */
  h5Options?: any
  datas?: any

  isSwipe?: boolean
  swipeActionFun?(row: Row): SwipeAction<Row>[] | null | undefined | void
  deleteFun?(key: { id: any }): Promise<{ code: number }>

  isBottom?: boolean
  bottonBtnFun?(item: Row | null | undefined): BottomButton[] | null | undefined | void
  /** What the bottom bar acts on. */
  item?: Row | null
  listCss?: GivenStyle
  height?: string
}

export interface ListTab<Row = any> {
  name: string
  busType: string
  count?: number
  listItem: ListModel<Row>
  confirmPageParams?(request: ListPageRequest): void
}

/** Several lists under one bar, one for each tab. */
export interface TabPageModel {
  title: string
  tabs: ListTab[]
  currentTab?: string
  navRightItem?: { label: string; clickFun?(): void }
  isAdd?: boolean
  clickAddFun?(): void
}
