import type { Component } from 'vue'
import NxCardChoice from '@/components/fields/NxCardChoice.vue'
import NxFormChoice from '@/components/fields/NxFormChoice.vue'
import NxFormInput from '@/components/fields/NxFormInput.vue'
import NxFormLocation from '@/components/fields/NxFormLocation.vue'
import NxFormPicker from '@/components/fields/NxFormPicker.vue'
import NxFormPickerAreaMore from '@/components/fields/NxFormPickerAreaMore.vue'
import NxFormPickerTime from '@/components/fields/NxFormPickerTime.vue'
import NxFormPile from '@/components/fields/NxFormPile.vue'
import NxFormTextarea from '@/components/fields/NxFormTextarea.vue'
import type { FieldCheck } from '@/components/fields/settings'
import NxFormCardGroup from '../NxFormCardGroup.vue'
import type { FieldType } from '../types'
import ChecklistCell from './ChecklistCell.vue'
import FilesCell from './FilesCell.vue'
import HandlerCell from './HandlerCell.vue'
import MediaCell from './MediaCell.vue'
import TabsCell from './TabsCell.vue'
import TapCell from './TapCell.vue'
import VoiceCell from './VoiceCell.vue'

interface Cell {
  is: Component
  /** Properties that take another descriptor key than their own name; all others take the key of the same name. */
  keys?: Record<string, string>
  /** Properties that hold unless the descriptor says otherwise. */
  presets?: Record<string, unknown>
}

/** What a drawn field offers to its form. */
export interface CellHandle {
  /** Reads what is still to be read before the field is checked. */
  prepare?: () => unknown
  /** Its own check; without it the common one is made. */
  full?: FieldCheck
}

// Asked at drawing time: a card group draws fields in its turn.
const table = (): Partial<Record<FieldType, Cell>> => ({
  1: { is: NxFormInput, keys: { modelValue: 'value' }, presets: { oneLine: true } },
  2: { is: NxFormPicker as Component, keys: { modelValue: 'value' } },
  3: { is: NxFormPickerTime, keys: { time: 'value', type: 'datetype' } },
  4: { is: NxFormTextarea, keys: { modelValue: 'value' } },
  5: { is: NxFormPile, keys: { modelValue: 'value' } },
  6: { is: NxFormChoice, keys: { singleValue: 'value' } },
  7: { is: NxFormLocation, keys: { address: 'value' } },
  8: { is: MediaCell },
  9: { is: VoiceCell },
  13: { is: HandlerCell },
  14: { is: TapCell },
  15: { is: NxFormCardGroup, keys: { modelValue: 'cardGroup' } },
  16: { is: FilesCell },
  22: { is: TabsCell },
  24: { is: ChecklistCell },
  25: { is: NxFormPickerAreaMore, keys: { modelValue: 'value' } },
  26: { is: NxCardChoice, keys: { singleValue: 'value' } },
})
let cells: ReturnType<typeof table> | undefined
export const cellOf = (type: FieldType) => (cells ??= table())[type]
