import type { ApiResponse } from '@/core/request'

/** The rows of an accepted answer, none included; nothing for a refusal. */
export const rowsIn = <T>({ code, data }: ApiResponse<T[] | null>) => code !== 200 ? undefined : Array.isArray(data) ? data : []

/** The same for a load whose failure is only logged. */
export const rowsIfAny = <T>(request: Promise<ApiResponse<T[] | null>>) =>
  request.then(rowsIn, fault => void console.warn('加载失败', fault))
