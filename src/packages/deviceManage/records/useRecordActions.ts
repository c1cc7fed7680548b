/*
 * Carries out the workflow steps on records of one edition, each through the shared `act`, which
 * gets the question, the request, the messages and the page's `manner`. `sending` is returned with
 * the steps so that a page can tell when one is running.
 */
import { useAction, type Action, type Answer } from '@/platform/lock'
import { askText } from '@/platform/messages'
import { editions, type EditionName } from '../editions'
import { deletion, outcomes } from '../pieces/answers'
import type { ActionName } from './rules'

export const actionLooks: Record<ActionName, { label: string; color: string }> = {
  report: { label: '上报', color: 'var(--c-action)' },
  remove: { label: '删除', color: 'var(--c-danger)' },
  edit: { label: '编辑', color: 'var(--c-done)' },
  return: { label: '退回', color: 'var(--c-danger)' },
  pass: { label: '通过', color: 'var(--c-done)' },
}

/** The steps of the workflow, one at a time. `manner` tells how the page waits and what follows a success. */
export function useRecordActions(edition: EditionName, manner: Pick<Action<Answer>, 'mask' | 'back' | 'then'>) {
  const { records } = editions[edition]
  const { act, sending } = useAction()

  const steps = {
    // Takes a list like the batch steps, but sends just its first id.
    report: ([id]: number[]) => act({ ask: { text: '是否上报？' }, send: () => records.toProgress({ id }), ...outcomes('上报'), ...manner }),
    remove: ([id]: number[]) => act({ send: () => records.deleteOperateData({ id }), ...deletion, ...manner }),
    pass: (ids: number[]) => act({ ask: { text: '是否通过？' }, send: () => records.toApp({ ids, review: 1 }), ...outcomes('通过'), ...manner }),
    async return(ids: number[]) {
      // The reason is asked for before `act` is reached, so a running step has to be ruled out
      // here.
      if (sending.value) return
      const backExplain = await askText({ title: '退回原因', placeholder: '请输入退回原因', required: '请输入退回原因' })
      // An empty or missing reason ends the step without a request.
      if (backExplain) await act({ send: () => records.toApp({ ids, review: 2, backExplain }), ...outcomes('退回'), ...manner })
    },
  }
  return { steps, sending }
}
