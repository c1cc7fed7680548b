import type { MediaUploadItem } from '@/components/media/useUploads'
import { sameCode } from '@/core/text/codes'
import { isAdminUser } from '@/core/user'

type Text = string | null
type Id = number | string | null

export interface PointType { id: number; code: string; name: string }

/** What only the special surveys record; which kind has which stands in `surveyKinds`. */
export interface SurveyFacts {
  remark?: Text
  direction?: Text
  type?: Text
  rdLevel?: number | null
  rdTechnicalGrade?: Text
  wellLidFunction?: number | null
  /** Also the category of a limit and the owner of a pole. */
  wellLidProperty?: number | null
  wellLidManagement?: number | null
  wellLidStatus?: number | null
  startMileage?: Text
  endMileage?: Text
  width?: number | null
  projectCondition?: Text
  projectOwner?: Text
  improvement?: Text
  objectName?: Text
  objectCode?: Text
  objectType?: Text
  /** The photos of a well lid. */
  imgurl?: Text
}

/** An information point: a place along a road. The records of the special surveys, well lids included, are such points too. */
export interface RoadPoint extends SurveyFacts {
  id: number
  name?: Text
  typeCode?: Id
  pointTypeId?: Id
  pointTypeName?: Text
  code?: Id
  /** 0 pending, 1 approved, 2 refused. */
  status?: number | null
  statusString?: Text
  mapAxis?: Text
  address?: Text
  mileage?: Text
  picUrl?: Text
  picture?: Text
  base64List?: MediaUploadItem[] | null
  rdPathId?: Id
  rdPathCode?: Text
  rdPathName?: Text
  rdSectionCode?: Text
  areaid?: Id
  townCode?: Text
  townName?: Text
  adminUserId?: Id
  adminUserName?: Text
  displayName?: Text
  mobile?: Text
  createTime?: number | Text
}
export type WellLidPoint = RoadPoint

/** A point as a form sends it. */
export type SentPoint = Omit<RoadPoint, 'id'> & { id?: number | null }

export const statusColor = ({ status }: RoadPoint): string | undefined => ['#2E5BFD', '#12B276', '#FF3434'][status ?? -1]

/** An approved point is changed by administrators only. */
export const mayEdit = ({ status }: RoadPoint) => isAdminUser() || !sameCode(status, 1)
export const mayDelete = isAdminUser
