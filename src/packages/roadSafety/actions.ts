import { useDeletion } from '@/components/list/useDeletion'
import type { ApiResponse } from '@/core/request'
import { refreshLists } from '@/domain/roadChief/messages'
import { mayChange } from '@/platform/changes'
import { useAction, type Action } from '@/platform/lock'
import { prefixed, withReason } from '@/platform/outcome'
import { usePage } from '@/platform/pages'
import { openFormWith, type Target } from './messages'

type Send = () => Promise<ApiResponse>
export type FailureWords = Pick<Action<ApiResponse>, 'refused' | 'failed'>

/** Vehicles and their checks tell why a save has failed; the other registers only that it has. */
export const withReasons: FailureWords = { refused: ({ desc }) => desc || '提交失败', failed: withReason('提交异常:') }
const withoutReasons: FailureWords = { refused: () => '提交失败', failed: '提交异常' }

/** The save of every register: each outcome in a dialog, then `back` pages to the list, which reloads. */
export function useSave() {
  const { act, sending } = useAction()
  const save = (send: Send, back: number, words: FailureWords = withoutReasons, stores?: 'new') => act({
    send, back, loading: '正在提交中...', done: '提交成功', doneIn: 'dialog', failureIn: 'dialog', stores, then: refreshLists, ...words,
  })
  return { save, sending }
}

/** A button behind a row, or at the foot of a detail. */
export interface RecordAction { label: string; color?: string; border?: boolean; run: () => unknown }
/** What a record's rights leave of its actions. */
export const offered = (...actions: (RecordAction | false)[]) => actions.filter(action => action !== false)

export const swipeColors = { remove: '#ec4e62', scrap: '#e1a25d', edit: '#00aa00' }
export const removeButton = { label: '删除', color: 'var(--c-danger)', border: true }

export interface Confirmation { text: string; confirm: string }
export const beforeDeletingRow: Confirmation = { text: '删除不可恢复，是否确认删除？', confirm: '删除' }
export const beforeDeletingShown: Confirmation = { text: '是否确认删除该条数据？', confirm: '确定' }

/** The steps that the actions of a list or a detail are made of. Each ends on the list, reloaded. */
export function useSteps(on: 'list' | 'detail') {
  const page = usePage()
  const { act } = useAction()
  const deletion = useDeletion()
  const { save } = useSave()
  const back = on === 'detail' ? 1 : 0

  return {
    /** A form comes back past the detail, whose record is old by then. */
    openForm: (form: Target, detail: unknown) => openFormWith(page, form, { detail, delta: back + 1 }),
    /** Sends the record as the page was handed it. */
    save: (send: Send) => mayChange(page) && save(send, back),
    /** Asks in red first, and tells the outcome in words made of the verb. */
    confirmed: (verb: '删除' | '报废', question: Confirmation, send: Send, own?: Partial<Action<ApiResponse>>) => act({
      ask: { title: '提示', confirmColor: '#ff3333', ...question },
      send, loading: `${verb}中`, done: `${verb}成功`, refused: prefixed(`${verb}失败:`), failed: `${verb}异常`,
      back, wait: 0, then: refreshLists, ...own,
    }),
    /** Deletes in the client's usual words. */
    remove: (send: Send) => deletion(send, async () => {
      refreshLists()
      if (back) await page.backLater(0)
    }),
  }
}
export type Steps = ReturnType<typeof useSteps>
