/*
 * Holds what the project form, the project details and the rows of single site entries have in
 * common: colours, small row makers and the lists of amounts and papers. Form and details both map
 * over these lists, so labels and order agree and a new entry appears in both. The details undo
 * what the form does to amounts, turning the stored 万元 back into 元.
 */
import type { AssembleDetailDescriptor } from '@/components/assemble/types'
import { formatTimestamp } from '@/core/text/TimeUtil'
import { wanToYuan } from '../../money'
import { textOfCode } from '../../pieces/fields'
import { constructKinds, type ConstructRecord, type SiteEntry } from '../../siteRecords'

export const accent = '#2E5BFD'
/**
 * Sets the contact rows off from the unit above them, in the form as well as in the details.
 */
export const contactBand = '#EAECEC'

/** Typed and shown in 元, kept in 万元. */
export const amounts = [
  { label: '项目总金额', key: 'totalAmount' },
  { label: '进度金额', key: 'progressAmount' },
  { label: '结算金额', key: 'settleAmount' },
  { label: '上级补助资金', key: 'upMoney' },
] as const
/**
 * The key is a prefix: tender stands for tenderFiles and tenderImages in the form and for
 * tenderUrls in the details. The const assertion keeps the literal types from which those property
 * names are built.
 */
export const papers = [
  { key: 'tender', label: '招标文件', pictures: '招标图片' },
  { key: 'winning', label: '中标文件', pictures: '中标图片' },
  { key: 'design', label: '设计文件', pictures: '设计图片' },
  { key: 'feasibility', label: '可研报告', pictures: '可研报告图片' },
] as const

export const dayOf = ({ createTime }: SiteEntry) => formatTimestamp(createTime, 'YYYY-MM-DD')
export const headRow = (label: string): AssembleDetailDescriptor => ({ type: 1, label, isBlock: false, labelColor: accent, labelCss: { fontSize: '16px' } })
/**
 * A new object for each use, so that rows placed in several lists do not share state.
 */
export const spacer = (): AssembleDetailDescriptor => ({ type: 0, height: 15 })

/**
 * Used once below the contractor and once below the supervisor, with the same labels; position
 * alone tells which unit a contact belongs to, so keep each pair right after its unit.
 */
const contactRows = (name?: string | null, phone?: string | null): AssembleDetailDescriptor[] => [
  { type: 2, label: '负责人姓名：', value: name, bgColor: contactBand },
  { type: 2, label: '负责人电话：', value: phone, bgColor: contactBand },
]

/** A project under construction, on its own page and below a concealed work. */
export const projectDetails = (project: Partial<ConstructRecord>): AssembleDetailDescriptor[] => [
  { type: 2, label: '类型', value: project.typeName },
  { type: 2, label: '项目类型', value: textOfCode(constructKinds, project.oneMapType) },
  { type: 2, label: '名称', value: project.name },
  { type: 2, label: '建设单位', value: project.employer },
  { type: 2, label: '施工单位', value: project.contractor },
  ...contactRows(project.conChargeName, project.conChargePhone),
  { type: 2, label: '监理单位', value: project.supervisor },
  ...contactRows(project.suChargeName, project.suChargePhone),
  { type: 2, label: '施工地点', value: project.position },
  { type: 2, label: '项目轨迹', value: project.pathAxis },
  { type: 2, label: '所属区域', value: project.areaName },
  { type: 2, label: '所在路线', value: project.rdPathName },
  { type: 2, label: '里程', value: project.distance, unit: '公里' },
  { type: 2, label: '等级', value: project.level },
  ...amounts.map(({ label, key }) => ({ type: 2 as const, label, value: wanToYuan(project[key]), unit: '元' })),
  ...papers.map(({ label, key }) => ({ type: 102 as const, label, value: project[`${key}Urls`] })),
]
