/*
 * Describes the three patrol lists as plain data plus callbacks: the objects to patrol, the
 * records of their patrols, and the records as they stand with policy and feedback. Every builder
 * closes over a scope, whose edition supplies the server calls. `rows` fetches a page, `counts`
 * fetches the totals that the toggle labels read, and `look` turns a row into its date, tags,
 * status and button. Both requests spread `queryOf(scope)`, so a list and its totals share the
 * same base conditions.
 */
import { sameCode } from '@/core/text/codes'
import { kindName } from '../kinds'
import { Whose, type PatrolObject, type SpecialPatrolRecord } from '../patrolRecords'
import { countFilters, queryOf, searchHint, type ListDescription, type ListScope } from './description'
import { disposalField, fieldsOf, stageField } from './filters'
import { DANGER_IN_OBJECTS, disposalTag, isUnsolved, tagsOf } from './tags'

// The counts of every list stay those of the user's own area, whichever is picked, and know neither word nor toggle.

export function objectList(scope: ListScope): ListDescription<PatrolObject> {
  const { edition: { api }, baseType, types } = scope
  return {
    placeholder: searchHint(kindName(baseType)),
    hasArea: true,
    fields: fieldsOf(baseType),
    toggles: [
      { value: 2, label: ({ waitInspect }) => `未巡查(${waitInspect ?? 0}处)` },
      { value: 1, label: ({ haveInspect }) => `已巡查(${haveInspect ?? 0}处)` },
    ],
    hidesBar: true,
    // The toggle goes out as `status`, spread last, so that it wins over a filter of the same
    // name.
    rows: (paging, { areaid, keyWord, toggle, filters }) =>
      api.getSpecialPage({ ...paging, ...queryOf(scope), areaid, isUserId: Whose.All, keyWord, ...filters, status: toggle }),
    counts: filters => api.getTaskInspectTotal({ ...queryOf(scope), ...countFilters(filters) }),
    look(row) {
      // A status other than 1 counts as not patrolled. With status 1 and `inspectNum` 3 the row is
      // green and its tags begin with "3次"; a count of 0 adds no tag.
      const patrolled = sameCode(row.specialStatus, 1)
      return {
        status: patrolled ? { name: '已巡查', colorType: 'green' } : { name: '未巡查', colorType: 'grey' },
        date: row.inspectTime,
        tags: [...patrolled && row.inspectNum ? [`${row.inspectNum}次`] : [], ...tagsOf(row, baseType, types, DANGER_IN_OBJECTS)],
      }
    },
  }
}

/**
 * For records the code of a dangerous bridge depends on the edition, whereas the object list uses
 * one constant.
 */
const recordLook = ({ edition, baseType, types }: ListScope, row: SpecialPatrolRecord) =>
  ({ date: row.createTime, tags: tagsOf(row, baseType, types, edition.dangerInRecords) })

export function recordList(scope: ListScope, isUserId: number): ListDescription<SpecialPatrolRecord> {
  const { edition: { api }, baseType } = scope
  return {
    placeholder: searchHint(kindName(baseType), '巡查人员'),
    hasArea: true,
    fields: [...fieldsOf(baseType), disposalField],
    toggles: [
      { value: 1, label: ({ first }) => `初检(${first ?? 0}次)` },
      { value: 2, label: ({ second }) => `复检(${second ?? 0}次)` },
    ],
    hidesBar: baseType !== 1,
    // Here the toggle means first check or recheck and travels as `isFirst`, not as `status`.
    rows: (paging, { areaid, keyWord, toggle, filters }) =>
      api.getSpecialDetailPage({ ...paging, ...queryOf(scope), areaid, isUserId, keyWord, ...filters, isFirst: toggle }),
    counts: filters => api.getDisposeTotal({ ...queryOf(scope), isUserId, ...countFilters(filters) }),
    look: row => ({ ...recordLook(scope, row), status: disposalTag(row), button: isUnsolved(row) ? '三管三应三落实' : undefined }),
  }
}

export function policyList(scope: ListScope): ListDescription<SpecialPatrolRecord> {
  const { edition: { api, policy }, baseType } = scope
  const query = { ...queryOf(scope), isUserId: Whose.All }
  return {
    placeholder: searchHint(kindName(baseType), '巡查人员'),
    hasArea: false,
    fields: [stageField],
    toggles: policy.toggles,
    firstToggle: policy.firstToggle,
    hidesBar: false,
    // `taskStatus` is taken out of the filters because the policy decides which request fields the
    // stage and the toggle turn into. A stage that is not set reaches it as null.
    rows: (paging, { keyWord, toggle, filters: { taskStatus = null, ...days } }) =>
      api.getSpecialDetailPage({ ...paging, ...query, keyWord, ...days, ...policy.inRows(taskStatus, toggle) }),
    counts: ({ taskStatus = null, ...days }) => api.getDisposeTotal({ ...query, ...days, ...policy.inCounts(taskStatus) }),
    look: row => ({ ...recordLook(scope, row), status: policy.statusOf(row), button: sameCode(row.feedback, policy.awaitsFeedback) ? '反馈' : undefined }),
  }
}
