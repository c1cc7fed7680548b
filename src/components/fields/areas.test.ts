/*
 * Checks the area picker as a form would use it: open the sheet, tick areas on several levels,
 * then confirm or cancel. `show` plays the parent and writes what the field emits back into its
 * props, so `props.areas` is the confirmed choice while the sheet shows the pending one. Every
 * test signs in first, because the first level depends on the user's own area.
 */
import { beforeEach, expect, test } from 'vitest'
import { page as screen } from 'vitest/browser'
import { nextTick, reactive } from 'vue'
import { AreaLevel, getUserInfo } from '@/core/user'
import { answerNext } from '@/testing/client'
import { said, says } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import type { ChosenArea } from './areaChoice'
import NxFormPickerAreaMore from './NxFormPickerAreaMore.vue'

beforeEach(() => signIn('county-1'))

function show(given: Record<string, any> = {}) {
  let picker!: any
  // Reactive, so that a later change to a prop reaches the mounted field. Vue calls a function ref
  // with null on unmounting; the check keeps the last instance.
  const props: Record<string, any> = reactive({
    'label': '分发范围', 'areas': [], 'miniLevel': AreaLevel.Town, ...given,
    'onUpdate:areas': (areas: ChosenArea[]) => { props.areas = areas },
    'onUpdate:modelValue': (text: string) => { props.modelValue = text },
    'ref': (made: any) => { if (made) picker = made },
  })
  return { ...mountOnPage(NxFormPickerAreaMore, props), picker: () => picker }
}
const row = () => screen.getByRole('button', { name: '分发范围' })
const sheet = () => screen.getByRole('dialog')
/**
 * The tick mark is removed, so a name reads the same whether chosen or not.
 */
const options = () => [...sheet().element().querySelectorAll('li')].map(line => line.textContent!.replace('✓', '').trim())
const tick = (name: string) => sheet().getByRole('checkbox', { name, exact: true }).click()
const press = (name: string) => sheet().getByRole('button', { name, exact: true }).click()

test('several areas are chosen level by level, and count from "确定" on', async () => {
  const { props } = show({ miniLevel: AreaLevel.Vill })
  await row().click()
  await expect.element(sheet()).toHaveTextContent('已选：暂无')
  expect(options().slice(0, 2)).toEqual(['云溪县', '云溪镇'])
  await tick('云溪镇')
  await press('云溪镇的下级')
  const villages = options()
  // The list below a town begins with the town itself, so the first village is `villages[1]`.
  expect(villages[0]).toBe('云溪镇')
  await press('全选')
  await expect.element(sheet().getByRole('button', { name: '取消全选' })).toBeVisible()
  await press('取消')
  expect(props.areas).toEqual([])

  await row().click()
  // Opening again starts at the first level, not at the villages where the sheet was left.
  expect(options()[0]).toBe('云溪县')
  await tick('云溪县')
  await press('云溪镇的下级')
  await press('全选')
  // Gives back this level alone. The county, ticked one level up, stays and comes first in the
  // result.
  await press('取消全选')
  await tick(villages[1])
  await press('确定')
  expect(props.areas.map((area: ChosenArea) => area.name)).toEqual(['云溪县', villages[1]])
  expect(props.areas[1].pAreaid).toBeGreaterThan(0)
  expect(props.modelValue).toBe(`云溪县、${villages[1]}`)
})

test('a single area can be exchanged and given back', async () => {
  // The stored choice comes in another shape, with the id as text in `value` and the name in
  // `areaName`.
  const { props } = show({ multiple: false, showSelf: false, areas: [{ value: '0', name: '无' }, { value: String(getUserInfo().areaid), areaName: '旧区域' }] })
  await expect.element(row()).toHaveTextContent('旧区域')
  await row().click()
  await expect.element(sheet()).toHaveTextContent('选择所属行政区划')
  expect(options()).not.toContain('云溪县')
  // With `multiple` off this tap replaces the old area; the second tap on the same town leaves
  // nothing chosen.
  await tick('云溪镇')
  await expect.element(sheet()).toHaveTextContent('已选：云溪镇')
  await tick('云溪镇')
  await press('确定')
  expect([props.areas, props.modelValue]).toEqual([[], ''])
})

test('a field may start with its whole first level, or every opening may', async () => {
  const { props, unmount } = show({ defaultSelectAllOnInit: true })
  await expect.poll(() => props.areas.length).toBeGreaterThan(5)
  expect(props.areas.every((area: ChosenArea) => area.level! <= AreaLevel.Town)).toBe(true)
  unmount()

  // A manual field draws no row of its own and is opened through its ref.
  const manual = show({ manual: true, defaultSelectAllOnOpen: true, areas: [{ areaid: 1, name: '别处' }] })
  expect(manual.root.textContent).toBe('')
  await manual.picker().openPopup()
  await expect.element(sheet().getByRole('button', { name: '取消全选' })).toBeVisible()
  await press('取消')
  // The sheet had everything ticked, yet cancelling keeps the one area from before.
  expect(manual.props.areas).toHaveLength(1)
})

test('a missing choice is told in the words of the field, and a list that does not come keeps the sheet closed', async () => {
  const { picker, props } = show({ require: true })
  for (const [given, text] of [[{}, '请选择分发范围'], [{ placeholder: '请选择区域' }, '请选择区域'], [{ requireTip: '请选区域' }, '请选区域']] as const) {
    // The props pile up from round to round, which shows the order of precedence: `requireTip`
    // before `placeholder` before the label.
    Object.assign(props, given)
    await nextTick()
    expect(picker().full()).toBe(false)
    expect(said()).toBe(text)
  }
  await answerNext({ path: 'district/getP2VList', body: { code: 500, data: null } })
  await row().click()
  await says('区域数据获取失败')
  await expect.element(sheet()).not.toBeInTheDocument()
  // The failure isn't kept: the next tap opens the sheet.
  await row().click()
  await expect.element(sheet()).toBeVisible()
})
