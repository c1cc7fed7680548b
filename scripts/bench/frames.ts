/** The times between frames, in ms, until `stop` is called. */
export function watchFrames() {
  const frames: number[] = []
  let last = performance.now(), going = true
  const next = () => {
    frames.push(performance.now() - last)
    last = performance.now()
    if (going) requestAnimationFrame(next)
  }
  requestAnimationFrame(next)
  return { stop: () => { going = false; return frames.slice(1) } }
}
