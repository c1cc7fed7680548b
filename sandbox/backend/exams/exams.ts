/*
 * Answers the reading side of the exams: lists for candidates and managers, results for each
 * person and the book of missed questions. `searched` narrows the exams by title and time for both
 * lists, which then apply their own rule about areas. Results and missed questions both start from
 * handedIn, so a paper still being worked on never shows there. Nothing here changes a record.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import { readTime, timeText } from '../clock.ts'
import { having, type Call } from '../feature.ts'
import type { World } from '../world.ts'
import { examService, found, records } from './answers.ts'
import { questionOf } from './bank.ts'
import { examOf, examsOf, isRight, papersOf, scoreOf, type Exam } from './records.ts'

/**
 * Names its fields one by one to keep `draws`, `content` and `timeLimit` out of the lists; the
 * detail path adds the last two again.
 */
const listed = ({ id, title, totalScore, qualifyScore, totalTime, startTime, endTime }: Exam) => ({ id, title, totalScore, qualifyScore, totalTime, startTime, endTime })

/** By name, and open at some time within the span; an exam without a window always is. */
function searched({ world, input: { params = {} } }: Call) {
  // A missing end counts as never and a missing start as since ever, so a comparison with an open
  // side is false and excludes nothing.
  const before = (end: unknown, start: unknown) => (readTime(end) ?? Infinity) < (readTime(start) ?? -Infinity)
  // Two spans overlap when neither ends before the other starts. An exam from the 1st to the 20th
  // is found by a search from the 15th on, though it began earlier.
  return having(examsOf(world), params.title, 'title').filter(exam => !before(exam.endTime, params.startTime) && !before(params.endTime, exam.startTime))
}

function managed(call: Call) {
  const { world, input, user } = call
  // The user's own area stands in when the search names none.
  const within = areaWithin(world, input.params?.paramAreaid ?? user.loginData.areaid)
  const areaName = (exam: Exam) => areasOf(world).find(({ areaid }) => areaid === exam.areaid)?.name
  return records(searched(call).filter(exam => within.has(exam.areaid)).map(exam => ({ ...listed(exam), areaName: areaName(exam) })), input)
}

const handedIn = (world: World, examId: unknown) => papersOf(world).filter(paper => paper.examId === String(examId) && paper.handedIn)

function candidates({ world, input }: Call) {
  const exam = examOf(world, input.params?.examId)
  if (!exam) return records([], input)
  const papers = handedIn(world, exam.id)
  // One row for each person, with the best score deciding: attempts of 40 and 80 points give
  // tryCount 2, maxScore 80 and a pass at 60. New papers are added at the end of the table, so the
  // last of a person's papers gives updateTime.
  const rows = [...new Set(papers.map(paper => paper.userId))].map((userId) => {
    const own = papers.filter(paper => paper.userId === userId)
    const maxScore = Math.max(...own.map(paper => scoreOf(world, paper)))
    return {
      examId: exam.id, title: exam.title, userId, realName: own[0].realName,
      tryCount: own.length, maxScore, passed: maxScore >= exam.qualifyScore, updateTime: timeText(own.at(-1)!.handedIn!),
    }
  })
  return records(having(rows, input.params.realName, 'realName').sort((a, b) => b.updateTime.localeCompare(a.updateTime)), input)
}

function wrongBook({ world, input, user }: Call) {
  const examId = String(input.params?.examId)
  // Unanswered questions count as missed too. The list keeps its repetitions, from which
  // wrongCount is taken: a question missed in two attempts gives one row with the count 2.
  const missed = handedIn(world, examId).filter(paper => paper.userId === user.loginData.userId)
    .flatMap(paper => paper.questions.filter(asked => !isRight(world, asked)).map(asked => asked.quId))
  return records([...new Set(missed)].sort().map(quId => ({
    id: `${examId}-${quId}`, examId, quId, title: questionOf(world, quId)!.content, wrongCount: missed.filter(id => id === quId).length,
  })), input)
}

export default examService({
  'exam/exam/online-paging': (call) => {
    const { areaid } = call.user.loginData
    // Either area may contain the other: a user in a town sees the exam of the county, and one of
    // the county sees those of its towns.
    const concerns = (exam: Exam) => areaWithin(call.world, exam.areaid).has(areaid) || areaWithin(call.world, areaid).has(exam.areaid)
    return records(searched(call).filter(concerns).map(listed), call.input)
  },
  'exam/exam/detail': ({ world, input }) => {
    const exam = examOf(world, input.id)
    // An unknown exam passes through `&&` as undefined, which `found` turns into the refusal.
    return found(exam && { ...listed(exam), timeLimit: exam.timeLimit, content: exam.content })
  },
  'exam/exam/paging': managed,
  'exam/exam/detail-paging': managed,
  'user/exam/paging': candidates,
  'exam/exam/personnel-paging': candidates,
  'user/wrong-book/paging': wrongBook,
  'user/wrong-book/next': ({ world, input }) => found(questionOf(world, input.quId) && { id: String(input.quId) }),
  'qu/qu/detail': ({ world, input }) => found(questionOf(world, input.id)),
})
