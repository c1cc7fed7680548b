/*
 * Mounts the checklist in a real browser page and drives it by accessible names, as a user would.
 * Each test builds a reactive descriptor, hands it to `show`, clicks, and reads the outcome back
 * through `paramsFun`, which the component puts on that same descriptor. The descriptor is the
 * shared state: ticks, rows and results are all observed on it, and it can be changed or shown
 * again after mounting.
 */
import { expect, test } from 'vitest'
import { page as screen } from 'vitest/browser'
import { nextTick, reactive } from 'vue'
import { dialogs } from '@/platform/messages/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import { groupRows } from './checklist'
import NxInspectContent from './NxInspectContent.vue'
import type { InspectField, InspectRow } from './types'

/**
 * New objects on each call, because collecting the ticked rows writes into them. Kinds '1' and 1
 * fall together as key "1"; row 5 has no kind and gets key "0", for which no tab exists. Row 4 has
 * neither title and lands under 未分类.
 */
const rows = (): InspectRow[] => [
  { id: 1, pidName: '坡面', inspectContent: '坡面裂缝', inspectResult: '有无新裂缝', resultData: '是', kind: '1' },
  { id: 2, typeName: '排水', wordKey: '水沟堵塞', resultData: null, kind: 1 },
  { id: 3, pidName: '坡面', inspectContent: '落石', kind: 1 },
  { id: 4, kind: 2 },
  { id: 5, inspectContent: '无类别' },
]
/**
 * Kind 3 comes first but has no rows, so the opening tab is the first one with something in it.
 */
const typeData = [{ value: 3, name: '隧道' }, { value: '1', name: '边坡' }, { value: 2, name: '桥梁' }]
const show = (field: InspectField, isReadOnly = false) => mountOnPage(NxInspectContent, { modelValue: field, isReadOnly })
const box = (name: string) => screen.getByRole('checkbox', { name, exact: true })
/**
 * Reading the ids is not neutral: `paramsFun` also sets `resultData` on the rows that it returns.
 */
const ids = (field: InspectField) => field.paramsFun!().map(row => row.id)

test('the checklist ticks items, groups and kinds, and writes the default results into the rows themselves', async () => {
  const inspectData = rows()
  const field = reactive<InspectField>({ typeData, matchKey: 'kind', inspectData })
  const { unmount } = show(field)
  await expect.element(screen.getByRole('tab', { name: '边坡' })).toHaveAttribute('aria-selected', 'true')
  await expect.element(box('全部隧道')).toHaveAttribute('aria-checked', 'false')
  // Sorted, because the collected order follows kinds and groups: keys 0, 1, 2 give 5, 1, 3, 2, 4.
  // Row 5 counts although no tab shows it.
  expect(ids(field).sort()).toEqual([1, 2, 3, 4, 5])

  await box('坡面裂缝').click()
  await box('落石').click()
  await expect.element(box('全部坡面')).toHaveAttribute('aria-checked', 'false')
  await box('水沟堵塞').click()
  await expect.element(box('全部边坡')).toHaveAttribute('aria-checked', 'false')
  // One ticked item is enough to tick its group, and one such group ticks the kind.
  await box('落石').click()
  await expect.element(box('全部边坡')).toHaveAttribute('aria-checked', 'true')
  // Marks all rows so that the next collection shows which ones it writes: unticked 1 and 2 keep
  // the mark.
  inspectData.forEach(row => row.resultData = '旧')
  expect(ids(field).sort()).toEqual([3, 4, 5])
  expect(inspectData.map(row => row.resultData)).toEqual(['旧', '旧', '否', '否', '否'])

  await box('全部桥梁').click()
  await expect.element(screen.getByText('未分类')).toBeVisible()
  expect(ids(field).sort()).toEqual([3, 5])

  // Drawn anew from the same descriptor, everything stands as it was left.
  unmount()
  show(field)
  expect(ids(field).sort()).toEqual([3, 5])
  await expect.element(box('全部桥梁')).toHaveAttribute('aria-checked', 'false')
  await expect.element(box('坡面裂缝')).toHaveAttribute('aria-checked', 'false')

  // One row against the five that the state was built from: it no longer fits, and a new one
  // starts fully ticked.
  field.inspectData = [{ id: 9, kind: 2, inspectContent: '新' }]
  await nextTick()
  expect(ids(field)).toEqual([9])
})

test('a kind that the given state lacks is built when it is shown, and counts from then on', async () => {
  const inspectData = rows()
  // State brought by the page has no recorded source rows, so it is accepted as it is, here with
  // kind 2 alone.
  const field = reactive<InspectField>({ typeData, matchKey: 'kind', inspectData, idata: { 2: groupRows([inspectData[3]]) } })
  show(field)
  await expect.element(box('全部边坡')).toHaveAttribute('aria-checked', 'false')
  expect(ids(field)).toEqual([4])
  await screen.getByText('边坡', { exact: true }).click()
  await expect.element(box('落石')).toHaveAttribute('aria-checked', 'true')
  await expect.element(box('全部边坡')).toHaveAttribute('aria-checked', 'true')
  // Row 5 stays out: its kind has no tab to open, so no groups were built for it.
  expect(ids(field).sort()).toEqual([1, 2, 3, 4])
})

test('a list that comes later fills the checklist; read-only it has no ticks, and an item tells its description', async () => {
  const field = reactive<InspectField>({ typeData: [], inspectData: [] })
  const { root } = show(field, true)
  await expect.element(screen.getByText('暂无数据')).toBeVisible()
  // Grows the same array in place. This is noticed because the state remembers its own list of
  // source rows, still empty, not the array itself.
  field.inspectData!.push(...rows().slice(0, 2))
  await expect.element(screen.getByText('水沟堵塞')).toBeVisible()
  expect(root.querySelector('[role=checkbox]')).toBeNull()
  // The second row has neither `inspectResult` nor `remark`, so the dialog falls back to a fixed
  // text.
  for (const [at, text] of ['有无新裂缝', '暂无描述'].entries()) {
    await screen.getByRole('button', { name: '描述' }).nth(at).click()
    expect(dialogs.value[0].question).toMatchObject({ text, showCancel: false })
    dialogs.value[0].settle('confirm', '')
  }
})
