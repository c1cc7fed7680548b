/*
 * Plays the slope-monitoring service: it answers paths under /rs-proxy and returns false for
 * others. Each request passes the checks on its query names and content type first. Login needs no
 * user id; the two data calls want the id it hands out, in the userid header. Refusals travel as
 * code 1001 in the body, while the HTTP status is left alone.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { json } from 'node:stream/consumers'
import { deviceData, history } from './devices.ts'

const account = { slopeLoginName: 'slope-reader', slopePassword: 'slope-1234' }
const USER_ID = 'yunxi-slopes'

/**
 * Settings already on the window win, being assigned last; if there are none, Object.assign skips
 * the undefined.
 */
export const firstScript = `window.veltradaSettings = Object.assign(${JSON.stringify(account)}, window.veltradaSettings)`

const ok = (data: unknown) => ({ code: 1000, message: '成功', data })
const refusal = (message: string) => ({ code: 1001, message, data: null })

async function answerTo(path: string, query: Record<string, string>, req: IncomingMessage) {
  if ('authKey' in query || 'sessionId' in query) return refusal('不支持的参数')
  if (req.headers['content-type'] !== 'application/json') return refusal('不支持的请求类型')
  if (path === '/app/Login') {
    // A body that cannot be parsed counts as empty, so it ends as a wrong login instead of a
    // rejected promise.
    const { loginName, password } = await json(req).catch(() => ({})) as Record<string, unknown>
    return loginName === account.slopeLoginName && password === account.slopePassword ? ok({ userId: USER_ID }) : refusal('账号或密码错误')
  }
  if (req.headers.userid !== USER_ID) return refusal('用户未登录')
  if (path === '/app/GetDeviceData') return ok(deviceData())
  if (path !== '/app/QueryHistoryList') return refusal('接口不存在')
  const rows = history(query)
  return rows ? ok(rows) : refusal('设备不存在')
}

/** The slope-monitoring platform, as the server of the client forwards it under /rs-proxy. */
export async function answer(url: URL, req: IncomingMessage, res: ServerResponse) {
  const [, path] = /^\/rs-proxy(\/.*)$/.exec(url.pathname) ?? []
  if (!path) return false
  res.setHeader('Content-Type', 'application/json;charset=UTF-8')
  res.end(JSON.stringify(await answerTo(path, Object.fromEntries(url.searchParams), req)))
  return true
}
