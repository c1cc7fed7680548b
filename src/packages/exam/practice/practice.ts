/*
 * Turns the detail of a question into one that can be practised, and judges the choice made in it.
 * Choices are written into the options in place until answered is set; the verdicts and letters
 * are then read from those same flags.
 */
import type { Id, QuestionDetail } from '../ExamApi'
import { questionType, type QuestionType } from '../questionTypes'

export interface PracticeOption { id: Id; label: string; content?: string | null; isRight: boolean; analysis: string; selected: boolean }

/** A question that is answered and judged on the device alone. */
export interface PracticeQuestion extends QuestionType {
  content?: string | null
  analysis: string
  options: PracticeOption[]
  /** The choice has been evaluated and stays as it is. */
  answered: boolean
}

/** Its options are lettered by their place. */
export const toPractise = ({ content, quType, analysis, answerList }: QuestionDetail): PracticeQuestion => ({
  ...questionType(quType), content, analysis: analysis ?? '', answered: false,
  options: (answerList ?? []).map(({ id, content, isRight, analysis }, at) =>
    ({ id, label: String.fromCharCode(65 + at), content, isRight: !!isRight, analysis: analysis ?? '', selected: false })),
})

/**
 * The tapped option must be one of the question's own objects, since it is compared by identity: a
 * copy would deselect the others and select nothing.
 */
export function select({ answered, type, options }: PracticeQuestion, tapped: PracticeOption) {
  if (answered) return
  if (type === 'multi') tapped.selected = !tapped.selected
  else for (const option of options) option.selected = option === tapped
}

export const awaitsVerdict = ({ answered, options }: PracticeQuestion) => !answered && options.some(option => option.selected)

/**
 * A missed option fails like a wrong one: B,E against A,B,C,D is incorrect.
 */
export const isCorrect = ({ options }: PracticeQuestion) => options.every(option => option.selected === option.isRight)

export const labelsOf = ({ options }: PracticeQuestion, mark: 'isRight' | 'selected') =>
  options.filter(option => option[mark]).map(option => option.label).join(',')

/**
 * A right option is marked even if it was not chosen.
 */
export function verdictOn({ answered }: PracticeQuestion, { isRight, selected }: PracticeOption) {
  if (answered && isRight) return 'right'
  if (answered && selected) return 'wrong'
}
