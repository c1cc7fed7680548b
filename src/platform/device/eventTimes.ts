/** Two clocks never agree to the millisecond. */
const AGREE = 100

/** What the device's clock was ahead of the steady one when it was last read. */
let lead = Date.now() - performance.now()
let highest = 0

/** The latest time that the clock has shown, while it shows an earlier one. */
function beforeSetBack() {
  const now = Date.now()
  const steady = performance.now()
  if (steady + lead > now + AGREE) highest = Math.max(highest, steady + lead)
  lead = now - steady
  return now < highest ? highest : undefined
}

/**
 * Vue keeps an event from handlers that are younger than it, and reads both ages from the device's clock. Once that was set back, every
 * handler of an open page seems younger than a tap: who hears it second never does, so no row opens, and a pulled list sticks halfway.
 * Until the clock has caught up, events are therefore dated after all that it has shown.
 */
export function dateEvents() {
  Object.defineProperty(Event.prototype, '_vts', {
    get: beforeSetBack,
    set(value) { Object.defineProperty(this, '_vts', { value }) },
  })
  // The steady clock may stand still while the device sleeps.
  document.addEventListener('visibilitychange', beforeSetBack)
}
