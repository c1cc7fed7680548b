/*
 * Describes the exam service's data and gives one typed function per endpoint. `post` binds a path
 * and returns the function that sends a body to it; `paged` does the same for endpoints that take
 * a page number, a size and search params and answer with `records`. The types are promises to the
 * compiler only: nothing is checked when an answer arrives, so most fields allow null or absence
 * and callers must provide for it.
 */
import { httpPost } from '@/core/request'

/**
 * Ids come as numbers or texts, so 1 and '1' may mean the same thing, yet `===` tells them apart.
 */
export type Id = number | string
type Text = string | null
type Figure = number | null

export interface ExamRecord {
  id: Id
  title?: Text
  totalScore?: Figure
  qualifyScore?: Figure
  /** Minutes for one attempt. */
  totalTime?: Figure
  startTime?: Text
  endTime?: Text
  timeLimit?: boolean | Figure
  /** The notes, as rich text. */
  content?: Text
  areaName?: Text
}

/** One attempt of one user. */
export interface PaperRecord {
  id: Id
  title?: Text
  userScore?: Figure
  qualifyScore?: Figure
  /** Minutes taken; none or 0 while the attempt is running. */
  userTime?: Figure
  updateTime?: Text
  realName?: Text
}
/**
 * `checked` is the candidate's choice, not the solution; the solution is `isRight`, which only the
 * result and detail types have.
 */
export interface PaperOption { id: Id; abc?: Text; content?: Text; checked?: boolean | null }
export interface ResultQuestion {
  id: Id
  quType: number
  content?: Text
  score?: Figure
  actualScore?: Figure
  isRight?: boolean | null
  answerList?: (PaperOption & { isRight?: boolean | null })[] | null
}
export interface PaperResult extends PaperRecord { quList?: ResultQuestion[] | null }

/**
 * `cardItems` takes a missing `sort` as 0 and a missing `answered` as not answered.
 */
export interface PaperQuestionRef { quId: Id; quType: number; score?: Figure; answered?: boolean | null; sort?: Figure }
type Refs = PaperQuestionRef[] | null
/**
 * Questions come in three lists by type and are merged into one order by `cardItems`. A missing or
 * zero `totalTime` is taken as 60 minutes by `allowedSeconds`.
 */
export interface PaperDetail { totalTime?: Figure; radioList?: Refs; multiList?: Refs; judgeList?: Refs }
export interface PaperQuestion { content?: Text; answerList?: PaperOption[] | null }
/**
 * Both ids are needed to continue a paper, since the address of the answering page carries both.
 */
export interface RunningPaper { id: Id; examId: Id }

/**
 * `id` is that of the entry, `quId` that of the question. The call for the next entry takes `quId`
 * and `examId`, not `id`.
 */
export interface WrongBookEntry { id: Id; quId: Id; examId: Id; title?: Text; wrongCount?: Figure }
export interface QuestionDetail {
  content?: Text
  quType: number
  analysis?: Text
  answerList?: { id: Id; content?: Text; isRight?: boolean | null; analysis?: Text }[] | null
}

/** One person's attempts at one exam. It has no id of its own. */
export interface UserExamRecord {
  /**
   * Typed as undefined rather than left out, so that code for rows in general may read `id` while
   * no one can set it.
   */
  id?: undefined
  examId?: Id | null
  userId?: Id | null
  realName?: Text
  title?: Text
  passed?: boolean | null
  tryCount?: Figure
  maxScore?: Figure
  updateTime?: Text
}

export interface Records<Row> { records?: Row[] | null }
interface Paging<Params> { current: number; size: number; params: Params }
interface ExamSearch { title: string; startTime: Text; endTime: Text }
type ManagedSearch = ExamSearch & { paramAreaid: Id | null }
interface PersonSearch { examId: Id; realName: string }

/**
 * `Body` is stated by each endpoint and `Data` falls back to unknown where the answer's content
 * isn't described. Null and undefined are added to the data here, once, so no endpoint can forget
 * them.
 */
const post = <Body, Data = unknown>(path: string) => (body: Body) => httpPost<Data | null | undefined>(`road-exam/exam/api/${path}`, body)
const paged = <Params, Row>(path: string) => post<Paging<Params>, Records<Row>>(path)

/** This service tells success by the code 0: its answers are read through `answers.ts`. */
export const ExamApi = {
  getOnlineExamPage: paged<ExamSearch & { openType: null }, ExamRecord>('exam/exam/online-paging'),
  getExamDetail: post<{ id: Id }, ExamRecord>('exam/exam/detail'),

  getPaperPage: paged<{ examId: Id; userId?: Id }, PaperRecord>('paper/paper/paging'),
  getPaperResult: post<{ id: Id }, PaperResult>('paper/paper/paper-result'),
  createPaper: post<{ examId: Id }, { id: Id }>('paper/paper/create-paper'),
  getPaperDetail: post<{ id: Id }, PaperDetail>('paper/paper/paper-detail'),
  getPaperQuestion: post<{ paperId: Id; quId: Id }, PaperQuestion>('paper/paper/qu-detail'),
  fillAnswer: post<{ answers: Id[]; answer: ''; paperId: Id; quId: Id }>('paper/paper/fill-answer'),
  handExam: post<{ id: Id }>('paper/paper/hand-exam'),
  // Takes no argument and posts an empty object: the service itself knows whose running paper is
  // meant.
  checkProcess: () => post<object, RunningPaper>('paper/paper/check-process')({}),

  getWrongBookPage: paged<{ examId: Id }, WrongBookEntry>('user/wrong-book/paging'),
  getWrongBookNext: post<{ quId: Id; examId: Id }, { id?: Id | null }>('user/wrong-book/next'),
  getQuestionDetail: post<{ id: Id }, QuestionDetail>('qu/qu/detail'),

  getExamPage: paged<ManagedSearch, ExamRecord>('exam/exam/paging'),
  getExamDetailPage: paged<ManagedSearch, ExamRecord>('exam/exam/detail-paging'),
  getUserExamPage: paged<PersonSearch, UserExamRecord>('user/exam/paging'),
  getExamPersonnelPage: paged<PersonSearch, UserExamRecord>('exam/exam/personnel-paging'),
}
