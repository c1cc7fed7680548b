import type { MediaUploadItem } from '@/components/media/useUploads'
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import { getUserInfo } from '@/core/user'
import type { EventTypeNode } from '@/domain/eventPickers/eventTypes'
import { FlowType, type CommonFlowEvent } from '@/domain/flow/records'

export const WorkOrderMode = { Fixed: 1, Booked: 2, Random: 3 } as const
export type WorkOrderMode = typeof WorkOrderMode[keyof typeof WorkOrderMode]

/** An event of the common flow whose `stateTypeInt` is a `WaterArchiveKind`. */
export interface WorkOrder extends CommonFlowEvent { orderType?: number | string | null }

/** What the form sends. The water object stands in the fields of a road. */
interface OrderToSave {
  id: number
  orderType: WorkOrderMode
  stateTypeInt: number
  eventTypeId: number
  /** 1 urgent, 2 not. */
  eventSign: number
  toUserId: number
  location: string
  mapAxis: string
  longitude: number
  latitude: number
  roadId: number
  roadName: string
  roadCode: string
  code: string
  regionName: string
  sceneDesc: string
  sceneImage: MediaUploadItem[]
  sceneVideo: MediaUploadItem[]
}

/** `flowStatus`: 1 to do, 2 done. */
type WorkQuery = PageQuery & { flowStatus: number; orderType: WorkOrderMode | null }
export interface TypeQuery { flowType: number; eventTypeCode?: number | string }

export const nsbdWorkApi = {
  getCommonFlowList: (query: WorkQuery) => httpPost<Page<WorkOrder>>('road-event/commonFlow/getCommonFlowList', query),
  getCommonFlowCount: () => httpPost('road-event/commonFlow/getCommonFlowCount'),
  /** `data`: the types of the first level. */
  getStreamEventTypeList: (query: TypeQuery) => httpGet<EventTypeNode[]>('road-inspect/stream/eventType/getStreamEventTypeList', query),
  /** Adds the form's order, or updates the one whose `id` it has. `data`: the order's id. */
  saveWorkOrder: (order: Partial<OrderToSave>) =>
    httpPost<number>('road-event/commonFlow/reportFlow', { ...order, flowType: FlowType.Daily, regionId: getUserInfo().areaid }),
}
