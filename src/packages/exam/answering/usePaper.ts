import { computed, ref } from 'vue'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { dataIfAny, dataUnlessRefused } from '../answers'
import { ExamApi, type PaperDetail, type PaperQuestion } from '../ExamApi'
import { useExamData } from '../useExamData'
import { afterTap, cardItems, type AnswerCardItem } from './answerCard'
import { paperSaved, questionSaved, saveAnswer } from './saves'

/** The paper that the page's query names, or a new one of its exam: its questions, one at a time, and the saving of each tap. */
export function usePaper(loaded: (detail: PaperDetail) => void) {
  const page = usePage()
  const paperId = ref(page.query.paperId ?? '')
  /** "refused": the server makes no paper for this exam. */
  const state = ref<'loading' | 'failed' | 'refused' | 'there'>('loading')
  const items = ref<AnswerCardItem[]>([])
  const position = ref(0)
  const item = computed<AnswerCardItem | undefined>(() => items.value[position.value])
  const question = useExamData<PaperQuestion>()

  async function create() {
    try {
      paperId.value = String((await dataUnlessRefused(ExamApi.createPaper({ examId: page.query.examId })))?.id ?? '')
      if (!paperId.value) state.value = 'refused'
    } catch {
      state.value = 'failed'
      toast('网络异常', { icon: 'error' })
    }
  }

  async function open() {
    state.value = 'loading'
    if (!paperId.value) await page.alive(create())
    if (!paperId.value) return
    await paperSaved(paperId.value)
    const detail = await page.alive(dataIfAny(ExamApi.getPaperDetail({ id: paperId.value })))
    state.value = detail ? 'there' : 'failed'
    if (!detail) return
    items.value = cardItems(detail)
    loaded(detail)
    moveTo(0)
  }

  /** The old question goes at once: a tap on its options would be saved for the new one. */
  function moveTo(place: number) {
    if (!items.value[place]) return
    position.value = place
    const asked = { paperId: paperId.value, quId: items.value[place].quId }
    question.set()
    void question.load(questionSaved(asked.paperId, asked.quId).then(() => ExamApi.getPaperQuestion(asked)))
  }

  async function choose(place: number) {
    const [asked, shown] = [item.value, question.data.value]
    if (!asked || !shown) return
    const answerList = afterTap(shown.answerList ?? [], place, asked)
    question.set({ ...shown, answerList })
    const outcome = await saveAnswer(paperId.value, asked.quId, answerList.filter(option => option.checked).map(option => option.id))
    if (outcome === 'accepted') asked.answered = true
    else toast(outcome === 'refused' ? '答案保存失败，请重新选择' : '网络异常', { icon: 'error' })
  }

  const answeredCount = computed(() => items.value.filter(({ answered }) => answered).length)
  return { paperId, state, items, position, item, answeredCount, question: question.data, questionFailed: question.failed, open, moveTo, choose }
}
