import type { SentFiles } from '@/components/media/usePickedFiles'
import type { DailyStatus, InspectBody, PointFacts, SubmersibleInspect } from './records'

/** All five together: what the new point lacks must not stay from the old one. */
export const factsOf = (point: PointFacts) => ({
  bridgeName: point.bridgeName ?? '',
  bridgeAxis: point.bridgeAxis ?? '',
  subCode: point.subCode ?? '',
  belongTown: point.belongTown ?? '',
  submersibleType: point.submersibleType ?? '',
})

export interface Draft extends ReturnType<typeof factsOf> { subStatus?: DailyStatus | null; localName: string; localAxis: string; remark: string }

export const draftOf = (record?: SubmersibleInspect): Draft => ({
  ...factsOf(record ?? {}),
  // A stored record without a status is not called safe for that.
  subStatus: record ? record.subStatus : '安全水位',
  localName: record?.localName ?? '',
  localAxis: record?.localAxis ?? '',
  remark: record?.remark ?? '',
})

/** What keeps the form from being sent, if anything. */
export function faultOf({ localName, bridgeName }: Draft, { files, kept }: SentFiles) {
  const missing = [!localName && '当前位置', !bridgeName && '名称', !files.length && !kept.length && '现场图片'].filter(Boolean)
  return missing.length ? `${missing.join('、')}不可为空` : undefined
}

export function bodyOf(draft: Draft, { files, kept }: SentFiles, stored?: SubmersibleInspect): InspectBody {
  if (!stored) return { ...draft, picFiles: files }
  const { id, adminUserId, adminUserName, createTime } = stored
  return { id, adminUserId, adminUserName, createTime, ...draft, picFiles: files, picUrl: kept.join(';') }
}
