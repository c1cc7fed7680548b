/*
 * Splits a section's patrollers into entries and lets the user pick one to call, through the
 * device or the shell depending on the mode.
 */
import { isOHH5 } from '@/core/mode'
import type { RoadSection } from '@/core/roads/RoadAPI'
import { callPhone } from '@/core/shell'
import { makePhoneCall } from '@/platform/device'
import { chooseAction } from '@/platform/messages'

export const patrollersOf = ({ displayName }: RoadSection): string[] => displayName ? displayName.split('、') : []

/** An entry reads "name number note"; one of fewer pieces holds no number to dial. */
export function numberIn(entry: string) {
  // A closing bracket doesn't split: "丁宁(000123)" gives two pieces and no number, "丁宁（000123 镇）"
  // gives three.
  const pieces = entry.split(/[(（ ]/)
  return pieces.length > 2 ? pieces[1] : undefined
}

export async function offerPatrollers(entries: string[]) {
  if (!entries.length) return
  // A choice that matches no entry becomes an empty text, which has no number, so nothing is
  // dialled.
  const number = numberIn(entries[await chooseAction(entries, { title: '巡查员信息' })] ?? '')
  if (!number) return
  if (isOHH5()) makePhoneCall(number)
  else callPhone(number)
}
