import { pathsOf } from '@/components/media/entries'
import type { SentFiles } from '@/components/media/usePickedFiles'
import type { AreaId } from '@/core/areas'
import { parseLngLat, type MapPoint } from '@/core/map/MapUtils'
import { numberIn } from '@/core/text/codes'
import { storedAxis } from '@/domain/roadChief/points'
import type { RoadReport, Text } from './records'

interface PileBoxes { km: string; metres: string }

/** What all three report forms hold. */
export interface ReportDraft extends MapPoint, PileBoxes {
  title: string
  areaid: AreaId
  areaName: string
  villName: string
  positionName: string
  pathName: string
  pathCode: string
  mobile: string
  remark: string
  /** How many photos and videos there are. */
  media: number
}

/** A stored pile in the two boxes: "12.5" stands there as 12 and 5. Of its metres only so many `digits` are read. */
export function boxesOfStored(pile: Text | undefined, digits?: number): PileBoxes {
  const [km, metres = ''] = String(pile ?? '').split('.')
  return { km: String(numberIn(km) ?? ''), metres: String(numberIn(metres.slice(0, digits)) ?? '') }
}

/** A record's fields in a form; a new report begins with nothing but its area. */
export function draftOf(record: Partial<RoadReport>, pileDigits?: number): ReportDraft {
  const point = parseLngLat(record.position)
  return {
    title: record.title ?? '',
    areaid: record.areaid,
    areaName: record.areaName ?? '',
    villName: record.villName ?? '',
    positionName: record.positionName ?? '',
    longitude: point?.longitude || 0,
    latitude: point?.latitude || 0,
    pathName: record.pathName ?? '',
    pathCode: record.pathCode ?? '',
    ...boxesOfStored(record.rdPathPile, pileDigits),
    mobile: record.mobile ?? '',
    remark: record.remark ?? '',
    media: pathsOf(record.picUrls).length,
  }
}

/** Kilometres and three digits of metres. Nobody knows whether a stored "12.5" meant 5 or 500 m, so untouched it goes back as it came. */
export function pileToSend({ km, metres }: PileBoxes, stored?: Text, digits?: number) {
  const filled = boxesOfStored(stored, digits)
  if (stored && km === filled.km && metres === filled.metres) return stored
  return `${Number(km) || 0}.${String(Number(metres) || 0).slice(0, 3).padStart(3, '0')}`
}

/** The last second of a day. A stored deadline has its time already. */
export const deadlineOf = (day?: Text) => day ? { reworkDeline: `${day.split(/[ T]/)[0]} 23:59:59` } : {}

export const isComplete = ({ title, areaName, positionName, pathName, mobile, remark, media }: ReportDraft) =>
  [title, areaName, positionName, pathName, mobile, remark, media].every(Boolean)

/** What every report form sends but its pile; for an edit, laid over the stored record. */
export function commonBody<Report extends RoadReport>(draft: ReportDraft, { files, kept }: SentFiles, stored?: Report) {
  const { title, areaid, areaName, villName, positionName, pathName, pathCode, mobile, remark } = draft
  return {
    ...stored as Partial<Report>,
    title, areaid, areaName, positionName, mobile, remark,
    position: storedAxis(draft),
    // Left out, an emptied village would come back from the record.
    ...(villName || stored?.villName) && { villName },
    ...pathName && { pathName },
    ...pathCode && { pathCode },
    picUrls: kept.join(';'),
    fileAndVedio: files,
  }
}
