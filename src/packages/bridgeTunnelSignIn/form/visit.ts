import { stampLines } from '@/components/media/AssetsUtil'
import { getDistanceKm, joinLngLat, parseLngLat, type MapPoint } from '@/core/map/MapUtils'
import { recordPile } from '@/core/piles/PileUtil'
import type { BridgeOrTunnel, BridgeTunnelInspectRecord } from '@/core/structures/records'
import type { FormEdition } from './editions'

/** What the form holds beside its photos. The point is 0, 0 until one is known. */
export interface Visit extends MapPoint {
  address: string
  category: string
  structure: BridgeOrTunnel
  remark: string
}

export const PHOTOS = 2

export const pointText = ({ longitude, latitude }: MapPoint) => joinLngLat(longitude, latitude)

export const stampOf = (visit: Visit) => stampLines(recordPile(visit.structure.centerPile) || '-', pointText(visit))

/** The message of each field that keeps the form from being sent. */
export function faultsOf({ address, longitude, latitude, category, structure, remark }: Visit, edition: FormEdition) {
  const isPlaced = longitude && latitude && (address || !edition.needsAddress)
  return {
    place: isPlaced ? '' : '请选择当前位置',
    category: category ? '' : '请选择类别',
    structure: structure.name ? '' : edition.missingStructure,
    remark: remark.trim() ? '' : '请输入现场描述',
  }
}

/** A structure without coordinates is never too far. */
export function isTooFar({ structure, latitude, longitude }: Visit, reach = Infinity) {
  const point = parseLngLat(structure.mapAxis)
  return !!point && getDistanceKm(point.latitude, point.longitude, latitude, longitude) > reach
}

export function visitOf(record: BridgeTunnelInspectRecord): Omit<Visit, 'category'> {
  const { centerPile, rdPathCode, townCode, townName, bridgeTunnelName: name, objectCode: code } = record
  return {
    ...parseLngLat(record.gps) ?? { longitude: 0, latitude: 0 },
    address: record.address ?? '',
    structure: { centerPile, rdPathCode, townCode, townName, name, code },
    remark: record.remark ?? '',
  }
}

/** The fields of a record that the form sets, without the photos. */
export function recordOf(visit: Visit): BridgeTunnelInspectRecord {
  const { address, category, structure: { code, name, rdPathCode, townCode, townName }, remark } = visit
  return {
    address, objectCode: code ?? '', bridgeTunnelName: name, rdPathCode, checkObjectType: category, gps: pointText(visit), remark,
    townCode, townName: townName ?? '',
  }
}
