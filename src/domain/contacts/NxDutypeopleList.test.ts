/*
 * Mounts the list of people on duty by itself and changes its props, without the page around it.
 * One test follows area, word and duty group into the roster calls, the other lets the groups and
 * the roster fail in different ways and recover.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, calls } from '@/testing/client'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import NxDutypeopleList from './NxDutypeopleList.vue'

const roster = 'road-way/intell/getIntellRoster'
const groups = 'road-way/intell/getIntellDictAll'
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: typeof name === 'string' })
const asked = async () => (await calls(roster)).map(({ body }) => [body.paramAreaid, body.keyWord, body.intellDictIds])

test('people of the area, of one duty group, of a word; another area begins with everybody', async () => {
  await signIn('county-1')
  const opened = vi.fn()
  const reached = vi.fn()
  // The returned props can be changed later, which stands for a parent that passes a new word or
  // area; the id may be a number or a string.
  const { props } = mountOnPage(NxDutypeopleList, { areaId: 990123 as number | string, keyWord: '', onPersonnelClick: opened, onContactClick: reached })
  // Who has no area has no telephone.
  await expect.element(button(/^林澜望/)).toBeVisible()
  expect(button('联系林澜望').elements()).toHaveLength(0)
  await button('联系丁静雨').click()
  // The contact button lies with the person's entry, but its click must not open the person as
  // well.
  expect([reached.mock.calls[0][0].id, opened.mock.calls.length]).toEqual([100, 0])
  await button(/^丁静雨/).click()
  expect(opened.mock.calls[0][0].id).toBe(100)

  await button('乡村道专管员').click()
  await expect.element(button(/^卢舟望/)).toBeVisible()
  expect(button(/^丁静雨/).elements()).toHaveLength(0)
  props.keyWord = '丁'
  await expect.element(button(/^丁青越/)).toBeVisible()
  props.areaId = '990123101'
  // A new word keeps group 5, while a new area drops it and keeps the word, so the last call has
  // "丁" and no group.
  await vi.waitFor(async () => expect(await asked()).toEqual([
    [990123, '', undefined], [990123, '', '5'], [990123, '丁', '5'], ['990123101', '丁', undefined],
  ]))
  await expect.element(button('全部')).toHaveAttribute('aria-current', 'true')
})

test('what fails leaves everybody\'s group and no people, and can be asked for again', async () => {
  await signIn('county-1')
  // The groups fail by a broken connection here and by code 500 below; both must leave "全部"
  // usable.
  await answerNext({ path: groups, drop: true, body: null })
  mountOnPage(NxDutypeopleList, { areaId: 990123 })
  await expect.element(button(/^丁静雨/)).toBeVisible()
  expect(button('县路长').elements()).toHaveLength(0)
  await answerNext({ path: groups, body: { code: 500 } })
  await answerNext({ path: roster, body: { code: 500 } })
  await button('全部').click()
  await expect.element(page.getByText('加载失败')).toBeVisible()
  // The people shown before must not remain beside the failure.
  expect(button(/^丁静雨/).elements()).toHaveLength(0)
  await button('重试').click()
  await expect.element(button(/^丁静雨/)).toBeVisible()
  // The groups were missing since the start, so the retry must bring them back along with the
  // people.
  await expect.element(button('县路长')).toBeVisible()
})
