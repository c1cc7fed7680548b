/*
 * Drives the three area pickers in a browser, most of them mounted by pickerOf at the area of a
 * signed-in account. Taps find their targets by accessible name, and spies record which areas a
 * picker tells as changed, ended or confirmed. The first test calls the tree builder alone,
 * without a user or a page.
 */
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { P2VArea } from '@/core/areas'
import { useApplication, useToken } from '@/core/session'
import { answerNext } from '@/testing/client'
import { said } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import AreaChoose from './AreaChoose.vue'
import AreaChooseCus from './AreaChooseCus.vue'
import AreaChooseDialog from './AreaChooseDialog.vue'
import { pickerTree } from './areaTree'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const tab = (name: string) => page.getByRole('tab', { name, exact: true })
/**
 * Keeps the name and id of each call, so that a comparison doesn't depend on the other fields of
 * an area.
 */
const told = (spy: ReturnType<typeof vi.fn>) => spy.mock.calls.map(([name, area]) => [name, area.areaid])

/** Mounts a picker at the area of the signed-in user and gathers what it tells. */
async function pickerOf(component: any, account: string, given: Record<string, any> = {}) {
  await signIn(account)
  const { areaid, areaName } = useToken().loginData
  const change = vi.fn()
  const end = vi.fn()
  const confirm = vi.fn()
  // What a test gives is spread last and wins over these defaults. A callback given there takes
  // the place of the spy, which then records nothing.
  const mounted = mountOnPage(component, {
    areaid, areaName, showSelf: true, handleAreaChangeCallback: change, handleAreaChangeEndCallback: end, handleAreaConfirmCallback: confirm, ...given,
  })
  // The list has to be in the store before a test taps. With `editArea: false` this isn't waited
  // for, as a locked picker never asks for it.
  await vi.waitFor(() => expect(given.editArea === false || useApplication().p2vList).toBeTruthy())
  return { ...mounted, change, end, confirm }
}

test('only a province, city or county comes first itself, and keeps its empty list', () => {
  const areas = [
    { areaid: 2, pAreaid: 0, name: '县', level: 2 }, { areaid: 3, pAreaid: 2, name: '镇', level: 3 }, { areaid: 4, pAreaid: 3, name: '村', level: 4, children: [] },
  ]
  const tree = (areaid: number | string, more = {}) => pickerTree(areas, { areaid, showSelf: true, miniLevel: 4, ...more })
  // The id matches as text too. Level 2 lies above a town, so the county itself is the root and
  // the town hangs below it.
  expect(tree('2')).toMatchObject([{ value: 2, label: '县', children: [{ value: 3, label: '镇', areaName: '镇' }] }])
  // Nothing below level 2 is offered, yet the county keeps an empty list rather than none: that
  // list is what opens an empty next tab.
  expect(tree(2, { miniLevel: 2 })[0].children).toEqual([])
  // A town doesn't come first itself in spite of `showSelf`, so its village is the root. The empty
  // list that the village came with is gone.
  expect(tree(3).map(node => [node.value, node.children])).toEqual([[4, undefined]])
  // The tree stands on the parent, area 2, so town 3 is offered at its own level.
  expect(tree(3, { showSameLevel: true }).map(node => node.value)).toEqual([3])
  // An unknown id finds no start area; the root falls back to 0, and the area whose parent is 0
  // comes first.
  expect(tree(99).map(node => node.value)).toEqual([2])
  // All these trees are built from the same rows, so building one must not hang children on them.
  expect(areas[0]).not.toHaveProperty('children')
})

describe('tabs', () => {
  test('tell every tap, end at a village and show the way there', async () => {
    const { change, end, confirm } = await pickerOf(AreaChooseCus, 'county-1', { iconArea: false })
    await button('云溪县').click()
    // The field and the entry in the opened list bear the same name; the last one is the entry.
    await button('云溪县').last().click()
    await button('云溪镇').click()
    await expect.element(tab('云溪镇')).toBeVisible()
    await button('北湾村').click()
    await vi.waitFor(() => expect(told(end)).toEqual([['北湾村', 990123101200]]))
    expect(told(change)).toEqual([['云溪县', 990123], ['云溪镇', 990123101], ['北湾村', 990123101200]])
    await button('北湾村').first().click()
    // Choosing another town one level up drops the village chosen before, so the confirmation
    // carries 990123102 and not the village's id.
    await tab('云溪镇').click()
    await button('石塘镇').click()
    await button('确定').click()
    expect(told(confirm)).toEqual([['石塘镇', 990123102]])
    await expect.element(button('石塘镇').first()).toBeVisible()
  })

  test.each([
    ['province', ['澜江省']], ['city', ['临澜市']], ['county', ['云溪县']], ['town', ['北湾村', '西厝村', '新湾村']], ['village', []],
  ])('offer a %s its own area, or what lies below it', async (level, names) => {
    await pickerOf(AreaChooseCus, `${level}-1`, { show: true, chooseArea: false })
    // A village has no names to look for, so the loop below would check nothing; the empty text is
    // checked instead.
    if (!names.length) await expect.element(page.getByText('暂无可选区域')).toBeVisible()
    for (const name of names) await expect.element(button(name)).toBeVisible()
  })

  test('a county without levels below is confirmed from its empty tab; without a choice nothing is told', async () => {
    const { confirm, change } = await pickerOf(AreaChooseCus, 'county-1', { miniLevel: 2 })
    await button('云溪县').click()
    // Nothing is chosen yet, so this tells nothing. The picker is then opened afresh from its
    // field.
    await button('确定').click()
    expect(confirm).not.toHaveBeenCalled()
    await button('云溪县').first().click()
    await button('云溪县').last().click()
    await expect.element(page.getByText('暂无可选区域')).toBeVisible()
    await button('确定').click()
    expect([told(change), told(confirm)]).toEqual([[['云溪县', 990123]], [['云溪县', 990123]]])
  })

  test('locked: no list, no arrow, no sheet, but the tap is told', async () => {
    const tapped = vi.fn()
    await pickerOf(AreaChooseCus, 'village-1', { editArea: false, handleAreaClickCallback: tapped })
    await page.getByRole('button').click()
    expect(tapped).toHaveBeenCalledOnce()
    expect(page.getByText('请选择区域').elements()).toHaveLength(0)
    // Still null: a locked picker hasn't even asked for the list.
    expect(useApplication().p2vList).toBeNull()
  })

  test('the areas above the start area are shown but can\'t be chosen', async () => {
    await pickerOf(AreaChooseCus, 'county-1', { showPreAreaTip: true, show: true })
    // Waiting for a town makes sure that the list has come before the tabs are judged. The county
    // is among the shut ones, since its towns are what is offered.
    await expect.element(button('石塘镇')).toBeVisible()
    for (const name of ['澜江省', '临澜市', '云溪县']) await expect.element(tab(name)).toBeDisabled()
  })

  test('a quick "确定" still tells the last area first', async () => {
    const { end, confirm } = await pickerOf(AreaChooseCus, 'town-1', { show: true, chooseArea: false })
    await expect.element(button('北湾村')).toBeVisible()
    // Both clicks go straight to the elements with no wait between them. Awaited taps would leave
    // the picker time to tell the end by itself before "确定".
    for (const name of ['北湾村', '确定']) (button(name).element() as HTMLElement).click()
    expect([told(end), told(confirm)]).toEqual([[['北湾村', 990123101200]], [['北湾村', 990123101200]]])
    // The call order is counted across all spies, so the two can be compared.
    expect(end.mock.invocationCallOrder[0]).toBeLessThan(confirm.mock.invocationCallOrder[0])
    // Long enough for a delayed second telling of the same village to show up.
    await new Promise(done => setTimeout(done, 300))
    expect(end).toHaveBeenCalledOnce()
  })

  test('a refused list is told, a lost one isn\'t; the next opening asks again', async () => {
    // A refusal shows the server's words, or a general text when it has none. A dropped connection
    // only goes to the console, so no message is expected.
    for (const [next, text] of [[{ body: { code: 500, desc: '行政区划维护中' } }, '行政区划维护中'], [{ body: { code: 500 } }, '接口错误'], [{ drop: true }, undefined]] as const) {
      await signIn('county-1')
      await answerNext({ path: 'district/getP2VList', ...next })
      // Mounted directly, as pickerOf would wait for a list that doesn't come. Only the first
      // request is spoilt; opening again gets the real answer.
      const { unmount } = mountOnPage(AreaChooseCus, { show: true, areaid: 990123, areaName: '县' })
      await expect.element(page.getByText('暂无可选区域')).toBeVisible()
      expect(said()).toBe(text)
      await button('取消').click()
      await button('县').click()
      await expect.element(button('云溪县')).toBeVisible()
      unmount()
    }
  })
})

describe('columns', () => {
  test('begin with the user\'s area alone and tell the rows of the list', async () => {
    const { change, end } = await pickerOf(AreaChoose, 'county-1')
    await button('云溪县').click()
    await button('云溪县').last().click()
    await button('石塘镇').click()
    // toContain compares by identity here: the picker must hand over the very row of the stored
    // list, not a copy or a tree node.
    expect(useApplication().p2vList.data).toContain(change.mock.lastCall![1])
    expect(end).not.toHaveBeenCalled()
    const village = page.getByRole('listitem').getByRole('button').first()
    await village.click()
    expect(end).toHaveBeenCalledOnce()
    expect(change).toHaveBeenCalledTimes(3)
    expect(end.mock.lastCall).toEqual(change.mock.lastCall)
  })

  test('lead back up when the page takes each choice for its start area', async () => {
    // The callback writes each choice back as the start area. It runs only on later taps, when
    // `props` has long been assigned.
    const { props } = await pickerOf(AreaChoose, 'county-1', { handleAreaChangeCallback: (_: string, { areaid }: P2VArea) => { props.areaid = areaid } })
    await button('云溪县').click()
    await button('云溪县').last().click()
    await button('石塘镇').click()
    await button('关闭').click()
    await button('石塘镇').click()
    // The start area is now the town, and still the tab above it must lead back to the county.
    await tab('云溪县').click()
    await expect.element(button('云溪县')).toBeVisible()
  })

  test('without the own area a tap on it ends the choice at once', async () => {
    const { end } = await pickerOf(AreaChoose, 'county-1', { showSelf: false })
    await button('云溪县').click()
    await button('云溪县').last().click()
    expect(told(end)).toEqual([['云溪县', 990123]])
  })
})

describe('dialog', () => {
  test('walks into areas, back along the path, and shows the confirmed one', async () => {
    // Here `editArea: false` only skips the wait in pickerOf; the dialog opens all the same.
    const { end, confirm, change } = await pickerOf(AreaChooseDialog, 'city-1', { appendLastOnTop: true, miniLevel: 3, editArea: false })
    await button('临澜市').click()
    await button('云溪县').click()
    await button('石塘镇').click()
    // This tap goes back along the path, and it is told as an end like the steps down.
    await button('云溪县').click()
    expect(told(end).map(([name]) => name)).toEqual(['云溪县', '石塘镇', '云溪县'])
    await button('确定').click()
    expect(told(confirm)).toEqual([['云溪县', 990123]])
    expect(change).not.toHaveBeenCalled()
    await expect.element(button('云溪县').first()).toBeVisible()
  })

  test('areas above the own one can be shut', async () => {
    const { end } = await pickerOf(AreaChooseDialog, 'county-1', { showPreAreaTip: true, preAreaTipClickEnable: false })
    await button('云溪县').click()
    await button('临澜市').click()
    expect(end).not.toHaveBeenCalled()
    await expect.element(button('石塘镇')).toBeVisible()
  })

  test('a county as the deepest level is a choice by itself; a town offers its villages', async () => {
    const county = await pickerOf(AreaChooseDialog, 'county-1', { miniLevel: 2 })
    await button('云溪县').click()
    await expect.element(page.getByText('暂无可选区域')).toBeVisible()
    // Opening alone tells the county, as there is nothing below it to tap.
    expect(told(county.end)).toEqual([['云溪县', 990123]])
    // Otherwise the first button on the page would still be this picker's.
    county.unmount()

    const town = await pickerOf(AreaChooseDialog, 'town-1')
    await page.getByRole('button').first().click()
    // The town alone is the path, with its villages listed below; opening tells no choice yet.
    expect(page.getByRole('navigation', { name: '区域路径' }).getByRole('button').elements()).toHaveLength(1)
    expect(page.getByRole('listitem').elements().length).toBeGreaterThan(1)
    expect(town.end).not.toHaveBeenCalled()
    town.unmount()

    const village = await pickerOf(AreaChooseDialog, 'village-1', { showPreAreaTip: true })
    await page.getByRole('button').first().click()
    // Areas above are asked for, but startTrail adds them only when the tree has entries, and a
    // village's tree is empty. The path is the village alone, which can be confirmed without a
    // tap.
    expect(page.getByRole('navigation', { name: '区域路径' }).getByRole('button').elements()).toHaveLength(1)
    await button('确定').click()
    expect(village.confirm).toHaveBeenCalledOnce()
  })
})
