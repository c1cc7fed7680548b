/*
 * Describes a maintenance operation and the requests that add, change, delete, read and list it,
 * together with the one for the type tree. One record type serves both directions: files already
 * stored travel as joined paths, new ones as upload lists. The detail and the page may come back
 * as null, so callers have to allow for that.
 */
import type { MediaUploadItem } from '@/components/media/useUploads'
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { EventTypeNode } from '@/domain/eventPickers/eventTypes'

type Text = string | null

/** A piece of maintenance work that was done on a section. */
export interface MaintenanceOperation {
  id: number | string
  locationDesc?: Text
  mapAxis?: Text
  /** The server takes these three from the saved place. */
  latitude?: number | null
  longitude?: number | null
  location?: Text
  eventTypeId?: number | null
  eventTypeName?: Text
  sectionName?: Text
  sectionCode?: Text
  pathCode?: Text
  pathName?: Text
  roadType?: Text
  paramAreaid?: number | string | null
  /** The pile. */
  faultFile?: Text
  maintenancePerson?: Text
  maintenanceDate?: Text
  sceneDesc?: Text
  maintenanceContent?: Text
  emergencyMeasure?: Text
  remark?: Text
  /** New files. */
  imageList?: MediaUploadItem[]
  videoList?: MediaUploadItem[]
  /** Stored paths, joined by ";". */
  imagePaths?: Text
  videoPaths?: Text
  createUserName?: Text
  createTime?: Text
}
type Id = MaintenanceOperation['id']

export const mainManageApi = {
  // A new record has no id yet, hence the partial type; an update needs the whole record with its
  // id.
  addMaintenanceOperation: (record: Partial<MaintenanceOperation>) => httpPost('road-event/maintenance/operation/add', record),
  updateMaintenanceOperation: (record: MaintenanceOperation) => httpPost('road-event/maintenance/operation/update', record),
  // Takes a list even for a single record, as in `{ ids: [24] }`.
  deleteMaintenanceOperations: (keys: { ids: Id[] }) => httpPost('road-event/maintenance/operation/delete', keys),
  // The id is part of the URL and not of the parameters, so it is encoded here.
  getMaintenanceOperation: (id: Id) =>
    httpGet<MaintenanceOperation | null>(`road-event/maintenance/operation/findById?id=${encodeURIComponent(id)}`, {}),
  getMaintenanceOperationPage: (query: PageQuery) =>
    httpPost<Page<MaintenanceOperation> | null>('road-event/maintenance/operation/getPageList', query),
  getMaintenanceTypeTree: (code: string) =>
    httpGet<EventTypeNode[]>(`road-event/stream/eventType/getEventTypeCodeList?eventTypeCode=${encodeURIComponent(code)}`, {}),
}
