import type { Point } from './world.ts'

/** Metres between two points; flat earth is near enough inside a county. */
export function metres([x, y]: Point, [u, v]: Point) {
  return Math.hypot((x - u) * Math.cos(y * Math.PI / 180), y - v) * 111_320
}

/** Points and lines as texts, longitude first. */
export const axis = (...points: Point[]) => points.map(point => point.join(',')).join(';')
export const readPoint = (text: unknown) => String(text ?? '').split(/[,;]/).slice(0, 2).map(Number) as Point

/** Where a line comes nearest to a point: how far away (metres), and at which part of its length (0 to 1). */
export function nearestOn(line: Point[], point: Point) {
  let walked = 0
  let best = { distance: Infinity, at: 0 }
  for (let i = 1; i < line.length; i++) {
    const [a, b] = [line[i - 1], line[i]]
    const long = metres(a, b)
    const across = Math.cos(a[1] * Math.PI / 180) ** 2
    const [dx, dy] = [b[0] - a[0], b[1] - a[1]]
    const square = dx * dx * across + dy * dy
    const part = square ? Math.min(1, Math.max(0, ((point[0] - a[0]) * dx * across + (point[1] - a[1]) * dy) / square)) : 0
    const distance = metres([a[0] + part * dx, a[1] + part * dy], point)
    if (distance < best.distance) best = { distance, at: walked + part * long }
    walked += long
  }
  return { distance: best.distance, part: walked ? best.at / walked : 0 }
}
