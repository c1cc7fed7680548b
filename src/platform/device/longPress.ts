import type { Directive } from 'vue'

const HELD = 500

interface Press { run: () => void; stop: () => void }
const presses = new WeakMap<HTMLElement, Press>()

/** `v-long-press="remove"`: holding the element for half a second runs it, and no tap and no menu of the browser follow. */
export const vLongPress: Directive<HTMLElement, (() => unknown) | undefined> = {
  mounted(element, { value }) {
    let timer = 0
    /** The finger's lifting after a long press is no tap, however long it was held. */
    let held = false
    let [x, y] = [0, 0]
    const press: Press = { run: () => value?.(), stop: () => clearTimeout(timer) }
    presses.set(element, press)

    element.style.setProperty('-webkit-touch-callout', 'none')
    for (const name of ['user-select', '-webkit-user-select']) element.style.setProperty(name, 'none')
    element.addEventListener('pointerdown', (event) => {
      press.stop()
      held = false;
      [x, y] = [event.clientX, event.clientY]
      timer = window.setTimeout(() => {
        held = true
        press.run()
      }, HELD)
    })
    element.addEventListener('pointermove', (event) => { if (Math.hypot(event.clientX - x, event.clientY - y) > 10) press.stop() })
    for (const end of ['pointerup', 'pointercancel', 'pointerleave']) element.addEventListener(end, press.stop)
    element.addEventListener('contextmenu', event => event.preventDefault())
    element.addEventListener('click', (event) => {
      if (!held) return
      held = false
      event.stopImmediatePropagation()
      event.preventDefault()
    }, true)
  },
  updated(element, { value }) {
    presses.get(element)!.run = () => value?.()
  },
  unmounted: element => presses.get(element)?.stop(),
}
