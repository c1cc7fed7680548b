/*
 * Builds the heads and rows of examination records, both for a new record and for saving.
 * Everything saved passes through `only`, which drops fields that a page or an answer has added.
 */
import { formatNow } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import type { CulvertDetail, CulvertExamineDetail, CulvertExamineRecord } from '../CulvertApi'

/** What a record says above and below its table. */
export type RecordHead = Omit<CulvertExamineRecord, 'detailEntities' | 'mainType' | 'detailType'>

export function emptyHead(): RecordHead {
  const { areaName = '', areaid, displayName = '', userId } = getUserInfo()
  return {
    id: null, examineTime: formatNow('YYYY-MM'), townName: areaName, areaid: String(areaid ?? ''), maintainUnit: '',
    examineNumber: '', adviceMaintainNumber: '', classMaster: '', examinePerson: '', recordPerson: displayName, recordPersonId: userId,
  }
}

/** These fields of a record, and no others. One that it lacks is null, for the backend is sent every field. */
function only<T extends object, Key extends keyof T>(record: T, keys: Key[]) {
  // `??` replaces only a missing value, so 0 and the empty text are kept.
  return Object.fromEntries(keys.map(key => [key, record[key] ?? null])) as Pick<T, Key>
}

/**
 * Types are gone at run time, so the keys of `emptyHead` are the list: a field missing there is
 * not stored.
 */
export const storedHead = (row: RecordHead) => only(row, Object.keys(emptyHead()) as (keyof RecordHead)[])

const culvertFields = (culvert: CulvertDetail) => ({
  ...only(culvert, ['id', 'rdPathName', 'rdPathCode', 'pile', 'type', 'length', 'width', 'higth', 'intoType', 'outType', 'problemDescription']),
  examineRecordId: culvert.examineRecordId || 0,
  maintainDate: Date.now(),
})

/**
 * The culvert's own id becomes `examineId`.
 */
export const freshRow = (culvert: CulvertDetail): CulvertExamineDetail => ({
  ...culvertFields(culvert),
  examineId: culvert.id, evaluate: '好', conserveScheme: '日常养护', maintainWay: '', maintainPart: '', maintainTime: '', remark: '',
})

/**
 * Here `examineId` is kept from the row, since the `id` of a stored row is no longer that of the
 * culvert.
 */
export const storedRow = (row: CulvertExamineDetail): CulvertExamineDetail => ({
  ...culvertFields(row),
  ...only(row, ['examineId', 'evaluate', 'conserveScheme', 'maintainWay', 'maintainPart', 'maintainTime', 'remark']),
})
