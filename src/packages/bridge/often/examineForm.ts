/*
 * Turns a frequent inspection into the values of its form and back. A new form starts from
 * emptyForm, a stored inspection from formOf; faultOf then judges the values and recordOf builds
 * what is sent. Times are milliseconds inside the form and text outside it. Everything here is
 * free of page state, which useExamineForm holds.
 */
import { DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import type { BridgeArchiveRecord } from '@/core/structures/records'
import type { Id } from '@/core/structures/StructureApi'
import { formatTimestamp, nowMillis, parseDateTime, timeText } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import type { BridgeExamineDetail, BridgeExamineRecord } from '../examineRecords'

type Text = string | null

/** What every frequent inspection is filed under. */
export const OFTEN_KIND = { mainType: 2, detailType: DETAIL_TYPE_OFTEN }

export interface ExamineForm {
  /** When it was made, in milliseconds, and how many minutes it took. */
  jcsj: number
  /**
   * Text as well as number, because stored figures and typed ones both land here; formOf turns a
   * missing one into the empty text.
   */
  jcsc: number | Text
  /**
   * Undefined until a bridge is chosen, which is what faultOf tests.
   */
  selectBridge?: Partial<BridgeArchiveRecord>
  /** The maintaining unit and the person in charge. */
  gydw: Text
  fzr: Text
  /** Who records it. */
  jlr: Text
  jlrId?: Id | null
}

/**
 * Reads the clock and the signed-in user at each call, so it must run when the form is opened, not
 * once for the module.
 */
export function emptyForm(): ExamineForm {
  const { displayName, userId } = getUserInfo()
  return { jcsj: nowMillis(), jcsc: '0', gydw: '', fzr: '', jlr: displayName ?? '', jlrId: userId }
}

/**
 * A missing or unreadable time becomes 0, which faultOf then reports as a time not chosen.
 */
export function formOf(stored: BridgeExamineDetail): ExamineForm {
  // The bridge's id is examineId from the entity; the id of `stored` itself is that of the
  // inspection.
  const { examineId, examineTime, examineHour, manageUnit, dutyPerson, recordPerson, recordPersonId } = stored.recordEntity ?? {}
  const { bridgeName, bridgeCode, townName, bridgePile, rdPathName, rdPathCode, bridgeLength, bridgeWidth, superstructure } = stored
  return {
    jcsj: parseDateTime(examineTime) || 0, jcsc: examineHour ?? '', gydw: manageUnit ?? '', fzr: dutyPerson ?? '', jlr: recordPerson ?? '', jlrId: recordPersonId,
    selectBridge: {
      id: examineId, name: bridgeName, code: bridgeCode, townName, centerPile: bridgePile, rdPathName, rdPathCode, bridgeLength, bridgeWidth, superstructure,
    },
  }
}

/** The first thing that keeps the form from being sent. */
export function faultOf({ jcsj, selectBridge, gydw }: ExamineForm) {
  // The order matters, since one fault is told at a time: with neither bridge nor unit given, the
  // user hears about the bridge.
  if (!jcsj) return { field: 'time', text: '请选择检查时间' } as const
  if (!selectBridge) return { field: 'bridge', text: '请选择桥梁' } as const
  // Blanks alone do not count as a unit, so ' ' is refused like the empty text.
  if (!gydw?.trim()) return { field: 'unit', text: '请输入管养单位' } as const
}

/**
 * For display only; the seconds are a literal 00, so 08:05:41 reads 08:05:00. What is saved goes
 * through timeText in recordOf.
 */
export const timeCellText = (time: number) => formatTimestamp(time, 'YYYY-MM-DD- HH:mm:00')

type Contents = Pick<BridgeExamineRecord, 'diseasePart' | 'video' | 'audio'>

/**
 * Without an id the record is inserted, with one it is updated. The media come in separately, as
 * they must first be read from their strips.
 */
export const recordOf = (id: number | undefined, form: ExamineForm, contents: Contents): BridgeExamineRecord => ({
  id,
  examineId: form.selectBridge?.id,
  examineTime: timeText(form.jcsj),
  examineHour: form.jcsc,
  bridgeName: form.selectBridge?.name,
  bridgeCode: form.selectBridge?.code,
  manageUnit: form.gydw,
  ...OFTEN_KIND,
  recordPerson: form.jlr,
  recordPersonId: form.jlrId,
  ...contents,
  dutyPerson: form.fzr,
})
