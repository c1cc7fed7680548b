import { leavePage } from '@/core/leavePage'
import { isMode, isMTByType, LoginMode } from '@/core/mode'
import { tellOnce, webBackward } from '@/core/shell'
import type { Page } from '@/platform/pages'

/** Where a back arrow asks the native shell for "one web page back" instead of closing the page itself. */
export type ShellBack = 'never' | 'androidh5' | 'ohh5' | 'always'

const asksShell = (by: ShellBack) => by === 'always' ? isMTByType() : by === 'androidh5' ? isMode(LoginMode.AndroidH5) : by === 'ohh5' && isMode(LoginMode.OHH5)

/** What a tap on a back arrow does. */
export function arrowBack(page: Page, by: ShellBack = 'androidh5') {
  if (asksShell(by)) tellOnce(webBackward, page.id)
  else void leavePage(page)
}

/** Ends a saved form that the shell steps back from. Settles when its opener may be told. */
export async function backAfterSave(page: Page, by: ShellBack = 'ohh5') {
  page.finished.value = true
  if (asksShell(by) && page.isTop()) tellOnce(webBackward, page.id)
  else await page.backLater(0)
}
