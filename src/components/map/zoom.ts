/** What is drawn for a zoom level: the map's own zoom, and how far its box is enlarged. */
export interface DrawnZoom { zoom: number; scale: number }

const last = 17
const greatest = 8

/** Beyond the last level the drawn map itself is enlarged; smaller levels first take that back. */
export function drawnZoom(level: number, scale: number): DrawnZoom {
  if (level > last) return { zoom: last, scale: Math.min(greatest, Math.max(1, scale * 2 ** (level - last))) }
  if (level < last) return { zoom: level, scale: Math.max(1, scale / 2 ** (last - level)) }
  return { zoom: level, scale }
}

/** What fingers have made of it: they go as near as the script lets them, and pinching out takes an enlargement back. */
export const pinchedZoom = (zoom: number, scale: number): DrawnZoom => ({ zoom, scale: drawnZoom(Math.min(zoom, last), scale).scale })

/** The zoom at which a span of degrees has room on a phone; a single place is shown close, but with its surroundings. */
export const zoomForSpan = (degrees: number) => Math.max(3, Math.min(16, Math.floor(10 * Math.log2(360 * 320 / 256 / degrees)) / 10))
