import type { Component } from 'vue'
import type { RowType } from '../types'
import ChecklistCell from './ChecklistCell.vue'
import FilesCell from './FilesCell.vue'
import GroupCell from './GroupCell.vue'
import HeaderCell from './HeaderCell.vue'
import LongTextCell from './LongTextCell.vue'
import MediaCell from './MediaCell.vue'
import PlaceCell from './PlaceCell.vue'
import ReceiptsCell from './ReceiptsCell.vue'
import TabsCell from './TabsCell.vue'
import TextCell from './TextCell.vue'

// Asked at drawing time: some cells draw rows in their turn.
const table = (): Partial<Record<RowType, Component>> => ({
  1: TextCell,
  2: LongTextCell,
  3: MediaCell,
  5: HeaderCell,
  51: HeaderCell,
  52: HeaderCell,
  7: PlaceCell,
  15: GroupCell,
  17: TabsCell,
  18: ChecklistCell,
  19: FilesCell,
  20: ReceiptsCell,
})
let cells: ReturnType<typeof table> | undefined
/** What draws a type of row; nothing for -1 and types that nobody knows. */
export const cellOf = (type: RowType) => (cells ??= table())[type]
