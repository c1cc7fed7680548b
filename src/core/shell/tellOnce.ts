let lastTold = { what: '', at: -Infinity }
/** The shell takes a moment to open something, and the second of two quick taps would open it twice. */
export function tellOnce(tell: () => void, what: unknown) {
  const told = { what: JSON.stringify(what), at: performance.now() }
  if (told.what === lastTold.what && told.at - lastTold.at < 600) return
  lastTold = told
  tell()
}
