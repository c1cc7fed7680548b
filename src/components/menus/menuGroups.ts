import type { MenuNode } from '@/core/menus'

/** The groups below a menu: its children, where they have entries of their own, else one group of all of them. */
export function groupsOf(children: MenuNode[] | undefined): MenuNode[] {
  if (!Array.isArray(children) || !children.length) return []
  return Array.isArray(children[0].child) ? children : [{ child: children }]
}

/** The first node, from the top down, in whose name the text stands. */
export function findMenu(nodes: MenuNode[] | undefined, text: string): MenuNode | undefined {
  for (const node of Array.isArray(nodes) ? nodes : []) {
    const found = node.menuName?.includes(text) ? node : findMenu(node.child, text)
    if (found) return found
  }
}
