import { recordPile } from '@/core/piles/PileUtil'
import { inUnit, rowsOf } from '@/domain/structures/examineFacts'
import type { BridgeExamineDetail } from '../examineRecords'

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
