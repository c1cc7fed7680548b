/*
 * Gathers the requests about tunnels in one object, some bound to tunnel paths here and the rest
 * shared with other structures.
 */
import { httpGet } from '@/core/request'
import type { StructureArchiveRecord } from '@/core/structures/records'
import { archiveList, StructureApi, type Id, type QRCode } from '@/core/structures/StructureApi'

/**
 * Detached from `StructureApi`, so these must not rely on it as `this`.
 */
const { getNearTunnel, getBridgeOrTunnelByIsInspect, getBridgeTunnelInspectPage, saveBridgeTunnelInspect } = StructureApi

export const TunnelApi = {
  getRoadTunnelList: archiveList('road/tunnel/getRoadTunnelList'),
  getTunnelInfoById: (id: Id) => httpGet<StructureArchiveRecord | null>('road-way/intell/getTunnelInfoById', { id }),
  getTunnelQRCode: (tunnelCode: string) => httpGet<QRCode | null>('road/qrcode/tunnel/getQRCodeAndMesg', { tunnelCode }),
  getNearTunnel,
  getBridgeOrTunnelByIsInspect,
  getBridgeTunnelInspectPage,
  saveBridgeTunnelInspect,
}
