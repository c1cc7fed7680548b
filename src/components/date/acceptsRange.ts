import { toast } from '@/platform/messages'

/** Whether a new start or end may stand; it says why not, and the old one stays. */
export function acceptsRange(changed: 'start' | 'end', start?: number | null, end?: number | null) {
  if (start == null || end == null || start <= end) return true
  toast(changed === 'start' ? '开始时间不能大于结束时间' : '结束时间不能小于开始时间')
  return false
}
