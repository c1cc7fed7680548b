/*
 * Describes the form of each record kind and turns records into drafts and drafts into request
 * bodies. `sectionsOf` gives the cells to show and check, while `newRecord` or `draftOf` gives the
 * draft that they edit through their keys. On sending, `bodyOf` joins the draft with the picked
 * files and the pictures kept. Number and title word of a kind come from `kinds`, so the two
 * tables must agree on the kind names.
 */
import { pathsOf } from '@/components/media/entries'
import type { SentFiles } from '@/components/media/usePickedFiles'
import type { LoginData } from '@/core/session'
import { getUserInfo } from '@/core/user'
import { remarkCell, type Cell, type Section } from '../pieces/cells'
import type { OperateRecord, RecordDraft } from '../types'
import { kinds, type KindName } from './kinds'

/**
 * What sets one kind's form apart. Without a `place`, as for upkeep, `useRecordPlace` neither
 * looks up a position nor opens the picker.
 */
interface Form {
  cells: Cell<RecordDraft>[]
  /** What a new record starts with, beside the fields of every kind. */
  fresh: (user: Partial<LoginData>) => RecordDraft
  /** Where the chosen place goes; `here`: it starts as the place where the user is. */
  place?: { address: 'location01' | 'location02'; axis: 'axis01' | 'axis02'; here?: boolean }
}

/**
 * The order of the cells is also the order in which missing values are reported. A cell marked
 * `required` without a `missing` text gives no warning.
 */
export const forms: Record<KindName, Form> = {
  upkeep: {
    cells: [
      { key: 'useUserName', label: '使用道班', type: 'shown', placeholder: '请输入' },
      { key: 'belongYear', label: '年份', type: 'year', required: true, missing: '请选择年份' },
      { key: 'changeType', label: '保养项目', type: 'lines', required: true, missing: '请选择保养项目', maxlength: 200 },
      { key: 'belongMonth', label: '保养日期(月份)', type: 'month', required: true, missing: '请选择保养日期(月份)' },
      { key: 'createUserName', label: '保养人签名', type: 'shown', required: true },
      { key: 'supName', label: '督导人签名', type: 'shown', required: true, placeholder: '请输入' },
      { key: 'caption', label: '异常现象处理', type: 'note', placeholder: '请输入异常现象处理' },
    ],
    // The user's name starts as squad, supervisor and, through `newRecord`, author; the form shows
    // all three without letting them be changed.
    fresh: ({ displayName, userId }) => ({
      useUserName: displayName, useUserId: userId, belongYear: null, changeType: null, belongMonth: null, supName: displayName, caption: '',
    }),
  },
  repair: {
    cells: [
      { key: 'location01', label: '维修地点', type: 'picked', required: true, missing: '请选择维修地点' },
      { key: 'changeType', label: '维修项目', type: 'text', required: true, missing: '请输入维修项目', maxlength: 200 },
      { key: 'createUserName', label: '送修人签名', type: 'shown' },
      { key: 'repairMoney', label: '维修金额', type: 'amount', required: true, missing: '请输入维修金额', maxlength: 200, unit: '元' },
    ],
    // The sum typed into the form goes to `repairMoney`; no cell writes `amount`, which travels as
    // null.
    fresh: () => ({ location01: null, axis01: null, changeType: null, amount: null, repairMoney: null }),
    place: { address: 'location01', axis: 'axis01', here: true },
  },
  transfer: {
    // Of the marked cells only the place is checked: a transfer may be filed without the others.
    cells: [
      { key: 'location01', label: '原保管地', type: 'text', required: true },
      { key: 'location02', label: '调拨地点', type: 'picked', required: true, missing: '请选择调拨地点' },
      { key: 'caption', label: '调拨原因', type: 'text', required: true },
      { key: 'leaveUserName', label: '调出道班', type: 'text', required: true },
      { key: 'arriveUserName', label: '调入道班', type: 'picked', required: true },
      { key: 'createUserName', label: '调出人签名', type: 'text' },
    ],
    // The user starts as the giving side and the receiving side stays open. The located place goes
    // to `location02`, the destination; `location01`, where the asset was kept, is typed by hand.
    fresh: ({ displayName, userId }) => ({
      id: null, location01: null, location02: null, axis02: null, caption: null,
      leaveUserName: displayName, leaveUserId: userId, arriveUserName: null, arriveUserId: null, picUrls: [],
    }),
    place: { address: 'location02', axis: 'axis02', here: true },
  },
  scrap: {
    cells: [
      { key: 'location01', label: '报废地点', type: 'picked', required: true, missing: '请选择报废地点' },
      { key: 'caption', label: '报废原因', type: 'lines', required: true, missing: '请输入报废原因', maxlength: 200 },
      { key: 'createUserName', label: '报废人签名', type: 'lines' },
    ],
    // With no `here`, the place of a scrapping stays null until the user picks one, so an
    // untouched form warns about it.
    fresh: () => ({ id: null, location01: null, axis01: null, caption: null, picUrls: [] }),
    place: { address: 'location01', axis: 'axis01' },
  },
}

/**
 * `name` decides whether the asset can be chosen or is just displayed; code and area are display
 * cells either way. The narrow field type lets drafts other than a `RecordDraft` use the section,
 * as long as they have these three fields.
 */
export const assetSection = (name: 'picked' | 'shown'): Section<Pick<RecordDraft, 'equipName' | 'equipCode' | 'areaName'>> => ({
  title: '资产信息',
  cells: [
    { key: 'equipName', label: '资产名称', type: name, required: true, missing: '请选择资产名称', placeholder: '请选择' },
    { key: 'equipCode', label: '统一编号', type: 'shown' },
    { key: 'areaName', label: '所属区域', type: 'shown' },
  ],
})

/**
 * The asset comes first, so its warning precedes those of the kind, and the remark closes the
 * second section. For a repair that section is titled "维修信息".
 */
export const sectionsOf = (kind: KindName): Section<RecordDraft>[] =>
  [assetSection('picked'), { title: `${kinds[kind].word}信息`, cells: [...forms[kind].cells, remarkCell] }]

export function newRecord(kind: KindName): RecordDraft {
  const user = getUserInfo()
  // The kind's own fields are spread last and would win over a common field of the same name.
  // `operate` and `isApp` are not set here, so `bodyOf` supplies them.
  return {
    equipName: null, equipCode: null, areaName: null, createUserName: user.displayName, createUserId: user.userId, remark: '',
    ...forms[kind].fresh(user),
  }
}

/** A copy to edit. Transfers and scrappings also name the pictures that they had when the form was opened. */
export function draftOf(kind: KindName, record: OperateRecord): RecordDraft {
  // "/1.jpg;/2.jpg" gives two paths. An empty `picUrl` gives none: a transfer then still gets an
  // empty `picUrls`, a scrapping gets no such field. The copy is shallow, so nested values such as
  // `backList` remain shared with the record.
  const picUrls = pathsOf(record.picUrl)
  return kind === 'transfer' || (kind === 'scrap' && picUrls.length) ? { ...record, picUrls } : { ...record }
}

/** A record's own `operate` and `isApp` hold over the form's. */
export const bodyOf = (kind: KindName, draft: RecordDraft, { files, kept }: SentFiles, reportUp: boolean): RecordDraft =>
  ({ operate: kinds[kind].operate, isApp: reportUp ? 1 : 2, ...draft, picFiles: files, picUrl: kept.join(';') })
