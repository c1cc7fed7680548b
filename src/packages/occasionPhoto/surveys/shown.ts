/*
 * Turns a survey record into what the pages show: its title, reporter, photo, state and the rows
 * of its detail. The functions keep nothing between calls and depend only on the record and the
 * kind of survey.
 */
import { formatTimestamp } from '@/core/text/TimeUtil'
import type { EventRow } from '@/domain/flow/detail'
import type { RoadPoint } from '@/domain/points/records'
import { FLOODING, WELL_LIDS, type SurveyKind } from '@/domain/points/surveyKinds'

export const titleOf = (record: RoadPoint, fromType: string) => (fromType === FLOODING ? record.objectName : record.name) || record.rdPathName
export const reporterOf = (record: RoadPoint) => record.displayName || record.adminUserName || '-'
export const photosOf = (record?: RoadPoint) => record?.imgurl || record?.picUrl || record?.picture

/** The service of the well lids sends no text for the state. An unknown state has none. */
export function stateOf({ status, statusString }: RoadPoint, fromType: string) {
  // A missing status looks up index -1 and finds nothing, as does a code above 2.
  const fixed = ['待审批', '通过', '拒绝'][status ?? -1]
  // Outside the well lids the fixed word only proves that the status is known; the text shown is
  // the service's own.
  return fixed && fromType !== WELL_LIDS ? statusString ?? '' : fixed ?? ''
}

export function detailRows(record: RoadPoint, kind?: SurveyKind): EventRow[] {
  const piles = kind?.stretch
    ? [{ title: '起点桩号', value: record.startMileage }, { title: '终点桩号', value: record.endMileage }]
    : [{ title: '桩号', value: record.mileage }]
  // A field that reads empty or 0 is passed on as it is, so 米 never stands without a number.
  return [
    { title: '所在位置', value: record.address },
    { title: '所属乡镇', value: record.townName },
    { title: '所在路线', value: [record.rdPathCode, record.rdPathName].filter(Boolean).join(' ') },
    ...piles,
    ...kind?.fromType === WELL_LIDS ? [{ title: '技术等级', value: record.rdTechnicalGrade }] : [],
    ...(kind?.fields ?? []).map(({ label, input, read }) => ({ title: label, value: read(record) && read(record) + (input === 'metres' ? '米' : '') })),
    { title: '上报人', value: reporterOf(record) },
    { title: '上报时间', value: formatTimestamp(record.createTime, 'YYYY-MM-DD HH:mm') },
  ]
}
