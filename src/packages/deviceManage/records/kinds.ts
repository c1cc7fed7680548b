/*
 * Holds what distinguishes the four kinds of record outside their forms: number, wording, page
 * paths, approver and the rows of the detail. Forms, list queries and action rules look a kind up
 * here by its name. The `facts` functions only read the record passed to them, so a detail can
 * build its rows again after a reload.
 */
import { UserAuthType } from '@/core/user'
import type { Fact } from '../pieces/FactList.vue'
import { withUnit } from '../pieces/texts'
import type { OperateRecord } from '../types'

/**
 * Names used within the client; requests carry the number in `operate` instead. A further name
 * must get an entry in `kinds` and in `forms`, or neither table compiles.
 */
export type KindName = 'upkeep' | 'repair' | 'transfer' | 'scrap'

interface Kind {
  /**
   * Goes into the queries through `selectionOf` and into new bodies through `bodyOf`. It has to
   * match the coding of `OperateRecord.operate`.
   */
  operate: number
  word: string
  /** Its routes go on so below those of the edition. */
  pages: string
  /** The user type that passes and returns its records; upkeep needs no approval. */
  approver?: number
  /** What a list says of a record, and how it calls the author. */
  subject: { label: string; key: 'changeType' | 'caption' }
  person: string
  /** The detail's rows before remark and pictures. */
  facts: (record: OperateRecord) => Fact[]
}

/** A role of this feature alone. */
const REPAIR_APPROVER = 42

export const kinds: Record<KindName, Kind> = {
  upkeep: {
    operate: 1, word: '保养', pages: 'upkeep/deviceManageUpkeep',
    subject: { label: '保养项目', key: 'changeType' }, person: '保养人员',
    // A month of "5" is passed on with "月" as its unit, while the year goes without one. The two
    // longer texts are boxed and come last.
    facts: record => [
      { label: '使用道班', value: record.useUserName },
      { label: '年份', value: record.belongYear },
      { label: '保养日期(月份)', value: withUnit(record.belongMonth, '月') },
      { label: '保养人签名', value: record.createUserName },
      { label: '督导人签名', value: record.supName },
      { label: '保养项目', value: record.changeType, box: true },
      { label: '异常现象处理', value: record.caption, box: true },
    ],
  },
  repair: {
    operate: 2, word: '维修', pages: 'maintain/deviceManageMaintain', approver: REPAIR_APPROVER,
    subject: { label: '维修项目', key: 'changeType' }, person: '送修人员',
    facts: record => [
      { label: '维修地点', value: record.location01 },
      { label: '维修金额', value: withUnit(record.repairMoney, '元') },
      { label: '送修人签名', value: record.createUserName },
      { label: '维修项目', value: record.changeType, box: true },
    ],
  },
  transfer: {
    operate: 3, word: '调拨', pages: 'allot/deviceManageAllot', approver: UserAuthType.ZLZBGS,
    subject: { label: '调拨原因', key: 'caption' }, person: '调拨人员',
    // `caption` holds the reason of a transfer here, but the findings in an upkeep; the label
    // depends on the kind, not on the field.
    facts: record => [
      { label: '原保管地', value: record.location01 },
      { label: '调拨地点', value: record.location02 },
      { label: '调出道班', value: record.leaveUserName },
      { label: '调入道班', value: record.arriveUserName },
      { label: '调出人签名', value: record.createUserName },
      { label: '调拨原因', value: record.caption, box: true },
    ],
  },
  scrap: {
    operate: 4, word: '报废', pages: 'scrap/deviceManageScrap', approver: UserAuthType.ZLZBGS,
    subject: { label: '报废原因', key: 'caption' }, person: '报废人员',
    facts: record => [
      { label: '报废地点', value: record.location01 },
      { label: '报废人签名', value: record.createUserName },
      { label: '报废原因', value: record.caption, box: true },
    ],
  },
}

/**
 * `Object.keys` keeps the order written above and returns plain strings, hence the cast. The order
 * is upkeep, repair, transfer, scrap, and the test of new bodies relies on it.
 */
export const kindNames = Object.keys(kinds) as KindName[]
