/*
 * Turns the inspection record of a bridge into what is shown of one day: titled rows of facts, the
 * parts, the person in charge, and the paths of sound and film.
 */
import type { BridgeRecordDetail } from '@/core/structures/examines'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import type { FactRow } from './facts'

/**
 * Rows stand in the order in which the titles are written, and a title can stand once.
 */
export const rowsOf = (values: Record<string, FactRow['value']>): FactRow[] => Object.entries(values).map(([title, value]) => ({ title, value }))
/**
 * The unit follows the placeholder too.
 */
export const inUnit = (value: FactRow['value'], unit: string) => `${valueOrPlaceholder(value)} ${unit}`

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
