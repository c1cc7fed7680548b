import type { BottomButton } from '@/components/bars/buttons'
import type { Tab, TabTap } from '@/components/bars/TabStrip.vue'
import type { InspectField } from '@/components/checklist/types'
import type { DateKind } from '@/components/date/wheels'
import type { ChosenArea } from '@/components/fields/areaChoice'
import type { InputSettings } from '@/components/fields/NxFormInput.vue'
import type { CardOption, Option } from '@/components/fields/options'
import type { FieldCheck } from '@/components/fields/settings'
import type { MediaUploadItem } from '@/components/media/useUploads'
import type { MapMarker } from '@/core/map/MapUtils'
import type { ApiResponse } from '@/core/request'
import type { Channel } from '@/platform/pages'
import type { GivenStyle } from '@/platform/rpx'

/** What a form sends: the fields of the edited record, and over them what each field gives. */
export type FormParams = Record<string, any>

/**
 * A whole add or edit page in one record. Make it `reactive` at once and change it, or the descriptors in it, in place:
 * the view, its fields and the page share this one object. A field that the page keeps by a name is made `reactive` itself.
 *
 *   const form: AddModel = reactive<AddModel>({
 *     adds: [{ type: 1, label: '名称', rkey: 'name', require: true }],
 *     submitFun: WorkshopApi.save,
 *   })
 *   <NxAddView :model-value="form" />
 */
export interface AddModel {
  /** The fields in their order. The page may replace the list at any time. */
  adds: AddDescriptor[]
  /** The record being edited. All its fields are sent along, and a save goes back two pages. */
  item?: FormParams | null
  /** The text of the submit button and the first word of the messages; "保存" without it. */
  submitTitle?: string
  submitFun?: (params: FormParams) => Promise<ApiResponse>
  /** Handles the answer in place of the usual messages and the way back; an edit says in `leaveFun` how it is left. After a `page.backLater(…)` in it the form stays locked. */
  requestB?: (answer: ApiResponse) => unknown
  /** The way back after a save, and who hears of it, in place of the usual. It also runs when the user has given a change up. */
  leaveFun?: () => unknown
  /** Handles a failed request in place of the usual message. */
  requestE?: (fault: unknown) => unknown
  /** The last word on what is sent; nothing stops the save in silence. */
  handleParamsFun?: (params: FormParams) => FormParams | null | undefined | void | Promise<FormParams | null | undefined | void>
  /** Hears the fields with `isWatch` when their value changes. */
  valueWatchFun?: (field: AddDescriptor) => void
  /** Hears the fields with `isBlur` when they lose the focus. */
  valueBlurFun?: (field: AddDescriptor) => void
  bottonBtnFun?: () => BottomButton[]
  /** How many pages a save goes back, in place of two after an edit (form and detail) and one otherwise. An edit opened by the list itself needs 1. */
  delta?: number
  /** Style of the box around the fields. */
  addCss?: GivenStyle
  /** A map above the fields, with the chosen place on it. */
  isMap?: boolean
  location?: { latitude: number; longitude: number } | null
  markers?: MapMarker[]
  /** The channel to the opener, which hears "reload" after a save. */
  eventChannel?: Channel
  /** `KvAddView` looks for similar events before it saves; `NxAddView` then only tells "submitAction". */
  isSimilar?: boolean
  /** The kind of object, for that search. */
  stateType?: number
  /** The button that confirms the comparison; "确定" without it. */
  similarBtnTitle?: string
  /** Shows all markers of the map; set by `KvAddView`. */
  moveCenterFun?: () => void
}

interface Field<Type extends number, Value = string | null> {
  type: Type
  label?: string
  /** A grey remark after the label: "（长按删除）". */
  labelTip?: string
  value?: Value
  /** The request parameter that takes the value. A field without `rkey` and `rkeyFun` sends nothing. */
  rkey?: string
  /** Gives several parameters at once, in place of `rkey`. */
  rkeyFun?(field: this): FormParams | null | undefined | void
  /** Those of the assemble form: here they are `rkey` and `rkeyFun`. */
  key?: never
  keyFun?: never
  require?: boolean
  /** Said when the required value is missing. */
  requireTip?: string
  placeholder?: string
  /** Neither changed nor asked for, but sent. */
  disabled?: boolean
  isEdit?: boolean
  /** Not shown; sent when it is complete, left out when not. */
  hidden?: boolean
  /** Style of the field's box. */
  cellCss?: GivenStyle
  /** A line below the field. */
  divline?: boolean
  isWatch?: boolean | 1 | 0
  isBlur?: boolean | 1 | 0
  /** The page's own record behind the value: a chosen road, bridge, slope. */
  data?: any
  /** A new place fills `data` and `value` with the nearest road. */
  isRoadGet?: boolean
  /** The page's own name for this field. */
  fieldKey?: string
  /** Set by the field once it is mounted: false when it may not be sent. */
  fullFunc?: FieldCheck
}

/** An empty band that ends one card and begins the next. */
export interface SeparatorField extends Field<0> {}
/** One line of text, or a number. */
export interface TextField extends Field<1, string | number | null>, InputSettings {
  /** The unit after the value: "元". */
  inputRText?: string
}
/** One column of values. `value` is the text that is shown; the column's `value` is sent. */
export interface PickerField extends Field<2, string | number | null> {
  columns?: { label: string; value?: any; [own: string]: any }[]
  /** The column that the user has chosen, as long as its label is the shown value. */
  pickerItem?: any
  pickerFun?(field: this): void
  inputRText?: string
}
/** A date or time as text. */
export interface DateField extends Field<3> {
  datetype?: DateKind
  /** "YYYY-MM-DD HH:mm:ss" */
  timeFormat?: string
  timestamp?: number | null
  /** Where the wheels stand while the field is empty. */
  defaultValue?: number | string
  /** An empty field starts with today, written as `format` says ("YYYY-MM-DD"). */
  isToday?: boolean
  format?: string
}
/** A long text in a box of its own. */
export interface LongTextField extends Field<4> {
  hiddenLabel?: boolean
  maxlength?: number
  /** Speech input, files and photos under the text: no form offers them. */
  asr?: false
  showFile?: false
  showImage?: false
}
/** A stake number in kilometres: 12.345 is K12+345. */
export interface PileField extends Field<5, number | string | null> {
  placeholderKm?: string
  placeholderM?: string
}
/** A tick list: `value` is the chosen option, or `moreValue` the chosen options when `isSingle` is false. */
export interface ChoiceField extends Field<6, Option | null> {
  hiddenLabel?: boolean
  columns?: Option[]
  isSingle?: boolean
  moreValue?: Option[]
  /** A tap never takes the choice away. */
  choice?: boolean
  /** The option tapped last, also when the tap took it away. */
  pickerItem?: Option
  pickerFun?(field: this): void
}
/** A place on the map. Without `rkeyFun` it sends `location`, `mapAxis`, `longitude` and `latitude`. */
export interface PlaceField extends Field<7> {
  /** "119.3,26.1": longitude first. */
  latlng?: string | null
  /** An empty field starts with the present position. */
  defaultLocation?: boolean
  changeFun?(field: this, place: { address: string; latlng: string }): void
}
/**
 * Photos or videos. `value` holds the stored paths, joined by ";". A plain `rkey` sends only the new `files`, so a stored
 * photo that the user has removed stays on the record. A form that edits needs `rkeyFun`:
 * `({ files, picUrl }) => ({ files, picUrl })`.
 */
export interface MediaField extends Field<8> {
  isVideo?: boolean
  /** In a row with its label, for a card in a group. */
  isRow?: boolean
  /** What was picked, ready to be sent; whole after the field's check. */
  files?: MediaUploadItem[]
  /** The stored paths that are kept, joined by ";". */
  picUrl?: string
  /** The stored paths at the start. */
  urls?: string
  /** Takes `value` into the field anew; set by the field. */
  refreshFun?: () => void
}
/** Voice notes. */
export interface VoiceField extends Field<9> {
  files?: MediaUploadItem[]
}
/** Who handles it until when. The page fills `handler` when `clickFun` is called. */
export interface HandlerField extends Field<13> {
  handler?: { name: string; [own: string]: any }[]
  deadline?: string | null
  timestamp?: number | null
  format?: string
  clickFun?(field: this): void
  /** The cross beside the handlers was tapped. */
  closeFun?(field: this): void
}
/** A value that the page lets the user choose elsewhere: `clickFun` opens it, and the page writes `value` and `data`. */
export interface TapField extends Field<14, string | number | null> {
  clickFun?(field: this): void
  inputRText?: string
}
/** A group of cards that open where something is wrong. */
export interface GroupField extends Field<15> {
  cardGroup: CardGroup
}
/**
 * Attachments. `value` holds the stored paths, joined by "," or ";", or as a list: that stays a list, and its paths may hold
 * these signs. A plain `rkey` sends only the stored paths that are kept.
 * New attachments need `rkeyFun`: `({ files, fileUrl }) => ({ files, fileUrl })`.
 */
export interface FilesField extends Field<16, string | string[] | null> {
  showEmpty?: boolean
  /** The new files, whole after the field's check. A page may start it with such records, or with stored paths in place of `value`. */
  files?: (MediaUploadItem | string)[]
  /** The stored paths that are kept, joined by ";". */
  fileUrl?: string
}
/** A strip of tabs between the fields. `value` is the `busType` of the tab shown; without it the first. */
export interface TabsField extends Field<22> {
  tabs?: Tab[]
  changeFun?(field: this, tab: TabTap): void
}
/** The checklist of a patrol task. */
export interface ChecklistField extends Field<24, any>, InspectField {}
/** Administrative areas. `value` is their names. */
export interface AreasField extends Field<25> {
  areas?: (ChosenArea | Record<string, any>)[] | null
  multiple?: boolean
  rootAreaid?: number
  rootAreaName?: string
  miniLevel?: number
  showSelf?: boolean
  defaultSelectAllOnInit?: boolean
}
/** Options as radio rows or cards. */
export interface CardChoiceField extends Field<26, CardOption | null> {
  hiddenLabel?: boolean
  columns?: CardOption[]
  /** Radio rows, cards with a level's badge, or cards with a picture. */
  variant?: 'radio-line' | 'level-card' | 'icon-card'
  /** "corner" ticks the corner of the chosen card. */
  checkMode?: 'corner' | 'radio'
  showInfo?: boolean
  helperText?: string
  choice?: boolean
  pickerItem?: CardOption
  pickerFun?(field: this): void
}

/** One field of a form; its `type` says which, and which keys it has. */
export type AddDescriptor =
  | SeparatorField | TextField | PickerField | DateField | LongTextField | PileField | ChoiceField | PlaceField | MediaField
  | VoiceField | HandlerField | TapField | GroupField | FilesField | TabsField | ChecklistField | AreasField | CardChoiceField
export type FieldType = AddDescriptor['type']

export interface CardGroup {
  title: string
  items: FormCard[]
  /** Set by the group: checks its cards. */
  fullFunc?: FieldCheck
}
/** One card of a group: a choice, and the fields that one of its options calls for. */
export interface FormCard {
  head: Pick<ChoiceField, 'label' | 'labelTip' | 'require' | 'columns' | 'choice' | 'value'>
  /** The option that opens the fields: "异常". */
  showCellName: string
  adds: AddDescriptor[]
  addCss?: GivenStyle
  /** The page's own record behind the card. */
  data?: any
  fullFunc?: FieldCheck
}
