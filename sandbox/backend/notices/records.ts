import type { Area } from '../world.ts'

export const NoticeState = { Draft: 1, Running: 2, Ended: 3, Completed: 4 } as const

export interface Notice {
  id: number
  /** The publishing office. */
  areaid: number
  state: number
  title: string
  priority: number
  documentNum: string
  origin: string
  startTime: string
  endTime: string
  content: string
  remark: string
  description: string
  url: string
}

export interface Report {
  verdict: 'waiting' | 'passed' | 'returned'
  reporte: string
  reportAreaCode: number
  reportIllustrate: string
  feedbackTime: string
  url: string
  backReason: string
}

/** A notice as one office has received it. */
export interface Receipt {
  id: number
  noticeId: number
  areaid: number
  area: string
  /** The receipt that was forwarded to make this one; none when it came from the publisher. */
  forwardId: number | null
  step: 'received' | 'assigned' | 'forwarded'
  /** What the office said when it assigned or forwarded it. */
  instruction: string
  report: Report | null
}

/** One counter gives all ids, so that a notice's id is never a receipt's, nor that of something deleted. */
export interface Records { lastId: number; notices: Notice[]; receipts: Receipt[] }

/** Makes a receipt for each office on the level below the sender. */
export function sendDown(records: Records, areas: Area[], noticeId: number, from: Notice | Receipt) {
  const made = areas.filter(({ pAreaid }) => pAreaid === from.areaid).map(({ areaid, name }): Receipt => ({
    id: ++records.lastId, noticeId, areaid, area: name, forwardId: 'step' in from ? from.id : null, step: 'received', instruction: '', report: null,
  }))
  records.receipts.push(...made)
  return made
}

/** Takes back what an office has forwarded, all the way down. */
export function recall(records: Records, { id }: Receipt) {
  records.receipts.filter(({ forwardId }) => forwardId === id).forEach(below => recall(records, below))
  records.receipts = records.receipts.filter(({ forwardId }) => forwardId !== id)
}

/** The receipts that the publisher follows. */
export const executionOf = ({ receipts }: Records, { id }: Notice) => receipts.filter(({ noticeId, forwardId }) => noticeId === id && !forwardId)
