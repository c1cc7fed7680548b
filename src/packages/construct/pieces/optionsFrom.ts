import { shallowReactive } from 'vue'
import { dataOf, type ApiResponse } from '@/core/request'

/** A live list that fills when its answer comes, also in a page that it was handed to before. It stays empty after a failure. */
export function optionsFrom<Option>(request: Promise<ApiResponse<Option[]>>) {
  const options = shallowReactive<Option[]>([]) as Option[]
  void dataOf(request).then((data) => { if (Array.isArray(data)) options.push(...data) })
  return options
}
