/*
 * Checks the rules of a visit without opening the form: which faults each edition reports, how far
 * from the structure the user may stand, and what is stamped on a photo.
 */
import { expect, test } from 'vitest'
import { signIn } from '@/testing/signIn'
import { formEditions } from './editions'
import { faultsOf, isTooFar, stampOf, type Visit } from './visit'

const visit: Visit = { address: '桥头', longitude: 118, latitude: 24, category: '桥梁', structure: { name: '北桥', mapAxis: '118,24' }, remark: '好' }

// Each row changes a faultless visit. An empty address is a fault for the tunnel but not for the
// bridge, a code without a name is no structure, and a remark of blanks counts as empty.
test.each<[keyof typeof formEditions, Partial<Visit>, string[]]>([
  ['signIn', {}, []],
  ['signIn', { latitude: 0, category: '', structure: {}, remark: ' ' }, ['请选择当前位置', '请选择类别', '请选择名称', '请输入现场描述']],
  ['tunnel', { address: '', structure: { code: 'U1' } }, ['请选择当前位置', '请选择隧道']],
  ['bridge', { address: '', structure: {}, remark: '  \n' }, ['请选择桥梁', '请输入现场描述']],
])('the form of %s with %j says %j', (edition, change, faults) => {
  expect(Object.values(faultsOf({ ...visit, ...change }, formEditions[edition])).filter(Boolean)).toEqual(faults)
})

test('the limit lies at five kilometres, and a structure without a position has none', () => {
  // Kilometres along a meridian turned into degrees with an earth radius of 6371 km: 5 km are
  // about 0.04497 degrees.
  const northBy = (km: number) => ({ ...visit, latitude: 24 + km / 6371 * 180 / Math.PI })
  const { reach } = formEditions.signIn
  expect([4.999999, 5.001].map(km => isTooFar(northBy(km), reach))).toEqual([false, true])
  expect(isTooFar({ ...northBy(50), structure: { mapAxis: null } }, reach)).toBe(false)
})

// The decimals of the kilometre become metres, so 12.345 gives K12+345; zero counts as no pile,
// just like null.
test.each([[12.345, 'K12+345'], [12, 'K12'], [0.5, 'K0+500'], [0, '-'], [null, '-']])('the centre pile %j is stamped as %s', async (centerPile, text) => {
  await signIn('county-3')
  expect(stampOf({ ...visit, structure: { centerPile } }).slice(1, 3)).toEqual([`拍摄桩号: ${text}`, '经 纬 度 : 118,24'])
})
