import { leavePage } from '@/core/leavePage'
import { isMode, isMTByType, LoginMode } from '@/core/mode'
import { tellOnce, webBackward } from '@/core/shell'
import type { Page } from '@/platform/pages'

/** Where a back arrow asks the native shell for "one web page back" instead of closing the page itself. */
export type ShellBack = 'never' | 'androidh5' | 'ohh5' | 'always'

/** What a tap on a back arrow does. */
export function arrowBack(page: Page, by: ShellBack = 'androidh5') {
  const asks = by === 'always' ? isMTByType() : by === 'androidh5' ? isMode(LoginMode.AndroidH5) : by === 'ohh5' && isMode(LoginMode.OHH5)
  if (asks) tellOnce(webBackward, page.id)
  else void leavePage(page)
}

/** Ends a saved form that the shell steps back from in "ohh5". Settles when its opener may be told. */
export async function backAfterSave(page: Page) {
  page.finished.value = true
  if (isMode(LoginMode.OHH5) && page.isTop()) arrowBack(page, 'ohh5')
  else await page.backLater(0)
}
