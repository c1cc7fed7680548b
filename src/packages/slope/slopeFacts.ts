import type { TextRow } from '@/components/detail/types'
import type { PatrolTag } from '@/components/rows/patrolTag'
import type { SlopeArchive } from './records'

type AreaNames = Pick<SlopeArchive, 'areaName' | 'townName' | 'villageName'>

export const areaNamesOf = ({ areaName, townName, villageName }: AreaNames, between = ' ') =>
  [areaName, townName, villageName].filter(Boolean).join(between)

export const isKeySlope = ({ isKeynote }: Pick<SlopeArchive, 'isKeynote'>) => isKeynote === 1

/** The overall grade as a tag in its colour; none for a slope without one. */
export function gradeTags(code014?: string | null): PatrolTag[] {
  if (!code014) return []
  return [{ label: code014, color: code014.includes('不稳定') ? '#E54857' : code014.includes('欠稳定') ? '#F38F0D' : '#00A25B' }]
}

const facts: [label: string, field: keyof SlopeArchive, kind?: 'yesNo'][] = [
  ['路线名称', 'rdPathName'],
  ['路线编码', 'rdPathCode'],
  ['边坡名称', 'subName'],
  ['边坡编号', 'subCode'],
  ['所在地名', 'location'],
  ['经度', 'longitude'],
  ['纬度', 'latitude'],
  ['起点桩号', 'startPile'],
  ['终点桩号', 'endPile'],
  ['面层类型', 'submersibleType'],
  ['路基宽度(米)', 'code01'],
  ['路面宽度(米)', 'code02'],
  ['边坡高度(米)', 'code03'],
  ['边坡位置', 'code04'],
  ['路堑边坡结构类型', 'code05'],
  ['是否临水临崖', 'code06', 'yesNo'],
  ['是否半填半挖', 'code07', 'yesNo'],
  ['是否软基路段', 'code08', 'yesNo'],
  ['地表排水设施', 'code09'],
  ['地下排水设施', 'code010'],
  ['坡面防护', 'code011'],
  ['沿河防护', 'code012'],
  ['支挡设施', 'code013'],
  ['边坡综合评价分级', 'code014'],
  ['是否存在安全隐患', 'code015', 'yesNo'],
  ['是否整治', 'code016', 'yesNo'],
  ['是否承灾体普查项目', 'code017', 'yesNo'],
  ['拟处治措施', 'code018'],
  ['责任单位', 'superviUnit'],
  ['责任人', 'superviPerson'],
  ['责任人手机号码', 'phoneNum'],
  ['备注', 'remark'],
  ['填报单位代码', 'unitCode'],
  ['填报单位名称', 'unitName'],
  ['是否重点边坡', 'isKeynote', 'yesNo'],
]

type Answering = (value: TextRow['value'], field: keyof SlopeArchive) => TextRow['value']

/** The archive service words its survey answers itself. */
export const asReceived: Answering = (value, field) => field !== 'isKeynote' ? value : value === 1 ? '是' : '否'
/** The patrol service answers with the numbers 1 and 0. */
export const fromNumbers: Answering = value => value === 1 ? '是' : value === 0 ? '否' : '-'

/** All that is known of a slope, as rows of a detail page; `answer` writes the items that are yes or no. */
export const factRows = (slope: SlopeArchive, answer: Answering): TextRow[] => [
  { type: 1, label: '行政区划', value: areaNamesOf(slope) },
  ...facts.map(([label, field, kind]): TextRow => ({ type: 1, label, value: kind ? answer(slope[field], field) : slope[field] })),
]
