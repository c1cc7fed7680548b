import type { Question } from '@/platform/messages'
import type { Id, PaperDetail, PaperOption } from '../ExamApi'
import { questionType, type QuestionType } from '../questionTypes'

export interface AnswerCardItem extends QuestionType {
  quId: Id
  quType: number
  /** The number that is shown, from 1. */
  index: number
  score?: number | null
  answered: boolean
}

/** The questions in the order of answering; those of equal `sort` stay in the order single, multiple, judge. */
export const cardItems = ({ radioList, multiList, judgeList }: PaperDetail): AnswerCardItem[] =>
  [...radioList ?? [], ...multiList ?? [], ...judgeList ?? []]
    // The sorting of old web views doesn't keep equals in their order by itself.
    .map((question, place) => ({ ...question, place }))
    .sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0) || a.place - b.place)
    .map(({ quId, quType, score, answered }, at) => ({ quId, quType, ...questionType(quType), index: at + 1, score, answered: !!answered }))

export const allowedSeconds = ({ totalTime }: PaperDetail) => (Number(totalTime) || 60) * 60

/** The options after a tap on one of them. */
export const afterTap = (options: PaperOption[], tapped: number, { type }: QuestionType) =>
  options.map((option, at) => ({ ...option, checked: type === 'multi' ? !!option.checked !== (at === tapped) : at === tapped }))

export const handInQuestion = (unanswered: number): Question => unanswered
  ? { title: '提示', text: `您还有${unanswered}题未作答，您确定要交卷吗`, cancel: '继续作答', confirm: '交卷' }
  : { title: '提示', text: '您确定要交卷吗，交卷后将无法修改答案', cancel: '取消', confirm: '交卷' }
