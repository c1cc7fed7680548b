/*
 * Checks the cells and tags of lists in a browser: their colours, what they show for empty values
 * and zero, and which handler a tap reaches. The two colour functions are called directly, the
 * components are mounted, mostly through `show`. Its readers are called again after a prop has
 * changed, and `expect.poll` repeats them until Vue has drawn the change.
 */
import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import type { Component } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import EditCell from './EditCell.vue'
import NxEventCell from './NxEventCell.vue'
import NxPatrolCell from './NxPatrolCell.vue'
import NxSingleRow from './NxSingleRow.vue'
import NxTagKey from './NxTagKey.vue'
import NxTagV from './NxTagV.vue'
import PatrolCell from './PatrolCell.vue'
import { patrolTagStyle } from './patrolTag'
import { tagStyle, type TagLook } from './tags'

/**
 * `text` and `buttons` read the element at each call, so they follow later changes of the props.
 * They look only inside their own root, while `button` searches the whole screen.
 */
const show = (component: Component, props: Record<string, any>, slots?: Record<string, any>) => {
  const { root, ...rest } = mountOnPage(component, props, slots)
  return { root, text: () => root.textContent!.trim(), buttons: () => [...root.querySelectorAll('button')].map(button => button.textContent!.trim()), ...rest }
}
const button = (name: string) => screen.getByRole('button', { name })

test('a tag takes its colours from classes, a colour type or an explicit colour', () => {
  const white = { color: '#fff' }
  // An explicit colour wins over the colour type, as "#111" does over red. A class leaves its
  // colour to the stylesheet: only the white text on a background class is set here. The solid
  // gray type, and a colour without a type, give no style at all.
  const cases: [TagLook, object][] = [
    [{ type: 'solid', color: '#2E5BFD' }, { ...white, background: '#2E5BFD' }],
    [{ type: 'hole', color: '#2E5BFD' }, { color: '#2E5BFD', borderColor: '#2E5BFD', background: '#fff' }],
    [{ type: 'solid', colorType: 'red' }, { ...white, background: '#ED4837' }],
    [{ type: 'hole', colorType: 'red' }, { color: '#ED4837', borderColor: '#ED4837', background: '#fff' }],
    [{ type: 'hole', colorType: 'red', color: '#111' }, { color: '#111', borderColor: '#111', background: '#fff' }],
    [{ colorClass: 'bg-done' }, white],
    [{ colorClass: 'text-done', borderClass: 'b-done' }, {}],
    [{ type: 'solid', colorType: 'gray' }, {}],
    [{ color: '#111' }, {}],
  ]
  // The look is passed as the message, so a failure names its case.
  for (const [look, style] of cases) expect(tagStyle(look), JSON.stringify(look)).toEqual(style)
})

test('a filter tag flips by itself, unless its owner decides', async () => {
  const tagClick = vi.fn()
  const own = show(NxTagV, { name: '待处理', type: 'filter', onTagClick: tagClick, select: false })
  await button('待处理').click()
  // Pressed although `select` is still false: without `custonSelect` the tag keeps its own state.
  expect(own.root.querySelector('button')!.ariaPressed).toBe('true')
  own.props.select = true
  // The next tag has the same name; with both on the screen the button would be ambiguous.
  own.unmount()
  const decided = show(NxTagV, { name: '待处理', type: 'filter', custonSelect: true, onTagClick: tagClick, select: false })
  await button('待处理').click()
  // The tap is reported but changes nothing until the owner sets `select`.
  expect(decided.root.querySelector('button')!.ariaPressed).toBe('false')
  decided.props.select = true
  await expect.poll(() => decided.root.querySelector('button')!.ariaPressed).toBe('true')
  // One call from each tag, so the owner hears of a tap in both modes.
  expect(tagClick.mock.calls).toEqual([[''], ['']])

  const grey = show(NxTagKey, { name: '已归档', colorType: 'gray' })
  // Reads the computed colour, which includes what comes from a class and not from the style
  // attribute.
  expect(getComputedStyle(grey.root.querySelector('span')!).color).toBe('rgb(138, 148, 166)')
})

test('a row shows 0 and "-", and marks the search word as plain text', () => {
  expect(show(NxSingleRow, { title: '数量', value: 0 }).text()).toBe('数量0')
  expect(show(NxSingleRow, { title: '数量', value: '' }).text()).toBe('数量-')
  // The word has an open bracket, which would be an error in an unescaped regular expression, and
  // the value has a tag that must appear as text. Both places of the word are marked.
  const { root, text } = show(NxSingleRow, { value: '桥a(b<i>路a(b', keyWord: 'a(b' })
  expect(text()).toBe('桥a(b<i>路a(b')
  expect([...root.querySelectorAll<HTMLElement>('[style*="color"]')].map(each => each.textContent)).toEqual(['a(b', 'a(b'])
})

test('an event card shows its shift and object, and tells its buttons apart from itself', async () => {
  const [tap, first, second] = [vi.fn(), vi.fn(), vi.fn()]
  const event = {
    eventName: '石塘桥巡查', eventType: 2, eventObj: '桥梁', status: { name: '处理中', colorType: 'yellow' }, urgent: true, tags: ['桥面'],
    list: [{ title: '路线', value: 'X214' }, { title: '桩号', value: null }], userName: '林晓舟', date: '', showButton: true, button: '反馈', button2: '撤',
    onClick: tap, onButtonAction: first, onButtonAction2: second,
  }
  const { text, props, buttons } = show(NxEventCell, event)
  // Type 2 appears as "夜间". The missing stake number and the empty date each leave a "-", while a
  // given value follows its title directly.
  for (const part of ['石塘桥巡查', '夜间', '桥梁', '紧急', '处理中', '桥面', '路线X214', '桩号-', '林晓舟-']) expect(text()).toContain(part)
  // The second button stays away while its name is the single character "撤", and comes with "撤回".
  expect(buttons()).toEqual(['反馈'])
  props.button2 = '撤回'
  await button('撤回').click()
  await button('反馈').click()
  // The card's own handler has heard nothing: a tap on a button doesn't count as a tap on the
  // card. The tap on the title below does.
  expect([tap, first, second].map(fn => fn.mock.calls.length)).toEqual([0, 1, 1])
  await screen.getByText('石塘桥巡查').click()
  expect(tap).toHaveBeenCalledOnce()
  expect(show(NxEventCell, {}).text()).toBe('-')
})

test('a patrol card shows the record it is given at the time', async () => {
  const [open, count] = [vi.fn(), vi.fn()]
  const { text, props } = show(NxPatrolCell, { keyWord: 'X2', data: {
    title: 'X214', info1: '', info2Show: true, info2: '林晓舟', infoTagShow: true, infoTagValue: '日间', rTagShow: true, rTagValue: 0, rTagUnit: '处', rTagClickFun: count,
    bInfoName: '时间', bInfoValue: '2026-12-26', brBtnShow: true, brBtnName: '详情', brBtnClickFun: open,
  } })
  // The empty `info1` gives "-", but the count 0 is a value and shows as "0处".
  expect(text()).toBe('X214-林晓舟日间0处时间2026-12-26详情')
  await button('详情').click()
  await button('0处').click()
  expect([open, count].map(fn => fn.mock.calls.length)).toEqual([1, 1])
  // Replaces the whole record: tags and button of the old one must go with it, since the new one
  // doesn't ask for them.
  props.data = { title: 'Y031' }
  await expect.poll(text).toBe('Y031--')
})

test('form rows show the mark, the value or its placeholder, and open what chooses the value', async () => {
  const handleClick = vi.fn()
  const { text, props, root } = show(EditCell, { title: '检查日期', require: true, placeholder: '请选择', inputValue: '', rightIcon: false, handleClick })
  expect(text()).toBe('检查日期*请选择')
  expect(root.querySelector('i')).toBeNull()
  // The button is found by the placeholder, so it is the value's place that opens the choice.
  await button('请选择').click()
  expect(handleClick).toHaveBeenCalledOnce()
  // Zero is a value and replaces the placeholder; only the empty text above left it standing.
  props.inputValue = 0
  await expect.poll(text).toBe('检查日期*0')
})

test('tags of patrols take their colours from the palette or from a colour of their own', () => {
  expect(patrolTagStyle({ label: '', color: 'green' })).toEqual({ background: '#ffffff', color: '#2e7d32', border: '1px solid #c8e6c9' })
  expect(patrolTagStyle({ label: '', color: '#2e7d32', hollow: true })).toEqual({ background: 'rgba(46, 125, 50, 0.15)', color: '#2e7d32', border: 'none' })
  // No colour, a name outside the palette and a short hexadecimal form all end at gray's text
  // colour.
  for (const color of [undefined, 'pink', '#fff']) expect(patrolTagStyle({ label: '', color, hollow: true }).color).toBe('#757575')
})

test('the card of a patrol summary counts only what there is', async () => {
  const { props } = mountOnPage(PatrolCell, { title: '汛期排查', count: 3 as number | string, list: [{ label: '备注', value: '' }, { label: '次数', value: 0 }] })
  await expect.element(screen.getByText('3次')).toBeVisible()
  // An empty value becomes "-", while 0 stays; the count below differs, as there 0 means nothing
  // to show.
  expect(screen.getByRole('definition').elements().map(value => value.textContent)).toEqual(['-', '0'])
  for (const none of [0, '0次']) {
    props.count = none
    await expect.element(screen.getByText(/次$/)).not.toBeInTheDocument()
  }
})
