/*
 * Checks how form rows become the object that is sent: a required row without a value gives a
 * message and undefined, otherwise the fields of the rows are laid over the edited record. Rows go
 * through beginRow first, and a user is signed in because an empty area row takes that user's
 * area.
 */
import { beforeEach, expect, test } from 'vitest'
import { reactive } from 'vue'
import { said } from '@/testing/messages'
import { signIn } from '@/testing/signIn'
import { beginRow, collectAssembleForm } from './collect'
import type { AreaRow, AssembleAddDescriptor } from './types'

type Row = AssembleAddDescriptor
const begun = (...rows: Row[]) => {
  const adds = reactive(rows) as Row[]
  adds.forEach(beginRow)
  return adds
}

beforeEach(() => signIn('county-3'))

test('a missing value is told in the words of its row, and nothing is sent', async () => {
  // `requireTip` goes before the placeholder, and the placeholder before a text made from the
  // label. The number 0 counts as missing too.
  const cases: [row: Row, text: string][] = [
    [{ type: 2, label: '名称' }, '请输入名称'],
    [{ type: 3, label: '说明', value: '' }, '请输入说明'],
    [{ type: 10, label: '类型', value: null }, '请选择类型'],
    [{ type: 1, label: '时间', placeholder: '请选择验收时间' }, '请选择验收时间'],
    [{ type: 2, label: '里程', placeholder: '请输入里程数', requireTip: '里程不能为空' }, '里程不能为空'],
    [{ type: 2, label: '数量', value: 0, show: true }, '请输入数量'],
    [{ type: 14, label: '照片' }, '请选择照片'],
  ]
  for (const [row, text] of cases) {
    // The first row is filled, so the message can only come from the second.
    expect(await collectAssembleForm(begun({ type: 2, key: 'a', value: '1', require: true }, { ...row, require: true }))).toBeUndefined()
    expect(said()).toBe(text)
  }
})

test('each row gives its fields over those of the edited record; hidden ones are sent and not asked for', async () => {
  const item = { id: 7, name: '旧名', code: 'X214' }
  const adds = begun(
    { type: 2, key: 'name', value: '石塘桥', require: true },
    { type: 2, key: 'phone', value: '', require: true, show: false },
    { type: 8, label: '标段' },
    { type: 2, label: '自动生成', value: '12' },
    { type: 4, key: 'areaName' },
    { type: 10, value: '指导服务', keyFun: (row: Row) => ({ kind: ['质量安全监督', '指导服务'].indexOf(row.value as string) + 1 }) },
    { type: 2, key: 'unsent', value: '1', keyFun: () => null },
    { type: 101, key: 'units', value: [['云溪路桥', '', '']], require: true },
    { type: 12, key: 'files', key2: 'planUrl', value: '/a.pdf;/b.pdf', require: true },
    { type: 14, key: 'pics', value: '/a.jpg' },
    { type: 102, key: 'tender' },
    { type: 13, key: 'place', value: '', mapAxis: '118.5,24.8', require: true },
  )
  // '指导服务' stands at index 1, so `kind` is 2. A `keyFun` that gives null sends nothing, nor do
  // rows without a key. The empty `place` passes as required because its `mapAxis` is set.
  expect(await collectAssembleForm(adds, item)).toEqual({
    id: 7, name: '石塘桥', code: 'X214', phone: '', areaName: '云溪县', areaid: (adds[4] as AreaRow).areaid, kind: 2, units: [['云溪路桥', '', '']],
    files: [], planUrl: '/a.pdf;/b.pdf', pics: [], tender: [], place: '',
  })
  expect((adds[4] as AreaRow).areaid).toBeGreaterThan(0)
  // The edited record itself stays as it was; the fields are laid over a copy.
  expect(item.name).toBe('旧名')
  // A row that was never drawn gives what it has.
  expect(await collectAssembleForm([{ type: 12, key: 'files', key2: 'planUrl', value: '/a.pdf' }])).toEqual({ files: [], planUrl: '/a.pdf' })
})
