import { usePage } from '@/platform/pages'

/** Brings a text box above the keyboard, once that is there: `@focusin="lift"` on the area that scrolls. */
export function useLift() {
  const page = usePage()
  return ({ target }: FocusEvent) => {
    if (!(target instanceof HTMLElement) || !target.matches('input, textarea')) return
    page.timeout(() => {
      const { height, offsetTop } = visualViewport ?? { height: innerHeight, offsetTop: 0 }
      if (target.getBoundingClientRect().bottom > height + offsetTop - 20) target.scrollIntoView({ block: 'center', behavior: 'smooth' })
    }, 500)
  }
}
