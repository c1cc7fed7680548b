import { png } from '../backend/files/drawing.ts'
import type { Point } from '../backend/world.ts'

/** How far a point lies from the stretch between two others. */
export function offSegment([x, y]: Point, [ax, ay]: Point, [bx, by]: Point) {
  const [dx, dy] = [bx - ax, by - ay]
  const part = dx || dy ? Math.min(1, Math.max(0, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy))) : 0
  return Math.hypot(x - ax - part * dx, y - ay - part * dy)
}

/** For each symbol, the radius of the smallest one that covers a point beside its middle. */
const shapes = {
  disc: (x: number, y: number) => Math.hypot(x, y),
  arch: (x: number, y: number) => y < 0 ? Math.hypot(x, y) : Math.max(Math.abs(x), y * 1.15),
  triangle: (x: number, y: number) => Math.max(Math.abs(x) * 0.87 - y * 0.5, y) * 1.35,
}
export type Shape = keyof typeof shapes

/** A transparent picture to draw on, in pixels from its top left corner. Colours are written "#rrggbb". */
export class Picture {
  private readonly rows: Buffer

  constructor(readonly width: number, readonly height: number) {
    this.rows = Buffer.alloc((width * 4 + 1) * height)
  }

  line(points: Point[], colour: string, width: number) {
    const reach = width / 2 + 1
    for (let i = 1; i < points.length; i++) {
      const [a, b] = [points[i - 1], points[i]]
      const from: Point = [Math.min(a[0], b[0]) - reach, Math.min(a[1], b[1]) - reach]
      const to: Point = [Math.max(a[0], b[0]) + reach, Math.max(a[1], b[1]) + reach]
      this.paint(from, to, colour, pixel => width / 2 - offSegment(pixel, a, b))
    }
  }

  symbol([x, y]: Point, shape: Shape, colour: string, radius: number) {
    const reach = radius * 2
    this.paint([x - reach, y - reach], [x + reach, y + reach], colour, ([u, v]) => radius - shapes[shape](u - x, v - y))
  }

  png() {
    return png(this.width, this.height, this.rows, 'transparent')
  }

  /** `depth` tells how far a pixel lies inside the figure; those on its edge are covered in part. */
  private paint([left, top]: Point, [right, bottom]: Point, colour: string, depth: (pixel: Point) => number) {
    if (right < 0 || bottom < 0 || left > this.width || top > this.height) return
    const parts = Buffer.from(colour.slice(1), 'hex')
    for (let y = Math.max(0, Math.floor(top)); y < Math.min(this.height, bottom); y++) {
      for (let x = Math.max(0, Math.floor(left)); x < Math.min(this.width, right); x++) {
        const cover = Math.min(1, depth([x + 0.5, y + 0.5]) + 0.5)
        if (cover <= 0) continue
        const at = y * (this.width * 4 + 1) + 1 + x * 4
        const below = this.rows[at + 3] / 255 * (1 - cover)
        for (let i = 0; i < 3; i++) this.rows[at + i] = Math.round((parts[i] * cover + this.rows[at + i] * below) / (cover + below))
        this.rows[at + 3] = Math.round((cover + below) * 255)
      }
    }
  }
}
