import { h, render, type Component } from 'vue'
import { boundToPage } from '@/platform/messages/messages'
import { topPage } from '@/platform/pages'

let newest = 0

/**
 * Lays a component over the whole page on top until it says "close", the user goes back, or the page goes.
 * Its code comes late on a poor network: what was asked for meanwhile, or a page that has been left, drops it. Tells whether it is shown.
 */
export async function overlay(load: () => Promise<{ default: Component }>, props: Record<string, unknown>): Promise<boolean> {
  const mine = ++newest
  const page = topPage()
  const { default: component } = await load()
  if (mine !== newest || page !== topPage()) return false

  const host = document.createElement('div')
  host.style.cssText = 'position: absolute; top: 0; right: 0; bottom: 0; left: 0; z-index: 3500'
  const close = () => {
    unbind()
    render(null, host)
    host.remove()
  }
  const unbind = boundToPage(close)
  const place = page?.root.value ?? document.querySelector('#app') ?? document.body
  place.append(host)
  render(h(component, { ...props, onClose: close }), host)
  return true
}
