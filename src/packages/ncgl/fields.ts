import { formatNow, formatTimestamp } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import type { Ncgl102Record } from './ncglApi'

export interface Field {
  key: Exclude<keyof Ncgl102Record, 'id' | 'status' | 'areaid' | 'userId'>
  label: string
  /** A "fixed" text can't be changed. */
  kind: 'short' | 'long' | 'time' | 'fixed'
  placeholder?: string
  /** A line under the label. */
  hint?: string
}

export const TIME_FORMAT = 'YYYY-MM-DD HH:mm'
export const LONGEST_TEXT = 200

const aspects = '通畅情况、路容路貌、路面质量状况及沿线设施情况等方面'

/** The cards of the form and of its detail. */
export const cards: Field[][] = [
  [
    { key: 'patrolPerson', label: '巡查负责人', kind: 'short', placeholder: '请输入巡查负责人' },
    { key: 'maintainPerson', label: '养护员', kind: 'short', placeholder: '请输入养护员' },
    { key: 'startTime', label: '开始时间', kind: 'time', placeholder: '请选择' },
    { key: 'endTime', label: '结束时间', kind: 'time', placeholder: '请选择' },
    { key: 'weather', label: '天气情况', kind: 'short', placeholder: '请输入天气情况' },
  ],
  [
    { key: 'pile', label: '巡查线路(桩号)', kind: 'long', placeholder: '请输入巡查线路' },
    { key: 'patrolCondition', label: '巡查情况', kind: 'long', placeholder: `请输入${aspects}`, hint: `(${aspects})` },
    { key: 'checkCondition', label: '处理情况', kind: 'long', placeholder: '请输入处理情况' },
    { key: 'turnMatter', label: '需要移交处理事项', kind: 'long', placeholder: '请输入需要移交处理事项' },
  ],
  [
    { key: 'userName', label: '记录人', kind: 'fixed', placeholder: '' },
    { key: 'superintendent', label: '站长', kind: 'short', placeholder: '请输入站长' },
    { key: 'remark', label: '备注', kind: 'long', placeholder: '请输入备注' },
  ],
]

/** The times of a patrol come as epoch milliseconds. */
export function newRecord({ roadInfos = '', startTime, endTime }: { roadInfos?: string; startTime?: string; endTime?: string }): Ncgl102Record {
  const { areaid = null, areaName = null, displayName = null } = getUserInfo()
  return {
    patrolPerson: null, maintainPerson: null, weather: null, superintendent: null, userName: displayName,
    startTime: formatTimestamp(startTime, TIME_FORMAT),
    endTime: formatTimestamp(endTime, TIME_FORMAT) || formatNow(TIME_FORMAT),
    pile: roadInfos, patrolCondition: '', checkCondition: '', turnMatter: '', remark: '',
    id: null, userId: null, fillTime: null, creatTime: null, status: 1, areaid, areaName, maintainUnit: `${areaName ?? ''}交通局`,
  }
}

/** A copy to be edited: all of it goes back as it came, but a long text is never null. */
export function editedRecord(stored: Ncgl102Record): Ncgl102Record {
  const record = { ...stored }
  for (const { key, kind } of cards.flat()) if (kind === 'long') record[key] ??= ''
  return record
}

/** What has to be said before the record can be sent. */
export function missingTime({ startTime, endTime }: Ncgl102Record) {
  if (!startTime) return '请选择开始时间'
  if (!endTime) return '请选择结束时间'
}
