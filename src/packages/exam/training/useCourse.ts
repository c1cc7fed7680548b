/*
 * Keeps the state of one course page: the loaded record, the seconds reached in the video, and
 * what follows from both. `load` comes first, since without a course `complete` does nothing and
 * `unsaved` is false. While `watch` advances, `completeIfWatched` compares the share with the
 * required one and sends the completion through a lock. Completing and saving send the same body,
 * built from `watch` at that moment.
 */
import { computed, reactive, ref } from 'vue'
import { sendLock } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { isSuccess, TrainingApi } from '../TrainingApi'
import { courseIn, type CourseRecord } from './courseRecord'
import { getLearningStatus, Kind, Learning, requiredPercent, wholePercent } from './courses'
import { percentOf, progressBody, wholeSeconds, type Watch } from './watching'

/** So long the way out waits for the progress (ms). */
const LONGEST_SAVE = 5000

/**
 * Gives undefined for a failed request, so callers can tell no answer from a refusal.
 */
const unanswered = (fault: unknown) => void console.warn('培训请求失败', fault)

/** One course and the user's learning of it: how far it is watched, its completion, and the saving of its progress. */
export function useCourse(id: string, expectedKind: number) {
  const page = usePage()
  const course = ref<CourseRecord>()
  const failed = ref(false)
  const watch = reactive<Watch>({ current: 0, furthest: 0, length: 0 })

  const isVideo = computed(() => (course.value?.dataType ?? expectedKind) !== Kind.File)
  const state = computed(() => course.value ? getLearningStatus(course.value, course.value.progress) : Learning.Waiting)
  const completed = computed(() => state.value === Learning.Done)
  const required = computed(() => requiredPercent(course.value?.requiredPercent))
  // The larger of the server's share and the one measured here, so the display doesn't fall back:
  // 35 from the server stands against 10 of 60 seconds.
  const watched = computed(() => Math.max(wholePercent(course.value?.progress), percentOf(watch.furthest, watch.length)))
  const body = () => progressBody(id, watch, isVideo.value)

  async function load() {
    failed.value = false
    const reply = await page.alive(TrainingApi.getTrainingVideo(id).catch(unanswered))
    const found = reply && courseIn(reply, expectedKind)
    failed.value = !found
    if (!found) return toast(reply ? '未获取到学习详情' : '学习详情加载失败')
    const second = wholeSeconds(found.resumeSecond)
    // `furthest` starts at the resumed second, or moving the player there would count as a jump.
    // `watch` is set before `course`, so whatever waits for the course finds its place ready.
    Object.assign(watch, { current: second, furthest: second, length: wholeSeconds(found.durationSeconds) })
    course.value = found
  }

  const { once, sending: completing } = sendLock()
  let offline = false
  const complete = () => once(async () => {
    // After a success `completed` is true, so later reports send nothing.
    if (!course.value || completed.value) return
    const answer = await TrainingApi.completeTrainingVideo(id, body()).catch(unanswered)
    // A video tries again several times a second; that the network is gone is said once.
    if (!answer && !offline) toast('网络异常', { icon: 'error' })
    // Stays false for a file, whose failures follow a click and are told each time.
    offline = !answer && isVideo.value
    // A refusal leaves the course open, so the next call can try again.
    if (!answer || !isSuccess(answer)) return
    // Setting `progress` lifts `watched` to 100 even if the course was completed at a lower share.
    Object.assign(course.value, { completedFlag: 1, status: Learning.Done, progress: 100, watchPercent: 100 })
    toast(isVideo.value ? '视频已完成' : '文件学习已完成', { icon: 'success' })
  })

  function completeIfWatched() {
    if (watched.value >= required.value) void complete()
  }

  const unsaved = computed(() => !!course.value && isVideo.value && !completed.value)
  async function saveProgress() {
    page.showLoading('保存观看进度中')
    // The failure is caught before `then`, so a lost save is told and the way out still goes on.
    const saving = TrainingApi.saveTrainingProgress(id, body()).catch(unanswered).then((answer) => {
      if (!answer || !isSuccess(answer)) toast(answer ? '观看进度保存失败' : '网络异常', { icon: 'error' })
    })
    // A silent server doesn't hold the learner: the save then goes on without the page.
    await Promise.race([saving, new Promise(done => setTimeout(done, LONGEST_SAVE))])
    page.hideLoading()
  }

  return { course, failed, watch, isVideo, state, completed, completing, required, watched, unsaved, load, complete, completeIfWatched, saveProgress }
}
