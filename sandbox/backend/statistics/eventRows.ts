/*
 * Brings events of the old and the common flow into one shape for the statistics. Each flow has
 * its own mapping to the same field names, and `statisticsDetail` picks one by whether `old` is
 * set, then adds the fields that both share.
 */
import type { FlowEvent } from '../events/commonFlowShapes.ts'
import type { OldEvent } from '../events/oldEvents.ts'
import { isSolved, type CountedEvent } from './eventCounts.ts'

const REPORTED_BY_PATROLLER = 1

const ofOldFlow = ({ eventLevel, eventObjectType, mapAxis, perstion, faultFile, startPosition, endPosition, rdSectionTown, reason, picture, video }: OldEvent) =>
  ({ eventLevel, eventObjectType, mapAxis, perstion, faultFile, startPosition, endPosition, rdSectionTown, remark: reason, media: [...picture, ...video] })

function ofCommonFlow({ eventObjectType, mapAxis, positionStr, faultFile, stateTypeInt, subName, reserve1, describeStr, imagePath, videoPath }: FlowEvent) {
  // With `stateTypeInt` 1, a `subName` of "K12-K15" gives the start "K12" and the end "K15";
  // otherwise both stay undefined.
  const [startPosition, endPosition] = stateTypeInt === 1 && subName ? subName.split('-') : []
  return {
    eventLevel: REPORTED_BY_PATROLLER, eventObjectType, mapAxis, perstion: positionStr, faultFile, startPosition, endPosition,
    rdSectionTown: reserve1, remark: describeStr, media: `${imagePath};${videoPath}`.split(';').filter(Boolean),
  }
}

/** An event of either flow in the words of the statistics. It counts as approved once it is archived. */
export function statisticsDetail(event: CountedEvent) {
  const { eventId, eventName, createTime, rdPathCode, rdPathName, reporterName, old, common } = event
  // A counted event carries exactly one of the two records, so `common` is there whenever `old`
  // isn't.
  const { media, ...place } = old ? ofOldFlow(old) : ofCommonFlow(common!)
  return {
    eventId, eventName, createTime, rdPathCode, rdPathName, applyUserName: reporterName, ...place,
    status: Number(isSolved(event)), picturePathAll: media.join(','),
  }
}

/** As a list answers it. */
export function statisticsRow(event: CountedEvent) {
  const { remark, picturePathAll, ...row } = statisticsDetail(event)
  return row
}
