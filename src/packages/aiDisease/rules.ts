import type { BottomButton } from '@/components/bars/buttons'
import type { Tab } from '@/components/bars/TabStrip.vue'
import type { DetailDescriptor } from '@/components/detail/types'
import type { StatusTag } from '@/components/rows/tags'
import { recordPile } from '@/core/piles/PileUtil'
import { sameCode } from '@/core/text/codes'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { pileBoxes } from '@/domain/roads/useRoadPlace'
import type { DiseaseGather, DiseaseQuery } from './aiDosease'
import type { Edition } from './editions'

/* Colour, tabs and swipe take a status also as its text; the captions of buttons know it only as a number. */

export const isUnhandled = ({ handleStatue }: DiseaseGather) => sameCode(handleStatue, 1)

export function diseaseStatusL(edition: Edition, disease: DiseaseGather): StatusTag {
  const colorType = sameCode(disease.handleStatue, 2) ? 'red' : sameCode(disease.handleStatue, 3) ? 'green' : 'grey'
  console.log('diseaseStatusL:', colorType, disease.handleStatue)
  return { name: edition.statusName(disease), colorType }
}

export const diseaseCellRows = (edition: Edition, disease: DiseaseGather) =>
  [{ title: '路段编码', value: edition.card(disease).sectionCode }, { title: '设备编号', value: disease.deviceSn }]

export const diseaseCellButton = ({ handleStatue }: DiseaseGather) => handleStatue === 1 ? '去处理' : handleStatue === 2 ? '撤回' : ''

/** A disease as the list holds it. Lists and details delete by `id`, so that is the key in both editions. */
export const listRow = (edition: Edition, disease: DiseaseGather): DiseaseGather =>
  ({ ...disease, id: edition.keyOf(disease), key_status: diseaseStatusL(edition, disease), key_button: diseaseCellButton(disease) })

/** A row as `NxEventCell` shows it. */
export function diseaseCard(edition: Edition, row: DiseaseGather, mayReport: boolean) {
  const { title, left, right } = edition.card(row)
  return {
    eventName: title,
    status: row.key_status,
    tags: edition.diseaseCellTags(row),
    list: diseaseCellRows(edition, row),
    userName: left,
    date: right,
    button: isUnhandled(row) ? '去处理' : row.key_button,
    showButton: isUnhandled(row) ? mayReport : edition.withdraws && !!row.key_button,
  }
}

export const pageQuery = (edition: Edition, query: DiseaseQuery): DiseaseQuery =>
  ({ ...query, paramAreaid: edition.paramAreaid(query.areaid), handleStatue: query.handleStatue?.[0] ?? null })

export const DetailTab = { Disease: 'bhxx', Event: 'sjxx' } as const

/** A disease that nobody has taken on has no event. */
export const diseaseDetailTabs = (status: unknown): Tab[] =>
  [{ name: '病害信息', busType: DetailTab.Disease }, ...sameCode(status, 1) ? [] : [{ name: '事件信息', busType: DetailTab.Event }]]

export function detailRows(edition: Edition, disease: DiseaseGather): DetailDescriptor[] {
  const label = valueOrPlaceholder(edition.card(disease).title) ?? ''
  return [{ type: edition.headerType, label, status: disease.key_status, tags: edition.diseaseDetailTags(disease) }, ...edition.rows(disease)]
}

export function diseaseDetailButtons({ withdraws }: Edition, { handleStatue }: DiseaseGather, onHandle: () => unknown, onWithdraw: () => unknown): BottomButton[] {
  if (handleStatue === 3) return []
  if (handleStatue === 2) return withdraws ? [{ label: '撤回', color: '#007AFF', border: false, fun: onWithdraw }] : []
  const handle = { label: '去处理', color: '#007AFF', border: false, fun: onHandle }
  return withdraws ? [{ label: '删除', color: '#ec4e62', border: true, type: 'delete' }, handle] : [handle]
}

/** The two boxes of a disease's pile, its digits as they stand. Kilometres with decimals are none such: 12.3 is 12 and 300. */
export function reportPileBoxes(pile?: string | null) {
  const text = String(pile ?? '')
  return pileBoxes(/^\d+\.\d+$/.test(text) ? recordPile(text) : text) ?? { km: '', metres: '' }
}
