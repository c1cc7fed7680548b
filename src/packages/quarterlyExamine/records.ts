import dayjs from 'dayjs'
import type { StatusTag } from '@/components/rows/tags'
import type { Figure, QuarterExamGroup, QuarterExamRecord } from './QuarterlyExamineApi'

export const WAITING = '待考核'
export const UNDER_WAY = '考核中'
export const EXAMINED = '已考核'

/** Unlike elsewhere, the number 0 is shown as "-" too; the text "0" is not. */
export const shown = (value: Figure) => String(value || '-')

type Colours = Record<string, StatusTag['colorType']>
export const headColours: Colours = { [WAITING]: 'red', [UNDER_WAY]: 'yellow', [EXAMINED]: 'green' }
export const roadColours: Colours = { ...headColours, 待核对: 'yellow', 已签名: 'green' }
export const examColours: Colours = { ...roadColours, [WAITING]: 'grey' }

/** One tag for each known state among these, in the order of the states. */
export const tagsOf = (colours: Colours, ...states: (string | undefined)[]): StatusTag[] =>
  Object.entries(colours).filter(([name]) => states.includes(name)).map(([name, colorType]) => ({ name, colorType }))

const starts: Record<string, string> = { [WAITING]: '开始考核', [UNDER_WAY]: '继续考核', [EXAMINED]: '考核变更' }
export const startText = ({ assessStatus = '' }: QuarterExamRecord) => starts[assessStatus] ?? '开始'

/** Before the examination, and on its day. */
export const isEditableToday = ({ assessTime }: QuarterExamRecord) => !assessTime || dayjs(assessTime).isSame(dayjs(), 'day')

export function examinationDay({ assessTime }: QuarterExamRecord) {
  return assessTime && dayjs(assessTime).isValid() ? dayjs(assessTime).format('YYYY-MM-DD') : assessTime
}

/** A row of the examination list names its quarter by a text; the detail by a record. */
export const quarterRefOf = ({ quarter }: QuarterExamRecord) => quarter && typeof quarter === 'object' ? quarter : undefined
export const quarterText = ({ quarter }: QuarterExamRecord) => typeof quarter === 'object' ? quarter?.quarter : quarter

export const criteriaOf = (group?: QuarterExamGroup) => group?.items ?? []
