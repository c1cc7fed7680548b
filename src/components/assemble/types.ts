import type { BottomButton } from '@/components/bars/buttons'
import type { DateKind } from '@/components/date/wheels'
import type { FilterCellDescriptor, FilterModel, SwipeAction } from '@/components/listengine/types'
import type { MediaEntry } from '@/components/media/entries'
import type { MapMarker, MapPoint } from '@/core/map/MapUtils'
import type { ApiResponse } from '@/core/request'
import type { Channel } from '@/platform/pages'
import type { GivenStyle } from '@/platform/rpx'

/**
 * The assemble kit: a list, its filter, its detail page and its form from one live record.
 *
 *   const register = reactive<AssembleListModel<Inspection>>({
 *     filterModel: { placeholder: '搜索项目名称', items: [{ type: 2, label: '发现时间' }] },
 *     pageFun: InspectionApi.page,
 *     isAdd: true, isAssembleAdd: true, isAssembleDetail: true,
 *     submitTitle: '提交', submitFun: InspectionApi.save,
 *     addContent: (item): AssembleAddDescriptor[] => [{ type: 2, label: '发现问题', key: 'problem', value: item?.problem, require: true }],
 *     detailContent: (item): AssembleDetailDescriptor[] => [{ type: 2, label: '发现问题', value: item.problem }],
 *   })
 *   <AssembleList :model-value="register" @confirm-page-params="…">
 *
 * Make the model `reactive` at once: list, detail and form share this very object, and its hooks change what they show.
 * A row is changed later through the model (`register.adds`), or is `reactive` itself.
 * `Own` names what the page keeps on the rows of its form: `AssembleListModel<Inspection, { project: Project }>`.
 */
export interface AssembleListModel<Row = any, Own = unknown> extends AssemblePages<Row, Own> {
  /** Asks for one page with `pageParams`. */
  pageFun(pageParams: any): Promise<any>
  /** Set by the page on "confirmPageParams", at once. */
  pageParams?: any
  filterModel?: AssembleFilterModel
  /** No row ever becomes the start of a change: see `PagedList`. */
  readOnly?: boolean
  isSwipe?: boolean
  /** In place of "编辑" and "删除". */
  swipeActionFun?(row: Row): SwipeAction<Row>[]
  isAdd?: boolean
  detailUrl?: string
  isAssembleDetail?: boolean
  /** In place of opening a detail page. */
  clickCellFun?(row: Row): void
  /** Passed on to the pages that the list opens. */
  h5Options?: any
  datas?: any
}

/** What the form and the detail page read from the model of the list that opens them. */
export interface AssemblePages<Row = any, Own = unknown> extends Partial<AssembleAddModel<Row, Own>>, AssembleDetailModel<Row> {}

/** One page that the list is about to ask for. */
export interface AssemblePageRequest { pageNo: number; pageSize: number; filterModel?: AssembleFilterModel }

export type AssembleFilterModel = Omit<FilterModel, 'items'> & { items?: AssembleFilterDescriptor[] }
export type AssembleFilterDescriptor = Extract<FilterCellDescriptor, { type: 1 | 2 | 3 | 4 }>

type Title<Item> = string | ((item: Item) => string | undefined)

/** A form to add or edit a record. */
export interface AssembleAddModel<Item = any, Own = unknown> {
  /** Makes the rows when the form opens, for the record to edit or for none. */
  addContent?(item: Item | null | undefined): AssembleAddDescriptor<Own>[]
  addTitle?: Title<Item | null | undefined>
  adds?: AssembleAddDescriptor<Own>[]
  /** The record being edited. All its fields are sent along, and a save goes back two pages. */
  item?: Item | null
  /** "new": a new record, though `item` holds more of its fields. */
  stores?: 'new'
  /** The text of the submit button and the first word of the messages. */
  submitTitle?: string
  submitFun(request: Record<string, any>): Promise<ApiResponse>
  /** These hear the rows with `isWatch`, `isBlur` and `isConfirm`. */
  valueWatchFun?(row: AssembleAddDescriptor<Own>): void
  valueBlurFun?(row: AssembleAddDescriptor<Own>): void
  optionConfirmFun?(row: AssembleAddDescriptor<Own>): void
  /** How many pages a save goes back, in place of two after an edit and one otherwise. */
  delta?: number
  /** Hears "response" and "reload" in place of the page's opener. */
  eventChannel?: Channel
}

/** A record to be read. */
export interface AssembleDetailModel<Item = any> {
  item?: Item | null
  detailContent?(item: Item): AssembleDetailDescriptor[]
  details?: AssembleDetailDescriptor[]
  detailTitle?: Title<Item>
  /** Style of the box around the rows. */
  detailCss?: GivenStyle
  isMap?: boolean
  location?: MapPoint | null
  markers?: MapMarker[]
  isBottom?: boolean
  /** The buttons in place of "删除" and "编辑". */
  bottonBtnFun?(item: Item | null | undefined): BottomButton[]
  /** Where "编辑" leads: the first of these that is there. */
  editUrl?: string
  addUrl?: string
  isAssembleAdd?: boolean
  deleteFun?(key: { id: any }): Promise<{ code: number }>
}

/** The looks that a row may bring. */
export interface RowLook {
  bgColor?: string
  margin?: string | number
  labelColor?: string
  labelCss?: GivenStyle
  /** Comes last and wins. */
  css?: GivenStyle
}

interface Row<Type extends number, Value = string | number | null> extends RowLook {
  type: Type
  label?: string
  value?: Value
  /** The request field that takes the value. A row without `key` and `keyFun` sends nothing. */
  key?: string
  /** Gives several request fields at once, in place of `key`. */
  keyFun?(row: this): Record<string, any> | null | undefined | void
  /** Those of the other form, `NxAddView`: here they are `key` and `keyFun`. */
  rkey?: never
  rkeyFun?: never
  require?: boolean
  /** Said when the required value is missing, in place of `placeholder` or the usual words. */
  requireTip?: string
  /** False stops the save with the same words: the value can't be sent. */
  checkFun?(row: this): boolean
  /** False: not drawn and not asked for, but sent. */
  show?: boolean
  placeholder?: string
  disabled?: boolean
  isWatch?: boolean | 1 | 0
  /** Brings the row into view; set by the row. */
  seeFun?(): void
}
/** A page may keep the picker closed: it hears "confirm" first and sets `isContinue`. */
interface Gate { isConfirm?: boolean | 1 | 0; isContinue?: boolean }

/** Ends a card of rows. */
export interface GapRow extends Row<0> {}
export interface DateRow extends Row<1>, Gate {
  /** Which wheels there are; without it, those that `format` needs. */
  datetype?: DateKind
  /** "YYYY-MM-DD" without it. */
  format?: string
  timestamp?: number
  /** One date for each of `pickerTitles`, joined by `join`. */
  dateMultiple?: boolean
  pickerTitles?: string[]
  join?: string
}
export interface TextRow extends Row<2> {
  /** The keypad: "digit" with a point, "number" without. */
  textType?: 'digit' | 'number' | 'text'
  unit?: string
  isBlur?: boolean | 1 | 0
  /** Draws the number as a bar. */
  isProgress?: boolean | 1 | 0
}
/** `bgColor` is that of the text box. */
export interface LongTextRow extends Row<3> { len?: number }
/** Starts with the user's own area. */
export interface AreaRow extends Row<4> { areaid?: number; level?: number | string }
/** "是" or "否". */
export interface YesNoRow extends Row<6> {}
export interface TitleRow extends Row<8> { isBlock?: boolean }
/** The head of a group; the page shows and hides the group's rows when it hears "open". */
export interface GroupRow extends Row<9> { isOpen?: boolean }
export interface OptionRow extends Row<10>, Gate {
  options?: any[]
  /** The field of an option that is shown; without it the options are texts. */
  optionKey?: string
  optionIdx?: number
}
/** With `isSelectRoad` false a route, which the row keeps; else a section, which the page writes on "routeSelected". */
export interface RouteRow extends Row<11> { isSelectRoad?: boolean; rdPathCode?: string }
export interface PlaceRow extends Row<13> { latitude?: number; longitude?: number; mapAxis?: string }

/** A new file as the backend takes it; its content is there once the form is collected. */
export interface NewFile { fileName: string; base64Code?: string }
interface Uploads {
  /** Most files; 8 without it. */
  maxCount?: number
  files?: NewFile[]
  /** The stored paths that stay, joined by ";". */
  urls?: string
  /** The request field for them. */
  key2?: string
  /** Everything in the row as it stands, for when it is drawn anew. */
  entries?: MediaEntry[]
  /** Reads the new files into `files`; set by the row. */
  readFun?(): Promise<void>
}
/** Files, photos, or a box for new files only. `value` holds the stored paths. */
export interface UploadRow extends Row<12 | 14 | 102>, Uploads {}

/** A table of texts. The page gives it its lines; what a line holds beyond the columns stays. */
export interface TableRow extends Row<101, any[][]> { header?: string[]; placeholders?: string[] }
/** A hint with a button. */
export interface CreateRow extends Row<103> { button?: string; buttonFun?(row: this): void }

export type PickRow = DateRow | AreaRow | OptionRow | RouteRow | PlaceRow
/** One row of a form; its `type` says which, and which keys it has. `Own`: what the page keeps on its rows for itself. */
export type AssembleAddDescriptor<Own = unknown> =
  (GapRow | TextRow | LongTextRow | YesNoRow | TitleRow | GroupRow | PickRow | UploadRow | TableRow | CreateRow) & OwnKeys<Own>
type OwnKeys<Own> = unknown extends Own ? unknown : Partial<Own>

/** What the rows of a form tell. */
export interface AssembleAddEvents {
  /** A row with `isWatch` has a new value. */
  valueWatch: [row: AssembleAddDescriptor]
  /** A value, or the files of a row, have changed. */
  change: [changed: boolean]
  /** A text row with `isBlur` has lost the focus. */
  blur: [row: AssembleAddDescriptor]
  /** A group was opened or closed. */
  open: [row: AssembleAddDescriptor]
  routeSelected: [choice: { road: any; roadSection?: any; item: AssembleAddDescriptor }]
  /** A picker with `isConfirm` is about to open. */
  confirm: [row: AssembleAddDescriptor]
  /** A sheet has opened or closed. */
  popup: [open: boolean]
}

interface DetailRow<Type extends number, Value = string | number | null> extends RowLook {
  type: Type
  label?: string
  value?: Value
}
export interface DetailGap extends DetailRow<0> { /** In pixels; 8 without it. */ height?: number }
export interface DetailTitle extends DetailRow<1> { isBlock?: boolean }
/** A label and its value: at the right, beside it, or below it. */
export interface DetailText extends DetailRow<2 | 3 | 6> { unit?: string; /** In pixels. */ labelWidth?: number }
/** Pictures, files, or both; `value` holds their paths, joined by ";". */
export interface DetailMedia extends DetailRow<4 | 5 | 102> {}
/** A title that leads on. */
export interface DetailMore extends DetailRow<7> { moreText?: string; moreTextColor?: string; isArrow?: boolean; moreFun?(row: this): void }
/** Drawn by the page, in the slot "cell", from what it has put into `value`. */
export interface DetailSlot extends DetailRow<101, any> {}
export interface DetailProgress extends DetailRow<103> { progress?: number }

/** One row of a detail page; its `type` says which, and which keys it has. */
export type AssembleDetailDescriptor = DetailGap | DetailTitle | DetailText | DetailMedia | DetailMore | DetailSlot | DetailProgress
