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
