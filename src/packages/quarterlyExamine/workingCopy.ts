import { sendLock } from '@/platform/lock'
import { replacePage } from '@/platform/pages'
import type { QuarterExamRecord } from './QuarterlyExamineApi'

/** `index`, the item to show, comes from the summary only. */
export interface HandedOver { data: QuarterExamRecord; index?: number }

/** Form and summary take each other's place, and the one working copy goes along. */
export function useHandOver(to: 'QuarterlyExamineAddEdit' | 'QuarterlyExamineDetailList') {
  const { once } = sendLock()
  return (message: HandedOver) => once(async () => {
    const next = await replacePage(`/packages/quarterlyExamine/pages/${to}`)
    next.emit(to, message)
  })
}
