import type { ApiResponse } from '@/core/request'
import { getUserInfo } from '@/core/user'
import { useAskedOnce } from '@/domain/reports/useAskedOnce'

export interface ListedRoute { id: number; code: string }
type AskRoutes = (areaid?: number | string, level?: number | string) => Promise<ApiResponse<ListedRoute[] | null>>

/** The ids of the routes in the user's area, which a section doesn't name. They are asked for once, and again only after a failure. */
export function useRouteIds(ask: AskRoutes) {
  const { areaid, level } = getUserInfo()
  const { load } = useAskedOnce(() => ask(areaid, level))
  return { load, idOf: async (code?: string | null) => (await load())?.find(route => route.code === code)?.id }
}
