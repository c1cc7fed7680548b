import type { InspectField } from '@/components/checklist/types'
import type { Kind } from './kinds'
import type { InspectWord, PatrolTypeOption, SlopeModelType } from './records'

export const childrenOf = (node: InspectWord) => node.child ?? node.chile

/** The check items in a task's configuration, or in a part of it, without their groups. */
export function flatten(node: InspectWord | InspectWord[] | string | null | undefined): InspectWord[] {
  if (Array.isArray(node)) return node.flatMap(flatten)
  if (!node || typeof node !== 'object') return []
  const children = childrenOf(node)
  if (children?.length) return flatten(children)
  if (Array.isArray(node.resultData)) return flatten(node.resultData)
  const isEmptyGroup = children && !node.inspectContent && !node.wordKey
  return isEmptyGroup ? [] : [node]
}

/** What the check items are sorted under. */
export interface ItemTypes { modelTypes: SlopeModelType[]; stages: PatrolTypeOption[] }

/** The tabs of a kind's checklist: the model types for slopes, the stages for bridges and tunnels. */
export function checklistTabs({ key }: Kind, { modelTypes, stages }: ItemTypes): Pick<InspectField, 'typeData' | 'matchKey'> {
  if (key !== 'slope') return { typeData: stages }
  return { typeData: modelTypes.map(model => ({ ...model, name: model.type, value: String(model.id) })), matchKey: 'modelTypeId' }
}
