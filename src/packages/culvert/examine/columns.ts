import { recordPile } from '@/core/piles/PileUtil'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import type { CulvertExamineDetail } from '../CulvertApi'

/** The chosen text itself is stored. */
export const choices = {
  evaluate: ['好', '较好', '较差', '差', '危险'],
  conserveScheme: ['日常养护', '维修', '加固', '改建'],
  maintainWay: ['清理', '加强观测', '维修', '加固', '改建'],
  maintainPart: ['进水口', '出水口', '涵身两侧', '涵身顶部', '涵身铺砌', '涵附近填土', '涵洞检查通道', '涵帽'],
}
export type ChoiceField = keyof typeof choices

/** A column shows a text, or its field is typed, or picked in a sheet. `width` is in layout units. */
export interface Column {
  title: string
  width: number
  text?: (row: CulvertExamineDetail, number: number) => unknown
  typed?: 'problemDescription' | 'remark'
  picked?: ChoiceField | 'maintainTime'
}
/** A column, or a title over several. */
export type Heading = Column | { title: string; over: Heading[] }

const shown = (title: string, field: keyof CulvertExamineDetail, width: number): Column => ({ title, width, text: row => valueOrPlaceholder(row[field]) })

/** A column for each choice, with a check mark in that of the row. */
const marks = (title: string, field: ChoiceField): Heading => ({
  title,
  over: choices[field].map(choice => ({ title: choice, width: choice.length > 2 ? 130 : 84, text: row => row[field] === choice ? '✓' : '' })),
})

const culvertHeadings: Heading[] = [
  { title: '序号', width: 76, text: (_, number) => number },
  shown('路线名称', 'rdPathName', 190),
  shown('路线编码', 'rdPathCode', 130),
  { title: '中心桩号', width: 150, text: row => recordPile(row.pile) },
  {
    title: '涵洞基本情况',
    over: [
      shown('类型', 'type', 110),
      { title: '涵洞跨径(m)', over: [shown('长', 'length', 80), shown('宽', 'width', 80), shown('高', 'higth', 80)] },
      shown('进口型式', 'intoType', 130),
      shown('出口型式', 'outType', 130),
    ],
  },
]

export const formHeadings: Heading[] = [
  ...culvertHeadings,
  { title: '发现问题描述', width: 300, typed: 'problemDescription' },
  { title: '涵洞技术状况评定', width: 150, picked: 'evaluate' },
  { title: '养护方案', width: 190, picked: 'conserveScheme' },
  { title: '养护建议', over: [{ title: '方式', width: 190, picked: 'maintainWay' }, { title: '部件', width: 240, picked: 'maintainPart' }] },
  { title: '维修时间', width: 230, picked: 'maintainTime' },
  { title: '备注', width: 300, typed: 'remark' },
]

export const detailHeadings: Heading[] = [
  ...culvertHeadings,
  shown('发现问题描述', 'problemDescription', 260),
  marks('涵洞技术状况评定', 'evaluate'),
  marks('养护方案', 'conserveScheme'),
  { title: '养护建议', over: [shown('方式', 'maintainWay', 130), shown('部件', 'maintainPart', 180)] },
  shown('维修时间', 'maintainTime', 180),
  shown('备注', 'remark', 260),
]

export const columnsOf = (headings: Heading[]): Column[] => headings.flatMap(heading => 'over' in heading ? columnsOf(heading.over) : heading)

/** The rows of the table's head. A column's own title reaches down to the last of them. */
export function headRows(headings: Heading[]) {
  const levels: Heading[][] = []
  for (let level = headings; level.length; level = level.flatMap(heading => 'over' in heading ? heading.over : [])) levels.push(level)
  return levels.map((level, depth) => level.map(heading => ({
    title: heading.title,
    colspan: columnsOf([heading]).length,
    rowspan: 'over' in heading ? 1 : levels.length - depth,
  })))
}
