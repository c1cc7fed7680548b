import { routeOf, type MenuNode } from '@/core/menus/MenuNode'

/** The groups below a menu: its children, where they have entries of their own, else one group of all of them. */
export function groupsOf(children: MenuNode['child']): MenuNode[] {
  if (!Array.isArray(children) || !children.length) return []
  // A group without entries comes with `child: null` and leads nowhere: the first of the others tells what they all are.
  const first = children.find(node => node.child !== null || routeOf(node))
  return Array.isArray(first?.child) ? children : [{ child: children }]
}

/** The first node, from the top down, in whose name the text stands. */
export function findMenu(nodes: MenuNode['child'], text: string): MenuNode | undefined {
  for (const node of Array.isArray(nodes) ? nodes : []) {
    const found = node.menuName?.includes(text) ? node : findMenu(node.child, text)
    if (found) return found
  }
}
