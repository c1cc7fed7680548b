/*
 * Fetches the banners once the page loads and hands them over as a ref. A missing sign-in, another
 * code than 200 and a failed request all end as an empty list, so null means nothing but "still
 * waiting".
 */
import { shallowRef } from 'vue'
import { HomeApi, type Banner } from '@/core/menus'
import { useToken } from '@/core/session'
import { onLoad } from '@/platform/pages'

/**
 * Both the session id and the key are needed; one alone counts as signed out.
 */
export const isSignedIn = () => !!(useToken().sessionId && useToken().authKey)

async function load(): Promise<Banner[]> {
  if (!isSignedIn()) return []
  try {
    const { code, data } = await HomeApi.getMessageBanners()
    return code === 200 ? data ?? [] : []
  } catch (fault) {
    console.warn('获取 Banner 失败', fault)
    return []
  }
}

/** The backend's banners, for whoever is signed in; null until it has answered. */
export function useBanners() {
  const banners = shallowRef<Banner[] | null>(null)
  onLoad(async () => { banners.value = await load() })
  return banners
}
