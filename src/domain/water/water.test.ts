/*
 * Checks the texts of river levels, the rows of a river's card, and the buttons of a card on a
 * page. The first two call the functions directly; the last renders two cards in a client and
 * listens to what the shell is told.
 */
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { openClient } from '@/testing/client'
import { button, reads, says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import MapTotalView from './MapTotalView.vue'
import MarkerDetailView from './MarkerDetailView.vue'
import { markerRows } from './markerRows'
import { getRiverLevelText } from './riverLevel'

test.each([[0, '省级'], [2, '县级'], [5, '未知'], [undefined, '未知']])('the river level %s reads %s', (level, text) => {
  expect(getRiverLevelText(level)).toBe(text)
})

test('a river has no level 0, and for the province no towns of its own county', () => {
  // Card type 2 is the river.
  const rows = (level: number, userLevel: number) => Object.fromEntries(markerRows({ level, townNames: '石塘镇' }, 2, userLevel))
  expect(rows(3, 2)).toMatchObject({ 河流级别: '乡级', 流经本县乡镇: '石塘镇' })
  // 0 has a name in `getRiverLevelText`, but the card takes it for no level.
  expect(rows(0, 0).河流级别).toBeNull()
  expect(rows(0, 0)).not.toHaveProperty('流经本县乡镇')
})

test('a card navigates to the first point of its object, if it has one, and leads to its detail', async () => {
  // Half a pair is dropped, so the second canal has no place at all.
  const [canal, lost] = [{ mapAxis: '118.5,24.8;118.6,24.9' }, { name: '东渠', mapAxis: '118.5,' }]
  const onClickDetail = vi.fn()
  const render = () => [
    h(MapTotalView, { label: '干渠总数', value: 0, unit: '条' }),
    ...[canal, lost].map(item => h(MarkerDetailView, { item, type: 3 as const, onClickDetail })),
  ]
  await openClient('county-1', '/water', [{ path: '/water', title: '', load: async () => ({ default: { render } }) }])
  const { told } = playShell()
  await reads('干渠总数0条')
  await button('导航').last().click()
  await says('缺少位置信息')
  await button('导航').first().click()
  // The first of its two points, under a general title, as this canal has no name. One message in
  // all: the card without a place sent none.
  expect(told('TO_NAVIGATION')).toEqual([{ lng: 118.5, lat: 24.8, title: '目的地' }])
  await button('详情').last().click()
  expect(onClickDetail).toHaveBeenCalledWith(lost)
})
