import { isMode, isMTByType, isPLVByType, LoginMode } from '@/core/mode'
import { parseMessage, requestLocation } from '@/core/shell'
import { browserPosition } from './browser'

export interface PositionCallbacks {
  /** `result` is the provider's own record; some know more than the point. */
  success?: (result: any, longitude: number, latitude: number) => void
  fail?: (fault: any) => void
}
type Found = (result: any, longitude: number, latitude: number) => void
type Ask = (found: Found, failed: (fault: unknown) => void) => void

/** The county's two hosts have one plug-in and two ways to answer. */
const askCounty = (required: string, success: (answer: any) => void, fail: (fault: unknown) => void) => vombra.customPlugin({
  action: 'ServicePermissionPlugin.getLocation',
  params: { coorType: 'gcj02', reason: '获取当前位置', permissionPurpose: '获取当前位置', required },
  success,
  fail,
})

/** Who knows where the device is: the first whose condition holds is asked, and its numbers are handed on as they are. */
const providers: [holds: () => boolean, ask: Ask][] = [
  [() => isMode(LoginMode.DVR), (found, failed) => {
    QRVL_DVR_SDK.exclusiveInvoke({ api: 'tervel.location' }).then(answer => found(answer, answer.lon, answer.lat), failed)
  }],
  [() => isMode(LoginMode.SNV), (found, failed) => askCounty('1', answer => found(answer, answer.longitude, answer.latitude), failed)],
  [() => isMode(LoginMode.MRC), (found, failed) => askCounty('0', ({ flag, data }) => flag === true && data ? found(data, data.Longitude, data.Latitude) : failed({}), failed)],
  [isPLVByType, (found, failed) => plvApp.getLocation(
    answer => answer.success === true && answer.isAuth === true ? found(answer, answer.longitude, answer.latitude) : failed({}), failed)],
  [isMTByType, (found, failed) => requestLocation((text) => {
    const answer = parseMessage(text)
    if (answer?.type === 'LOCATION_DATA' && answer.data) found(answer.data, answer.data.longitude, answer.data.latitude)
    else failed(answer?.data)
  })],
  [() => true, (found, failed) => { browserPosition().then(fix => found(fix, fix.longitude, fix.latitude), failed) }],
]

/**
 * Asks where the device is; one of the two callbacks runs, once, unless the provider never answers.
 * In a host app without its script object the call itself throws.
 */
export function getCurrentLocation(callbacks?: PositionCallbacks) {
  if (!callbacks) return console.log('没有配置定位回调直接返回')
  let answered = false
  const once = <A extends unknown[]>(callback?: (...args: A) => void) => (...args: A) => {
    if (answered) return
    answered = true
    callback?.(...args)
  }
  const [, ask] = providers.find(([holds]) => holds())!
  ask(once(callbacks.success), once(callbacks.fail))
}
