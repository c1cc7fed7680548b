import type { Directive } from 'vue'

const HELD = 500
/** After a long press the finger's lifting is no tap; for so long its click is swallowed. */
const SETTLED = 600

interface Press { run: () => void; stop: () => void }
const presses = new WeakMap<HTMLElement, Press>()

/** `v-long-press="remove"`: holding the element for half a second runs it, and no tap and no menu of the browser follow. */
export const vLongPress: Directive<HTMLElement, (() => unknown) | undefined> = {
  mounted(element, { value }) {
    let timer = 0
    let heldAt = -Infinity
    let [x, y] = [0, 0]
    const press: Press = { run: () => value?.(), stop: () => clearTimeout(timer) }
    presses.set(element, press)

    element.style.setProperty('-webkit-touch-callout', 'none')
    element.style.setProperty('user-select', 'none')
    element.addEventListener('pointerdown', (event) => {
      press.stop();
      [x, y] = [event.clientX, event.clientY]
      timer = window.setTimeout(() => {
        heldAt = event.timeStamp + HELD
        press.run()
      }, HELD)
    })
    element.addEventListener('pointermove', (event) => { if (Math.hypot(event.clientX - x, event.clientY - y) > 10) press.stop() })
    for (const end of ['pointerup', 'pointercancel', 'pointerleave']) element.addEventListener(end, press.stop)
    element.addEventListener('contextmenu', event => event.preventDefault())
    element.addEventListener('click', (event) => {
      if (event.timeStamp - heldAt > SETTLED) return
      event.stopImmediatePropagation()
      event.preventDefault()
    }, true)
  },
  updated(element, { value }) {
    presses.get(element)!.run = () => value?.()
  },
  unmounted: element => presses.get(element)?.stop(),
}
