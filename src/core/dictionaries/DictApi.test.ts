/*
 * Follows the stored vehicle department through a good answer, a refused one, a dropped request
 * and an empty list.
 */
import { expect, test } from 'vitest'
import { storage } from '@/platform/storage'
import { answerNext, calls } from '@/testing/client'
import { signIn } from '@/testing/signIn'
import { DictApi } from './DictApi'

test('the vehicle department stays on the device until a good answer replaces it', async () => {
  storage.remove('yh_deptId')
  await signIn('town-3')
  await DictApi.cacheVehicleDeptId()
  expect(storage.get('yh_deptId')).toBe('12')
  // The body carries a usable value on purpose: the code alone decides that 12 stays.
  await answerNext({ path: 'dictionary/getSectionType', body: { code: 500, data: [{ value: '13' }] } })
  await DictApi.cacheVehicleDeptId()
  await answerNext({ path: 'dictionary/getSectionType', drop: true })
  await DictApi.cacheVehicleDeptId()
  expect(storage.get('yh_deptId')).toBe('12')
  // A good answer without entries does replace the old value, with an empty text.
  await answerNext({ path: 'dictionary/getSectionType', body: { code: 200, data: [] } })
  await signIn('county-3')
  await DictApi.cacheVehicleDeptId()
  expect(storage.get('yh_deptId')).toBe('')
  // The area is read at each request, so the second sign-in shows in the last one.
  const areas = (await calls('dictionary/getSectionType')).map(({ body }) => body.areaid)
  expect([areas[0], areas.at(-1)]).toEqual([990123101, 990123])
})
