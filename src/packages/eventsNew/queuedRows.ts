/*
 * Narrows, counts and words the reports waiting in the queue, and leaves the list itself
 * unchanged. Filter and counts go by the `stateTypeInt` of the stored request, so they need no
 * server. The card lets the signed-in user's area stand in when a report names neither area nor
 * town.
 */
import { getUserInfo } from '@/core/user'
import { eventCardRows, isUrgent } from '@/domain/flow/eventCard'
import { ObjectKind } from '@/domain/flow/records'
import { reportKind } from '@/domain/flow/report/report'
import type { QueuedReport } from './offlineQueue'

/** The reports on routes whose section, route name or route code holds the word. */
export function matchingReports(reports: QueuedReport[], word: string) {
  // A missing text counts as '', so it holds only the empty word. An empty word keeps all section
  // reports, since every string includes ''.
  const holds = (text?: string | null) => (text ?? '').toLowerCase().includes(word.toLowerCase())
  return reports.filter(({ stateTypeInt, subName, rdPathName, rdPathCode }) =>
    stateTypeInt === ObjectKind.Section && [subName, rdPathName, rdPathCode].some(holds))
}

export function countByKind(reports: QueuedReport[]) {
  // A report whose kind is none of the four below is counted nowhere, so the sum may be less than
  // the length of the list.
  const count = (kind: number) => reports.filter(({ stateTypeInt }) => stateTypeInt === kind).length
  return {
    sectionCount: count(ObjectKind.Section),
    bridgeCount: count(ObjectKind.Bridge),
    tunnelCount: count(ObjectKind.Tunnel),
    slopeCount: count(ObjectKind.Slope),
  }
}

/** What the card of a queued report shows. */
export const queuedCard = (report: QueuedReport) => ({
  eventName: `【${reportKind(report.stateTypeInt).type}】${report.subName ?? ''}`,
  status: { name: '未上报', colorType: 'grey' },
  urgent: isUrgent(report),
  date: report.createTimeStr,
  list: eventCardRows({ ...report, areaName: report.areaName || report.townName || getUserInfo().areaName }),
})
