import { toPosition } from '@/core/map/places'
import { latestOnly } from '@/platform/latest'
import type { Line, LiveMap, Position, TapEvent } from '@/platform/map'
import { askRoute } from './proxy'

interface RouteFeature { geometry?: { coordinates?: unknown[] | null } | null }

/** The places of a line, or of several lines one after another. */
const placesOf = (coordinates: unknown[]): Position[] => coordinates.flatMap((part) => {
  if (!Array.isArray(part)) return []
  return Array.isArray(part[0]) ? placesOf(part) : [toPosition(part.slice(0, 2))].filter(place => place !== null)
})

/** One path for each feature that has a line. */
export const routePaths = (features: RouteFeature[]) => features.flatMap(({ geometry }) => {
  const path = placesOf(geometry?.coordinates ?? [])
  if (!path.length) console.warn(geometry?.coordinates ? '坐标数据为空' : '数据格式不正确，缺少geometry.coordinates')
  return path.length ? [path] : []
})

async function findPaths(code: string) {
  try {
    const answer = await askRoute(code)
    if (!answer.ok) return console.error('WFS请求失败:', answer.status)
    const { features } = await answer.json() as { features?: RouteFeature[] }
    if (!features?.length) return console.log('未找到匹配的路线数据')
    const paths = routePaths(features)
    return paths.length ? paths : console.log('未找到有效的坐标数据')
  } catch (fault) {
    console.error('WFS请求异常:', fault)
  }
}

/** The route that was searched for, in yellow. Its lines come in the map's own coordinates. */
export class FoundRoute {
  private lines: Line[] = []
  private readonly newest = latestOnly()

  constructor(private readonly live: LiveMap, private readonly tap: (event: TapEvent) => void) {}

  /** A blank code only takes the last one away. */
  async draw(code: string) {
    const { map, script } = this.live
    this.newest.drop()
    map.remove(this.lines.splice(0))
    if (!code.trim()) return console.log('rdPathCode为空，已清除WFS折线')
    const paths = await this.newest(findPaths(code))
    if (!paths) return
    this.live.steer(() => {
      this.lines = paths.map(path => new script.Polyline({ path, strokeColor: '#FFFF00', strokeWeight: 8, strokeOpacity: 0.8, strokeStyle: 'solid', zIndex: 100 }))
      for (const line of this.lines) line.on('click', this.tap)
      map.add(this.lines)
      // Clear of the bars at the top.
      map.setFitView(this.lines, true, [180, 60, 60, 60])
      console.log(`WFS折线绘制成功，共${paths.length}条`)
    })
  }
}
