import { DictApi, type DictItem } from '@/core/dictionaries/DictApi'
import { isIOSH5 } from '@/core/mode'
import { bodyOf, type ApiResponse } from '@/core/request'
import { parseMessage, shellRequest } from '@/core/shell'
import { request } from '@/platform/request'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'

/** How the vehicle platform is reached. It is not the backend: it has a token of its own, and words its refusals in `msg`. */
export type VehiclePlatformReply<T> = Pick<ApiResponse<T>, 'code' | 'msg' | 'data' | 'unreadable'>
type Method = 'GET' | 'POST'

function firstValue(answer: ApiResponse<DictItem[]> | null) {
  const value = answer?.code === 200 && answer.data?.[0]?.value
  return typeof value === 'string' ? value : ''
}

export async function fetchVehicleBaseUrl() {
  const answer = await DictApi.getVehiclePlatformUrl().catch(() => null)
  console.log('车辆平台地址', answer)
  return firstValue(answer) || settings.vehiclePlatform.url
}

export const fetchVehicleToken = async () => firstValue(await DictApi.getVehiclePlatformToken().catch(() => null))

/** Gives the way to the user's department on the platform. It is looked up once, and again only while none is known. */
export function departmentLookup() {
  let lookup: Promise<void> | undefined
  return async () => {
    await (lookup ??= DictApi.cacheVehicleDeptId())
    const id = String(storage.get('yh_deptId') ?? '')
    if (!id) lookup = undefined
    return id
  }
}

/** The client's own server forwards "/sky/" to these. */
function isProxied(base: string) {
  const { proxiedHost, proxiedDomain } = settings.vehiclePlatform
  return [proxiedHost, proxiedDomain].some(marker => marker && base.includes(marker))
}

const relay = (url: string, method: Method, params: object, token: string) => new Promise((done, failed) => {
  shellRequest(url, method, params, token, (text) => {
    const { success, result } = parseMessage(text)?.data ?? {}
    if (success) done(result)
    else failed(result)
  })
})

/** `path` begins with "sky/". Settles with every answer of the platform; fails only when there was none. */
export async function mv_get<T>(path: string, params: object = {}, method: Method = 'GET'): Promise<VehiclePlatformReply<T>> {
  console.log('mv_get.....', path)
  const base = await fetchVehicleBaseUrl()
  const token = await fetchVehicleToken()
  const url = base.endsWith('/') ? base + path : `${base}/${path}`
  if (isIOSH5()) return bodyOf({ status: 200, data: await relay(url, method, params, token) })
  return bodyOf(await request({
    url: isProxied(base) ? `/sky/${path}` : url, method, data: params, header: { Authorization: `Bearer ${token}` }, emptyForNull: true, timeout: 60_000,
  }))
}
