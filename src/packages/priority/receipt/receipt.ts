/*
 * Turns an area's answer to a task and the state of the task itself into the text, the colour and
 * the right to answer. The two are independent: an ended task may be open, received or refused.
 */
import { sameCode } from '@/core/text/codes'
import { ReceiptState, type TaskReceipt } from '../records'
import { hasEnded, isRunning } from '../tasks'

const plainColour = '#404040'
const states = [
  { status: ReceiptState.Open, word: '未接收', colour: plainColour },
  { status: ReceiptState.Received, word: '已接收', colour: '#2E5BFD' },
  { status: ReceiptState.Refused, word: '已拒收', colour: '#E54857' },
]
const stateOf = (task: TaskReceipt) => states.find(({ status }) => sameCode(status, task.status))

/**
 * Received and ended gives "已接收/已结束"; an unknown status leaves only the second part, or an empty
 * text.
 */
export const receiptText = (task: TaskReceipt) => [stateOf(task)?.word, hasEnded(task) && '已结束'].filter(Boolean).join('/')
/**
 * Ending outranks the answer, so a refused task loses its red once it is over.
 */
export const receiptColour = (task: TaskReceipt) => hasEnded(task) ? plainColour : stateOf(task)?.colour ?? plainColour

/** A task is answered once, and only while it runs. */
export const canAnswer = (task: TaskReceipt) => sameCode(task.status, ReceiptState.Open) && isRunning(task)
