import { createPinia, getActivePinia } from 'pinia'
import { createApp, h, reactive, type Component } from 'vue'
import { Page, pageKey } from '@/platform/pages'

/** Mounts a component on a page of its own, with the session of the test if there is one. Props can be changed afterwards; listeners are given as "onName". */
export function mountOnPage<P extends Record<string, any>>(component: Component, given: P = {} as P, slots?: Record<string, any>) {
  const root = document.createElement('section')
  root.dataset.testHost = ''
  root.style.cssText = 'position: fixed; inset: 0; contain: layout; overflow: auto; background: var(--c-page)'
  const place = root.appendChild(document.createElement('div'))
  place.style.height = '100%'
  document.body.append(root)

  const page = new Page('/test')
  page.root.value = root
  const props = reactive(given) as P
  const app = createApp({ render: () => h(component, props, slots) })
  app.use(getActivePinia() ?? createPinia()).provide(pageKey, page).mount(place)
  page.settle()
  return {
    page, root, props,
    unmount() {
      app.unmount()
      page.close()
      root.remove()
    },
  }
}
