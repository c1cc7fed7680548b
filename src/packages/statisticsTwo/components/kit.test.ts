/*
 * Tests the parts that the dashboards share: the bar percentages, the caption words, the status
 * wrapper and the navigation bar. The first two are plain functions, checked by tables of input
 * and result. The other two are mounted on a real page and judged by their text, by the events
 * they send and by the calls that reach the shell.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h, nextTick, shallowRef } from 'vue'
import { useApplication } from '@/core/session'
import * as shell from '@/core/shell'
import { mountOnPage } from '@/testing/mountOnPage'
import { shareOfMaximum, shareOfTotal } from './columns'
import DataStatusLayout from './DataStatusLayout.vue'
import type { StatusHandle } from './status'
import WCustomNavbar from './WCustomNavbar.vue'
import * as words from './words'

// With `spy` the real functions still run, but their calls are recorded, so the last status bar
// colour can be read below.
vi.mock('@/core/shell', { spy: true })

// In the first case 3 of at most 7 is 42.86, rounded up to 43, and 3 of the sum 10 is 30. In the
// third, 3.5 and 46.5 both go up, so shares of a sum can add up to 101. A base of 0 gives 0, and
// null or a text that is no number counts as 0.
test.each([
  [[3, 7], [43, 100], [30, 70]],
  [[3, 1, 0], [100, 34, 0], [75, 25, 0]],
  [[7, 100, 93], [7, 100, 93], [4, 50, 47]],
  [[0, 0], [0, 0], [0, 0]],
  [['2', null, '很多', 2], [100, 0, 0, 100], [50, 0, 0, 50]],
])('bars of %j are %j of the largest and %j of the sum', (entries, ofMaximum, ofTotal) => {
  const itself = (entry: number | string | null) => entry
  expect([shareOfMaximum(itself)(entries), shareOfTotal(itself)(entries)]).toEqual([ofMaximum, ofTotal])
})

test('levels and periods without a word of their own get the general one', () => {
  // Level 3 lies past the end of the shorter lists, and the last area has no level at all; both
  // must end at the general word.
  const areas = [{ level: 0 }, { level: 1 }, { level: 2 }, { level: 3 }, {}]
  expect(areas.map(words.getSummaryLabel)).toEqual(['全省汇总', '全市汇总', '全区县汇总', '汇总', '汇总'])
  expect(areas.map(words.getGrandchildLevelWord)).toEqual(['区县级', '街道乡镇级', '', '', ''])
  expect(areas.map(words.isProvinceArea)).toEqual([true, false, false, false, false])
  expect(areas.map(words.isProvinceOrCityLevel)).toEqual([true, true, false, false, false])
  const periods = ['D', 'Q', 'range'].map(typeString => ({ typeString }))
  expect(periods.map(words.getCompareWord)).toEqual(['较昨天', '较上季度', '较上期'])
  expect(periods.map(words.getPreviousPeriodWord)).toEqual(['前一天', '上季度', '当前'])
})

test('the status wrapper loads when it is mounted, and shows what it is told', async () => {
  const onLoadData = vi.fn()
  const status = shallowRef<StatusHandle>()
  const { root, unmount } = mountOnPage(defineComponent(() => () => h(DataStatusLayout, { ref: status, onLoadData })))
  // `[[]]` stands for exactly one call without arguments, made by the mounting itself.
  expect([status.value!.getStatus(), root.textContent, onLoadData.mock.calls]).toEqual(['loading', '加载中...', [[]]])
  const steps: [tell: (status: StatusHandle) => void, shown: string][] = [
    [handle => handle.complete(), '请添加显示内容'],
    [handle => handle.completeByError(500), '发生了点问题 500重新加载'],
    [handle => handle.completeByError(0), '发生了点问题 !重新加载'],
    [handle => handle.completeByEmpty(), '暂无数据重新加载'],
  ]
  // One wrapper goes through all states in turn. The last one leaves the button that is clicked
  // next.
  for (const [tell, shown] of steps) {
    tell(status.value!)
    await nextTick()
    expect(root.textContent).toBe(shown)
  }
  await page.getByRole('button', { name: '重新加载' }).click()
  expect([status.value!.getStatus(), onLoadData.mock.calls.length]).toEqual(['loading', 2])
  unmount()
})

test('the bar colours the status bar where the shell can read the colour, and leaves the title row to the plv host', () => {
  const slots = { bottom: () => '筛选', right: () => '导出' }
  const shown = (props: object, more = {}) => {
    const { root, unmount } = mountOnPage(WCustomNavbar, props, { ...slots, ...more })
    // Read before unmounting, which takes the text off the page.
    const seen = [root.textContent, vi.mocked(shell.setStatusBarColor).mock.lastCall![0]]
    unmount()
    return seen
  }
  useApplication().mode = 'manual'
  expect(shown({ backText: '首页', backgroundColor: '#17A673' })).toEqual(['首页加载中导出筛选', '#17A673'])
  // 'transparent' is no colour the shell can read, so the default goes there instead.
  expect(shown({ backgroundColor: 'transparent' }, { center: () => '中间', left: () => '左边' })).toEqual(['左边中间导出筛选', '#2E5BFE'])
  useApplication().mode = 'plv'
  expect(shown({ title: '基础设施' })).toEqual(['筛选', '#2E5BFE'])
})
