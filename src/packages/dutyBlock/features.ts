import { withQuery } from '@/platform/request'
import { kindOfType } from './layers'

/** What the map server tells of a road section, bridge, tunnel or slope. */
export interface FeatureData {
  name?: string | null
  start_position?: string | null
  end_position?: string | null
  code?: string | null
  stake_no?: string | number | null
  road_name?: string | null
  rd_path_name?: string | null
  area_name?: string | null
  town_name?: string | null
  type?: string | number | null
  /** Its id in its archive. */
  code_id?: string | number | null
  rd_path_code?: string | null
}

export const titleOf = ({ name, start_position: start, end_position: end }: FeatureData) => name || (start && end ? `${start} - ${end}` : '')

export const placeOf = ({ area_name, town_name }: FeatureData) => [area_name, town_name].filter(Boolean).join('-')

/** The page of a feature's archive, where it has one and tells enough to open it. */
export function archiveRouteOf({ type, code_id: codeId, rd_path_code: rdPathCode, code }: FeatureData) {
  switch (kindOfType(type)) {
    case 'bridge': return withQuery('/packages/bridge/pages/file/BridgeFileInfo', { codeId })
    case 'tunnel': return withQuery('/packages/tunnel/pages/file/TunnelFileInfo', { codeId })
    case 'road': return rdPathCode && code ? withQuery('/packages/road/roadInfo', { rdPathCode, code }) : undefined
  }
}
