/** Fingers tap twice within this time (ms) and distance (CSS pixels). Tests, which tap faster than people, set them. */
export const doubleTap = { soon: 350, near: 40 }

let last = { at: -Infinity, x: 0, y: 0, hit: hitAt(-1, -1) }
let turned = false

/** Another page, or a question, sheet or list over it, lies under the finger now. */
export const pageTurned = () => { turned = true }

/** What a finger hits, with all that holds it; and which of these hold also something that lies below it. */
function hitAt(x: number, y: number) {
  const [top, ...lower] = document.elementsFromPoint(x, y)
  const holders: Element[] = []
  // A mask that waits for the server is closed by no tap, and who taps it means what he sees through it.
  if (!top?.closest('[role=status]')) for (let element: Element | null = top; element; element = element.parentElement) holders.push(element)
  const covered = lower.filter(element => !element.contains(top))
  return { holders, over: new Set(covered.map(element => holders.find(holder => holder.contains(element)))) }
}

/**
 * What the last tap has hit is gone, and with it the layer in which that stood: the finger is on what lay below.
 * A button that was only drawn anew still stands in the same layer.
 */
function layerClosed(target: Node) {
  const { holders, over } = last.hit
  const left = holders.findIndex(holder => holder.getClientRects().length)
  return left > 0 && holders.slice(left, holders.findIndex(holder => holder.contains(target)) + 1).some(holder => over.has(holder))
}

interface Tap { timeStamp: number; clientX: number; clientY: number }

/** For what closes by a touch that makes no click. */
export function noteTap({ timeStamp: at, clientX: x, clientY: y }: Tap) {
  last = { at, x, y, hit: hitAt(x, y) }
  turned = false
}

/** The second half of a double tap was meant for what the first half has hit, not for the page or layer that has come under the finger since. */
const missed = ({ timeStamp, clientX, clientY, target }: MouseEvent) =>
  timeStamp - last.at < doubleTap.soon && Math.hypot(clientX - last.x, clientY - last.y) < doubleTap.near && (turned || layerClosed(target as Node))

export function dropSecondTap(event: MouseEvent) {
  // Clicks of the keyboard and of code have no place.
  if (!event.detail) return
  if (missed(event)) {
    event.stopImmediatePropagation()
    event.preventDefault()
  } else noteTap(event)
}

/** A press focuses a field, and opens the keyboard, before it is a tap. */
export const keepFocus = (press: MouseEvent) => { if (missed(press)) press.preventDefault() }
