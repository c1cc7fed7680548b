/*
 * Turns records of patrollers, events, points and structures into cluster markers. Each builder
 * passes its record, place and type to one shared function, which gives a list of one marker or
 * none, so that callers can flatten the results. The type doubles as the key by which
 * `clusterImages` finds a picture.
 */
import { parseLngLat } from '@/core/map/MapUtils'
import type { BridgeOrTunnel } from '@/core/structures/records'
import { isResolved } from '@/domain/flow/old/card'
import type { OldFlowEvent } from '@/domain/flow/old/records'
import type { RoadPoint } from '@/domain/points/records'
import type { ClusterPoint } from '@/map/cluster/TypedPoints'
import { pointMarkerPictures } from '@/map/pointPictures'
import type { OnlineInspector } from '@/packages/inspection/InspectionAPI'

export const picture = (file: string) => `/packages/dynamic/static/${file}`

/** The picture of each type of marker. */
export const clusterImages: Record<string, string> = {
  personnel: picture('zhuanguanyuan.png'),
  event: picture('shijian.png'),
  event_5: picture('yiwancheng.png'),
  point: picture('xinxidian.png'),
  bridge_1: picture('icon_ql_qd.png'),
  bridge: picture('icon_ql_wqd.png'),
  tunnel_1: picture('icon_sd_qd.png'),
  tunnel: picture('icon_sd_wqd.png'),
  ...Object.fromEntries(Object.entries(pointMarkerPictures).map(([code, path]) => [`point_${code}`, path])),
}

/** None for a record without a place. */
function marker(data: object, place: string | null | undefined, type: string, id?: string): ClusterPoint[] {
  // The builders hand over a place that may be null; a record whose place gives no point yields an
  // empty list.
  const point = parseLngLat(place)
  return point ? [{ ...point, lnglat: [point.longitude, point.latitude], type, id, data, joinCluster: true, cluster: true }] : []
}

/** Each layer counts its records for itself: bridge 3 is not tunnel 3. */
const idIn = (layer: string, id?: number | null) => id == null ? undefined : `${layer}-${id}`

/**
 * A missing value becomes NaN and null becomes 0, so both count as not patrolled; 2 counts as
 * patrolled.
 */
export const patrolledThisMonth = ({ isInspect }: BridgeOrTunnel) => Number(isInspect) >= 1

export const patrollerMarker = (patroller: OnlineInspector) => marker(patroller, patroller.axis, 'personnel', idIn('personnel', patroller.id))
export const eventMarker = (event: OldFlowEvent) => marker(event, event.mapAxis, isResolved(event) ? 'event_5' : 'event', idIn('event', event.eventId))
export const wellLidMarker = (lid: RoadPoint) => marker(lid, lid.mapAxis, 'point')
/**
 * Type code 1103 gives `point_1103`, matching the key that `clusterImages` builds from the point
 * pictures. No id is passed.
 */
export const pointMarker = (point: RoadPoint) => marker(point, point.mapAxis, `point_${point.typeCode}`)
/**
 * Takes the kind first, so the result can serve directly as a row mapper.
 */
export const structureMarker = (kind: 'bridge' | 'tunnel') => (structure: BridgeOrTunnel) =>
  marker(structure, structure.mapAxis, patrolledThisMonth(structure) ? `${kind}_1` : kind, idIn(kind, structure.id))
