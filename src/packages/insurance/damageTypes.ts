import { parseJson } from '@/platform/json'
import type { DamageTypeNode } from './records'

export const typesOf = (category?: DamageTypeNode) => category?.child ?? []
const withId = (nodes: DamageTypeNode[], { id }: DamageTypeNode) => nodes.filter(node => String(node.id) === String(id))
const chosenOf = (category: DamageTypeNode) => typesOf(category).filter(type => type.select)

/** The categories that a record's `damageName` holds; none for a text that is no such list. */
export function readDamageTypes(damageName?: string | null): DamageTypeNode[] {
  const stored: unknown = parseJson(damageName)
  return Array.isArray(stored) ? stored.filter(Boolean) : []
}

export const namesOfTypes = (categories: DamageTypeNode[]) => categories.flatMap(typesOf).map(type => type.name).join('、')

/** A copy of the categories with a choice marked in it. What the tree no longer has is dropped. */
export const markedTree = (categories: DamageTypeNode[], choice: DamageTypeNode[]): DamageTypeNode[] => categories.map((category) => {
  const chosen = withId(choice, category).flatMap(typesOf)
  const child = typesOf(category).map(type => ({ ...type, select: withId(chosen, type).length > 0 }))
  return { ...category, child, select: false, selectTotal: child.filter(type => type.select).length }
})

export function toggleType(tree: DamageTypeNode[], type: DamageTypeNode) {
  type.select = !type.select
  for (const category of tree) category.selectTotal = chosenOf(category).length
}

const narrowed = (tree: DamageTypeNode[], keep: (category: DamageTypeNode) => DamageTypeNode[]) =>
  tree.map(category => ({ ...category, child: keep(category) })).filter(({ child }) => child.length)

/** The categories with a type of that name. They hold the tree's own types, so a choice in them is a choice in the tree. */
export const matching = (tree: DamageTypeNode[], word: string): DamageTypeNode[] =>
  word ? narrowed(tree, category => typesOf(category).filter(type => type.name?.includes(word))) : tree

export const choiceIn = (tree: DamageTypeNode[]): DamageTypeNode[] => narrowed(tree, chosenOf)
