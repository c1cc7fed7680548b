import { splitSemicolonList } from '@/core/documents/SendFileUtils'
import { sameCode } from '@/core/text/codes'
import { AreaLevel } from '@/core/user'
import { hasFieldValue, type SendFileReceipt, type SendFileTask } from '../records'

const buttons = [
  { key: 'delete', label: '删除', look: 'delete' },
  { key: 'edit', label: '编辑', look: 'submit' },
  { key: 'forward', label: '转发', look: 'info' },
  { key: 'sign', label: '签收', look: 'submit' },
] as const

export function bottomButtons(task: SendFileTask, { isCreator, signed }: { isCreator: boolean; signed: boolean }) {
  const offered = { delete: isCreator, edit: isCreator, forward: sameCode(task.forwardState, 0), sign: hasFieldValue(task.signState) && !signed }
  return buttons.filter(({ key }) => offered[key])
}

/** Towns and villages forward nothing, so nothing lies below their rows. */
export const canDrill = (row: SendFileReceipt) => hasFieldValue(row.receiveAreaid) && Number(row.receiveLevel) < AreaLevel.Town

/** The addresses of a task's attachments, with exactly one slash after the file server's. */
export const attachmentList = ({ enclosure }: SendFileTask, domain?: string | null) => splitSemicolonList(enclosure)
  .map(path => path.startsWith('http') || !domain ? path : `${domain.replace(/\/$/, '')}/${path.replace(/^\//, '')}`)
