import type { NodeTransform } from '@vue/compiler-core'
import { rpxToCalc } from '../uno.config.ts'

/** Layout units also count in the `style` of a template; the compiler has made a record of it by now. */
export const rpxStyles: NodeTransform = (node) => {
  if (node.type !== 1) return
  for (const prop of node.props) {
    if (prop.type !== 7 || prop.name !== 'bind' || prop.arg?.type !== 4 || prop.arg.content !== 'style' || !prop.exp) continue
    const parts = prop.exp.type === 8 ? prop.exp.children : [prop.exp]
    parts.forEach((part, i) => {
      if (typeof part === 'string') parts[i] = rpxToCalc(part)
      else if (typeof part === 'object' && 'content' in part && typeof part.content === 'string') part.content = rpxToCalc(part.content)
    })
  }
}
