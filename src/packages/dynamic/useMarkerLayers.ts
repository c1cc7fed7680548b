/*
 * Loads the markers of a situation map and keeps them in one record per layer. A load clears the
 * layers, then starts separate requests; each answer replaces the markers of its own layer and
 * passes the merged list of all layers to `show`. Layers thus appear as their answers arrive, in
 * no fixed order. The patrollers' rows also feed `online`.
 */
import { shallowRef } from 'vue'
import type { ApiResponse } from '@/core/request'
import { BRIDGE, TUNNEL } from '@/core/structures/records'
import { sameCode } from '@/core/text/codes'
import { formatNow } from '@/core/text/TimeUtil'
import type { ClusterPoint } from '@/map/cluster/TypedPoints'
import { BridgeApi } from '@/packages/bridge/BridgeApi'
import { InspectionAPI, type OnlineInspector } from '@/packages/inspection/InspectionAPI'
import { PointApi } from '@/packages/points/PointApi'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { DynamicApi, type MapArea } from './DynamicApi'
import type { LayerFilterModel } from './layerChoice'
import { eventMarker, patrollerMarker, pointMarker, structureMarker, wellLidMarker } from './markers'

const WELL_LID = 1108
/**
 * Well lids have a request of their own, so their code is split off from the other point codes.
 */
const isWellLid = (code: string) => sameCode(code, WELL_LID)

type Asked<Row> = Promise<ApiResponse<Row[] | null>>
/**
 * Undefined stands for a failed or refused request, an empty list for an accepted answer without
 * rows. `online` depends on this difference, which `rowsOf` gives up.
 */
const rowsIfAny = <Row>(asked: Asked<Row>) =>
  asked.then(answer => Array.isArray(answer.data) ? answer.data : accepted(answer) ? [] : undefined, () => undefined)
/** The rows of an answer. A layer that fails is empty, and nobody is told. */
export const rowsOf = async <Row>(asked: Asked<Row>) => await rowsIfAny(asked) ?? []

const structures = (checkObjectType: string, area: MapArea, keyWord?: string) =>
  BridgeApi.getBridgeOrTunnelByIsInspectNew({ ...area, checkObjectType, keyWord, yearMonth: formatNow('YYYY-MM') })

/**
 * Each layer owns its `latestOnly`, so a new request for bridges leaves a pending one for tunnels
 * alone.
 */
const emptyLayer = () => ({ markers: [] as ClusterPoint[], newest: latestOnly() })
type Layer = ReturnType<typeof emptyLayer>

function clear(...layers: Layer[]) {
  for (const layer of layers) {
    // The pending request is dropped along with the markers; otherwise its late answer could
    // refill a layer just cleared.
    layer.newest.drop()
    layer.markers = []
  }
}

/** The markers of a situation map, layer by layer. After every answer `show` gets all of them. */
export function useMarkerLayers(show: (markers: ClusterPoint[]) => void) {
  /** Nothing while nobody knows who is. */
  const online = shallowRef<OnlineInspector[]>()
  // The order here is the order of the markers in the merged list.
  const layers = { patrollers: emptyLayer(), events: emptyLayer(), wellLids: emptyLayer(), points: emptyLayer(), bridges: emptyLayer(), tunnels: emptyLayer() }
  const mergeMarkerCovers = () => show(Object.values(layers).flatMap(({ markers }) => markers))

  async function fill<Row>(layer: Layer, asked: Asked<Row>, markerOf: (row: Row) => ClusterPoint[]) {
    const rows = await layer.newest(rowsIfAny(asked))
    layer.markers = (rows ?? []).flatMap(markerOf)
    mergeMarkerCovers()
    // The rows go back as they came, undefined included, although the layer itself is then simply
    // empty.
    return rows
  }

  // Nothing is cleared first, so the present bridges stay until the answer to a search replaces
  // them.
  const loadBridges = (area: MapArea, keyWord?: string) => void fill(layers.bridges, structures(BRIDGE, area, keyWord), structureMarker('bridge'))

  /** Information points and well lids. Their old markers go at once: an edit would begin with the record of one. */
  function loadPoints({ point_codes: codes }: LayerFilterModel, area: MapArea) {
    // Clearing does not redraw. With no codes chosen no request follows either, so a caller who
    // wants the old points off the map has to call `mergeMarkerCovers`.
    clear(layers.wellLids, layers.points)
    if (codes.some(isWellLid)) void fill(layers.wellLids, PointApi.getRoadPointWellLidList(area), wellLidMarker)
    if (codes.length) void fill(layers.points, PointApi.getRoadPoints({ ...area, pointTypeCodeList: codes.filter(code => !isWellLid(code)) }), pointMarker)
  }

  /** They are counted also where they aren't drawn. */
  function loadPatrollers({ user }: LayerFilterModel, { level, areaid }: MapArea) {
    // With the layer off, the mapper yields no markers, yet the rows still reach `online`.
    void fill(layers.patrollers, InspectionAPI.getAxisSet(level, areaid), user ? patrollerMarker : () => []).then((rows) => { online.value = rows })
  }

  function loadMarkers(model: LayerFilterModel, area: MapArea) {
    clear(...Object.values(layers))
    loadPatrollers(model, area)
    // Finished events ask for 2, unfinished ones for 1, both together for [2, 1]. With neither
    // chosen no request is sent.
    const eventIsHandleList = [...model.event_finish ? [2] : [], ...model.event_not ? [1] : []]
    if (eventIsHandleList.length) {
      const period = { searchStartTime: model.event_start, searchEndTime: model.event_end }
      // Just the first page is requested, so at most 100 events are asked for.
      void fill(layers.events, DynamicApi.totalAllEvent({ eventIsHandleList, ...area, ...period, pageSize: 100, pageNo: 1 }), eventMarker)
    }
    loadPoints(model, area)
    if (model.bridge) loadBridges(area)
    if (model.tunnel) void fill(layers.tunnels, structures(TUNNEL, area), structureMarker('tunnel'))
  }

  return { online, loadMarkers, loadPatrollers, loadPoints, loadBridges, mergeMarkerCovers }
}
