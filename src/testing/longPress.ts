import { expect } from 'vitest'
import type { Locator } from 'vitest/browser'

/** Holds a finger on something and lifts it. Timed by the page's own clock: on a busy machine a real lifting can overtake the page's timer. */
export async function longPress(target: Locator) {
  await expect.element(target).toBeVisible()
  const element = target.element()
  const send = (type: string) => element.dispatchEvent(new PointerEvent(type, { bubbles: true, cancelable: true }))
  send('pointerdown')
  await new Promise(done => setTimeout(done, 700))
  send('pointerup')
  send('click')
}
