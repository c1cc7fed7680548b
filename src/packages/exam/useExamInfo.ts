import { computed, ref, watch } from 'vue'
import { getUserInfo } from '@/core/user'
import { ExamApi, type ExamRecord, type PaperRecord, type PaperResult, type Records } from './ExamApi'
import { bestAttempt, passes } from './marks'
import { useExamData } from './useExamData'

/** One exam with the signed-in user's attempts, and the paper of the best once its tab is chosen. */
export function useExamInfo(examId: string) {
  const exam = useExamData<ExamRecord>()
  const attempts = useExamData<Records<PaperRecord>>()
  const paper = useExamData<PaperResult>()
  const tab = ref('info')

  const best = computed(() => bestAttempt(attempts.data.value?.records ?? []))
  /** The best attempt under the exam's own name and pass mark. */
  const result = computed((): PaperResult | undefined => best.value && exam.data.value && {
    ...best.value, title: exam.data.value.title, qualifyScore: exam.data.value.qualifyScore, quList: paper.data.value?.quList,
  })
  const information = computed(() => exam.data.value && {
    ...exam.data.value, answerCount: attempts.data.value && (attempts.data.value.records?.length ?? 0), isPassed: !!result.value && passes(result.value),
  })

  function load() {
    void exam.load(ExamApi.getExamDetail({ id: examId }))
    void attempts.load(ExamApi.getPaperPage({ current: 1, size: 10000, params: { examId, userId: getUserInfo().userId } }))
  }

  function loadPaper() {
    if (tab.value === 'result' && best.value && !paper.data.value) void paper.load(ExamApi.getPaperResult({ id: best.value.id }))
  }
  watch(tab, loadPaper)
  // The answers of an earlier best attempt must not stand under the points of a new one.
  watch(best, () => {
    paper.set()
    loadPaper()
  })

  return { tab, information, result, load, loadPaper, examFailed: exam.failed, paperFailed: paper.failed, hasPaper: computed(() => !!paper.data.value) }
}
