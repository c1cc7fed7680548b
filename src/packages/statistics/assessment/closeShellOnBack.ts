import { isMTByType } from '@/core/mode'
import { closeShellPage, tellOnce } from '@/core/shell'
import { isFirst, onBackPress, usePage, type Page } from '@/platform/pages'

export const isOpenedByShell = (page: Page) => page.query.type === 'SKIP_OPEN'

/** The user's back press has the shell close the page that hosts the web view: where the shell has opened this page, or `always`. */
export function closeShellOnBack({ always = false } = {}) {
  const page = usePage()
  onBackPress(({ from }) => {
    if (from !== 'user' || !(always || isOpenedByShell(page))) return
    tellOnce(closeShellPage, page.id)
    // Held, or the only page of a web view would take its usual way out too, and close the one below.
    return isMTByType() && isFirst(page)
  })
}
