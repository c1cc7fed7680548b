/*
 * Turns a bulletin into the descriptors of its edit form; an absent title, link or content becomes
 * an empty string, so a new bulletin and an old one fill the same fields.
 */
import type { AddDescriptor } from '@/components/form/types'
import type { Bulletin } from './kind'
import { getLevelName, messageLevelOptions, USUAL_LEVEL } from './rules'

/**
 * Absent, null, 0 and unreadable text become 3, because Number makes them 0 or NaN; "1" becomes 1.
 */
export const levelOf = ({ level }: Bulletin) => Number(level) || USUAL_LEVEL

/** A level that the table lacks reads "一般", and stays what it is until the user chooses another. */
export function bulletinFields(record: Bulletin = {}): AddDescriptor[] {
  const level = levelOf(record)
  return [
    { type: 1, rkey: 'title', label: '标题', value: record.title ?? '', require: true, placeholder: '请输入标题', maxlength: 100 },
    {
      type: 6, rkey: 'level', label: '消息等级', require: true, choice: true, columns: messageLevelOptions,
      value: { name: getLevelName(level) || getLevelName(USUAL_LEVEL), value: level },
    },
    { type: 1, rkey: 'url', label: '链接', value: record.url ?? '', placeholder: '请输入链接', maxlength: 300 },
    { type: 4, rkey: 'content', label: '内容', value: record.content ?? '', require: true, placeholder: '请输入内容', maxlength: 1500, asr: false },
  ]
}
