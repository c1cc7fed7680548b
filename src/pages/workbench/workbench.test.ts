/*
 * Runs the newer workbench with its editor, and the older home and workbench pages, in a browser.
 * The tests read the names on the tiles in the order of their places and compare them before and
 * after dragging, adding, removing and leaving. What the user has chosen is kept in
 * `localStorage`, so opening the client again shows whether it was really saved. Held, failing and
 * empty answers for the menu tree check that a kept grid is not lost.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { nextTick } from 'vue'
import { useApplication } from '@/core/session'
import { goBack, openPage, openPages } from '@/platform/pages'
import { answerNext, holdNext, openClient } from '@/testing/client'
import { says } from '@/testing/screen'

/**
 * The topmost page that is not covered; the pages below it would otherwise add their tiles to the
 * lists.
 */
const shown = () => [...document.querySelectorAll('.page:not(.covered)')].at(-1)!
const tilesOf = (selector: string) => [...shown().querySelectorAll(`${selector} .menu-tile .name`)].map(name => name.textContent)
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last()
const route = () => openPages().at(-1)!.route.split('/').pop()
/**
 * Null when no tab bar is on the screen, which the older editor's tests rely on.
 */
const tabs = () => document.querySelector('nav[aria-label="主导航"]')
const treeCall = 'admin/menu/getUserMenuTree'

// Kept grids and chosen groups would otherwise reach from one test into the next.
beforeEach(() => localStorage.clear())

describe('the newer workbench', () => {
  const grid = () => tilesOf('.grid-area')
  /** In the order of their places: a swap moves no element. */
  const cell = (name: string) => [...shown().querySelectorAll('.cell')].find(found => found.textContent === name)!

  test('remembers the chosen group', async () => {
    await openClient('county-1', '/pages/workbench/WorkbenchApp')
    await button('公文学习').click()
    await expect.element(button('考试中心')).toBeVisible()
    // A second start without another click must open the same group.
    await openClient('county-1', '/pages/workbench/WorkbenchApp')
    await expect.element(button('考试中心')).toBeVisible()
    // A refused tree leads to an empty page with a message, even though a chosen group is
    // remembered.
    await answerNext({ path: treeCall, body: { code: 500 } })
    await openClient('county-1', '/pages/workbench/WorkbenchApp')
    await expect.element(page.getByText('暂无可用菜单')).toBeVisible()
  })

  test('its editor drags, adds, removes and asks before it loses anything', async () => {
    await openClient('county-1', '/pages/workbench/WorkbenchApp')
    await button('编辑').click()
    await expect.element(page.getByText('我的首页（9）')).toBeVisible()
    // Nothing has been changed yet, so cancelling leaves at once and without a question.
    await button('取消').click()
    await vi.waitFor(() => expect(route()).toBe('WorkbenchApp'))

    await button('编辑').click()
    await expect.element(page.getByText('我的首页（9）')).toBeVisible()
    await userEvent.dragAndDrop(cell('桥梁巡查'), cell('日常巡查'))
    // The two entries change places, from first and third to third and first; what lies between
    // them doesn't move.
    expect(grid().slice(0, 3)).toEqual(['桥梁巡查', '事件上报', '日常巡查'])
    await button('添加日常巡查').click()
    // The entry is already in the grid, so it is refused and the grid stays as it is.
    await says('该功能已存在，请勿重复添加')
    await button('移除事件上报').click()
    await button('添加夜间巡查').click()
    // A new entry goes to the end.
    expect(grid().at(-1)).toBe('夜间巡查')

    // The browser's own back key must raise the same question as a button would, since there are
    // unsaved changes.
    history.back()
    await expect.element(page.getByText('有已修改内容，是否保存？')).toBeVisible()
    await button('保存').click()
    await vi.waitFor(() => expect(route()).toBe('WorkbenchApp'))
    await button(/^我的首页/).click()
    // Nine again: one entry was removed and one added, and the swap from before is kept as well.
    await vi.waitFor(() => expect(tilesOf('.bg-quiet')).toEqual(['桥梁巡查', '日常巡查', '隧道档案', '边坡监测', '漫水点巡查', '在建项目', '设备管理', '公文签收', '夜间巡查']))
  })

  test('a finger that goes up at once scrolls, and drags an entry after a rest or sideways', async () => {
    await openClient('county-1', '/pages/workbench/WorkbenchEditApp')
    await expect.element(page.getByText('我的首页（9）')).toBeVisible()
    const before = grid()
    // Builds touch events by hand around a fixed starting point, so that a swipe is given as a
    // mere distance.
    const send = (target: EventTarget, type: string, [x, y]: number[]) =>
      target.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: 'touch', buttons: 1, clientX: 100 + x, clientY: 300 + y }))
    async function swipe(name: string, by: number[], rest = 0) {
      send(cell(name), 'pointerdown', [0, 0])
      if (rest) await new Promise(done => setTimeout(done, rest))
      // Move and release go to the window and not to the cell, as the finger may have left the
      // cell by then.
      for (const type of ['pointermove', 'pointerup']) send(window, type, by)
      await nextTick()
    }
    // Straight up and without a rest this is a scroll, so the order must not change.
    await swipe(before[4], [0, -80])
    expect(grid()).toEqual(before)
    await swipe(before[4], [0, -80], 400)
    // The fifth entry lies at the start of the second row. After a rest of 400 ms, 80 px upwards
    // bring it onto the first cell, and the two change places.
    expect(grid()).toEqual([before[4], ...before.slice(1, 4), before[0], ...before.slice(5)])
    // Now in the first cell, the entry moves one column to the right. Sideways needs no rest, and
    // it changes places with its neighbour.
    await swipe(before[4], [80, 0])
    expect(grid().slice(0, 2)).toEqual([before[1], before[4]])
  })

  test('its editor saves nothing before the grid is there', async () => {
    await openClient('county-1', '/pages/login/Splash')
    const own = JSON.stringify([{ id: 1, menuName: '甲' }])
    localStorage.setItem('home_menu', own)
    // Holds the tree back, so the editor is open but has no grid to save yet.
    const tree = holdNext(treeCall)
    await openPage('/pages/workbench/WorkbenchEditApp')
    ;(button('保存').element() as HTMLElement).click()
    // An early save would write an empty or incomplete grid over the user's own.
    expect(localStorage.getItem('home_menu')).toBe(own)
    await tree.release()
    await expect.element(button('保存')).toBeEnabled()
  })

  test('its editor says so when the device keeps no grid, and stays', async () => {
    await openClient('county-1', '/pages/workbench/WorkbenchApp')
    await button('编辑').click()
    await button('移除事件上报').click()
    // Stands for a device without free space: each attempt to write throws.
    const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => { throw new Error('full') })
    // Puts the storage back even if the test fails before the restore further down.
    onTestFinished(() => full.mockRestore())
    await button('取消').click()
    // The page and the dialog both have a button 保存, so it is looked up inside the dialog.
    await page.getByRole('alertdialog').getByRole('button', { name: '保存' }).click()
    await says('保存失败，请检查手机存储空间')
    full.mockRestore()
    await button('保存').click()
    await says('保存成功')
    // The changes survived the failed attempt, and the editor is still open after the second,
    // successful one.
    expect(route()).toBe('WorkbenchEditApp')
  })

  // Three ways of getting no usable menu: a refusal, a tree without the app's part, and no answer
  // at all. In none of them may the kept grid be dropped.
  test.each([['an error answer', { body: { code: 500 } }], ['an empty tree', { body: { code: 200, data: [{ menuName: '系统基础菜单(web)' }] } }], ['no answer', { drop: true }]])('its editor keeps the user\'s grid after %s', async (_, answer) => {
    await openClient('county-1', '/pages/login/Splash')
    localStorage.setItem('home_menu', JSON.stringify([{ id: 1, menuName: '甲' }, { id: 2, menuName: '乙' }]))
    await answerNext({ path: treeCall, ...answer })
    await openPage('/pages/workbench/WorkbenchEditApp')
    await vi.waitFor(() => expect(grid()).toEqual(['甲', '乙']))
    // Showing the kept grid doesn't count as a change, so the editor leaves without asking.
    await button('取消').click()
    await vi.waitFor(() => expect(route()).toBe('Splash'))
  })
})

describe('the older pages', () => {
  test('open groups two levels deep and back', async () => {
    await openClient('county-3', '/pages/home/Home')
    await vi.waitFor(() => expect(tabs()).not.toBeNull())
    await button('桥隧涵').click()
    await button('隧道').click()
    await vi.waitFor(() => expect(tilesOf('main')).toContain('隧道档案'))
    // One list for each open level: the group 桥隧涵 and, inside it, 隧道.
    expect(useApplication().homeSubGridList).toHaveLength(2)
    await goBack()
    expect(tilesOf('main')).toEqual(['桥梁', '隧道', '涵洞'])
    history.forward()
    // Going forward must bring the inner group back, although its level was given up on the way
    // back.
    await vi.waitFor(() => expect(tilesOf('main')).toContain('隧道档案'))
    await goBack(2)
    // Leaving both levels at once must clear both lists, or the next group would start too deep.
    expect(useApplication().homeSubGridList).toEqual([])
  })

  test('the user\'s own grid is chosen without the tab bar, and kept', async () => {
    const chosen = () => tilesOf('.card')
    await openClient('county-3', '/pages/workbench/Workbench')
    // Empties the list in memory, so that the page opened next has to fill it again.
    useApplication().homeMenuList = []
    await openClient('county-3', '/pages/workbench/Workbench')
    await vi.waitFor(() => expect(chosen()).toHaveLength(14))
    await button('编辑').click()
    expect(tabs()).toBeNull()
    await button('添加道路巡检').click()
    // The grid already holds 14 entries, so there is no room until one is removed.
    await says('最多 14 个')
    await button('移除公路事件').click()
    await button('取消').click()
    // Cancelling brings the removed entry back, and the tab bar with it.
    expect(chosen()).toHaveLength(14)
    expect(tabs()).not.toBeNull()

    await button('编辑').click()
    await button('移除公路事件').click()
    await button('添加道路巡检').click()
    await button('完成').click()
    // With the list in memory gone, the changed grid can only come back from what was kept.
    useApplication().homeMenuList = []
    await openClient('county-3', '/pages/workbench/Workbench')
    await vi.waitFor(() => expect(chosen()).toContain('道路巡检'))
    expect(chosen()).not.toContain('公路事件')

    await openClient('county-1', '/pages/workbench/Workbench')
    // Another account sees its own grid, not the one that county-3 has changed.
    await vi.waitFor(() => expect(chosen()).toContain('公路事件'))
    expect(chosen()).not.toContain('道路巡检')
    await openClient('county-3', '/pages/workbench/Workbench')
    // The other account's visit hasn't overwritten it.
    await vi.waitFor(() => expect(chosen()).toContain('道路巡检'))

    await button('编辑').click()
    await button('查看全部').click()
    // Leaving the grid for the full list also ends the editing, so the tab bar must be back.
    expect(tabs()).not.toBeNull()
  })
})
