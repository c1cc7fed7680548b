import dayjs from 'dayjs'
import { numberOrZero } from '@/core/text/codes'
import { timeText } from '@/core/text/TimeUtil'
import { countFlags, durationText, endOf, mileageText } from '@/domain/inspection/figures'
import type { SectionInspectionRecord } from '@/domain/inspection/records'
import { endsText } from '@/domain/roads/sectionName'
import type { SectionRuns } from '../drillDown'
import type { PatrolStatisticsApi } from '../PatrolStatisticsApi'
import { detailTypeOf } from '../pieces/choices'
import type { SectionCompletion } from '../records'

type RunsQuery = Parameters<typeof PatrolStatisticsApi.getSectionInspectRecord>

/** The runs of one patrol kind within a day or a month. This path gets its months without a leading zero. */
export function runsWithin(unit: 'day' | 'month', date: string, { adminUserId, sectionId }: SectionCompletion, tag?: number): RunsQuery {
  const [first, last] = [dayjs(date).startOf(unit), dayjs(date).endOf(unit)].map(time => time.format('YYYY-M-DD HH:mm:ss'))
  return [adminUserId, sectionId, first, last, detailTypeOf(tag)]
}

/** Those of a day, or those of a period and every kind, by what the opener has told; in both editions either may be asked for. */
export function runsQuery({ item, date, selectedTag, rangeDate, road }: SectionRuns): RunsQuery {
  if (date && item.adminUserId && item.sectionId) return runsWithin('day', date.fulldate, item, selectedTag)
  const [first, last] = rangeDate?.split('//') ?? []
  if (road && first && last) return [road.adminUserId, item.rdSectionId, first, last]
  throw new Error('缺少巡查日期或路段')
}

export const sectionHead = ({ item, name, dis }: SectionRuns) => ({
  route: item.rdPathName || '-',
  code: item.code || item.rdSectionCode || '-',
  ends: name || endsText(item),
  length: mileageText(item.distance || dis),
})

export function runRows(run: SectionInspectionRecord): [label: string, value: string][] {
  const { hits, all } = countFlags(run.latlnghitpercent ?? '')
  return [
    ['实际里程', mileageText(run.distance)],
    ['有效里程', mileageText(run.effeDistance)],
    ['巡检时长', durationText(run.duration)],
    ['坐标占比', `${(hits / all * 100).toFixed(2)}%`],
    ['里程占比', `${numberOrZero(run.distanceRate).toFixed(1)}%`],
    ['时速(km/h)', numberOrZero(run.inspectSpeeding).toFixed(2)],
    ['开始时间', timeText(run.startTime) || '-'],
    ['截止时间', timeText(endOf(run)) || '-'],
  ]
}
