import type { LineLevel, MapPolyline } from '@/core/map/MapUtils'
import type { LineOptions } from '@/platform/map'

const levels: LineLevel[] = ['aboveroads', 'abovebuildings', 'abovelabels']

/** The map script takes transparency apart from the colour. */
export function splitColour(colour: string): [colour: string, opacity: number] {
  const [, short, long] = colour.match(/^#(?:([\da-f]{4})|([\da-f]{8}))$/i) ?? []
  const full = long ?? short?.replace(/./g, '$&$&')
  return full ? [`#${full.slice(0, 6)}`, parseInt(full.slice(6), 16) / 255] : [colour, 1]
}

/** Lines as the map script draws them: by level, then `zIndex`, then as they stand in the list. */
export function scriptLines(lines: MapPolyline[]): LineOptions[] {
  const height = ({ level = 'abovebuildings' }: MapPolyline) => levels.indexOf(level)
  const sorted = [...lines].sort((a, b) => height(a) - height(b) || (a.zIndex ?? 0) - (b.zIndex ?? 0))
  return sorted.filter(line => line.points?.length > 1).map(({ points, color = '#000000', width = 1, dottedLine, lineCap = 'round', lineJoin = 'round' }, order) => {
    const [strokeColor, strokeOpacity] = splitColour(color)
    return {
      path: points.map(p => [p.longitude, p.latitude]),
      strokeColor, strokeOpacity, strokeWeight: width, strokeStyle: dottedLine ? 'dashed' : 'solid', lineCap, lineJoin, zIndex: 50 + order,
    }
  })
}
