/*
 * Leads a candidate through an attempt: look for a paper in progress, create one, show its
 * questions, save each answer, hand it in and read the result. Papers are objects in a table of
 * the world and are changed in place. A paper runs as long as `handedIn` is null; setting it ends
 * all changes and releases points and solutions. onOpenPaper guards the paths that work on a
 * running paper, and onQuestion builds on it for a single question.
 */
import { between, timeText } from '../clock.ts'
import type { Answer, Call } from '../feature.ts'
import type { World } from '../world.ts'
import { done, examService, found, records, refuse } from './answers.ts'
import { questionOf } from './bank.ts'
import { examOf, isRight, makePaper, papersOf, scoreOf, type Asked, type Paper } from './records.ts'

const ownPapers = ({ world, user }: Call) => papersOf(world).filter(paper => paper.userId === user.loginData.userId)
/**
 * There is at most one, because create-paper refuses while this finds any.
 */
const running = (call: Call) => ownPapers(call).find(paper => !paper.handedIn)

/** Only its candidate works on a paper, and only until it is handed in. */
const onOpenPaper = (key: 'id' | 'paperId', work: (paper: Paper, call: Call) => Answer) => (call: Call) => {
  // The search covers the caller's own papers only, so somebody else's is answered as if it did
  // not exist.
  const paper = ownPapers(call).find(({ id }) => id === String(call.input[key]))
  if (!paper) return refuse('试卷不存在！')
  return paper.handedIn ? refuse('试卷已提交，不能再修改！') : work(paper, call)
}

const onQuestion = (work: (asked: Asked, call: Call) => Answer) => onOpenPaper('paperId', (paper, call) => {
  // This is the object inside the paper itself, so a change to it by `work` is already saved.
  const asked = paper.questions.find(({ quId }) => quId === String(call.input.quId))
  return asked ? work(asked, call) : refuse('试题不存在！')
})

/**
 * Time is given in minutes, rounded up and capped by the exam: 61 seconds give 2, and 25 minutes
 * in an exam of 20 give 20.
 */
function attempt(world: World, paper: Paper) {
  const { id, examId, realName, begun, handedIn } = paper
  const { title, qualifyScore, totalTime } = examOf(world, examId)!
  // No minutes would read as still running.
  const userTime = handedIn ? Math.min(totalTime, Math.max(1, Math.ceil((handedIn - begun) / 60_000))) : 0
  return { id, examId, title, realName, qualifyScore, userTime, userScore: scoreOf(world, paper), updateTime: timeText(handedIn ?? begun) }
}

/** The solution stays on the server until the paper is handed in. */
function shown(world: World, asked: Asked, solved: boolean) {
  const { id, quType, content, answerList } = questionOf(world, asked.quId)!
  // Spreading `false` adds no keys, so before the solution is due the answer lacks isRight and
  // actualScore altogether. Letters follow the order of this paper, not that of the bank.
  const right = solved && isRight(world, asked)
  return {
    id, quType, content, score: asked.score, ...solved && { isRight: right, actualScore: right ? asked.score : 0 },
    answerList: asked.options.map(id => answerList.find(option => option.id === id)!).map((option, at) => ({
      id: option.id, abc: 'ABCDEFGH'[at], content: option.content, checked: !!asked.chosen?.includes(option.id), ...solved && { isRight: option.isRight },
    })),
  }
}

export default examService({
  'paper/paper/check-process': (call) => {
    // Without a running paper the argument is undefined, for which `done` puts in null: a success
    // with no data.
    const paper = running(call)
    return done(paper && { id: paper.id, examId: paper.examId })
  },
  'paper/paper/create-paper': (call) => {
    const { world, input, user: { loginData } } = call
    const exam = examOf(world, input.examId)
    if (!exam) return refuse('考试不存在！')
    if (!between(Date.now(), exam.startTime, exam.endTime)) return refuse('不在考试时间内！')
    if (running(call)) return refuse('您有正在进行的考试！')
    // The count of papers serves as the number of the new one, so it must be read before the push.
    // It stays unique because papers are only ever added: after the 15 initial ones the next id is
    // 9015.
    const paper = makePaper(world, exam, papersOf(world).length, { userId: loginData.userId, realName: loginData.displayName }, Date.now())
    papersOf(world).push(paper)
    return done({ id: paper.id })
  },
  'paper/paper/paper-detail': onOpenPaper('id', (paper, { world }) => {
    // `sort` counts from 0 through the whole paper and is set before the split by type: with 2, 2
    // and 1 questions the only judgement has 4.
    const all = paper.questions.map(({ quId, quType, score, chosen }, sort) => ({ quId, quType, score, sort, answered: !!chosen }))
    const [radioList, multiList, judgeList] = [1, 2, 3].map(type => all.filter(({ quType }) => quType === type))
    return done({ id: paper.id, totalTime: examOf(world, paper.examId)!.totalTime, radioList, multiList, judgeList })
  }),
  'paper/paper/qu-detail': onQuestion((asked, { world }) => done(shown(world, asked, false))),
  'paper/paper/fill-answer': onQuestion((asked, { input: { answers } }) => {
    // One foreign option rejects the whole answer and leaves the earlier one in place. An accepted
    // list replaces the earlier choice entirely.
    if (!Array.isArray(answers) || answers.some(id => !asked.options.includes(id))) return refuse('选项不存在！')
    asked.chosen = answers
    return done()
  }),
  'paper/paper/hand-exam': onOpenPaper('id', (paper) => {
    // Unanswered questions do not hold this up; they simply earn nothing.
    paper.handedIn = Date.now()
    return done()
  }),
  'paper/paper/paging': ({ world, input }) => {
    const { examId, userId } = input.params ?? {}
    // `filter` makes a new array, so reversing it below puts the latest first without disturbing
    // the table.
    const papers = papersOf(world).filter(paper => paper.examId === String(examId) && paper.userId === Number(userId))
    return records(papers.reverse().map(paper => attempt(world, paper)), input)
  },
  'paper/paper/paper-result': ({ world, input }) => {
    const paper = papersOf(world).find(({ id }) => id === String(input.id))
    // A running paper can be read here as well, but without solutions and with 0 points.
    return found(paper && { ...attempt(world, paper), quList: paper.questions.map(asked => shown(world, asked, !!paper.handedIn)) })
  },
})
