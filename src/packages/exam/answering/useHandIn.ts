import type { Ref } from 'vue'
import { sendLock } from '@/platform/lock'
import { ask, toast } from '@/platform/messages'
import { onShow, replacePage, usePage } from '@/platform/pages'
import { examPage } from '../addresses'
import { outcomeOf, succeeded } from '../answers'
import { ExamApi } from '../ExamApi'
import { handInQuestion } from './answerCard'
import { paperSaved } from './saves'

/** Hands a paper in, once, by hand or when the time is up; the score then takes the page's place. */
export function useHandIn(paperId: Ref<string>, { unanswered, timeIsUp }: { unanswered: () => number; timeIsUp: () => boolean }) {
  const page = usePage()
  const { once, sending } = sendLock(page)

  /** A paper whose hand-in was taken, but not answered, is refused from then on. The server then has none under way, or another one. */
  async function isIn() {
    const answer = await ExamApi.checkProcess().catch(() => undefined)
    return !!answer && succeeded(answer) && String(answer.data?.id) !== paperId.value
  }

  /** Tells whether the server has taken the paper. */
  const send = () => once(async () => {
    page.showLoading('正在交卷...')
    const paper = page.sends('new')
    try {
      // A choice that was lost on the way has just been told; while there is time, the user gets to make it again.
      if (!await paperSaved(paperId.value) && !timeIsUp()) return false
      const outcome = await outcomeOf(ExamApi.handExam({ id: paperId.value }))
      const taken = outcome === 'accepted' || outcome === 'refused' && await isIn()
      if (!taken) toast(outcome === 'refused' ? '交卷失败，请重试' : '网络异常', { icon: 'error' })
      return page.finished.value = taken
    } finally {
      paper.end()
      page.hideLoading()
    }
  })

  let scoreDue = false
  // It is this page that makes room, never one that has covered it meanwhile.
  function showScore() {
    if (!scoreDue || !page.isTop()) return
    scoreDue = false
    void replacePage(examPage('examScore', { id: paperId.value }))
  }
  onShow(showScore)

  /** The opener is told also where the user has left by hand. */
  function finish() {
    page.opener.emit('reload')
    scoreDue = true
    showScore()
  }

  async function byHand() {
    if (sending.value || await ask(handInQuestion(unanswered())) !== 'confirm' || !await send()) return
    toast('交卷成功', { icon: 'success' })
    setTimeout(finish, 800)
  }

  async function byTime() {
    if (!await send()) return
    if (page.isTop()) await ask({ title: '提示', text: '考试时间到，已自动交卷', showCancel: false, confirm: '确定' })
    finish()
  }

  return { byHand, byTime, closed: sending }
}
