/*
 * Gathers the requests of the home pages in one object, next to the menu functions of
 * `homeEntries`, which work on the login's data and local storage.
 */
import { httpGet, httpPost } from '@/core/request'
import { useToken } from '@/core/session'
import { formatNow } from '@/core/text/TimeUtil'
import { getHomeMenuList, restoreHomeMenu, saveHomeMenu } from './homeEntries'
import { withoutGaps, type MenuNode, type WeatherData } from './MenuNode'

export interface Banner { picUrl: string }

const today = () => formatNow('YYYY-MM-DD')

/** What the home pages ask of the backend, and the menu that came with the login. */
export const HomeApi = {
  async getUserMenuTree() {
    const answer = await httpGet<MenuNode[]>('admin/menu/getUserMenuTree', { adminUserId: useToken().loginData.userId, menuType: 60 })
    // An answer whose `data` is no list becomes an empty menu, so callers can loop over it
    // unchecked.
    return { ...answer, data: withoutGaps(answer.data) }
  },
  getMessageBanners: () => httpPost<Banner[]>('message/banner/getMessageBanners', { enabled: 1 }),
  // Both defaults are worked out at each call, so a client left open past midnight asks for the
  // new day.
  getWeather: (areaid = useToken().getCountyIdOrAreaid(), dayTime = today()) => httpGet<{ weatherData: WeatherData }>('gaode/getWeather', { areaid, dayTime }),
  /** Counts by `completeUrl`: "12-件" or "12". */
  getUserTaskInfo: () => httpGet<Record<string, unknown>>('road-way/kvo/getUserTaskInfo'),
  getHomeMenuList,
  restoreHomeMenu,
  saveHomeMenu,
}
