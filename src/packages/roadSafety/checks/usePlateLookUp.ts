import type { Ref } from 'vue'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { ask } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import type { CheckDraft } from './checkForm'
import type { CheckEdition } from './editions'

/** Takes driver and contact from the register. Gives what is to be called when the plate loses the focus. */
export function usePlateLookUp({ lookUp }: CheckEdition, draft: Ref<CheckDraft>, sending: Ref<boolean>) {
  const page = usePage()
  const latest = latestOnly()

  /** `left`: the form as it was then. What the user has changed since stays. */
  async function fill(left: CheckDraft) {
    const stillWanted = () => !sending.value && draft.value.plateNum === left.plateNum
    if (!left.plateNum || !stillWanted()) return
    const answer = await page.alive(latest(lookUp({ carNo: left.plateNum }).catch(() => undefined)))
    if (!accepted(answer) || !stillWanted()) return

    const holder = answer?.data?.[0]
    if (!holder) return void ask({ title: '提示', text: '该车辆未在库里，请后续手动登记信息', showCancel: false, confirmColor: '#2E5AFF' })
    const now = draft.value
    if (now.driverName === left.driverName) now.driverName = holder.driverName || holder.belongName || ''
    if (now.driverPhone === left.driverPhone && 'driverPhone' in holder) now.driverPhone = holder.driverPhone ?? ''
  }

  const fillSoon = page.debounce(fill, 800)
  return () => {
    latest.drop()
    fillSoon({ ...draft.value })
  }
}
