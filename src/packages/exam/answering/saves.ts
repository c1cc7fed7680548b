import { outcomeOf, type Outcome } from '../answers'
import { ExamApi, type Id } from '../ExamApi'

interface Save { paperId: string; quId: Id; outcome: Promise<Outcome> }

/** Oldest first. They outlive their page: a paper that is left and opened again still waits for them. */
const underWay = new Set<Save>()

/** The newest save under way for each question of a paper. */
const newestSaves = (paperId: string) => new Map([...underWay].filter(save => save.paperId === paperId).map(save => [save.quId, save.outcome]))

/** Settles when the server has answered all that was tapped for a question. */
export const questionSaved = async (paperId: string, quId: Id) => newestSaves(paperId).get(quId)

/** The same for a whole paper. Tells whether the last choice of each question that was waited for has been taken. */
export const paperSaved = async (paperId: string) => (await Promise.all(newestSaves(paperId).values())).every(outcome => outcome === 'accepted')

/** Saves a choice after the earlier ones of its question, so that the server ends up with the last. */
export function saveAnswer(paperId: string, quId: Id, answers: Id[]) {
  const outcome = questionSaved(paperId, quId).then(() => outcomeOf(ExamApi.fillAnswer({ answers, answer: '', paperId, quId })))
  const save = { paperId, quId, outcome }
  underWay.add(save)
  return outcome.finally(() => underWay.delete(save))
}
