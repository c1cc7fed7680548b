/*
 * Walks through the wrong questions that begin is given. The current step follows from the
 * position, and load fills it once, so going back finds the earlier choice and verdict.
 */
import { computed, ref } from 'vue'
import { dataUnlessRefused } from '../answers'
import { ExamApi, type WrongBookEntry } from '../ExamApi'
import { awaitsVerdict, toPractise, type PracticeQuestion } from './practice'

interface Step extends WrongBookEntry { question?: PracticeQuestion; loading?: boolean }

async function fetchQuestion({ quId, examId }: WrongBookEntry) {
  const next = await dataUnlessRefused(ExamApi.getWrongBookNext({ quId, examId }))
  // The entry's own question steps in when the service refuses or names no next one.
  const detail = await dataUnlessRefused(ExamApi.getQuestionDetail({ id: next?.id || quId }))
  return detail && toPractise(detail)
}

/** The way through a book of wrong questions. Each is fetched when it is first shown, and then keeps its choice. */
export function usePractice() {
  const steps = ref<Step[]>([])
  const position = ref(0)
  const step = computed<Step | undefined>(() => steps.value[position.value])
  const pending = computed(() => !!step.value?.question && awaitsVerdict(step.value.question))

  async function load() {
    // Held across the wait: the user may have moved on, and the reply belongs to the step that
    // asked.
    const wanted = step.value
    if (!wanted || wanted.question || wanted.loading) return
    wanted.loading = true
    wanted.question = await fetchQuestion(wanted).catch(fault => void console.warn('加载题目详情失败', fault))
    wanted.loading = false
  }

  function begin({ questions, currentIndex }: { questions?: WrongBookEntry[]; currentIndex?: number }) {
    steps.value = (questions ?? []).map(entry => ({ ...entry }))
    position.value = currentIndex ?? 0
    void load()
  }

  /** A choice gets its verdict first; only the next press moves on. */
  function press(by: 1 | -1) {
    if (pending.value) step.value!.question!.answered = true
    else if (steps.value[position.value + by]) position.value += by
    // Returns at once for a question that is there, and tries again for one that failed.
    void load()
  }

  return { step, position, pending, isLast: computed(() => position.value === steps.value.length - 1), begin, load, press }
}
