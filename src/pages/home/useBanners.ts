import { shallowRef } from 'vue'
import { HomeApi, type Banner } from '@/core/menus'
import { useToken } from '@/core/session'
import { onLoad } from '@/platform/pages'

export const isSignedIn = () => !!(useToken().sessionId && useToken().authKey)

/** The backend's banners, for whoever is signed in. */
export function useBanners() {
  const banners = shallowRef<Banner[]>([])
  onLoad(async () => {
    if (!isSignedIn()) return
    try {
      const { code, data } = await HomeApi.getMessageBanners()
      if (code === 200) banners.value = data ?? []
    } catch (fault) {
      console.warn('获取 Banner 失败', fault)
    }
  })
  return banners
}
