import { h, render, type Component } from 'vue'
import { boundToPage } from '@/platform/messages/messages'
import { topPage } from '@/platform/pages'

/** Lays a component over the whole page on top until it says "close", the user goes back, or the page goes. */
export function overlay(component: Component, props: Record<string, unknown>) {
  const host = document.createElement('div')
  host.style.cssText = 'position: absolute; inset: 0; z-index: 3500'
  const close = () => {
    unbind()
    render(null, host)
    host.remove()
  }
  const unbind = boundToPage(close)
  const place = topPage()?.root.value ?? document.querySelector('#app') ?? document.body
  place.append(host)
  render(h(component, { ...props, onClose: close }), host)
  return close
}
