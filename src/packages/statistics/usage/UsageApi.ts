/*
 * One GET request for the usage report of a month, its only parameter.
 */
import { httpGet } from '@/core/request'
import type { UsageReportSection } from '../records'

export const UsageApi = {
  /** Of the user's own county. */
  getUsageReport: (yearMonth: string) => httpGet<UsageReportSection[] | null>('app/activity/getUsageReport', { yearMonth }),
}
