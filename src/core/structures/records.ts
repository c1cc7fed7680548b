import type { Pile } from '@/core/roads/RoadAPI'

/** What a patrol or sign-in is about, as the backend spells it (`checkObjectType`). */
export const BRIDGE = '桥梁'
export const TUNNEL = '隧道'
export type StructureCategory = typeof BRIDGE | typeof TUNNEL

type Text = string | null

/** A bridge or tunnel as the choosers and the nearest look-ups hand it on. */
export interface BridgeOrTunnel {
  id?: number
  name?: Text
  code?: Text
  /** One point, longitude first. */
  mapAxis?: Text
  areaid?: number
  townName?: Text
  townCode?: Text
  rdPathCode?: Text
  rdPathName?: Text
  centerPile?: Pile | null
  gradeTypeName?: Text
  /** 1: somebody has signed in there this month. */
  isInspect?: number | null
}

/** A row of the archive of bridges, tunnels or culverts. The tables of facts name its other fields. */
export interface StructureArchiveRecord extends BridgeOrTunnel {
  id: number
  /** Metres. */
  length?: number | string | null
  managName?: Text
  spanType?: Text
  /** 2: a dangerous bridge. */
  isDanger?: number | null
  [fact: string]: string | number | boolean | null | undefined
}

export interface BridgeArchiveRecord extends StructureArchiveRecord {
  bridgeLength?: number | string | null
  bridgeWidth?: number | string | null
  superstructure?: Text
  /** Of a patroller's own bridges: 1 when patrolled in this period, how often that is due, and when the period ends. */
  hadInspect?: number | null
  timeTypeName?: Text
  endTime?: number | string | null
}

/** One patrol of a bridge or tunnel, or one sign-in there. */
export interface BridgeTunnelInspectRecord {
  id?: number
  address?: Text
  objectCode?: Text
  bridgeTunnelName?: Text
  rdPathCode?: Text
  centerPile?: Pile | null
  checkObjectType?: Text
  /** Where it was made, longitude first. */
  gps?: Text
  remark?: Text
  /** Both hold all stored photos, joined by ";". */
  imgurls?: Text
  imgurlsStr?: Text
  townCode?: Text
  townName?: Text
  detailType?: number | null
  adminUserName?: Text
  createTime?: number | null
}

/** The same on its way to the backend. */
export interface InspectRecordRequest extends Omit<BridgeTunnelInspectRecord, 'imgurls'> {
  /** The new photos, as bare Base64. */
  imgurls: string[]
  /** The photos that stay, as whole addresses joined by ";"; `imgurlsStr` says the same. */
  updateImageUrls: string
}

/** One of the user's bridges, with this period's completion. */
export interface BridgeInspectInfo {
  name?: Text
  code: string
  centerPileStr?: Text
  isDanger?: number | null
  townName?: Text
  /** How often it is due. */
  inspectTime?: Text
  /** 1: the period's patrols are done. */
  complateStatus?: number | null
  detailType?: number | null
}

export interface BridgeInspectSummary {
  assignBridgeCount?: number | null
  alreadyInspect?: number | null
  unInspect?: number | null
  completeRate?: Text
  bridgeInspectInfoVOList?: BridgeInspectInfo[] | null
}
