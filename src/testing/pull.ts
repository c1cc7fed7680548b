import { nextTick } from 'vue'

/** Pulls the scroll area of a list down by so many pixels, and lets go. */
export async function pull(area: HTMLElement, by: number) {
  const target = area.querySelector('.van-pull-refresh__track')!.firstElementChild!
  const send = (type: string, y: number) => {
    const touch = new Touch({ identifier: 1, target, clientX: 100, clientY: 100 + y })
    target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: type === 'touchend' ? [] : [touch], changedTouches: [touch] }))
  }
  send('touchstart', 0)
  for (let y = 20; y <= by; y += 20) send('touchmove', y)
  await nextTick()
  send('touchend', by)
}
