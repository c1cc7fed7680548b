/*
 * Drives the training pages from the list through the player to saving and completing, with a real
 * video element. Most tests enter through `openList`, which signs in a new learner so that
 * progress saved in one test doesn't show in the next. Held, dropped or replaced answers are
 * arranged before the click or seek that sends the request. The player helpers then move the video
 * and wait for its own events, which the page reacts to.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { topPage } from '@/platform/pages'
import { choose } from '@/testing/choices'
import { answerNext, calls, closePages, holdNext, lastBody, openClient } from '@/testing/client'
import { barButtons, button, card, cards, reads, root, said, says, settled, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { examPage } from '../addresses'
import { bodies, refuseNext, stackIs } from '../exam.fixture'

const videos = (path: string) => `road-pool/api/learning/videos/${path}`
const video = () => root().querySelector('video')!
const coursePage = (query: Record<string, string | number>) => examPage('training/trainingInfoPage', query)

afterEach(() => { vi.restoreAllMocks() })

/** Each test has a learner of its own. */
let learners = 50
async function openList() {
  await openClient(`county-${++learners}`, examPage('training/trainingPage'))
  await settled()
}

async function playerReady() {
  await stackIs('trainingPage', 'trainingInfoPage')
  // Above 0 the player knows the video's length, and once it has stopped seeking it stands at the
  // resumed second. Acting sooner could be undone by that seek.
  await expect.poll(() => video()?.readyState > 0 && !video().seeking).toBe(true)
}

async function openVideo(title: string) {
  await openList()
  await card(title).click()
  await playerReady()
}

/** The real player arrives at a second and reports it. */
const arriveAt = (second: number) => new Promise((done) => {
  // The listener is added before the seek, so the report can't be missed.
  video().addEventListener('timeupdate', done, { once: true })
  video().currentTime = second
})

/** In steps as small as those of playing. */
async function watchUntil(second: number) {
  // Two seconds is the most that `isJump` lets pass; a bigger step would be thrown back where
  // skipping is forbidden.
  while (video().currentTime < second) await arriveAt(Math.min(second, video().currentTime + 2))
}

test('the list is filtered by category, state and kind', async () => {
  await openList()
  expect(await lastBody(videos('query'))).toEqual({ category: '', pageNo: 1, pageSize: 10, areaid: 990123, dataType: 1 })
  await reads(/布设与撤除 紧急待学习.*01:00分类：作业安全.*完成要求 观看 100%开始学习.*学习中暂无简介.*观看进度 35% \/ 80%继续学习/)
  await choose('学习状态', '待学习')
  await choose('培训分类', '路面养护')
  await expect.poll(() => cards().elements().map(row => row.querySelector('h2')!.textContent!.trim())).toEqual(['沥青路面坑槽修补 重要'])
  // The filter counts from 1, so 待学习 is sent as 1 although a row carries it as 0.
  expect(await lastBody(videos('query'))).toMatchObject({ category: '路面养护', status: 1 })
  await choose('学习状态', '已学习')
  await reads('水泥路面灌缝')
  await answerNext({ path: videos('query'), drop: true })
  await tab('文件学习').click()
  await reads('加载失败')
  // After a failed load the videos must not remain under the tab of files.
  expect(cards().elements()).toEqual([])
  await button('重试').click()
  await reads(/病害分类对照表.*已学习.*XLSX/)
  // The retry keeps the chosen state and asks for the new kind.
  expect(await lastBody(videos('query'))).toMatchObject({ status: 3, dataType: 2 })
})

test('a course without skipping jumps back, is left and resumed, and completes once at its share', async () => {
  await openVideo('桥梁日常巡查')
  await reads(/不允许拖动进度.*否，进度条不可拖动观看进度 0% \/ 50%未达到要求/)
  await watchUntil(10)
  // 12.5 is more than 2 seconds past the furthest second, 10, so the page puts the video back
  // there.
  await arriveAt(12.5)
  expect(video().currentTime).toBe(10)
  await arriveAt(60)
  // Neither the jump to the end nor an `ended` event may complete the course.
  video().dispatchEvent(new Event('ended'))
  await expect.poll(() => video().seeking).toBe(false)
  await arriveAt(4)
  // Going back to 4 doesn't lower the share: 10 of 60 seconds is 16.7, shown as 17.
  await reads('17% / 50%')

  const saving = holdNext(videos('3/progress'))
  history.back()
  await saving.asked
  await reads('保存观看进度中')
  // A second way back during the save must neither leave the page nor send another save.
  await topPage()!.back(1, 'user')
  await stackIs('trainingPage', 'trainingInfoPage')
  await saving.release()
  await stackIs('trainingPage')
  // 10 is the furthest second and 56 is what remained from second 4.
  expect(await bodies(videos('3/progress'))).toEqual([{ videoId: 3, watchedSeconds: 10, totalSeconds: 60, lastWatchSecond: 56 }])

  await card('17% / 50%').click()
  await playerReady()
  // The course resumes at the furthest second, not at 4, where it was left.
  await expect.poll(() => video().currentTime).toBe(10)
  const completing = holdNext(videos('3/complete'))
  // The 50% are reached at second 30. The seconds up to 34 pass while the completion is held and
  // must not send another.
  await watchUntil(34)
  await completing.release()
  await says('视频已完成')
  await reads(/已达到要求.*已学习.*100% \/ 50%已达到要求/)
  await button('返回').click()
  await stackIs('trainingPage')
  await reads(/桥梁日常巡查要点 正常已学习/)
  expect(await bodies(videos('3/complete'))).toEqual([{ videoId: 3, watchedSeconds: 30, totalSeconds: 60, lastWatchSecond: 30 }])
  // The one save is from the first visit: leaving a completed course saves nothing.
  expect(await bodies(videos('3/progress'))).toHaveLength(1)
})

test('an allowed jump counts as watched; a completion without an answer is told once and tried again', async () => {
  await openVideo('坑槽修补')
  const slider = top().element().querySelector('.van-slider')!
  const { left, width } = slider.getBoundingClientRect()
  // Three quarters along the slider is second 45 of 60.
  slider.dispatchEvent(new MouseEvent('click', { bubbles: true, clientX: left + width * 0.75 }))
  await reads(/00:45.*75% \/ 100%/)
  await playerReady()
  // Two tries are dropped and the third gets a normal answer. The two holds let the test check
  // after each failure.
  await answerNext({ path: videos('2/complete'), drop: true, times: 2 })
  const tries = [1, 2].map(() => holdNext(videos('2/complete')))
  await arriveAt(60)
  await tries[0].release()
  await says('网络异常')
  // The furthest second stays 60, so a report from 58 is still enough to try again.
  await arriveAt(58)
  await tries[1].release()
  // The second failure in a row is silent.
  expect(said()).toBeUndefined()
  await arriveAt(59)
  await says('视频已完成')
})

test.each([
  [{ body: { code: 500, msg: '服务器的话' } }, '观看进度保存失败'], [{ drop: true }, '网络异常'],
])('a progress save that ends with %j is told, and the page is left', async (answer, text) => {
  await openVideo('汛期山区')
  await answerNext({ path: videos('4/progress'), ...answer })
  const before = (await calls(videos('4/progress'))).length
  await button('返回').click()
  await says(text)
  await stackIs('trainingPage')
  // Counted from the number before, so earlier calls for this video don't matter. A failed save is
  // not repeated.
  expect(await calls(videos('4/progress'))).toHaveLength(before + 1)
})

test('a silent server holds the learner for seconds only', async () => {
  await openVideo('汛期山区')
  const saving = holdNext(videos('4/progress'))
  await button('返回').click()
  await reads('保存观看进度中')
  // The save is still held here, so only the time limit of `saveProgress` can have let the page
  // go.
  await stackIs('trainingPage')
  await saving.release()
})

test('the buttons and a double tap play and pause; a single tap does not', async () => {
  await openVideo('布设与撤除')
  const picture = top().getByRole('group', { name: '播放器' }).element()
  // An event's `timeStamp` is read-only, so an own property covers it and makes the gaps exact.
  const tapAt = (timeStamp: number) => picture.dispatchEvent(Object.defineProperty(new MouseEvent('click'), 'timeStamp', { value: timeStamp }))
  await button('开始播放').click()
  await expect.element(button('暂停')).toBeVisible()
  // 301 ms apart is too slow for a double tap; the next tap, 300 ms after the second, completes
  // one.
  for (const time of [1000, 1301]) tapAt(time)
  expect(video().paused).toBe(false)
  tapAt(1601)
  await expect.element(button('播放')).toBeVisible()
  // The pair is used up, so a third quick tap doesn't start the video again.
  tapAt(1700)
  expect(video().paused).toBe(true)
})

test('a video that breaks off says so, and plays on from its place', async () => {
  await openVideo('汛期山区')
  video().dispatchEvent(new Event('error'))
  await says('视频加载失败')
  await button('播放').click()
  await expect.element(button('暂停')).toBeVisible()
  // At least, because the video is already moving on from its place.
  expect(video().currentTime).toBeGreaterThanOrEqual(21)
})

test('in the shell the back key first leaves full screen, and a page that goes gives it up too', async () => {
  await openVideo('布设与撤除')
  const { told } = playShell()
  const flags = () => told('FULLSCREEN').map(({ isFull }) => isFull)
  await button('全屏').click()
  await expect.poll(() => video().clientHeight).toBe(root().clientHeight)
  // In full screen the arrow and the course details are gone, so only the back key is left.
  expect([flags(), button('返回').elements(), root().textContent!.includes('发布人')]).toEqual([[true], [], false])
  history.back()
  await reads('发布人')
  // The first back ended full screen only: the page is still there and nothing was saved.
  expect([flags(), await calls(videos('1/progress'))]).toEqual([[true, false], []])
  await button('全屏').click()
  await closePages()
  expect(flags()).toEqual([true, false, true, false])
})

test('a file is previewed and confirmed', async () => {
  await openList()
  await tab('文件学习').click()
  await card('管理办法').click()
  await reads(/文件学习详情.*PDF农村公路养护管理办法.pdf.*截止时间无限制/)
  // Outside the shell the preview opens a window; the mock stops that and records the address.
  const opened = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  await button('预览').click()
  expect(opened.mock.calls[0][0]).toMatch(/^http.*\/files\/training\/6\.pdf$/)
  const { told } = playShell()
  await button('预览').click()
  expect(told('OPEN_FILE')).toEqual([{ filePath: opened.mock.calls[0][0] }])

  await refuseNext(videos('6/complete'))
  await button('学习完成').click()
  // The first click is refused, and the button must still work for a second one.
  await button('学习完成').click()
  await says('文件学习已完成')
  // A file has no seconds, so all three counts are 0.
  expect(await lastBody(videos('6/complete'))).toEqual({ videoId: 6, watchedSeconds: 0, totalSeconds: 0, lastWatchSecond: 0 })
  expect(barButtons()).toEqual([])
})

test('a course that can\'t be had says why; its id never leads to another path', async () => {
  // The slash and the question mark must arrive encoded, as one segment of the path.
  await openClient('county-1', coursePage({ videoId: '../categories?x' }))
  await says('未获取到学习详情')
  const path = videos('..%2Fcategories%3Fx')
  await answerNext({ path, drop: true })
  await button('重试').click()
  await says('学习详情加载失败')
  // A title is enough to count as a course, so the page opens and the missing file is told only on
  // playing.
  await answerNext({ path, body: { code: 0, data: { title: '没有视频的课' } } })
  await button('重试').click()
  await button('播放').click()
  await says('暂无视频文件')
  // Two dots come out of percent-encoding unchanged, so such an id needs a case of its own.
  await openClient('', coursePage({ id: '..' }))
  await reads('页面已失效')
})
