import { openPage } from '@/platform/pages'
import { isMTByType } from './mode'
import { openNewWebview, tellOnce } from './shell'

/** Opens a page of ours: inside the shell in a web view of its own, elsewhere on top of this page. */
export async function openOwnPage(url: string, { backNavType = 1, hidesStatusBar = true } = {}) {
  if (isMTByType()) tellOnce(() => openNewWebview(url, backNavType, hidesStatusBar), url)
  else return openPage(url)
}
