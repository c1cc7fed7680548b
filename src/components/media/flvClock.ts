/** The first sign of every FLV stream. */
const F = 0x46
/** What stands before the first piece of an FLV stream, before the content of each, and after it (bytes). */
const [BEGINNING, HEAD, END] = [13, 11, 4]
const [SOUND, PICTURE] = [8, 9]
/** The content begins with so many bytes that tell what it is. */
const KIND = 2
/** The sounds that have settings for their decoder: AAC, and those with one of the newer heads. */
const [AAC, NEWER] = [10, 9]
/** A longer step (ms) is a leap of the camera's clock. */
const LEAP = 3000
/** Times of sound and picture lie no further apart than this (ms), and no track goes back further without a leap. */
const [APART, BACK] = [30_000, 500]
/** From one picture to the next, about (ms). */
const STEP = 40

/**
 * Times that go on when a camera's clock is set anew: after a step back, or one of the picture alone, the player would
 * stand still for good. Where sound and picture have leapt, the second follows the first, so that they stay together.
 */
export function steadyTimes() {
  const tracks = new Map<number, { shift: number; last: number }>()
  let now = 0
  return (track: number, time: number) => {
    if (!tracks.size) now = time
    const { shift: own, last } = tracks.get(track) ?? { shift: 0, last: 0 }
    const fits = (shift: number) => time - shift > last - BACK && Math.abs(time - shift - now) < APART
    const shift = [own, ...[...tracks.values()].map(other => other.shift)].find(fits) ?? time - now - STEP
    const steady = Math.max(last, time - shift)
    tracks.set(track, { shift, last: steady })
    now = Math.max(now, steady)
    return steady
  }
}

/** The player heeds the time of frames alone: the decoders' settings may carry any, mostly 0, also in the middle of a stream. */
function isFrame(track: number, first: number, second: number) {
  const format = first >> 4
  if (track === SOUND && format !== AAC && format !== NEWER) return true
  const isNewer = track === SOUND ? format === NEWER : format > 7
  return [1, 3].includes(isNewer ? first & 15 : second)
}

/** Reads along in an FLV stream: how many seconds of its picture have come. */
export function flvClock() {
  const timeOf = steadyTimes()
  let [time, passed] = [0, 0]
  let skip: number | undefined
  /** A head that has come in part. */
  let rest = new Uint8Array()

  function readHead(head: DataView) {
    const track = head.getUint8(0)
    if ((track !== SOUND && track !== PICTURE) || !isFrame(track, head.getUint8(HEAD), head.getUint8(HEAD + 1))) return
    // The highest byte stands last.
    const now = head.getUint8(7) * 2 ** 24 + (head.getUint32(4) >>> 8)
    const steady = timeOf(track, now)
    head.setUint32(4, steady << 8)
    head.setUint8(7, steady / 2 ** 24)
    if (track !== PICTURE) return
    if (now > time && now - time < LEAP) passed += now - time
    time = now
  }

  return {
    /** Gives the same bytes with steady times, up to the last whole head. A stream of another kind stays as it is. */
    read(bytes: Uint8Array) {
      const all = new Uint8Array(rest.length + bytes.length)
      all.set(rest)
      all.set(bytes, rest.length)
      const view = new DataView(all.buffer)
      let at = skip ?? (all[0] === F ? BEGINNING : Infinity)
      for (; at + HEAD + KIND <= all.length; at += HEAD + (view.getUint32(at) & 0xFFFFFF) + END) readHead(new DataView(all.buffer, at))
      const whole = Math.min(at, all.length)
      skip = at - whole
      rest = all.slice(whole)
      return all.slice(0, whole)
    },
    seconds: () => passed / 1000,
  }
}
