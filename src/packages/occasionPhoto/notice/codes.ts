/*
 * Turns the number codes of a record into the texts and colours that the pages show. `statusesOf`
 * looks up several fields at once and `priorityOf` a single code; neither fails on a code without
 * an entry.
 */
import type { NoticeRecord } from './records'

export interface Status { text: string; color: string }
export type StateField = 'state' | 'receiveState' | 'publishState'

/**
 * The same number differs by field: 2 is 进行中 as `state`, 已交办 as `receiveState` and 待审核 as
 * `publishState`.
 */
const states: Record<StateField, Record<number, Status | undefined>> = {
  state: {
    1: { text: '待发布', color: '#2e5bfe' },
    2: { text: '进行中', color: '#dca623' },
    3: { text: '已结束', color: '#404040' },
    4: { text: '已完成', color: '#91bd3a' },
  },
  receiveState: {
    1: { text: '待交办', color: '#2e5bfe' },
    2: { text: '已交办', color: '#91bd3a' },
    3: { text: '已转发', color: '#404040' },
    4: { text: '待审核', color: '#dca623' },
    5: { text: '已完成', color: '#91bd3a' },
    6: { text: '已结束', color: '#404040' },
    8: { text: '已呈报', color: '#91bd3a' },
  },
  publishState: {
    1: { text: '待反馈', color: '#3a50bd' },
    2: { text: '待审核', color: '#dca623' },
    3: { text: '已完成', color: '#91bd3a' },
  },
}

/** The statuses that these fields of a record stand for; a code without a text gives none. */
export const statusesOf = (record: NoticeRecord, fields: readonly StateField[]) => fields.flatMap(field => states[field][Number(record[field])] ?? [])

/**
 * 正常 has no `mark`, so a reader must allow for its absence.
 */
export const priorities = [
  { value: 1, name: '正常', tick: '#2E5AFF' },
  { value: 2, name: '重要', tick: '#e1b25e', mark: { text: '要', color: '#dfa438' } },
  { value: 3, name: '紧急', tick: '#da4c63', mark: { text: '急', color: '#e3495a' } },
]
/**
 * `Number` also lets '3' find 紧急; null becomes 0 and undefined NaN, which match nothing and give
 * undefined.
 */
export const priorityOf = (code?: number | null) => priorities.find(({ value }) => value === Number(code))
