import type { EventTypeNode } from '@/domain/eventPickers/eventTypes'

export type TypeItem = EventTypeNode & { typeCode?: string }
/** `parentName`: the name of its group. */
export type ChosenType = TypeItem & { parentName: string }
export interface TypeGroup { name: string; items: TypeItem[] }

/** The root's children; a plain list of types is one group. */
export function typeGroups(tree: EventTypeNode[]): TypeGroup[] {
  const groups = tree[0]?.child
  return groups ? groups.map(({ name, child }) => ({ name, items: child ?? [] })) : [{ name: '事件类型', items: tree }]
}

export const sameType = (a: TypeItem, b: TypeItem) => a.typeCode === b.typeCode && a.name === b.name

/** The chosen types in one short line. */
export function typesText(types: ChosenType[]) {
  const text = types.map(({ name, parentName }) => `${name}【${parentName}】`).join('，')
  return text.length > 12 ? `${text.slice(0, 12)}...` : text
}
