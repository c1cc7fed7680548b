import type { NoticeRecord } from './records'

type Offering = Pick<NoticeRecord, 'mobileBtn'>
export interface Offer<Label> { label: Label; /** The server's own, where it gives one. */ color?: string }

const entryOf = ({ mobileBtn }: Offering, label: string) => mobileBtn?.find(({ text }) => text === label)
export const offers = (record: Offering, ...labels: string[]) => labels.some(label => entryOf(record, label))

/** Those of a page's actions that the server offers on a record, each once: in the page's order, or in the server's. */
export function offered<Label extends string>(record: Offering, labels: readonly Label[], order: 'page' | 'server' = 'page'): Offer<Label>[] {
  const inOrder = order === 'page' ? labels : (record.mobileBtn ?? []).flatMap(({ text }) => labels.filter(label => label === text))
  return [...new Set(inOrder)].flatMap((label) => {
    const entry = entryOf(record, label)
    return entry ? { label, color: entry.color || undefined } : []
  })
}

const listColors = {
  发布: '#26b3de', 结束任务: '#B1071C', 删除: '#e64857', 交办: '#2CB4DC', 转发: '#649e02', 呈报: '#92BD44',
  撤回: '#E5465A', 审核: '#DBA634', 修改审核: '#d39105', 编辑: '#91bd3a', 前往审核: '#b57c05',
}
export type ListAction = keyof typeof listColors
export const listButtons = (record: Offering) =>
  offered(record, Object.keys(listColors) as ListAction[]).map(({ label, color }) => ({ label, color: color ?? listColors[label] }))

const detailActions = ['发布', '结束任务', '删除', '执行情况', '交办', '转发', '呈报', '审核', '撤回', '修改审核'] as const
export type DetailAction = typeof detailActions[number]
export const detailButtons = (record: Offering) => offered(record, detailActions).map(({ label }) => label)

const reviewActions = ['发布', '删除', '编辑', '撤回', '交办', '转发', '退回', '通过'] as const
export type ReviewAction = typeof reviewActions[number] | '呈报'
/** The decisions of a review, and the server's buttons that bring each of them up. */
const decisions: [ReviewAction, string[]][] = [
  ['退回', ['前往审核', '修改审核', '审核']],
  ['通过', ['前往审核']],
  ['呈报', ['审核', '呈报']],
]
export const reviewButtons = (record: Offering): ReviewAction[] => [...new Set([
  ...offered(record, reviewActions, 'server').map(({ label }) => label),
  ...decisions.filter(([, by]) => offers(record, ...by)).map(([label]) => label),
])]
