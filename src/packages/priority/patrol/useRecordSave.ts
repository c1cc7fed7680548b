/*
 * Stores a patrol record in up to two requests, since the answers of a new record need the id that
 * the server gives it. `save` runs the whole sequence inside one `act`, and `storeAnswers` loops
 * there until the second request succeeds or the user declines. The flag `whole` carries that
 * outcome to the message and to the way back.
 */
import { accepted, useAction } from '@/platform/lock'
import { ask } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import type { CheckItemWord, RecordBody } from '../patrolRecords'
import type { SpecialPatrolApi } from '../SpecialPatrolApi'

export interface Filled { record: RecordBody; answers: CheckItemWord[] }

const SENDING = '正在提交中...'

/** Saves a record and then, for a new one, its answers. Success is told only when both are stored. */
export function useRecordSave(api: SpecialPatrolApi) {
  const page = usePage()
  const { act, sending } = useAction()

  /** Sends them until they are stored or the user gives up. */
  async function storeAnswers(answers: CheckItemWord[], inspectId: number) {
    // A rejected request becomes false, so a lost connection and a refusal both lead to the same
    // retry question.
    const send = () => api.addWord(answers.map(answer => ({ ...answer, inspectId }))).then(accepted, () => false)
    if (!answers.length) {
      // An empty list is still sent, but nobody waits for it and its outcome doesn't count.
      void send()
      return true
    }
    while (!await send()) {
      page.hideLoading()
      if (await ask({ title: '提示', text: '巡查内容提交失败，是否重试？' }) !== 'confirm') return false
      page.showLoading(SENDING)
    }
    return true
  }

  function save(isEdit: boolean, collect: () => Promise<Filled>) {
    const word = isEdit ? '编辑' : '添加'
    let whole = true
    return act({
      loading: SENDING,
      stores: isEdit ? undefined : 'new',
      async send() {
        const { record, answers } = await collect()
        if (isEdit) return api.updateSpecialDetail(record)
        const added = await api.addSpecialDetail(record)
        // The record stays stored even if its answers don't, so `added` is returned either way.
        if (accepted(added)) whole = await storeAnswers(answers, added.data)
        return added
      },
      done: ({ desc }) => whole ? desc || `${word}成功` : '',
      refused: ({ desc }) => desc || `${word}失败`,
      failed: '提交异常',
      async then() {
        // The opener is told to reload only after the way back has finished.
        await page.backLater(whole ? 1000 : 0)
        page.opener.emit('reload')
      },
    })
  }

  return { save, sending }
}
