import { openToChange } from '@/platform/changes'
import { latestOnly } from '@/platform/latest'
import { accepted, textOf, useAction } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { withReason } from '@/platform/outcome'
import { usePage } from '@/platform/pages'
import { InsuranceApi } from './InsuranceApi'
import type { DamageRecord, DamageRow } from './records'

export const failureText = withReason('')

/** Reads a whole record behind the mask. Where that fails the user is told, and nothing is given. */
export function useDamageDetail() {
  const page = usePage()
  const latest = latestOnly()
  return async (id: DamageRow['id']) => {
    page.showLoading()
    const answer = await page.alive(latest(InsuranceApi.getDamageDetail({ id })))
      .catch(fault => ({ code: 0, desc: failureText(fault), data: null }))
    page.hideLoading()
    if (accepted(answer) && answer.data) return answer.data
    toast(accepted(answer) ? '加载失败' : textOf(answer, '加载失败'), { icon: 'error' })
  }
}

export function useDamageDeletion() {
  const { act } = useAction()
  return (id: DamageRow['id'], then: () => unknown) => act({
    ask: { title: ' ', text: '删除不可恢复，是否确认删除？', confirm: '删除' },
    send: () => InsuranceApi.deleteDamage({ id }),
    done: '删除成功', refused: '删除失败', failed: failureText, then,
  })
}

/** Opens the form under this page's title: for a record, or without one for a new report. */
export function useDamageForm(onResult: () => unknown) {
  const page = usePage()
  return async (record?: DamageRecord) => {
    const query = `title=${encodeURIComponent(page.title.value)}&isAdd=${!record}`
    const url = `/packages/insurance/pages/InsuranceReport?${query}`
    if (record) (await openToChange(page, url, { onResult })).emit('info', record)
    else await page.open(url, { onResult })
  }
}
