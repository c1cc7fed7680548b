import { expect, test } from 'vitest'
import { page as screen, userEvent } from 'vitest/browser'
import { nextTick, reactive, type Component } from 'vue'
import { channelPair } from '@/platform/pages'
import { said } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import NxFormInput from './NxFormInput.vue'
import NxFormLocation from './NxFormLocation.vue'
import NxFormPicker from './NxFormPicker.vue'
import NxFormPickerTime from './NxFormPickerTime.vue'
import NxFormPile from './NxFormPile.vue'
import NxFormTextarea from './NxFormTextarea.vue'
import { isComplete, mayType, type PatternType } from './patterns'

/** Mounts a field whose two-way values are kept in `props`, as a form keeps them. */
function show(component: Component, given: Record<string, any>, ...models: string[]) {
  let field!: any
  const props: Record<string, any> = reactive({ label: '名称', require: true, ...given, ref: (made: any) => { if (made) field = made } })
  for (const name of models.length ? models : ['modelValue']) props[`onUpdate:${name}`] = (value: unknown) => { props[name] = value }
  const host = mountOnPage(component, props)
  return { ...host, field }
}
const box = (name = '名称') => screen.getByRole('textbox', { name })
const textOf = (name?: string) => (box(name).element() as HTMLInputElement).value

test('an input takes a keystroke back and keeps the text and the cursor as they were', async () => {
  const cases: [name: string, settings: object, start: string, typed: string, text: string, message?: string][] = [
    ['a forbidden sign', {}, '石塘', '🚧', '石塘', '禁止输入非法字符'],
    ['one sign too many', { maxlength: 3 }, '石塘镇', '路', '石塘镇', '不得超过3个字'],
    ['the last sign that fits', { maxlength: 3 }, '石塘', '镇', '石塘镇'],
    ['a pattern with its message', { pattern: [/^[A-Z]/, /\d$/], patternTip: ['大写开头', '数字结尾'] }, 'X2', 'y', 'X2', '数字结尾'],
    ['a third decimal of an amount', { patternType: 'money_y' }, '12.34', '5', '12.34'],
    ['a letter on the number keypad', { inputType: 'number' }, '007', 'a', '007'],
  ]
  for (const [name, settings, start, typed, text, message] of cases) {
    const { props, unmount } = show(NxFormInput, { modelValue: start, ...settings })
    await userEvent.fill(box(), start + typed)
    expect([textOf(), props.modelValue, said()], name).toEqual([text, text, message])
    unmount()
  }

  const { props, unmount } = show(NxFormInput, { modelValue: '1234', patternType: 'int', singleInput: true })
  await userEvent.click(box())
  await userEvent.keyboard('{Home}{ArrowRight}x5')
  expect(props.modelValue).toBe('15234')
  unmount()

  const stored = show(NxFormInput, { modelValue: '石塘镇大桥', maxlength: 3 })
  await userEvent.click(box())
  await userEvent.keyboard('{End}{Backspace}北')
  expect([stored.props.modelValue, said()]).toEqual(['石塘镇大', '不得超过3个字'])
})

test.each([
  ['money_y', '100', '{Home}{Delete}2', '200', true],
  ['money_y', '0.5', '{Home}{Delete}3', '3.5', true],
  ['double', '', '-1.5', '-1.5', true],
  ['money_y', '100', '{Home}{Delete}', '00', false],
  ['bfb100', '', '101', '101', false],
  ['money_y', '12.345', '{End}', '12.345', true],
])('an optional %s field with "%s" takes the keys %s, and is judged when it is saved', async (patternType, start, keys, text, passes) => {
  const { props, field } = show(NxFormInput, { modelValue: start, patternType, require: false })
  await userEvent.click(box())
  await userEvent.keyboard(keys)
  expect([props.modelValue, field.full(), said()]).toEqual([text, passes, passes ? undefined : '格式错误，请重新输入'])
})

test('a word that is being composed is checked when it is done, and a redrawn field leaves it alone', async () => {
  const { props } = show(NxFormInput, { modelValue: '', maxlength: 2 })
  const input = box().element() as HTMLTextAreaElement
  const compose = (type: string, text: string) => {
    input.value = text
    input.dispatchEvent(type === 'input' ? new InputEvent('input', { isComposing: true, bubbles: true }) : new CompositionEvent(type))
  }
  compose('compositionstart', '')
  compose('input', 'lu duan')
  props.label = '路段'
  await nextTick()
  expect([input.value, props.modelValue]).toEqual(['lu duan', ''])
  compose('compositionend', '路段')
  expect(props.modelValue).toBe('路段')
})

test('number patterns tell what may be typed and what is whole', () => {
  const cases: [type: PatternType, typing: string[], whole: string[], never: string[]][] = [
    ['number', [], ['007', '12'], ['1.5', 'a', '-1']],
    ['int', ['01'], ['0', '12'], ['1.5']],
    ['double', ['12.', '.5', '-'], ['12.345678', '0.5', '-1.5'], ['1-', '1.2.3']],
    ['money_y', ['12.', '00'], ['12', '12.34'], ['12.345', '1,000']],
    ['money_wy', [], ['12.123456'], ['12.1234567']],
    ['bfb100', ['99.', '101', '100.01'], ['0', '100', '100.00', '99.99'], ['9.999', '-1']],
  ]
  for (const [type, typing, whole, never] of cases) {
    for (const text of typing) expect([mayType(type, text), isComplete(type, text)], `${type} ${text}`).toEqual([true, false])
    for (const text of whole) expect(isComplete(type, text), `${type} ${text}`).toBe(true)
    for (const text of never) expect(mayType(type, text), `${type} ${text}`).toBe(false)
  }
})

test('a stake number is typed in two boxes, zeros included, and never rewritten by its own value', async () => {
  const { props } = show(NxFormPile, { label: '桩号', modelValue: undefined })
  await userEvent.click(box('桩号公里'))
  await userEvent.keyboard('12x')
  await userEvent.click(box('桩号米'))
  await userEvent.keyboard('0456')
  expect([textOf('桩号公里'), textOf('桩号米'), props.modelValue]).toEqual(['12', '045', 12.045])

  props.modelValue = 0.5
  await nextTick()
  expect([textOf('桩号公里'), textOf('桩号米')]).toEqual(['0', '500'])
  await userEvent.clear(box('桩号米'))
  await userEvent.clear(box('桩号公里'))
  expect(props.modelValue).toBeUndefined()
})

test('a picker that is confirmed without moving takes the first column', async () => {
  const columns = [{ label: '固定派单', value: 1 }, { label: '预约派单', value: 2 }]
  const picked: unknown[] = []
  const { props, field } = show(NxFormPicker, { modelValue: '', columns, onSelectPicker: (column: unknown) => picked.push(column) })
  expect(field.full()).toBe(false)
  expect(said()).toBe('请选择名称')
  await screen.getByRole('button', { name: '名称' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  expect([props.modelValue, field.getSelectData(), picked]).toEqual(['固定派单', columns[0], [columns[0]]])
  expect(field.full()).toBe(true)
})

test('the text and the milliseconds of a date move together', async () => {
  const time = new Date(2026, 11, 26, 9, 12).getTime()
  const { props } = show(NxFormPickerTime, { time: '2026-12-26 09:12', type: 'datetime', timeFormat: 'YYYY-MM-DD HH:mm:ss' }, 'time', 'timestamp')
  expect([props.time, props.timestamp]).toEqual(['2026-12-26 09:12', time])

  props.timestamp = time + 60_000
  await expect.poll(() => props.time).toBe('2026-12-26 09:13:00')
  props.time = ''
  await expect.poll(() => props.timestamp).toBeUndefined()
  props.time = '2026-12-26 09:12:00'
  await expect.poll(() => props.timestamp).toBe(time)

  await screen.getByRole('button', { name: '名称' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  expect([props.time, props.timestamp]).toEqual(['2026-12-26 09:12:00', time])
})

test('a place is chosen on its page, which gets the real address back', async () => {
  const { props, page, field } = show(NxFormLocation, { address: '', latlng: '' }, 'address', 'latlng')
  const opened: { url: string; answer: (place: object) => void; heard: unknown[] }[] = []
  page.open = async (url, listeners) => {
    const [near, far] = channelPair()
    const heard: unknown[] = []
    far.on('location', place => heard.push(place))
    opened.push({ url, answer: listeners!.mapLocation, heard })
    return near
  }
  const row = screen.getByRole('button', { name: '名称' })
  expect(field.full(true)).toBe(false)
  expect(said()).toBeUndefined()

  await row.click()
  expect(opened[0].url, 'the picker locates the device').toBe('/packages/events/eventAdd/currentLocation/currentLocation')
  opened[0].answer({ address: '', longitude: 118.5, latitude: 26.4 })
  expect([props.address, props.latlng]).toEqual(['', '118.5,26.4'])
  await expect.element(row).toHaveTextContent('无位置描述')
  expect(field.full()).toBe(true)

  await row.click()
  expect(opened[0].heard).toEqual([])
  expect(opened[1].url).toMatch(/currentLocation\?location=true$/)
  await expect.poll(() => opened[1].heard).toEqual([{ address: '', longitude: 118.5, latitude: 26.4 }])
})

test('a long text counts its signs, and a shown one has no counter', async () => {
  const { props, root } = show(NxFormTextarea, { modelValue: '', maxlength: 10 })
  await userEvent.type(box(), '路面坑槽')
  expect(props.modelValue).toBe('路面坑槽')
  expect(root.textContent).toContain('4/10')
  props.isEdit = false
  await nextTick()
  expect(root.textContent).not.toContain('/10')
})
