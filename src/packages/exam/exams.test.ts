/*
 * Drives the exam pages the way a user does: a test opens the client at a page, taps what is on
 * the screen, and checks the text, the stack of open pages or the last body sent. Replies that
 * differ from the usual ones are queued by path before the step that sends the request. Where a
 * test needs an attempt that already exists, it makes one through ExamApi instead of tapping
 * through the pages. Expectations on the screen are awaited, because pages load and change places
 * asynchronously.
 */
import { expect, test } from 'vitest'
import { topPage } from '@/platform/pages'
import { answerNext, asked, holdNext, lastBody, openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { pull } from '@/testing/pull'
import { barButtons, button, card, cards, reads, root, said, settled, shows, tab, top } from '@/testing/screen'
import { confirmWheel } from '@/testing/wheels'
import { examPage } from './addresses'
import { api, bodies, chosen, option, paper, refuseNext, stackIs } from './exam.fixture'
import { ExamApi } from './ExamApi'

/**
 * Expects the attempt on top with its first question, and leaves the score there. The score
 * replaces the attempt's page only 800 ms after the success message, so the last line has to wait
 * for it. Callers that go back afterwards therefore never meet the attempt again.
 */
async function finishAttempt() {
  await reads(/剩余时间.*1、沥青/)
  await button('答题卡').click()
  await button('交卷').click()
  await reply('您确定要交卷吗', '交卷')
  await reads(/考试情况.*单选题\(/)
}

test('the centre searches and pages; a refusal is an empty list without the server\'s text, no answer a failed one', async () => {
  const path = api('exam/exam/online-paging')
  // A gateway's page is no answer of the service, so the list has to report a failure and offer
  // the retry used below, not claim that there are no exams.
  await answerNext({ path, status: 502, body: 'Bad Gateway' })
  await openClient('county-1', examPage('examCenter', { title: '我的考试' }))
  await reads(/我的考试.*加载失败/)
  // Ten rows fill a page of size 10, which gives the scrolling below a second page to ask for. The
  // total score of 0 must show as 0, while the missing figures show a dash.
  await answerNext({ path, body: { code: 0, data: { records: Array.from({ length: 10 }, (_, id) => ({ id, totalScore: 0 })) } } })
  await button('重试').click()
  await reads(/-试卷总分0 分及格分数- 分考试时长- 分钟考试时间不限时/)
  cards().last().element().scrollIntoView()
  await asked(path).toEqual({ current: 2, size: 10, params: { title: '', openType: null, startTime: null, endTime: null } })
  await top().getByPlaceholder('请输入考试名称搜索').fill('汛期')
  await expect.poll(() => cards().elements().length).toBe(1)
  await refuseNext(path)
  await top().getByPlaceholder('请输入考试名称搜索').fill('安全')
  await reads('暂无内容')
  expect(said()).toBeUndefined()
})

test('a running attempt of another exam is offered first; the score\'s arrow then closes the information page too', async () => {
  await openClient('county-61', examPage('examCenter'))
  await card('基础知识').click()
  await stackIs('examCenter', 'examInfo')
  // Made behind the open information page, for exam 3 and not for the one on the card, so the
  // centre has to find it out when the user comes back.
  const { data: running } = await ExamApi.createPaper({ examId: 3 })
  await button('返回').click()
  await reads('点击此处可继续考试')
  await card('基础知识').click()
  await stackIs('examCenter', 'examInfo')
  await button('开始考试').click()
  await reply('您有正在进行的考试，点击确定按钮继续考试！')
  await stackIs('examCenter', 'examInfo', 'examStart')
  // The query names the running paper and its exam, although the information page underneath
  // belongs to another exam.
  expect(topPage()!.query).toEqual({ examId: '3', paperId: running!.id })
  await finishAttempt()
  await button('返回').click()
  await stackIs('examCenter')
})

test('the information page shows the best attempt, and the new best one\'s answers after another try', async () => {
  await openClient('county-3', examPage('examCenter'))
  // Handing in an untouched paper leaves a finished attempt with 0 points, which is the best one
  // until the second try earns 20.
  await ExamApi.handExam({ id: (await ExamApi.createPaper({ examId: 1 })).data!.id })
  await openClient('', examPage('examInfo', { examId: 1, viewOnly: 1 }))
  await reads(/答题次数1 次考试时间.* ~ .*少选、错选均不得分/)
  expect(await lastBody(paper('paging'))).toEqual({ current: 1, size: 10000, params: { examId: '1', userId: 102 } })
  await tab('考试内容').click()
  await reads(/卢舟望成绩最优一次不合格.*考试成绩0分.*1、沥青/)
  expect(chosen()).toEqual([])
  await button('开始考试').click()
  await reply('是否开启考试？', '开始')
  await stackIs('examInfo', 'examStart')
  await option('圆洞方补').click()
  await finishAttempt()
  // The browser's way back closes the score alone, so the information page comes up again and must
  // have fetched the new best attempt.
  history.back()
  await stackIs('examInfo')
  await reads('考试成绩20分')
  await expect.poll(chosen).toEqual(['圆洞方补，斜洞正补'])
})

test('a paper that is continued from the information page brings its score back there', async () => {
  await openClient('county-63', examPage('examCenter'))
  // Already running when the information page opens, so its button offers to continue instead of
  // asking whether to begin.
  await ExamApi.createPaper({ examId: 1 })
  await openClient('', examPage('examInfo', { examId: 1 }))
  await tab('考试内容').click()
  await button('开始考试').click()
  await reply('您有正在进行的考试，点击确定按钮继续考试！')
  await stackIs('examInfo', 'examStart')
  await option('圆洞方补').click()
  await finishAttempt()
  history.back()
  await stackIs('examInfo')
  await reads('考试成绩20分')
})

test('the history continues one\'s own running attempt, is where that ends, and shows a finished one', async () => {
  await openClient('county-62', examPage('examCenter'))
  await ExamApi.createPaper({ examId: 2 })
  await openClient('', examPage('examInfo', { examId: 2 }))
  await reads('答题次数1 次')
  expect(root().textContent).not.toContain('考试时间')
  await button('历史答题情况').click()
  await reads(/历史答题情况.*一分钟快答.*考试中/)
  await card('考试中').click()
  await finishAttempt()
  // Here the arrow closes the score alone, since the attempt was continued from the history; after
  // a start from the information page it closes that one too.
  await button('返回').click()
  await stackIs('examInfo', 'examHistory')
  await reads(/已考完.*是否合格 否/)
  // The reply is held back so that the loading mask stays up long enough to be checked.
  const loading = holdNext(paper('paper-result'))
  await card('已考完').click()
  await loading.asked
  expect(topPage()!.mask.value?.text).toBe('加载中...')
  await loading.release()
  await reads(/考试详情.*一分钟快答.*不合格.*2、作业时间很短时/)
})

test('wrong questions are practised on the device: a press first judges, then moves', async () => {
  await openClient('county-1', examPage('examInfo', { examId: 1 }))
  await reads('考试通过')
  await button('错题集').click()
  await shows('错题集')
  await settled()
  expect(await lastBody(api('user/wrong-book/paging'))).toEqual({ current: 1, size: 100000, params: { examId: '1' } })
  // A refusal while refreshing must not cost the user the rows: the wrong question is still read
  // afterwards.
  await refuseNext(api('user/wrong-book/paging'))
  const refreshing = holdNext(api('user/wrong-book/paging'))
  await pull(root().querySelector('.scroller')!, 200)
  await refreshing.release()
  await reads(/沥青路面病害的有错误次数2次/)

  // Counted before practising and compared at the end, because a practised choice must never reach
  // the server as an answer to a paper.
  const saves = (await bodies(paper('fill-answer'))).length
  await card('沥青路面病害').click()
  await shows('错题详情')
  await option('车辙').click()
  await option('断板').click()
  // With B and E chosen this press only judges: the same question stays, now with its answers and
  // explanations. The next press moves on.
  await button('下一题').click()
  await reads(/正确答案：A,B,C,D您选择：B,E整体解析暂无解析内容！选项解析A.暂无解析.*E.断板是水泥/)
  expect(await lastBody(api('user/wrong-book/next'))).toEqual({ quId: '202', examId: '1' })

  // Without a next question from the service, the detail is asked for by the entry's own id, 301.
  // That request is dropped, so the step stays without a question until the retry loads it.
  await refuseNext(api('user/wrong-book/next'))
  await answerNext({ path: api('qu/qu/detail'), drop: true })
  await button('下一题').click()
  await reads('加载失败')
  expect([barButtons(), await lastBody(api('qu/qu/detail'))]).toEqual([['上一题'], { id: '301' }])
  await button('重试').click()
  await option('错误').click()
  await button('查看答案').click()
  await reads(/您选择：B整体解析时间再短.*选项解析暂无解析内容！/)
  expect(barButtons()).toEqual(['上一题'])
  await button('上一题').click()
  await reads('您选择：B,E')
  expect(await bodies(paper('fill-answer'))).toHaveLength(saves)
})

test.each([
  [undefined, 'exam/exam/detail-paging', 990123, 'exam/exam/personnel-paging'],
  ['1', 'exam/exam/paging', null, 'user/exam/paging'],
])('management in mode %s lists exams and their people', async (manageType, exams, paramAreaid, people) => {
  // These characters have a meaning of their own in an address, so the title arrives whole in the
  // next page's query only if it is encoded.
  const title = 'A&B=100% #1'
  await answerNext({ path: api(exams), body: { code: 0, data: { records: [{ id: 1, title, areaName: '石塘镇' }] } } })
  await openClient('county-1', examPage('examManage', { manageType }))
  await reads('石塘镇')
  expect(await lastBody(api(exams))).toEqual({ current: 1, size: 10, params: { title: '', paramAreaid, startTime: null, endTime: null } })
  await expect.poll(() => root().textContent!.includes('云溪县')).toBe(!manageType)
  await card(title).click()
  await reads(/丁静雨已通过考试次数2 次最优成绩80 分/)
  expect(topPage()!.query).toEqual({ examId: '1', title, ...manageType && { manageType } })
  await top().getByPlaceholder('请输入人员姓名搜索').fill('林澜望')
  await expect.poll(() => cards().elements().length).toBe(1)
  await reads(/林澜望未通过/)
  expect(await lastBody(api(people))).toEqual({ current: 1, size: 10, params: { examId: '1', realName: '林澜望' } })
})

test('management asks for whole days', async () => {
  await openClient('county-1', examPage('examManage'))
  await button('筛选').click()
  // Both wheels are confirmed as they stand. What counts is the time added to each date: the start
  // of the first day and the last second of the final one.
  for (const box of ['开始时间', '结束时间']) {
    await top().getByText(box).click()
    await confirmWheel()
  }
  await button('确定').first().click()
  await asked(api('exam/exam/detail-paging')).toMatchObject({
    params: { startTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/), endTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 23:59:59$/) },
  })
})

test('a supervisor reads another person\'s attempts, and never continues the running one', async () => {
  await openClient('county-1', examPage('examCase', { examId: 1 }))
  await reads('公路日常养护基础知识考试')
  await card('丁青越').click()
  await reads(/考试明细.*基础知识考试丁青越.*考试中.*已考完/)
  expect((await lastBody(paper('paging'))).params).toEqual({ examId: '1', userId: 203 })
  // The made-up title proves that the information page shows this very result. Tapping one's own
  // running attempt in the history would have opened examStart instead.
  await answerNext({ path: paper('paper-result'), body: { code: 0, data: { id: 1, title: '无名试卷', quList: [] } } })
  await card('考试中').click()
  await stackIs('examCase', 'examHistory', 'examInfo')
  await reads(/无名试卷丁青越/)
})

test.each(['examInfo', 'examInfo?viewOnly=true', 'examStart', 'examScore', 'examHistory', 'examError', 'examCase'])('%s without its subject says so', async (name) => {
  await openClient('county-1', examPage(name))
  await reads('页面已失效')
})
