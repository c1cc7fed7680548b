import { parseJson } from './json'
import { endOfChange } from './pages/sends'

export interface RequestOptions {
  url: string
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  /** GET: query parameters after those in the url, null and absent ones left out. Else the JSON body, as it stands. */
  data?: unknown
  header?: Record<string, string>
  timeout?: number
  /** "bytes": an ArrayBuffer; a JSON body that comes instead (an error) is parsed. */
  responseType?: 'json' | 'bytes'
  /** Null query values are sent as empty ones, as some services want it. */
  emptyForNull?: boolean
  /** Names the content type also where there is no body, as some services want it. */
  alwaysTyped?: boolean
  /** Sent for the second time, after a new login. */
  repeated?: boolean
  /** That new login. Whoever asks for it tells its refusal. */
  renewal?: boolean
  /** Ends the request, also when it is repeated. Without one it ends with the change that is being sent. */
  end?: AbortSignal
}
export interface RequestResult<T = any> { status: number; data: T; header: Headers }
export interface Interceptor {
  /** May change the options. */
  invoke?: (options: RequestOptions) => void
  /** May replace the result or make the call fail. */
  response?: (result: RequestResult, options: RequestOptions) => RequestResult | Promise<RequestResult>
}

let interceptor: Interceptor = {}
export const intercept = (given: Interceptor) => { interceptor = given }

export function withQuery(url: string, data: unknown, emptyForNull = false) {
  if (!data || typeof data !== 'object') return url
  const pairs = Object.entries(data)
    .filter(([, value]) => value !== undefined && (value !== null || emptyForNull))
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(typeof value === 'object' && value ? JSON.stringify(value) : value ?? '')}`)
  return pairs.length ? url + (url.includes('?') ? '&' : '?') + pairs.join('&') : url
}

/** Settles for every answer, whatever its status; fails only when there was none. */
export async function request<T = any>(given: RequestOptions): Promise<RequestResult<T>> {
  const options = { method: 'GET' as const, end: endOfChange(), ...given }
  interceptor.invoke?.(options)
  const body = options.method === 'GET' || options.data === undefined ? undefined : JSON.stringify(options.data)
  const header: Record<string, string> = { 'Content-Type': 'application/json', ...options.header }
  // Without a body there is no type to tell; naming one would make other hosts ask for permission first.
  if (body === undefined && !options.alwaysTyped) delete header['Content-Type']
  const stop = new AbortController()
  const end = () => stop.abort()
  if (options.end?.aborted) end()
  options.end?.addEventListener('abort', end)
  const timer = options.timeout ? setTimeout(() => stop.abort(new Error('请求超时')), options.timeout) : 0
  let result: RequestResult
  try {
    const response = await fetch(options.method === 'GET' ? withQuery(options.url, options.data, options.emptyForNull) : options.url, {
      method: options.method, body, headers: header, signal: stop.signal,
    })
    result = { status: response.status, header: response.headers, data: await read(response, options) }
  } finally {
    clearTimeout(timer)
    options.end?.removeEventListener('abort', end)
  }
  return interceptor.response ? interceptor.response(result, options) : result
}

const parseText = (text: string) => parseJson(text, text)

async function read(response: Response, { responseType }: RequestOptions) {
  if (responseType === 'bytes') {
    const bytes = await response.arrayBuffer()
    // An error body among the bytes: told apart by its type, or by how it starts.
    const json = response.headers.get('Content-Type')?.includes('json') || (bytes.byteLength < 1e5 && new Uint8Array(bytes)[0] === 0x7b)
    return json ? parseText(new TextDecoder().decode(bytes)) : bytes
  }
  return parseText(await response.text())
}

/**
 * The address of a stored file as the network takes it. Its name stands there as it was uploaded ("1#桥.txt", "完成率100%.txt"):
 * a "#" and a "%" that begins no escape would end or spoil it. Only for the moment of asking; what is shown, kept and sent back stays as stored.
 */
export function requestAddress(address: string) {
  // Local files have addresses of their own.
  if (!address || /^(?!https?:)[a-z][a-z\d+.-]*:/i.test(address)) return address
  // "#t=" names the moment of a video to show.
  return address.replace(/%(?![\da-f]{2})/gi, '%25').replace(/#(?!t=[\d.,]+$)/g, '%23')
}

export interface Downloaded { status: number; file: Blob; url: string }

/** Fetches a file with its progress (0 to 1). `url` is an object URL that the caller gives back with `URL.revokeObjectURL`. */
export async function download(url: string, onProgress?: (part: number) => void): Promise<Downloaded> {
  const response = await fetch(requestAddress(url))
  const total = Number(response.headers.get('Content-Length'))
  const blocks: BlobPart[] = []
  let got = 0
  if (response.body) {
    const reader = response.body.getReader()
    for (let block = await reader.read(); !block.done; block = await reader.read()) {
      blocks.push(block.value as BlobPart)
      got += block.value.length
      if (total) onProgress?.(Math.min(1, got / total))
    }
  }
  const file = new Blob(blocks, { type: response.headers.get('Content-Type') ?? '' })
  return { status: response.status, file, url: URL.createObjectURL(file) }
}

export interface Socket { send(data: string | ArrayBuffer | Blob): void; close(code?: number, reason?: string): void }

export function connect(url: string, { open, message, error, close }: { open?: () => void; message?: (data: any) => void; error?: (fault: unknown) => void; close?: () => void }): Socket {
  const socket = new WebSocket(url)
  socket.binaryType = 'arraybuffer'
  socket.onopen = () => open?.()
  socket.onmessage = event => message?.(event.data)
  socket.onerror = fault => error?.(fault)
  socket.onclose = () => close?.()
  return {
    send: data => { if (socket.readyState === WebSocket.OPEN) socket.send(data) },
    close: (code, reason) => socket.close(code, reason),
  }
}
