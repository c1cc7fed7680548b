import type { BottomButton } from '@/components/bars/buttons'

/** The bar of a form whose "取消" asks before it leaves. */
export const leaveButtons = (leave: () => unknown, submitTitle: string): BottomButton[] => [
  { label: '取消', border: true, fun: leave },
  { label: submitTitle, type: 'submit' },
]
