/*
 * Checks the small rules behind the form and the pages of an inspection: which damage types a part
 * starts with and offers, which fault is told first, and how times, lengths and piles are written
 * out.
 */
import { expect, test } from 'vitest'
import { dayReport } from '@/domain/structures/examineFacts'
import { infoReport } from './examineFacts'
import { faultOf, timeCellText, type ExamineForm } from './examineForm'
import { freshPart, offeredDamages, storedPart } from './parts'

test('a part of the template begins with its first damage type; one without any sends none', () => {
  expect(freshPart({ partName: '支座', damageTypes: ['1.完好', '2.老化'] }))
    .toMatchObject({ damageType: '1.完好', damageTypeStr: '1.完好', selectDamageTypes: ['1.完好'] })
  // With no damage type to begin with, damageType and damageTypeStr are left off altogether, not
  // set to empty text.
  expect(freshPart({ partName: '其他', damageTypes: [] })).toEqual({ partName: '其他', damageTypes: [], selectDamageTypes: [] })
})

// '9.锈蚀' is chosen in the stored text but absent from the part's list; it has to survive and is
// offered last.
test('a stored part shows its damage types, and keeps offering one that its list lacks', () => {
  const part = storedPart({ partName: '支座', damageTypes: ['1.完好', '2.老化', '3.脱空'], damageType: '2.老化$3.脱空$9.锈蚀' })
  expect(part).toMatchObject({ damageType: '2.老化$3.脱空$9.锈蚀', damageTypeStr: '2.老化,3.脱空,9.锈蚀' })
  expect(offeredDamages(part)).toEqual(['1.完好', '2.老化', '3.脱空', '9.锈蚀'])
})

// Each case changes a form that is otherwise in order. The second lacks both bridge and unit and
// expects only the message about the bridge.
test.each<[Partial<ExamineForm>, string | undefined]>([
  [{ jcsj: 0, selectBridge: undefined }, '请选择检查时间'], [{ selectBridge: undefined, gydw: '' }, '请选择桥梁'], [{ gydw: ' ' }, '请输入管养单位'], [{}, undefined],
])('the form with %j is told %s', (change, text) => {
  expect(faultOf({ jcsj: 1, jcsc: '', selectBridge: { id: 1 }, gydw: '养护中心', fzr: '', jlr: '', ...change })?.text).toBe(text)
})

test('times and empty figures are written as the pages show them', () => {
  expect(timeCellText(new Date(2026, 2, 9, 8, 5, 41).getTime())).toBe('2026-03-09- 08:05:00')
  // A missing duration shows as '-', but a length of 0 is a real figure and must read '0 m'.
  expect(dayReport({ id: 1, createTime: '', bridgeLength: 0 }).facts).toEqual(expect.arrayContaining([
    { title: '检查时长', value: '- 分钟' }, { title: '桥梁全长', value: '0 m' },
  ]))
  // The decimals of the pile are metres: 12.345 is kilometre 12 plus 345.
  expect(infoReport({ id: 1, bridgePile: 12.345 }).facts).toContainEqual({ title: '中心桩号', value: 'K12+345' })
})
