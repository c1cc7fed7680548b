/*
 * Shared steps for the pages of public reports: building page paths, asking for grades, deleting a
 * report and opening its edit form. The area and openid come from the settings, not from the
 * record. The form gets a deep copy, so its edits don't reach the list's row.
 */
import { deepCopy } from '@/core/text/WCopyUtil'
import { kindName } from '@/domain/reports/lists'
import type { PublicReportRecord, ReportKind } from '@/domain/reports/records'
import { changeNamed } from '@/domain/roadChief/messages'
import type { Page } from '@/platform/pages'
import { settings } from '@/settings'
import { report } from './report'

export const routeOf = (name: string) => `/packages/publickReport/pages/${name}`

export const askGrades = () => report.getPublicReportGrades(settings.publicReports.gradeAreaid)
export const deleteReport = ({ id }: PublicReportRecord) => report.deletePublicReport({ id, currentOpenid: settings.publicReports.openid })

/** `delta`: how many pages lie between the form and the list. */
export const openEdit = (page: Page, row: PublicReportRecord, kinds: ReportKind[] | undefined, delta: number) =>
  changeNamed(page, routeOf('publickReportEdit'), { road: { ...deepCopy(row), eventTypeName: kindName(kinds, row.eventType) }, delta })
