import type { BottomButton } from '@/components/bars/buttons'
import type { Tab, TabTap } from '@/components/bars/TabStrip.vue'
import type { InspectField } from '@/components/checklist/types'
import type { StatusTag, TagItem } from '@/components/rows/tags'
import type { MapMarker, MapPoint, MapPolyline } from '@/core/map/MapUtils'
import type { ApiResponse, PageQuery } from '@/core/request'
import type { GivenStyle } from '@/platform/rpx'

/**
 * A whole detail page in one record. Make it `reactive` at once and change it in place: the view and the page share this one object.
 *
 *   const detail: DetailModel<Bridge> = reactive<DetailModel<Bridge>>({
 *     details: [],
 *     detailContent: (bridge): DetailDescriptor[] => [{ type: 5, label: bridge.name }, { type: 1, label: '桥长', value: bridge.length }],
 *     isBottom: true,
 *     editUrl: '/packages/bridge/pages/Edit',
 *     deleteFun: BridgeApi.delete,
 *     updateDateailFun: load,
 *   })
 *   <NxDetailView :model-value="detail" />
 */
export interface DetailModel<Item = any> {
  /** The record shown. The hooks get it. */
  item?: Item
  /** The rows in their order. */
  details: DetailDescriptor[]
  /** Makes the rows from the record; asked at each tap on a tab or swipe to it, when `currentTab` has changed. */
  detailContent?(item: Item): DetailDescriptor[]
  /** The page's title when a list hands this model over whole. */
  detailTitle?: string

  isMap?: boolean
  location?: Partial<MapPoint> & { /** Offers the way there. */ navigate?: boolean; address?: string } | null
  markers?: MapMarker[]
  includePoints?: MapPoint[]
  polylines?: MapPolyline[]
  /** The page draws the map itself, in the slot "map". */
  mapSlot?: boolean
  /** Leads the way in place of the usual navigation. */
  naviFun?(): void

  /** A strip of tabs, where there is more than one. */
  isTabs?: boolean
  tabs?: Tab[]
  /** The `busType` of the chosen tab. */
  currentTab?: string
  /** Without rows the page draws the content, in the slot "content". */
  isTemplate?: boolean
  /** Style of the box around the rows. */
  detailCss?: GivenStyle

  isBottom?: boolean
  /** The buttons in place of "删除" and "编辑". */
  bottonBtnFun?(item: Item): BottomButton[] | null | undefined
  editUrl?: string
  editFun?(item: Item): void
  deleteFun?(key: { id: any }): Promise<ApiResponse>
  /**
   * Fetches the record anew and sets `item` and `details`: after an edit, and on the bus's "reload" and "RefreshData".
   * A detail that its edit form returns to (`delta: 1`) needs it. Without it the page keeps showing the old record,
   * and the next edit starts from that; only "RefreshData" closes it. `false`: the record couldn't be had. Until it can,
   * the page offers to try again and changes nothing.
   */
  updateDateailFun?(item: Item): unknown

  /** Pulling down reloads, and `requestDataFun` is asked page by page. */
  refresher?: boolean
  /** The page's own paged request. It keeps its rows itself and ends each page with one of the two operations below. */
  requestDataFun?(model: DetailModel<Item>, page: PageQuery): void
  /** Any length; without it the view fills its place. */
  height?: string | number
  /** Set by the view: starts again from page 1. */
  reloadFun?(): void
  /** Set by the view: ends a page. More may follow, unless it is shorter than its size. */
  completeDataFun?(rows: unknown[]): void
  /** Set by the view: ends a page, and it was the last. */
  completeByNoMoreFun?(rows: unknown[]): void
}

interface Row<Type extends number, Value = string | number | null> {
  type: Type
  label?: string
  value?: Value
  /** Style of the row, for corners and gaps of its own. */
  cellCss?: GivenStyle
  hidden?: boolean
}

/** Not shown: for a row that is there only sometimes. */
export interface NoRow extends Row<-1, any> {}
/** A label and its value. */
export interface TextRow extends Row<1> { labelBold?: boolean }
/** A long text under its label. */
export interface LongTextRow extends Row<2> {}
/** Photos or videos; `value` holds their paths, joined by ";". */
export interface MediaRow extends Row<3> { isVideo?: boolean }
/** A title with a status and tags. 51 and 52 name a route or a record in brackets. */
export interface HeaderRow extends Row<5 | 51 | 52> {
  status?: StatusTag | [] | null
  tags?: TagItem[] | null
}
/** A place on a small map; `value` is its address, `latlng` its point. */
export interface PlaceRow extends Row<7> {
  latlng?: string | null
  infos?: DetailDescriptor[]
}
export interface GroupRow extends Row<15> { cardGroup: { title: string; items: DetailCard[] } }
export interface TabsRow extends Row<17> {
  tabs?: Tab[]
  changeFun?(row: TabsRow, tab: TabTap): void
}
/** The checklist of a patrol task, to be read. */
export interface ChecklistRow extends Row<18, any>, InspectField { isReadOnly?: true }
/** Files; `value` holds their paths, joined by ";". */
export interface FilesRow extends Row<19> {}
/** Which units have received it. */
export interface ReceiptsRow extends Row<20> { children?: { name: string; received: boolean }[] }

/** One row of a detail page; its `type` says which, and which keys it has. */
export type DetailDescriptor =
  | NoRow | TextRow | LongTextRow | MediaRow | HeaderRow | PlaceRow | GroupRow | TabsRow | ChecklistRow | FilesRow | ReceiptsRow
export type RowType = DetailDescriptor['type']

/** One card of a group: a head, and the rows that its value calls for. */
export interface DetailCard {
  isDetail: true
  head: DetailDescriptor
  /** The head's value that opens the rows: "异常". */
  showCellName: string
  details: DetailDescriptor[]
  data?: any
}
