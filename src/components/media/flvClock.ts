/** What stands before the first piece of an FLV stream, before the content of each, and after it (bytes). */
const [BEGINNING, HEAD, END] = [13, 11, 4]
const PICTURE = 9
/** A longer step (ms) is a leap of the camera's clock. */
const LEAP = 3000

/** Reads along in an FLV stream: how many seconds of its picture have come. */
export function flvClock() {
  const head = new DataView(new ArrayBuffer(HEAD))
  let [skip, filled, time, passed] = [BEGINNING, 0, 0, 0]

  function readHead() {
    skip = (head.getUint32(0) & 0xFFFFFF) + END
    if (head.getUint8(0) !== PICTURE) return
    // The highest byte stands last.
    const now = head.getUint8(7) * 2 ** 24 + (head.getUint32(4) >>> 8)
    if (now > time && now - time < LEAP) passed += now - time
    time = now
  }

  return {
    read(bytes: Uint8Array) {
      for (let at = 0; at < bytes.length; at++) {
        if (skip) {
          const step = Math.min(skip, bytes.length - at)
          skip -= step
          at += step - 1
        } else {
          head.setUint8(filled, bytes[at])
          filled = (filled + 1) % HEAD
          if (!filled) readHead()
        }
      }
    },
    seconds: () => passed / 1000,
  }
}
