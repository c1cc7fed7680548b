import type { ApiResponse } from '@/core/request'
import { firstPresent } from './figures'

/** The data of an accepted answer, null where it has none. A refusal and no answer give undefined, and are logged with `failure`. */
export async function dataOf<T>(request: Promise<ApiResponse<T>>, failure: string) {
  try {
    const answer = await request
    if (answer.code === 200) return answer.data ?? null
    console.warn(failure, answer.desc ?? answer.msg)
  } catch (fault) {
    console.warn(failure, fault)
  }
}

/** A page's address with those values that are present. */
export function withQuery(path: string, query: Record<string, unknown>) {
  const present = Object.entries(query).filter(([, value]) => firstPresent(value) !== undefined)
  return `${path}?${present.map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`).join('&')}`
}
