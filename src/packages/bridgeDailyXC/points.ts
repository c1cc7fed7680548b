import type { TextPiece } from '@/core/text/WStringUtil'
import type { DailyStatus } from './records'

/** Whatever is not known to be harmless is shown as an alarm. */
export const statusColor = (status?: DailyStatus | null) => status === '安全水位' ? 'green' : status === '即将漫水' ? 'yellow' : 'red'

/** A name with the first occurrence of the search word marked. */
export function markFirst(name: string, word: string): TextPiece[] {
  const at = word ? name.indexOf(word) : -1
  if (at < 0) return [{ text: name }]
  return [{ text: name.slice(0, at) }, { text: word, color: '#76a072', bold: true }, { text: name.slice(at + word.length) }].filter(({ text }) => text)
}
