/*
 * Checks which second half of a quick double tap still reaches what lies under the finger. Each
 * test stacks elements in one square, taps a fixed point, changes the drawing and taps or presses
 * there again. The time limit in `doubleTap` is the switch: at 0 a tap counts, at Infinity it is a
 * second half however slowly the test runs.
 */
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import { doubleTap, dropSecondTap, keepFocus, noteTap } from './secondTaps'

const host = document.createElement('main')
beforeAll(() => {
  document.body.append(host)
  // Capturing on the document comes before the target's own listener, which is why a dropped click
  // goes unheard in `tap`.
  document.addEventListener('click', dropSecondTap, true)
})
afterAll(() => {
  host.remove()
  document.removeEventListener('click', dropSecondTap, true)
})
afterEach(() => { doubleTap.soon = 0 })

const at = { clientX: 100, clientY: 100 }
const under = () => document.elementFromPoint(at.clientX, at.clientY)!

/** Tells whether the page has heard of it. */
function tap() {
  // `detail` must not be 0, or `dropSecondTap` would let the click pass as one of the keyboard.
  const [target, event] = [under(), new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, ...at })]
  let heard = false
  target.addEventListener('click', () => { heard = true }, { once: true })
  target.dispatchEvent(event)
  return heard
}

const all = 'style="position: absolute; top: 0; left: 0; width: 200px; height: 200px"'
const button = `<button ${all}>下一题</button>`
const list = `<ul class="list" ${all}><li>${button}</li></ul>`
const layer = (inner: string) => `<div class="layer" ${all}>${inner}</div>`
const photo = `<figure><img ${all}><button ${all}>删除</button></figure>`
const part = (name: string) => host.querySelector<HTMLElement>(name)!
/**
 * Puts an equal new element in the old one's place, so that the nodes hit before are no longer
 * laid out.
 */
const redraw = (name: string) => { part(name).outerHTML = part(name).outerHTML }

test.each<[string, string, () => unknown, boolean]>([
  ['a layer that has closed', list + layer(button), () => part('.layer').remove(), false],
  ['a layer that is only hidden', list + layer(button), () => part('.layer').style.display = 'none', false],
  ['the shade beside a panel', list + layer(''), () => part('.layer').remove(), false],
  ['a layer that has closed over something that is drawn anew', list + layer(button), () => (part('.layer').remove(), redraw('.list')), false],
  ['a button that stays', list, () => {}, true],
  ['a button that is drawn anew', `<nav>${button}</nav>`, () => redraw('button'), true],
  ['a button that is drawn anew in a bar over a list', list + layer(`<nav>${button}</nav>`), () => redraw('nav'), true],
  ['the next level in a sheet over the page', list + layer(`<ol>${button}</ol>`), () => redraw('ol'), true],
  ['the next photo, in the place of one that was removed', photo, () => redraw('figure'), true],
  ['what was seen through the mask of a send', list + `<div role="status" ${all}><i ${all}></i></div>`, () => part('[role=status]').remove(), true],
])('the second half of a double tap and %s', (_, drawn, change, counts) => {
  host.innerHTML = drawn
  expect(tap()).toBe(true)
  doubleTap.soon = Infinity
  change()
  expect(tap()).toBe(counts)
})

test('a layer that a touch has closed without a click keeps the second half too', () => {
  host.innerHTML = list + layer('')
  noteTap({ timeStamp: performance.now(), ...at })
  // Of what the touch has hit, the host is the first that still stands. It also holds the list
  // below, so a layer has closed.
  part('.layer').remove()
  doubleTap.soon = Infinity
  expect(tap()).toBe(false)
})

test('nor does the second half open the keyboard of a field that lay below', () => {
  host.innerHTML = `<input ${all}>` + layer(button)
  const press = () => {
    document.addEventListener('mousedown', keepFocus, { capture: true, once: true })
    return under().dispatchEvent(new MouseEvent('mousedown', { cancelable: true, ...at }))
  }
  tap()
  part('.layer').remove()
  doubleTap.soon = Infinity
  expect(press()).toBe(false)
  // `keepFocus` notes no tap, so this press is measured against the same first tap and only the
  // limit differs.
  doubleTap.soon = 0
  expect(press()).toBe(true)
})
