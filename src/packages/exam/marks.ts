import { valueOrPlaceholder } from '@/core/text/StringUtil'
import type { ExamRecord, PaperRecord, ResultQuestion } from './ExamApi'
import { questionType } from './questionTypes'

const points = (value?: number | null) => Number(value) || 0

export const passes = ({ userScore, qualifyScore }: Pick<PaperRecord, 'userScore' | 'qualifyScore'>) => points(userScore) >= points(qualifyScore)

export const isRunning = ({ userTime }: PaperRecord) => !Number(userTime)

/** Of equal scores the one listed first. */
export const bestAttempt = (attempts: PaperRecord[]) =>
  attempts.reduce<PaperRecord | undefined>((best, attempt) => !best || points(attempt.userScore) > points(best.userScore) ? attempt : best, undefined)

export const windowText = ({ startTime, endTime }: ExamRecord) =>
  startTime || endTime ? `${valueOrPlaceholder(startTime)} ~ ${valueOrPlaceholder(endTime)}` : '不限时'

export type Figure = [label: string, value: number | null | undefined, unit: string]

export const examFigures = (exam: ExamRecord): Figure[] =>
  [['试卷总分', exam.totalScore, '分'], ['及格分数', exam.qualifyScore, '分'], ['考试时长', exam.totalTime, '分钟']]

// Questions may count tenths of a point, whose sum must not show the dust of binary numbers.
const total = (questions: ResultQuestion[]) => Number(questions.reduce((sum, { score }) => sum + points(score), 0).toFixed(6))

/** The points of a paper for each type of question in it, in the order of the types' codes. */
export function pointsByType(questions: ResultQuestion[]) {
  const codeOf = ({ quType }: ResultQuestion) => Number(quType) || 0
  return [...new Set(questions.map(codeOf))].sort((a, b) => a - b).map((code) => {
    const ofType = questions.filter(question => codeOf(question) === code)
    return { typeName: questionType(code).typeName, obtained: total(ofType.filter(question => question.isRight)), possible: total(ofType) }
  })
}

/** The letters of the correct, or of the chosen options. */
export const lettersOf = ({ answerList }: ResultQuestion, mark: 'isRight' | 'checked') =>
  (answerList ?? []).filter(option => option[mark]).map(option => option.abc).join(',')
