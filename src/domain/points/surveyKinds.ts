/*
 * Describes the special surveys as data, so one form, list and detail can serve them all. Each
 * entry of `surveyKinds` ties a `fromType` and a point type to the titles, filters and fields of
 * one survey. A field turns a stored record into text with `read` and text into what is sent with
 * `write`; entries adapt a ready-made field by spreading it and replacing a part. The two look-ups
 * at the end find an entry by either code and give undefined when none matches.
 */
import { sameCode } from '@/core/text/codes'
import type { RoadPoint, SurveyFacts } from './records'
import { line, longText, metres, named, numbered, type SurveyField } from './surveyFields'

/** A group of the list's filter; `values` is what is sent where that is not the text. */
export interface SurveyFilter { title: string; key: string; list: readonly string[]; values?: readonly unknown[] }

export interface SurveyKind {
  fromType: string
  /** The code of its type of information points. */
  poiType: string
  title: string
  hint: string
  filters: SurveyFilter[]
  /** Its own facts, beside place, road, pile and photos. */
  fields: SurveyField[]
  /** Sent with every record. */
  fixed?: SurveyFacts
  needsPhoto?: boolean
  /** It covers a stretch between two piles, and can do without an address. */
  stretch?: boolean
}

/**
 * A `fromType`, not a point type: the same entry has '1108' as its `poiType`.
 */
export const WELL_LIDS = '10461'
export const FLOODING = '10464'

/**
 * The order is part of the stored data, since `numbered` sends the place from 1: '市政' goes out as
 * 9. Inserting or moving an entry changes what existing records say; new ones belong at the end.
 */
const owners = ['供水', '排水', '燃气', '热力', '房产', '电力', '电信', '广电', '市政', '公交', '公路']
const limits = ['限高架', '限宽墩']
const works = ['修建', '漫水']

/**
 * `values` runs parallel to `list`, so choosing '同意' sends 1. The well lids replace `values` to
 * send each one in an array.
 */
const state: SurveyFilter = { title: '处理状态', key: 'status', list: ['待审批', '同意', '拒绝'], values: [0, 1, 2] }

const remark = longText('remark', '备注')
/**
 * A stored 3 reads as '破损'. A missing number, or one outside 1 to 7, reads as an empty text.
 */
export const lidCondition = numbered('wellLidStatus', '井盖状况', ['完好', '缺少', '破损', '变形', '松动', '错位', '路面不平整'])
const direction: SurveyField = {
  ...named('direction', '方向', ['下行(桩号变小方向)', '上行(桩号变大方向、单车道、中央分隔带)']),
  optional: true,
  // Only the first two characters are sent, '下行' or '上行', so both options must keep beginning with
  // them. With no choice the key is left out altogether.
  write: text => text ? { direction: text.slice(0, 2) } : {},
}

/** The five special surveys. */
export const surveyKinds: SurveyKind[] = [
  {
    fromType: WELL_LIDS, poiType: '1108', title: '井盖采集', hint: '搜索线路名称', needsPhoto: true,
    filters: [{ ...state, values: [[0], [1], [2]] }],
    fields: [
      direction,
      numbered('rdLevel', '公路等级', ['国道', '省道', '县道', '乡道', '村道', '专用公路']),
      numbered('wellLidFunction', '井盖功能', ['供水', '排水', '供气', '供暖', '供电', '通信', '监控']),
      numbered('wellLidProperty', '井盖权属', owners),
      numbered('wellLidManagement', '管理单位', owners),
      lidCondition,
      remark,
    ],
  },
  {
    fromType: '10462', poiType: '1109', title: '限高限宽', hint: '搜索限高限宽名称',
    filters: [state, { title: '类别', key: 'type', list: limits }],
    fields: [
      line('name', '名称'),
      { ...named('type', '类别', limits), write: type => ({ type, wellLidProperty: limits.indexOf(type) + 1 }) },
      direction,
    ],
  },
  {
    fromType: '10463', poiType: '1110', title: '涉路施工排查', hint: '搜索涉路施工排查名称', stretch: true, fixed: { type: '' },
    filters: [state],
    fields: [
      line('name', '名称'), metres('width', '宽度'), line('projectOwner', '业主单位'),
      longText('projectCondition', '施工情况'), longText('improvement', '整改措施'), remark,
    ],
  },
  {
    fromType: FLOODING, poiType: '1111', title: '桥隧漫水', hint: '搜索桥梁或隧道名称', needsPhoto: true,
    filters: [{ title: '类别', key: 'objectType', list: ['桥梁', '隧道'] }, { title: '类别', key: 'type', list: works }, state],
    fields: [
      named('objectType', '桥隧类型', ['隧道', '桥梁']), line('objectName', '桥隧名称'), { ...line('objectCode', '桥隧编码'), optional: true },
      named('type', '类别', works), remark,
    ],
  },
  {
    fromType: '10465', poiType: '1112', title: '线杆占道', hint: '搜索线杆占道名称',
    filters: [state],
    fields: [line('name', '名称'), numbered('wellLidProperty', '线杆权属', ['广电', '电力', '通信']), remark],
  },
]

/**
 * Compared strictly: '10461' finds the well lids, the number 10461 finds nothing.
 */
export const surveyKind = (fromType: unknown) => surveyKinds.find(kind => kind.fromType === fromType)
/** Nothing for the type of an ordinary point. */
export const surveyKindOf = (typeCode: RoadPoint['typeCode']) => surveyKinds.find(({ poiType }) => sameCode(typeCode, poiType))
