/*
 * Checks the rules of the offline queue and of the type choice without opening a page. The queue
 * is tried on a played shell whose stored text is spoilt beforehand; the type functions get small
 * hand-made trees.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { playShell } from '@/testing/shell'
import { queueReport, type OfflineEventRecord } from './offlineQueue'
import { sameType, typeGroups } from './typeChoice'

// The three cases are no text, JSON that breaks off, and valid JSON that is an object instead of a
// list.
test.each(['', '[{"request":', '{"a":1}'])('a stored text that is no list counts as an empty queue: %s', (text) => {
  // A new store for each case, so no queue read in the case before is still in memory.
  setActivePinia(createPinia())
  const { store } = playShell()
  store.event_offline_datas = text
  const record = { request: { createTimeStr: '2025-03-01 08:30:00' } } as OfflineEventRecord
  expect(queueReport(record)).toBe(true)
  expect(JSON.parse(store.event_offline_datas)).toEqual([record])
})

test('types are grouped by the branches of their root, a plain list as one; code and name make a choice', () => {
  const hole = { id: 1, code: '1', typeCode: 'a', name: '坑槽', child: null }
  const root = { id: 0, code: '0', name: '根', child: [{ id: 2, code: '2', name: '路面', child: [hole] }, { id: 3, code: '3', name: '其他' }] }
  expect(typeGroups([root])).toEqual([{ name: '路面', items: [hole] }, { name: '其他', items: [] }])
  expect(typeGroups([hole])).toEqual([{ name: '事件类型', items: [hole] }])
  // Another `id` still means the same type; another `typeCode` or name doesn't.
  expect([{ id: 9 }, { typeCode: 'b' }, { name: '裂缝' }].map(change => sameType(hole, { ...hole, ...change }))).toEqual([true, false, false])
})
