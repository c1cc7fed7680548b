/*
 * Paints a road scene from nothing but a name and packs it as a PNG. A checksum of the name picks
 * sky, land, subject and vanishing point, so a name gives the same picture each time. `colour`
 * then decides each pixel from its position, in shares of width and height with y growing
 * downwards, and `png` wraps the finished rows.
 */
import { crc32, deflateSync } from 'node:zlib'

type Colour = [red: number, green: number, blue: number]

const skies: [Colour, Colour][] = [[[150, 176, 200], [205, 220, 230]], [[170, 196, 178], [222, 232, 214]], [[146, 158, 186], [214, 208, 212]], [[120, 168, 214], [206, 228, 244]]]
const lands: Colour[] = [[118, 142, 110], [134, 146, 104], [102, 130, 114], [150, 142, 108]]
/**
 * The share is clamped to 0 to 1, so callers may pass slopes that run past either end and the
 * colours stay within a byte.
 */
const mix = (a: Colour, b: Colour, part: number) => a.map((from, i) => from + (b[i] - from) * Math.min(1, Math.max(0, part))) as Colour
const within = (x: number, y: number, cx: number, cy: number, rx: number, ry: number) => ((x - cx) / rx) ** 2 + ((y - cy) / ry) ** 2 < 1

/** What stands or lies on the road of the picture: nothing, a pothole, fallen rocks, water, a crack. */
const subjects: ((x: number, y: number) => Colour | undefined)[] = [
  () => undefined,
  (x, y) => within(x, y, 0.42, 0.8, 0.085, 0.035) ? [38, 41, 46] : within(x, y, 0.42, 0.8, 0.1, 0.045) ? [96, 94, 90] : undefined,
  (x, y) => [[0.6, 0.74, 0.05], [0.67, 0.78, 0.035], [0.56, 0.8, 0.028], [0.64, 0.69, 0.022]].some(([cx, cy, r]) => within(x, y, cx, cy, r, r * 1.1)) ? mix([176, 164, 146], [110, 102, 92], (y - 0.68) * 7) : undefined,
  (x, y) => within(x, y, 0.5, 0.86, 0.2, 0.06) ? mix([128, 158, 186], [172, 194, 210], (x - 0.35) * 3) : undefined,
  (x, y) => y > 0.62 && Math.abs(x - 0.46 - 0.02 * Math.sin(y * 60) - 0.012 * Math.sin(y * 140)) < 0.006 * y ? [30, 32, 36] : undefined,
]

/** A road under the sky; the name decides which one, `way` how far one has driven. */
export function drawRoad(name: string, width = 480, height = 360, way = 0): Buffer {
  const seed = crc32(name)
  // Each choice reads the checksum from another bit on, so sky, land and subject vary separately.
  // The unsigned shift keeps the index from turning negative.
  const pick = <T>(list: T[], shift: number) => list[(seed >>> shift) % list.length]
  const [sky, land, subject] = [pick(skies, 0), pick(lands, 5), pick(subjects, 9)]
  // Gives 0.38 to 0.62, so the road may come from the left or the right.
  const vanish = 0.38 + ((seed >>> 13) % 25) / 100
  const colour = (x: number, y: number): Colour => {
    const hills = 0.4 - 0.05 * Math.sin(x * 5 + seed % 7) - 0.025 * Math.sin(x * 13 + seed % 5)
    // The tests go from far to near, and each relies on the earlier ones having returned. What
    // lies below the hills but above 0.46 is a hazy strip of land.
    if (y < hills) return mix(sky[0], sky[1], y / hills)
    if (y < 0.46) return mix(land, sky[1], 0.45)
    // 0 at the horizon and 1 at the bottom edge; y 0.73 gives 0.5. Road width, bend and shading
    // all follow from it.
    const near = (y - 0.46) / 0.54
    const middle = vanish + (0.5 - vanish) * near
    const half = 0.015 + 0.42 * near
    // 0 on the middle line and 1 at the edge of the road, whatever its width at this height.
    const across = Math.abs(x - middle) / half
    if (across > 1) return mix(land, [60, 74, 58], near * 0.4)
    if (across > 0.9 && across < 0.94) return [226, 226, 220]
    // Asked after the edge lines and before the dashes, so a pothole covers the middle line but
    // not the edge lines.
    const thing = subject(x, y)
    if (thing) return thing
    // The quotient changes faster towards the horizon, which shortens the dashes there. The
    // pattern repeats after 2, so raising `way` by 2 gives the same picture.
    if (across < 0.03 && (4 / (near + 0.08) + way) % 2 < 1) return [238, 236, 226]
    return mix([84, 90, 98], [62, 66, 74], near)
  }
  const rows = Buffer.alloc((width * 3 + 1) * height)
  for (let row = 0, at = 0; row < height; row++) {
    // Skips the byte in front of each row. The buffer is already filled with zeros, and zero tells
    // PNG that the row is unfiltered.
    at++
    for (let column = 0; column < width; column++) for (const part of colour((column + 0.5) / width, (row + 0.5) / height)) rows[at++] = part
  }
  return png(width, height, rows)
}

/** Each row is a zero and then three bytes for each pixel, or four where the picture is transparent. */
export function png(width: number, height: number, rows: Buffer, kind: 'opaque' | 'transparent' = 'opaque') {
  const chunk = (type: string, data: Buffer) => {
    const body = Buffer.concat([Buffer.from(type), data])
    const [size, check] = [Buffer.alloc(4), Buffer.alloc(4)]
    size.writeUInt32BE(data.length)
    // PNG takes the checksum over type and data but not over the length.
    check.writeUInt32BE(crc32(body))
    return Buffer.concat([size, body, check])
  }
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width, 0)
  head.writeUInt32BE(height, 4)
  // Eight bits for each channel, then colour type 2 for RGB or 6 with alpha. `kind` must fit the
  // rows, which have three or four bytes per pixel accordingly.
  head.set([8, kind === 'opaque' ? 2 : 6, 0, 0, 0], 8)
  return Buffer.concat([Buffer.from('89504e470d0a1a0a', 'hex'), chunk('IHDR', head), chunk('IDAT', deflateSync(rows)), chunk('IEND', Buffer.alloc(0))])
}
