import { constructApi as api } from '../../constructApi'
import type { LogKey } from '../../siteRecords'

export const fillPage = (name: string) => `/packages/construct/pages/fill/${name}`

/** What the pages of one kind of record are told: `type` is the kind's name, `dataType` the user's kind of unit. */
export interface HandedLog<Item> { item: Item; type: string; dataType: string; proId: number }

export interface LogRow { form: 'day' | 'month' | 'text' | 'long' | 'yesNo' | 'workTypes'; label: string; key: LogKey; require: boolean }
const must = (form: LogRow['form'], label: string, key: LogKey): LogRow => ({ form, label, key, require: true })
const may = (form: LogRow['form'], label: string, key: LogKey): LogRow => ({ form, label, key, require: false })

export interface LogKind {
  name: string
  /** Its `type` among a project's counts, and its flag and caption in a project's row. */
  countedAs: string
  flag: 'safe' | 'protect' | 'log' | 'month'
  caption: string
  /** The last word of a record's `logType`. */
  period: '日志' | '月报'
  /** The field of the stored paths; new files go under this name followed by "File". */
  stored: 'picUrl' | 'monthUrl'
  rows(unit: string): LogRow[]
  /** What a list says of a record. */
  summary?: LogRow
  note?: string
  page: typeof api.getSafetyLogPage
  detail: typeof api.getSafetyLogDetail
  add: typeof api.addSafetyLog
  update: typeof api.updateSafetyLog
}

const daily = { period: '日志', stored: 'picUrl' } as const
const day = [must('day', '记录日期', 'recordTime'), must('text', '天气', 'weather'), must('text', '气温', 'temperature')]
const safety = must('long', '施工现场安全生产状况', 'safeStatus')
const round = must('long', '当日现场巡视情况', 'protectStatus')
const work = must('long', '工作内容', 'workStatus')
const remarks = must('long', '其他说明', 'otherStatus')
const staffOf = (unit: string) => unit.startsWith('施工') ? '施工人员' : unit.startsWith('监理') ? '监理人员' : '施工人员/监理人员'

export const logKinds: LogKind[] = [
  {
    name: '安全日志', countedAs: '安全日志', flag: 'safe', caption: '安全台账填报情况', ...daily, summary: safety,
    rows: () => [...day, safety, must('long', '安全监理工作情况', 'supStatus'), must('long', '发现问题及处理情况简述', 'problemStatus')],
    page: api.getSafetyLogPage, detail: api.getSafetyLogDetail, add: api.addSafetyLog, update: api.updateSafetyLog,
  },
  {
    name: '环保日志', countedAs: '环保日志', flag: 'protect', caption: '环保台账填报情况', ...daily, summary: round,
    rows: () => [...day, round, remarks, must('long', '重要事项记录说明', 'problemStatus')],
    note: '每月不定期水保环保监理对工地进行检查并做好记录（每月不少于5次）',
    page: api.getProtectLogPage, detail: api.getProtectLogDetail, add: api.addProtectLog, update: api.updateProtectLog,
  },
  {
    name: '质量日志', countedAs: '项目日志', flag: 'log', caption: '质量日志填报情况', ...daily, summary: work,
    rows: unit => [
      ...day, must('yesNo', '是否施工', 'isWork'), may('text', '重点部位', 'keyAreas'), may('workTypes', '类型', 'areasType'), work,
      may('text', staffOf(unit), 'userName'), may('text', '人数', 'personNum'), may('long', '机械情况统计', 'mechanics'), remarks,
    ],
    page: api.getQualityLogPage, detail: api.getQualityLogDetail, add: api.addQualityLog, update: api.updateQualityLog,
  },
  {
    name: '项目月报', countedAs: '项目月报', flag: 'month', caption: '项目月报填报情况', period: '月报', stored: 'monthUrl',
    rows: () => [must('month', '记录月份', 'recordTime')],
    page: api.getMonthReportPage, detail: api.getMonthReportDetail, add: api.addMonthReport, update: api.updateMonthReport,
  },
]

/** A kind is told by the first two characters of its name. */
export const kindNamed = (text: string) => logKinds.find(({ name }) => text.startsWith(name.slice(0, 2))) ?? logKinds[0]
