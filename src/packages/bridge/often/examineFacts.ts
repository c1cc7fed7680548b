import type { FactRow } from '@/components/structures/facts'
import { recordPile } from '@/core/piles/PileUtil'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import type { BridgeExamineDetail, BridgeRecordDetail } from '../examineRecords'

const rowsOf = (values: Record<string, FactRow['value']>): FactRow[] => Object.entries(values).map(([title, value]) => ({ title, value }))
const inUnit = (value: FactRow['value'], unit: string) => `${valueOrPlaceholder(value)} ${unit}`

/** An inspection among those of one day. */
export const dayReport = (record: BridgeRecordDetail) => ({
  facts: rowsOf({
    检查时长: inUnit(record.examineHour, '分钟'),
    桥梁编码: record.bridgeCode,
    所在路线: record.rdPathName,
    路线编号: record.rdPathCode,
    管养单位: record.maintainUnit,
    桥梁全长: inUnit(record.bridgeLength, 'm'),
    桥梁全宽: inUnit(record.bridgeWidth, 'm'),
    上部结构形式: record.superstructure,
  }),
  parts: record.structures,
  people: rowsOf({ 负责人: record.dutyPerson }),
  audioPath: record.audioPath,
  videoPath: record.videoPath,
})

/** An inspection on its own page. A bare row of the list knows its time and its recorder too. */
export function infoReport(info: BridgeExamineDetail) {
  const { examineTime = info.examineTime, recordPerson = info.recordPerson, ...entity } = info.recordEntity ?? {}
  return {
    facts: rowsOf({
      '行政区划': info.townName,
      '检查时间': examineTime,
      '检查时长(分钟)': entity.examineHour,
      '桥梁编码': info.bridgeCode,
      '中心桩号': recordPile(info.bridgePile),
      '路线名称': info.rdPathName,
      '路线编号': info.rdPathCode,
      '管养单位': entity.manageUnit,
      '桥长': inUnit(info.bridgeLength, 'm'),
      '桥宽': inUnit(info.bridgeWidth, 'm'),
      '上部结构形式': info.superstructure,
    }),
    parts: info.structures,
    people: rowsOf({ 负责人: entity.dutyPerson, 记录人: recordPerson }),
    audioPath: entity.audioPath,
    videoPath: entity.videoPath,
  }
}
