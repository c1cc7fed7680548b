import { isBlank } from '@/core/text/StringUtil'
import { AreaLevel } from '@/core/user'

/** What the distribution of documents down the areas speaks of: warnings, tasks, list tabs and their texts. */
type Figure = number | string | null | undefined

export const warningLevelOptions = [
  { label: 'I级', value: 1, color: '#F5222D', desc: '红色预警' },
  { label: 'II级', value: 2, color: '#FA7A22', desc: '橙色预警' },
  { label: 'III级', value: 3, color: '#F6BE18', desc: '黄色预警' },
  { label: 'IV级', value: 4, color: '#2378F7', desc: '蓝色预警' },
]

export const sendTypeOptions = [
  { label: '应急叫应', value: 1 },
  { label: '专项工作', value: 2 },
  { label: '通知公告', value: 3 },
]

/** `apiType` is what the list request sends as its type. */
export interface SendFileTab { key: 'sent' | 'pending' | 'signed' | 'all'; label: string; apiType: number }
const sent: SendFileTab = { key: 'sent', label: '已下发', apiType: 1 }
const all: SendFileTab = { key: 'all', label: '全部', apiType: 3 }
export const sendFileTabSets = {
  province: [sent, all],
  normal: [sent, { key: 'pending', label: '待签收', apiType: 2 }, { key: 'signed', label: '已签收', apiType: 4 }, all] as SendFileTab[],
}
export const getTabsForLevel = (level: Figure) => sendFileTabSets[level === AreaLevel.Province ? 'province' : 'normal']

export const findOptionByValue = <T extends { value: Figure }>(options: readonly T[], value: Figure) => options.find(option => Number(option.value) === Number(value))
export const getWarningLevelDesc = (level: Figure) => findOptionByValue(warningLevelOptions, level)?.desc ?? ''
export const getWarningLevelColor = (level: Figure) => findOptionByValue(warningLevelOptions, level)?.color ?? '#2378F7'
export const getSendTypeLabel = (type: Figure) => findOptionByValue(sendTypeOptions, type)?.label ?? ''

export const splitSemicolonList = (text: string | null | undefined) => (text ?? '').split(';').map(part => part.trim()).filter(Boolean)

/** An area as records and pickers write it. */
export interface AreaEntry { areaid?: Figure; value?: Figure; name?: string; areaName?: string; level?: number }
type AreaList = readonly object[] | null | undefined

export const joinAreaNames = (areas: AreaList, separator = '、') =>
  (areas as AreaEntry[] ?? []).map(area => area.name || area.areaName).filter(Boolean).join(separator)

export const normalizeAreaList = (areas: AreaList) => (areas as AreaEntry[] ?? [])
  .map(area => ({ areaid: Number(area.areaid || area.value || 0), name: area.name || area.areaName || '', level: area.level }))
  .filter(area => area.areaid)

export const toDayStart = (date: string | null | undefined) => date ? `${date} 00:00:00` : undefined
export const toDayEnd = (date: string | null | undefined) => date ? `${date} 23:59:59` : undefined
/** Adds the seconds to a time that ends with the minute. */
export const normalizeMinuteTime = (time: string | null | undefined) => time?.length === 16 ? `${time}:00` : time || ''

export function clampProgress(value: Figure) {
  const progress = Number(value || 0)
  return Number.isFinite(progress) ? Math.min(100, Math.max(0, progress)) : 0
}
export const formatProgressPercent = (value: Figure) => `${Math.round(clampProgress(value))}%`

/** Nothing is no state, though `Number` would make a 0 of it. */
const state = (value: Figure) => isBlank(value) ? Number.NaN : Number(value)
export const getSignStateText = (signed: Figure) => state(signed) === 1 ? '已签收' : '未签收'
export const getSignStateColor = (signed: Figure) => state(signed) === 1 ? 'green' : 'red'
export const getForwardStateText = (forwarded: Figure) => ['未转发', '已转发'][state(forwarded)] ?? ''

export interface SentTaskRow { signState?: Figure; signTime?: unknown; totalCount?: Figure; signedCount?: Figure; progress?: Figure }

/** Whether a row is a task that the user sent (with counts) and not one that they received (with a sign state, which may be null). */
export function isSentTaskRow(row: SentTaskRow | null | undefined, tab = '') {
  if (tab === 'sent') return true
  if (tab === 'pending' || tab === 'signed' || !row) return false
  return row.signState === undefined && row.signTime === undefined && [row.totalCount, row.signedCount, row.progress].some(value => value !== undefined)
}
