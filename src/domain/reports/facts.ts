import { mediaKind, pathsOf } from '@/components/media/entries'
import type { RoadReport, Text } from './records'

/** A row of a detail. Rows of media that hold none are left out. */
export type Fact =
  | { label: string; text: number | Text | undefined; /** Shown when it is empty; else "-". */ empty?: string; /** Below its label. */ block?: boolean }
  | { label: string; media: string[]; boxSize?: number }
  /** Stored paths that are all shown as this kind, whatever their names say. */
  | { label: string; media: string[]; kind: 'image' | 'video' }

export const fact = (label: string, text: number | Text | undefined): Fact => ({ label, text })
export const description = (label: string, text: Text | undefined): Fact => ({ label, text, empty: '', block: true })

/** From the village to the pile. */
export const placeFacts = (report: RoadReport, { place = '当前位置', grade = report.grade, pile }: {
  place?: string
  grade?: number | Text
  pile: Text | undefined
}) => [
  fact('所属村', report.villName),
  fact(place, report.positionName),
  fact('所在路线', report.pathName),
  fact('路线编码', report.pathCode),
  fact('行政等级', grade),
  fact('路线桩号', pile),
]

/** What was seen and who recorded it, in the details that show photos and videos together. */
export const sceneFacts = (report: RoadReport, media: string[], boxSize?: number): Fact[] => [
  description('现场描述', report.remark),
  { label: '图片/视频', media, boxSize },
  fact('记录时间', report.createTime),
  fact('记录人', report.createUserName),
]

/** The resolved details show them apart. */
export function mediaApart(stored: Text | undefined): Fact[] {
  const paths = pathsOf(stored)
  return [
    { label: '图片', kind: 'image', media: paths.filter(path => mediaKind(path) !== 'video') },
    { label: '视频', kind: 'video', media: paths.filter(path => mediaKind(path) === 'video') },
  ]
}
