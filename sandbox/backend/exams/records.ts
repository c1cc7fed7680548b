/*
 * Holds the exams and the papers written in them, and decides what an answer is worth. makePaper
 * draws questions from the bank for new attempts and for the initial ones that papersOf fills in.
 * A paper stores only the ids of questions and options, so isRight and scoreOf consult the bank
 * each time. No score is kept: a change to a solution in the bank also changes the results of old
 * papers.
 */
import { DAY, HOUR, readTime, startOfDay, timeText } from '../clock.ts'
import { peopleOf } from '../people/people.ts'
import type { World } from '../world.ts'
import { bankOf, questionOf } from './bank.ts'

/**
 * `totalTime` is in minutes. An exam with null for both times is open without limit.
 */
export interface Exam {
  id: string; title: string; areaid: number; content: string
  totalScore: number; qualifyScore: number; totalTime: number
  timeLimit: boolean; startTime: string | null; endTime: string | null
  /** How many questions of the three types a paper has; all count the same. */
  draws: number[]
}
/** `options` are ids in the order of this paper; `chosen` is null until an answer is saved. */
export interface Asked { quId: string; quType: number; score: number; options: string[]; chosen: string[] | null }
/**
 * `begun` and `handedIn` are in milliseconds; `handedIn` is null while the paper is being worked
 * on.
 */
export interface Paper { id: string; examId: string; userId: number; realName: string; begun: number; handedIn: number | null; questions: Asked[] }

const notes = `<p>请在<strong>规定时间</strong>内独立作答，时间到后自动交卷。</p>
<ol><li>每次选择都会立即保存，中途退出后可以继续。</li><li>多选题<span style="color:#ED4837">少选、错选均不得分</span>。</li><li>可以多次参加，以最好的一次为准。</li></ol>`

function exam(id: number, title: string, totalTime: number, draws: number[], days?: [from: number, to: number], more: Partial<Exam> = {}): Exam {
  // Days count from today, the first opening at 8 and the last closing at 18 o'clock: [-10, 20]
  // runs from ten days ago, 08:00, to twenty days ahead, 18:00.
  const [startTime, endTime] = days?.map((day, last) => timeText(startOfDay() + day * DAY + (last ? 18 : 8) * HOUR)) ?? [null, null]
  return { id: String(id), title, areaid: 990123, content: notes, totalScore: 100, qualifyScore: 60, totalTime, timeLimit: !!days, startTime, endTime, draws, ...more }
}

/**
 * The draws should not exceed what the bank holds, or the paper gets shorter. The third exam takes
 * everything: ten written and 24 bridge questions, then eight and eight, which makes 50 at 2
 * points each.
 */
export const examsOf = (world: World) => world.table('exams', () => [
  exam(1, '公路日常养护基础知识考试', 20, [2, 2, 1], [-10, 20]),
  exam(2, '作业安全一分钟快答', 1, [1, 0, 1], undefined, { qualifyScore: 50, content: '' }),
  exam(3, '云溪县农村公路路长、巡查员及养护作业人员年度综合业务能力考试', 120, [34, 8, 8], [-5, 40], { qualifyScore: 80 }),
  exam(4, '汛期巡查专项考试', 30, [4, 3, 3], [-90, -60]),
  exam(5, '全市桥隧养护知识竞赛', 45, [10, 5, 5], [7, 14], { areaid: 990100 }),
])

export const examOf = (world: World, id: unknown) => examsOf(world).find(exam => exam.id === String(id))

/** The exam's questions; the options of each stand in another order from one attempt to the next. */
export function makePaper(world: World, exam: Exam, number: number, candidate: Pick<Paper, 'userId' | 'realName'>, begun: number): Paper {
  // The first questions of each type are taken, not random ones, so all attempts at an exam have
  // the same questions.
  const drawn = exam.draws.flatMap((count, at) => bankOf(world).filter(({ quType }) => quType === at + 1).slice(0, count))
  const questions = drawn.map(({ id, quType, answerList }, at) => {
    const ids = answerList.map(option => option.id)
    // The order is rotated, not shuffled. In attempt 3 the question at index 2 with four options
    // turns by (3 + 4) % 4 = 3, so the fourth option comes first. Right and wrong keep their
    // places.
    const turn = quType === 3 ? 0 : (number + at * at) % ids.length
    return { quId: id, quType, score: exam.totalScore / drawn.length, options: [...ids.slice(turn), ...ids.slice(0, turn)], chosen: null }
  })
  return { id: String(9000 + number), examId: exam.id, ...candidate, begun, handedIn: null, questions }
}

const rightOptions = (world: World, { quId }: Asked) => questionOf(world, quId)!.answerList.filter(option => option.isRight).map(option => option.id)

export function isRight(world: World, asked: Asked) {
  const right = rightOptions(world, asked)
  // The choice must match exactly: one option too few or too many fails by its length, and a null
  // choice fails as well.
  return asked.chosen?.length === right.length && right.every(id => asked.chosen!.includes(id))
}

/** A paper has no points until it is handed in. */
export const scoreOf = (world: World, paper: Paper) =>
  paper.handedIn ? paper.questions.reduce((sum, asked) => sum + (isRight(world, asked) ? asked.score : 0), 0) : 0

/** Exam, person, and for each attempt how many questions in five were right. The last person is still at it. */
const sat: [examId: number, userId: number, fifths: (number | null)[]][] = [
  [1, 100, [2, 4]], [1, 101, [5]], [1, 103, [1, 2]], [1, 104, [3]], [1, 1002, [4]],
  [3, 101, [4]], [3, 202, [3]], [4, 100, [4]], [4, 102, [2, 3]], [4, 103, [5]], [1, 203, [2, null]],
]

/** Oldest first. */
export const papersOf = (world: World) => world.table('examPapers', () => {
  const attempts = sat.flatMap(([examId, userId, fifths]) => fifths.map((share, day) => ({ exam: examOf(world, examId)!, userId, share, day })))
  return attempts.map(({ exam, userId, share, day }, number) => {
    // An attempt begins at least a day after the exam opens, later ones a day apart, each shifted
    // by 25 minutes and a second per paper. `sat` may therefore name only exams with a start time.
    const begun = readTime(exam.startTime)! + (day + 1) * DAY + number * 1_501_000
    const paper = makePaper(world, exam, number, { userId, realName: peopleOf(world).find(({ id }) => id === userId)!.name }, begun)
    if (share === null) return paper
    paper.questions.forEach((asked, at) => {
      const right = rightOptions(world, asked)
      // Among five questions in a row exactly `share` are right. For paper 1 with share 4 the
      // remainders are 1, 2, 3, 4, 0, so the fourth is wrong and the score is 80. A wrong answer
      // is the first option that is not right.
      asked.chosen = (at + number) % 5 < share ? right : [asked.options.find(id => !right.includes(id))!]
    })
    // The time taken runs from 6 to 14 minutes.
    return { ...paper, handedIn: begun + (6 + number % 9) * 60_000 }
  })
})
