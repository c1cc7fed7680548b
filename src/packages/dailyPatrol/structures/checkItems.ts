/*
 * Converts check items between three shapes: `itemCard` makes a form card from the service's item,
 * `checkedItem` reads the filled card back for sending, and `savedItemCard` shows a stored item
 * read-only.
 */
import type { DetailCard } from '@/components/detail/types'
import type { FormCard } from '@/components/form/types'
import { sameCode } from '@/core/text/codes'
import { firstPresent } from '../figures'
import type { CheckItem, StructureCheckItem } from '../records'

/**
 * The values 0 and 1 are what is sent as `isAbnormal`; `savedItemCard` compares against the same
 * constant.
 */
const [normal, abnormal] = [{ name: '正常', value: 0 }, { name: '异常', value: 1 }]

export const itemCard = (item: CheckItem): FormCard => ({
  head: { label: item.itemName, columns: [normal, abnormal], value: normal, choice: true },
  showCellName: abnormal.name,
  adds: [{ type: 1, label: '异常描述' }],
  data: item,
})

/** Read from the card's record, so also of a group that was never unfolded. */
export function checkedItem({ head, adds: [description], data }: FormCard): StructureCheckItem {
  // `data` is the item given to `itemCard`, so code and name return unchanged. An empty
  // description is sent as null.
  const { itemCode, itemName }: CheckItem = data
  return { itemCode, itemName, isAbnormal: head.value?.value ?? normal.value, description: firstPresent(description.value) ?? null }
}

export const savedItemCard = ({ itemName, isAbnormal, description }: StructureCheckItem): DetailCard => ({
  isDetail: true,
  head: { type: 1, label: itemName, value: sameCode(isAbnormal, abnormal.value) ? abnormal.name : normal.name },
  showCellName: abnormal.name,
  details: [{ type: 1, label: '异常描述', value: description }],
})
