import './cluster.css'
import { shallowRef } from 'vue'
import { markerPicture } from '@/components/map/markers'
import { recordPile } from '@/core/piles/PileUtil'
import { RoadAPI } from '@/core/roads/RoadAPI'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import type { Line, LineOptions, LiveMap, LngLat, Marker, Position } from '@/platform/map'
import { usePage } from '@/platform/pages'
import { outlineLines, searchOutline, type OutlineOptions } from './outline'
import { PileWindow, type PileOptions } from './PileWindow'
import { RoadLines, type RoadLine } from './RoadLines'
import { TypedPoints, type ClusterPoint, type PointOptions } from './TypedPoints'

export interface ClusterProps {
  /** The picture of each type of points. */
  clusterImages?: Record<string, string>
  /** A tap on a road also shows the pile there. */
  showPile?: boolean
}
export interface RoadTap { lnglat: LngLat; data: RoadLine['data'] }
export type ChosenPoint = [point: ClusterPoint, marker: Marker]
export interface ClusterOptions extends PointOptions, PileOptions, OutlineOptions {
  /** Where the server refuses to tell the pile, no window opens; otherwise one with the way there alone. */
  needsPile?: boolean
}

export function ownMarker({ script }: LiveMap, position: Position, clickable = false) {
  const content = markerPicture({ iconPath: '/static/icons/map/icon_my_locate.png', width: 36, height: 36, title: '我的位置' })
  return new script.Marker({ position, content, anchor: 'center', clickable })
}

/** What the clustered views of the road network have in common: typed points, road lines, the pile window and an area's outline. */
export function useClusterMap(props: ClusterProps, tell: { point(chosen: ChosenPoint): void; road(tap: RoadTap): void }, options: ClusterOptions = {}) {
  const page = usePage()
  const live = shallowRef<LiveMap>()
  const waiting: (() => void)[] = []
  let points: ClusterPoint[] | null | undefined
  let typedPoints: TypedPoints | undefined
  let roads: RoadLines | undefined
  let pileWindow: PileWindow | undefined
  const onMap = (path: Position[]) => options.toMap ? path.map(place => options.toMap!(...place)) : path

  function start(map: LiveMap) {
    live.value = map
    typedPoints = new TypedPoints(map, type => props.clusterImages?.[type], (point, marker) => {
      newestPile.drop()
      roads?.highlight(null)
      tell.point([point, marker])
    }, options)
    roads = new RoadLines(map, tapRoad)
    pileWindow = new PileWindow(map, options)
    for (const draw of waiting.splice(0)) draw()
  }

  /** Runs now, or in its turn when the map is there; never when it has gone. */
  function whenThere(draw: (map: LiveMap) => void) {
    if (live.value) live.value.whenComplete(() => draw(live.value!))
    else waiting.push(() => draw(live.value!))
  }

  function tapRoad(lnglat: LngLat, road: RoadLine, onLabel: boolean) {
    if (!onLabel) pileWindow?.close()
    if (roads?.highlighted !== road) newestPile.drop()
    roads?.highlight(road)
    tell.road({ lnglat, data: road.data })
    if (!onLabel && props.showPile) void showRoadPile(road.data, lnglat, road)
  }

  // An answer counts no more once the map was moved, or something else chosen.
  const newestPile = latestOnly()
  async function showRoadPile({ rdPathCode, areaid }: RoadLine['data'], lnglat: LngLat, road?: RoadLine) {
    const [lngVal, latVal] = options.fromMap?.(lnglat.lng, lnglat.lat) ?? [lnglat.lng, lnglat.lat]
    try {
      const answer = await newestPile(RoadAPI.searchPathPile({ rdPathCode, latVal, lngVal, areaid }))
      if (options.needsPile && !accepted(answer)) pileWindow?.close()
      else whenThere(() => pileWindow?.open(lnglat, recordPile(answer.data), road?.color))
    } catch (fault) {
      console.error('获取桩号数据失败:', fault)
    }
  }

  function restorePolyline() {
    newestPile.drop()
    pileWindow?.close()
    roads?.highlight(null)
  }

  /** A place for one overlay (an outline may have several lines): what comes replaces what was there. */
  function slot(kind: 'Polyline' | 'Polygon') {
    let shown: Line[] = []
    return (...wanted: LineOptions[]) => {
      const { map, script } = live.value!
      map.remove(shown)
      map.add(shown = wanted.map(line => new script[kind](line)))
      return shown
    }
  }
  const putBoundary = slot('Polyline')

  const newestOutline = latestOnly()
  function drawOutline(name: string, search: (name: string) => Promise<Position[][]>) {
    if (!name) return console.log('区域名称为空，无法查询边界')
    whenThere(async () => {
      const rings = await newestOutline(search(name))
      if (!rings.length) return
      whenThere((map) => {
        const lines = putBoundary(...outlineLines(rings.map(onMap)))
        map.steer(steered => steered.setFitView(lines, true))
      })
    })
  }

  return {
    live, start, whenThere, slot, putBoundary, drawOutline, showRoadPile,
    hasPoints: () => !!points?.length,
    placeLabels: () => roads?.placeLabels(),
    /** What every such view offers to its page. */
    operations: {
      addCluster(list?: ClusterPoint[] | null) {
        points = list
        whenThere(() => { if (points === list) typedPoints?.draw(list ?? []) })
      },
      addPolylines: (lines: RoadLine[]) => whenThere(() => roads?.draw((lines ?? []).map(line => ({ ...line, path: onMap(line.path ?? []) })))),
      restorePolyline,
      restoremarker: () => typedPoints?.restore(),
      /** The outline of an area, by its name. */
      drawAreaBoundaryByAreaName: (name: string) =>
        drawOutline(name, wanted => searchOutline(live.value!.script, wanted, (run, ms) => page.timeout(run, ms), options)),
    },
  }
}
