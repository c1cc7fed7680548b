/*
 * Turns the codes of an object or a record into the short texts and the coloured status of its
 * row. Blank and unknown codes yield no text, so a row shows just what can be named.
 */
import type { StatusTag } from '@/components/rows/tags'
import { sameCode } from '@/core/text/codes'
import { isBlank } from '@/core/text/StringUtil'
import type { SpecialObjectType } from '../kinds'
import { DisposeState, type Finding, type ObjectFacts, type PatrolTypes, type SpecialPatrolRecord } from '../patrolRecords'
import type { Code, PatrolTypeOption } from '../records'

/** `isDanger` of a dangerous bridge among the objects. */
export const DANGER_IN_OBJECTS = 2

/**
 * Both sides are compared as strings, so the code 2 finds the option '2'.
 */
export const nameIn = (options: PatrolTypeOption[], code?: Code | null) =>
  isBlank(code) ? undefined : options.find(({ value }) => String(value) === String(code))?.name

const present = (...texts: (string | false | null | undefined)[]) => texts.filter((text): text is string => !!text)

/** The stage and the state by their names, then the grades of the kind. A slope's stands even when it is empty. */
export function tagsOf(row: ObjectFacts & Finding, baseType: SpecialObjectType, types: PatrolTypes, danger: number) {
  const grades = {
    1: [row.code014 ?? ''],
    2: present(sameCode(row.isDanger, danger) && '危桥', row.techStatus),
    3: present(row.techStatus, row.maintLevel),
  }
  // The grades of all three kinds are built and `baseType` picks one. A bridge with a matching
  // danger code and `techStatus` '二类' ends with "危桥", "二类".
  return [...present(nameIn(types.slopeTaskTypes, row.taskStatus), nameIn(types.slopePatrolTypes, row.submersibleStatus)), ...grades[baseType]]
}

export const isUnsolved = (record: SpecialPatrolRecord) => sameCode(record.disposeStatus, DisposeState.Unsolved)

export function disposalTag(record: SpecialPatrolRecord): StatusTag {
  // The order matters: the last line treats whatever isn't unsolved as solved, so a record without
  // danger must leave first.
  if (sameCode(record.disposeStatus, DisposeState.NoDanger)) return { name: '无险情', colorType: 'grey' }
  return isUnsolved(record) ? { name: '待解决', colorType: 'yellow' } : { name: '已解决', colorType: 'green' }
}
