/*
 * Plays whole exams in a browser against a test service: starting, answering, handing in and
 * reading the score. Most tests start with `begin`, which opens an exam for a new candidate and
 * puts the page's clock under the test's control. Answers of the service are held, dropped or
 * refused to bring about orders of events that are rare in real use. The checks look at the
 * screen, at the stack of pages and at the requests that were really sent.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Page, topPage } from '@/platform/pages'
import { doubleTap } from '@/platform/pages/secondTaps'
import { answerNext, holdNext, openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { barButtons, button, card, reads, root, says, top } from '@/testing/screen'
import { examPage } from '../addresses'
import { bodies, chosen, option, paper, refuseNext, stackIs } from '../exam.fixture'
import { ExamApi } from '../ExamApi'

// Puts `Page.prototype.interval` back, or a later test that needs a running clock would get the
// stub.
afterEach(() => { vi.restoreAllMocks() })

/** Each test has a candidate of its own, with no paper yet. */
let candidates = 50
/**
 * The count rises before use, so the first name is county-51. The service keeps one running paper
 * a user, so a shared name would let one test's unfinished paper block the next.
 */
const nextCandidate = () => `county-${++candidates}`

/** Begins an exam. Its clock only moves when the test lets seconds pass. */
async function begin(examId = 1) {
  // `tick` does nothing until the page has asked for its interval; `stopped` becomes true when the
  // page ends that interval.
  const clock = { stopped: false, tick() {} }
  vi.spyOn(Page.prototype, 'interval').mockImplementation((tick) => {
    clock.tick = tick
    return () => { clock.stopped = true }
  })
  await openClient(nextCandidate(), examPage('examStart', { examId }))
  // Once the first question is shown the paper must exist, so the next call can rely on finding
  // it.
  await reads('1、沥青路面坑槽')
  const paperId = (await ExamApi.checkProcess()).data!.id
  return {
    paperId,
    // Saves name the paper in `paperId`, the hand-in in `id`. The filter leaves out requests for
    // other papers.
    sent: async (action: string) => (await bodies(paper(action))).filter(body => (body.paperId ?? body.id) === paperId),
    // Ends early when the page stops its clock, so asking for more seconds than are left doesn't
    // tick a dead interval.
    pass(seconds: number) { for (let i = 0; i < seconds && !clock.stopped; i++) clock.tick() },
  }
}

/**
 * The question differs with the number of unanswered questions; the default is the beginning of
 * the one for a full paper.
 */
async function handIn(question = '您确定要交卷吗') {
  await button('答题卡').click()
  await button('交卷').click()
  await reply(question, '交卷')
}

test('an exam is taken from the centre, handed in, and its paper read on the information page', async () => {
  await openClient(nextCandidate(), examPage('examCenter'))
  await card('基础知识').click()
  await reads(/答题次数0 次.*注意事项/)
  expect([barButtons(), top().getByRole('tab').elements()]).toEqual([['开始考试'], []])
  await button('开始考试').click()
  await reply('是否开启考试？', '开始')
  await reads(/剩余时间：(20:00|19:\d\d)0\/5.*1、沥青路面坑槽.*\(20分\)单选题/)
  expect(barButtons()).toEqual(['下一题'])

  const answers = [['圆洞方补'], ['123 公里'], ['穿好反光', '摆放警示', '检查车辆'], ['车辙'], ['错误']]
  for (const [at, texts] of answers.entries()) {
    // The first question is already on the screen, so only the later ones need the button.
    if (at) await button('下一题').click()
    for (const text of texts) await option(text).click()
  }
  await reads('5/5')
  expect(barButtons()).toEqual(['上一题'])
  expect(await bodies(paper('fill-answer'))).toContainEqual({ answers: ['3012'], answer: '', paperId: expect.any(String), quId: '301' })
  await handIn('您确定要交卷吗，交卷后将无法修改答案')
  await says('交卷成功')
  await stackIs('examCenter', 'examInfo', 'examScore')
  // One of two single, one of two multiple and the only judge question are right: 20 + 20 + 20 =
  // 60 points.
  await reads(/60分考试时长 \d+分钟.*得20分单选题\(40分\)得20分多选题\(40分\)得20分判断题\(20分\)/)

  await button('查看试卷').click()
  await stackIs('examCenter', 'examInfo')
  await reads(/基础知识考试.*合格.*正确答案：B您选择：B$/)
  // The last check is needed because the pattern above would also match inside "不合格".
  expect([barButtons(), top().getByRole('tab').elements(), root().textContent!.includes('不合格')]).toEqual([[], [], false])
})

test('a paper left half way is continued from the banner, and its score leads to the paper and back to the centre', async () => {
  const { paperId } = await begin()
  await option('圆洞方补').click()
  await reads('1/5')
  await openClient('', examPage('examCenter'))
  await button('您有正在进行的考试，点击此处可继续考试！').click()
  await reads(/20:001\/5.*1、沥青/)
  // The banner's address must carry both ids, and the earlier choice must come back from the
  // server.
  expect([chosen(), topPage()!.query]).toEqual([['圆洞方补，斜洞正补'], { examId: '1', paperId }])
  // One of five questions is answered, which leaves the four in the message.
  await handIn('您还有4题未作答，您确定要交卷吗')
  await reads('得20分单选题')
  await button('查看试卷').click()
  await stackIs('examCenter', 'examInfo')
  await reads(/不合格.*您选择：-/)
  await button('返回').click()
  await stackIs('examCenter')
  await reads('基础知识')
  expect(root().textContent).not.toContain('正在进行')
})

test('the card shows the states, jumps, and is all that the arrow and the back key close', async () => {
  const { paperId } = await begin()
  await option('圆洞方补').click()
  await reads('1/5')
  await button('答题卡').click()
  await button('第4题 未作答', top().getByRole('region', { name: '多选题' })).click()
  await reads('4、下列属于沥青路面病害的有')
  // Puts a second answering page over the first. A close that goes one step too far would then
  // show as a stack of one.
  await topPage()!.open(examPage('examStart', { paperId }))
  await button('下一题').click()
  // The arrow, the back key and the card's own button must each close the card and leave both
  // pages open. After the loop, with the card closed, the same arrow does leave the page.
  for (const close of [() => button('返回').click(), () => history.back(), () => button('答题卡').click()]) {
    await button('答题卡').click()
    await expect.element(button('第1题 已作答')).toBeVisible()
    await expect.element(button('第2题 当前作答')).toBeVisible()
    await close()
    await expect.element(top().getByRole('dialog')).not.toBeInTheDocument()
    await stackIs('examStart', 'examStart')
  }
  await button('返回').click()
  await stackIs('examStart')
})

test('a double tap on the card jumps, and answers nothing there', async () => {
  await begin()
  await button('答题卡').click()
  await button('第2题 未作答').click()
  // With these limits any tap within a minute, wherever it lands, counts as the second of a double
  // tap, so the test needn't be quick.
  Object.assign(doubleTap, { soon: 60_000, near: Infinity })
  // Registered at once, so the limits are put back even if a later line fails.
  onTestFinished(() => void Object.assign(doubleTap, { soon: 0, near: 40 }))
  await option('123 公里').click()
  doubleTap.soon = 0
  await button('下一题').click()
  await option('穿好反光').click()
  // Two options were tapped but one answer counts: the tap right after the jump was swallowed.
  await reads('1/5')
})

test('options stand only with their own question, however the answers come', async () => {
  await begin()
  // Question 2 stays loading while the user moves on. Its late answer must not put its options
  // under question 3, whose own loading has failed.
  const second = holdNext(paper('qu-detail'))
  await button('下一题').click()
  await second.asked
  expect(root().textContent).toContain('加载中')
  expect(top().getByRole('radio').elements()).toEqual([])
  await refuseNext(paper('qu-detail'))
  await button('下一题').click()
  await reads('加载失败')
  await second.release()
  expect(top().getByRole('radio').elements()).toEqual([])
  await button('重试').click()
  await reads('3、上路作业前')
})

test('saves of a question go one after the other; its reload and the hand-in wait for them', async () => {
  const { sent } = await begin()
  // Holds the first save of question 1, so its second choice has to wait.
  const first = holdNext(paper('fill-answer'))
  await option('先填料').click()
  await option('圆洞方补').click()
  await button('下一题').click()
  await option('12.3 公里').click()
  await reads('1/5')
  await button('上一题').click()
  await handIn()
  await reads('正在交卷...')
  // Only the first choice of question 1 has gone out. Question 2 is saved meanwhile, so the
  // waiting is per question.
  expect((await sent('fill-answer')).map(body => body.answers)).toEqual([['1014'], ['1021']])
  // Two loads, one for each question seen: the return to question 1 hasn't reloaded it, or the old
  // answer would come back.
  expect([(await sent('qu-detail')).length, await sent('hand-exam')]).toEqual([2, []])
  await first.release()
  // Both single questions are right, 2 × 20 points, so the later choice of question 1 is the one
  // that was stored.
  await reads('得40分单选题')
})

test('a choice that is lost is told, stays as tapped, and holds back the hand-in that waited for it', async () => {
  const { sent } = await begin()
  await answerNext({ path: paper('fill-answer'), drop: true })
  await option('先填料').click()
  await says('网络异常')
  // Together with the hold below, the next save is first kept waiting and then refused, so the
  // hand-in is already waiting when it fails.
  await refuseNext(paper('fill-answer'))
  const saving = holdNext(paper('fill-answer'))
  await option('圆洞方补').click()
  await handIn('您还有5题未作答')
  await saving.release()
  await says('答案保存失败，请重新选择')
  // The tapped option stays marked although the count is 0 of 5, and no hand-in was sent.
  expect([chosen(), root().textContent!.includes('0/5'), await sent('hand-exam')]).toEqual([['圆洞方补，斜洞正补'], true, []])
  await option('圆洞方补').click()
  await reads('1/5')
})

test('when the time is up the paper is handed in, and that is said before the score', async () => {
  const { pass, sent } = await begin(2)
  // Exam 2 lasts one minute: after 59 ticks one second is left, and nothing may be handed in yet.
  pass(59)
  await reads('剩余时间：00:01')
  expect(await sent('hand-exam')).toEqual([])
  pass(1)
  await reply('考试时间到，已自动交卷')
  await stackIs('examScore')
})

test('a hand-in that fails, by time or by hand, says so and can be tried again', async () => {
  const { pass } = await begin(2)
  await refuseNext(paper('hand-exam'))
  // Ten seconds more than the exam has. The display must stay at 00:00, and the message of an
  // automatic hand-in must not appear, as the hand-in failed.
  pass(70)
  await says('交卷失败，请重试')
  await reads('剩余时间：00:00')
  expect(page.getByRole('alertdialog').elements()).toEqual([])
  await answerNext({ path: paper('hand-exam'), drop: true })
  await handIn()
  await says('网络异常')
  await handIn()
  await stackIs('examScore')
})

test('a hand-in that was taken without an answer is refused at the next try, which then shows the score once the server has no such paper', async () => {
  const { paperId } = await begin(2)
  await answerNext({ path: paper('hand-exam'), drop: true })
  await handIn()
  await says('网络异常')
  // Hands the paper in past the page, as if the dropped request had reached the server.
  await ExamApi.handExam({ id: paperId })
  // At the first retry the page can't learn whether the paper is still running, so it must report
  // failure. At the second it learns that there is none and may show the score.
  await refuseNext(paper('check-process'))
  await handIn()
  await says('交卷失败，请重试')
  await handIn()
  await says('交卷成功')
  await stackIs('examScore')
})

test('time running out during a hand-in sends no second one', async () => {
  const { pass, sent } = await begin(2)
  const handing = holdNext(paper('hand-exam'))
  await handIn()
  await handing.asked
  // The whole minute runs out while the hand-in is still unanswered, which would start the
  // automatic one.
  pass(60)
  await handing.release()
  await stackIs('examScore')
  expect(await sent('hand-exam')).toHaveLength(1)
})

test('leaving during the hand-in closes nothing more, and the information page still learns of it', async () => {
  await openClient(nextCandidate(), examPage('examInfo', { examId: 1 }))
  await button('开始考试').click()
  await reply('是否开启考试？', '开始')
  await reads('1、沥青')
  const handing = holdNext(paper('hand-exam'))
  await handIn()
  await handing.asked
  // Goes back while the answer is held; the question that then appears is confirmed.
  history.back()
  await reply('正在提交')
  await stackIs('examInfo')
  await handing.release()
  await reads('答题次数1 次')
  // Checked again after the late answer, which must not close the information page as if it were
  // the answering page.
  await stackIs('examInfo')
})

test('an exam that is over gives an empty page; a paper that can\'t be made, or fails to load, is tried again, not made twice', async () => {
  await openClient(nextCandidate(), examPage('examStart', { examId: 4 }))
  await reads(/00:000\/0.*暂无试题/)
  expect([barButtons(), button('答题卡').element().hasAttribute('disabled')]).toEqual([[], true])
  await answerNext({ path: paper('create-paper'), status: 502, body: 'Bad Gateway' })
  await openClient('', examPage('examStart', { examId: 3 }))
  await says('网络异常')
  await refuseNext(paper('paper-detail'))
  // The first retry makes the paper but fails to load it, the second only loads it. Making another
  // would be refused, since one is already running.
  await button('重试').click()
  await button('重试').click()
  await reads(/0\/50.*1、沥青/)
})

test('the service keeps one running paper a user, hides its solution, and takes no change after the hand-in', async () => {
  const { paperId } = await begin()
  // Code 1 is a refusal: the candidate's first paper is still running.
  expect((await ExamApi.createPaper({ examId: 2 })).code).toBe(1)
  expect(JSON.stringify(await ExamApi.getPaperResult({ id: paperId }))).not.toContain('isRight')
  await ExamApi.handExam({ id: paperId })
  expect((await ExamApi.fillAnswer({ answers: ['1011'], answer: '', paperId, quId: '101' })).code).toBe(1)
  // The late answer earned nothing. The time is 1 even after a few seconds, because 0 marks an
  // attempt that is still running.
  expect((await ExamApi.getPaperResult({ id: paperId })).data).toMatchObject({ userScore: 0, userTime: 1 })
})
