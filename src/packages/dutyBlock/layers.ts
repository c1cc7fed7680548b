/*
 * Ties the layer switches of the block map to the `type` values of the map server's objects. One
 * table serves both ways: the switches become a list of wanted types, and the type of a single
 * object leads back to its kind.
 */
import { ROAD_TYPES } from '@/map/cql'

export type MapType = 'standard' | 'satellite'
export type LayerKind = 'road' | 'bridge' | 'tunnel' | 'slope'
export type LayerStates = Record<LayerKind, boolean>

interface LayerEntry {
  kind: LayerKind
  name: string
  /** What the map server writes into `type` for objects of this kind. */
  types: (number | string)[]
  on: string
  off: string
}

const icons = '/packages/dutyBlock/static/icon'

export const layerEntries: LayerEntry[] = [
  { kind: 'road', name: '路线', types: ROAD_TYPES, on: `${icons}/icon_buty_road_yes.png`, off: `${icons}/icon_buty_road_no.png` },
  { kind: 'bridge', name: '桥梁', types: ['小桥', '中桥', '大桥'], on: `${icons}/icon_buty_bridge_yes.png`, off: `${icons}/icon_buty_bridge_no.png` },
  { kind: 'tunnel', name: '隧道', types: ['短隧道', '中隧道', '长隧道', '特长隧道'], on: `${icons}/icon_buty_tennel_yes.png`, off: `${icons}/icon_buty_tunnel_no.png` },
  { kind: 'slope', name: '边坡', types: ['边坡'], on: `${icons}/icon_buty_slope_yes.png`, off: `${icons}/icon_buty_slope_no.png` },
]

export const allLayers = (on: boolean): LayerStates => ({ road: on, bridge: on, tunnel: on, slope: on })

/**
 * With only bridges on this gives 小桥, 中桥 and 大桥; with all off, an empty list.
 */
export const typeListOf = (states: LayerStates) => layerEntries.flatMap(({ kind, types }) => states[kind] ? types : [])

/**
 * A numeric type may come as text: '105' becomes 105 and finds the road, while '小桥' becomes NaN
 * and can match only as text.
 */
export const kindOfType = (type: unknown) => layerEntries.find(({ types }) => types.some(own => own === type || own === Number(type)))?.kind
