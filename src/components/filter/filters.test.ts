/*
 * Drives the filter panel, the search headers, the tag lists and the drop-down menu in a real
 * browser page. Tests follow two traces: the events or callbacks a component sends, and what it
 * writes into the record or array it was handed. `heard` collects the events in one list, so order
 * across different events can be checked, and `told` picks those of one name. Where an area is
 * chosen, `signIn` comes before mounting.
 */
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h, nextTick } from 'vue'
import { pageBus } from '@/platform/bus'
import { says } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import DropMenuView from './DropMenuView.vue'
import FilterTagList from './FilterTagList.vue'
import FilterTagTip from './FilterTagTip.vue'
import KvAreaSearch from './KvAreaSearch.vue'
import KvAreaSearchFilter from './KvAreaSearchFilter.vue'
import KvAreaSearchFilterSlot from './KvAreaSearchFilterSlot.vue'
import KvFilterView from './KvFilterView.vue'
import KvSearchFilter from './KvSearchFilter.vue'
import KvTagBar from './KvTagBar.vue'
import type { FilterViewModel } from './model'
import TopSearchBar from './TopSearchBar.vue'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const search = () => page.getByRole('searchbox')
const panel = () => page.getByRole('dialog', { name: '筛选' })

/** Mounts a component and writes down what it tells, in order. */
function heard(component: any, given: Record<string, any> = {}, slots?: any) {
  const events: [string, ...unknown[]][] = []
  // Only events named here are written down; a test that looks for another one has to add it to
  // this list.
  const names = ['area', 'focus', 'blur', 'search', 'clear', 'change', 'searchChange', 'filterClick', 'filterCallback', 'pickerCallback', 'tagClick']
  const listeners = names.map(name => [`on${name[0].toUpperCase()}${name.slice(1)}`, (...payload: unknown[]) => events.push([name, ...payload])])
  // The page's own records are plain ones here, as many pages hand them over.
  const mounted = mountOnPage({ render: () => h(component, { ...Object.fromEntries(listeners), ...given }, slots) })
  // `told` keeps just the first payload of each event. `events` holds the whole of it, and is the
  // one to use when the order between different events counts.
  return { ...mounted, events, told: (name: string) => events.filter(event => event[0] === name).map(event => event[1]) }
}

/**
 * Made anew for each test, because the components write the choices into it and a shared record
 * would carry them over. The three items stand for a single choice, a multiple choice and a wheel;
 * the wheel has no `selecteds` and keeps its choice in `pickerValue`.
 */
const model = (): FilterViewModel => ({
  items: [
    { title: '巡查情况', values: ['已巡查', '未巡查'], maxColumn: 4, selecteds: [] },
    { title: '等级', values: ['一类', '二类', '三类'], maxColumn: 3, ismulti: true, selecteds: [] },
    { title: '任务', values: ['汛期排查', '台风排查'], picker: true, pickerValue: '' },
  ],
  hiddenDate: false, dateType: 'date', startDate: null, endDate: null,
})

describe('the filter panel', () => {
  test('writes into the page\'s plain record, and "重置" keeps area and wheel', async () => {
    const record = model()
    const { told } = heard(KvFilterView, { modelValue: record })
    await button('已巡查').click()
    await button('未巡查').click()
    for (const name of ['三类', '一类', '二类', '一类']) await button(name).click()
    // The single choice holds the last tap, index 1. The multiple one keeps the order of tapping:
    // [2], [2, 0], [2, 0, 1], and the second tap on 一类 takes 0 out again, which leaves [2, 1].
    expect(record.items.map(item => item.selecteds)).toEqual([[1], [2, 1], undefined])
    await expect.element(button('未巡查')).toHaveAttribute('aria-pressed', 'true')
    await button('请选择').click()
    await page.getByRole('button', { name: '台风排查' }).click()
    // Panel and wheel both have a 确定. The last one belongs to the wheel and leads to
    // `pickerCallback`; the first one, used below, is the panel's and leads to `filterCallback`.
    await button('确定').last().click()
    await vi.waitFor(() => expect(told('pickerCallback')).toHaveLength(1))
    await button('重置').click()
    // The wheel's item falls through to `pickerValue`, which shows that it outlives the reset. Up
    // to here neither the wheel nor 重置 has sent a `filterCallback`.
    expect(record.items.map(item => item.selecteds ?? item.pickerValue)).toEqual([[], [], '台风排查'])
    expect(told('filterCallback')).toEqual([])
    await button('确定').first().click()
    expect(told('filterCallback')).toHaveLength(1)
  })

  test('refuses a start after the end and keeps the old one', async () => {
    const record = { ...model(), startDate: '2025-01-10', endDate: '2025-01-12' }
    heard(KvFilterView, { modelValue: record })
    await button('2025-01-10').click()
    // The 13th lies after the end on the 12th, so confirming it must give the message and leave
    // the record alone.
    await button('13日').click()
    await button('确定').last().click()
    await says('开始时间不能大于结束时间')
    expect(record.startDate).toBe('2025-01-10')
  })

  test('opened again, shows the area that still counts', async () => {
    await signIn('county-1')
    // Both mounts get this same object inside different records. The first writes the chosen town
    // into its `areaInfox`, and that is all the second has to know it by.
    const area: FilterViewModel['area'] = { areaName: '云溪县', areaid: 990123, miniLevel: 3 }
    const first = heard(KvFilterView, { modelValue: { items: [], area } })
    await button('云溪县').click()
    await page.getByRole('dialog').getByRole('button', { name: '云溪县' }).click()
    await button('石塘镇').click()
    expect(area.areaInfox).toMatchObject({ areaid: 990123102, name: '石塘镇' })
    // With the first panel still there, the button found below could be the old one.
    first.unmount()
    heard(KvFilterView, { modelValue: { items: [], area } })
    await expect.element(button('石塘镇')).toBeVisible()
  })

  test('has no date row unless it is asked for', async () => {
    // `hiddenDate` is left out here, whereas `model()` sets it to false and gets its dates drawn.
    // Waiting for 年份 first makes sure that the panel is there before the date row is found
    // missing.
    heard(KvFilterView, { modelValue: { items: [], showYear: 1 } })
    await expect.element(page.getByText('年份')).toBeVisible()
    expect(page.getByText('时间区间').elements()).toHaveLength(0)
  })
})

describe('search headers', () => {
  test('tell each change at once and the settled word after 300 ms', async () => {
    await signIn('county-1')
    const { told } = heard(KvAreaSearch)
    await search().click()
    // The value grows while the argument is worked out, so the element already holds the new text
    // when the event reaches it. The three events follow each other without a pause, which leaves
    // no time for the word to settle in between.
    for (const key of 'x21') search().element().dispatchEvent(Object.assign(new InputEvent('input', { bubbles: true }), (search().element() as HTMLInputElement).value += key))
    expect(told('change')).toEqual(['x', 'x2', 'x21'])
    expect(told('searchChange')).toEqual([])
    // The exact list matters: x and x2 must not turn up as settled words of their own.
    await vi.waitFor(() => expect(told('searchChange')).toEqual(['x21']))
  })

  test('drop the filter right under themselves; only leaving it tells the model', async () => {
    await signIn('county-1')
    const record = model()
    const { told, root, events } = heard(KvAreaSearchFilter, { modelValue: record })
    await button('筛选').click()
    const bar = root.querySelector('header')!.getBoundingClientRect()
    expect(panel().element().getBoundingClientRect().top).toBeCloseTo(bar.bottom, 0)
    await button('筛选').click()
    // A second tap on 筛选 closes the panel as well, but tells only `filterClick`, with false.
    expect([told('filterClick'), told('filterCallback')]).toEqual([[true, false], []])

    await button('筛选').click()
    // From here the panel is left in three ways, each after a new opening: beside it, by 确定 and by
    // entering the search box. Without a position the click would aim at the middle of the button.
    await panel().getByRole('button', { name: '关闭筛选' }).click({ position: { x: 180, y: 600 } })
    await button('筛选').click()
    await button('确定').click()
    await button('筛选').click()
    await search().click()
    expect(panel().elements()).toHaveLength(0)
    // Compared by identity: the page must get its own record back, not a copy that merely looks
    // the same.
    expect(told('filterCallback').map(told => told === record)).toEqual([true, true, true])
    expect(events.at(-2)).toEqual(['focus', ''])
  })

  test('the area can be chosen half a second later and is told at each step', async () => {
    await signIn('county-1')
    const { told } = heard(KvAreaSearchFilterSlot, { showCancel: true, keyWord: 'X214' }, { default: () => '自有内容' })
    const opened = async () => {
      // The element's own `click()` acts at once, so the first try surely falls within the half
      // second. The poll below calls `opened` again and again, and thus taps anew until the
      // chooser appears.
      (button('云溪县').first().element() as HTMLElement).click()
      await nextTick()
      return page.getByText('请选择区域').elements().length
    }
    expect(await opened()).toBe(0)
    await expect.poll(opened).toBe(1)
    await expect.element(button('云溪县')).toHaveLength(2)
    await page.getByRole('dialog').getByRole('button', { name: '云溪县' }).click()
    await button('石塘镇').click()
    await button('确定').click()
    // Each step down tells its area, and 确定 tells the last one once more.
    expect(told('area').map((area: any) => area.name)).toEqual(['云溪县', '石塘镇', '石塘镇'])
    await expect.element(search()).toHaveValue('X214')
    await button('取消').first().click()
    await expect.element(search()).toHaveValue('')
    // 取消 has emptied the box, yet no `change` was told for it.
    expect([told('filterCallback').length, told('change').length]).toEqual([1, 0])
  })

  test('the plain one tells a closed filter with every focus', async () => {
    const { events } = heard(KvSearchFilter, { modelValue: model() })
    await search().click()
    // The filter was never opened here, and still `filterCallback` follows the focus.
    expect(events.map(([name]) => name)).toEqual(['focus', 'filterCallback'])
  })
})

describe('tags', () => {
  test('a tag bar changes the page\'s list and tells the tags in their order', async () => {
    const chosen = [2]
    const { told } = heard(KvTagBar, { items: [{ name: '县道' }, { name: '乡道' }, { name: '村道', id: 3 }], seleced: chosen })
    await button('县道').click()
    await button('村道').click()
    await expect.element(button('村道')).toHaveAttribute('aria-pressed', 'false')
    // The very array that was handed over is changed: [2], then [2, 0], then [0].
    expect(chosen).toEqual([0])
    // The tags come in the order of choosing, so 村道, chosen from the start, precedes 县道. The first
    // report still has both after the second tap, so it is a list of its own.
    expect(told('tagClick')).toEqual([[{ name: '村道', id: 3 }, { name: '县道' }], [{ name: '县道' }]])
  })

  test('option groups are chosen by their kind, and the tip shows what it was given last', async () => {
    const groups = [{ title: '状态', list: ['通过', '驳回'], index: -1, count: 4 }, { title: '类型', list: ['桥', '隧道', '涵洞'], index: [] as number[], count: 0 }]
    const changed = vi.fn()
    const list = mountOnPage(FilterTagList, { optionList: groups, changeCallback: changed })
    for (const name of ['通过', '驳回', '驳回', '涵洞', '桥']) await button(name).click()
    // A number as `index` means one choice and an array several. 驳回 tapped twice goes from 1 back
    // to -1; 涵洞 and 桥 give [2, 0].
    expect(groups.map(group => group.index)).toEqual([-1, [2, 0]])
    expect(changed).toHaveBeenCalledTimes(5)
    expect((button('通过').element() as HTMLElement).style.width).toBe('calc(22% - 3px)')
    list.unmount()

    mountOnPage(FilterTagTip, { optionList: groups, appendObjList: { record: '1月2日至1月3日', none: '' } })
    groups[0].index = 0
    // 通过 was chosen only after the tip had been mounted and is not among its tags. The tags of a
    // group keep the order of choosing, the appended texts follow, and the empty one gives no tag.
    expect(page.getByRole('listitem').elements().map(tag => tag.textContent)).toEqual(['涵洞', '桥', '1月2日至1月3日'])
  })
})

describe('the header in one row', () => {
  test('tells every key, and its filter with "重置" and "确定" only', async () => {
    await signIn('county-1')
    const groups = [{ title: '状态', list: ['通过', '驳回'], index: 1, count: 4 }, { title: '类型', list: ['桥', '隧道'], index: [] as number[], count: 4 }]
    const word = vi.fn()
    const filter = vi.fn()
    mountOnPage(TopSearchBar, { optionList: groups, filterText: '筛选', handleSearchChange: word, handleFilterChange: filter, areaName: '云溪县', areaid: 990123 } as any)
    await search().fill('a')
    await search().fill('ab')
    expect(word.mock.calls).toEqual([['a'], ['ab']])
    await button('筛选').click()
    await button('隧道').click()
    await search().click()
    expect(panel().elements()).toHaveLength(0)
    // Entering the search box closes the panel silently. The tap on 隧道 is not lost, though: 确定
    // after the next opening hands it over as [1].
    expect(filter).not.toHaveBeenCalled()
    await button('筛选').click()
    await button('确定').click()
    expect(filter).toHaveBeenLastCalledWith(groups)
    expect(groups.map(group => group.index)).toEqual([1, [1]])
    await button('筛选').click()
    await button('重置').click()
    // Each group is emptied after its kind: -1 for the single choice, an empty array for the
    // multiple one. 重置 closes the panel too.
    expect(groups.map(group => group.index)).toEqual([-1, []])
    expect(panel().elements()).toHaveLength(0)
  })

  test('a menu without content says so and closes on the framework\'s event', async () => {
    const toggled = vi.fn()
    // Others may listen to the same event, so the count after unmounting is compared with the one
    // before mounting, not with zero.
    const listeners = () => pageBus.all.get('CloseMenuEvent')?.length ?? 0
    const before = listeners()
    const { unmount } = mountOnPage(DropMenuView, { title: '选择单位', statusToggle: toggled })
    await button('选择单位').click()
    await expect.element(page.getByText('暂无内容')).toBeVisible()
    pageBus.emit('CloseMenuEvent')
    await vi.waitFor(() => expect(panel().elements()).toHaveLength(0))
    // Told once for the opening and once for the closing, though the latter came from the bus and
    // not from a tap.
    expect(toggled.mock.calls).toEqual([[true], [false]])
    unmount()
    expect(listeners()).toBe(before)
  })
})
