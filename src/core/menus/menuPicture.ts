/*
 * Gives the picture address of a menu entry: iconFile on the login's domain first, then iconUrl,
 * then icon under /static, and last the fallback that the exported variant was made with.
 */
import { staticAssetURL } from '@/core/assets'
import { useToken } from '@/core/session'
import { requestAddress } from '@/platform/request'
import type { MenuNode } from './MenuNode'

const pictureOf = (otherwise: string) => ({ iconFile, iconUrl, icon }: MenuNode) => {
  if (iconFile) return requestAddress(`${useToken().loginData.systemDomain ?? ''}${iconFile}`)
  // An empty iconUrl or icon counts as absent.
  return iconUrl || staticAssetURL(icon ? `/static${icon}` : otherwise)
}

export const moreIcon = '/static/icons/home/icon_menu_more.png'
export const noPicture = '/static/icons/home/icon_no_img.png'
export const getMenuIconUrl = pictureOf(moreIcon)
/** The same on the older home pages. */
export const homeEntryIcon = pictureOf(noPicture)
