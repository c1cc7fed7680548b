import { expect } from 'vitest'
import { openPages, topPage } from '@/platform/pages'
import { answerNext, calls } from '@/testing/client'
import { top } from '@/testing/screen'

export const api = (path: string) => `road-exam/exam/api/${path}`
export const paper = (action: string) => api(`paper/paper/${action}`)
export const bodies = async (path: string) => (await calls(path)).map(call => call.body)
export const refuseNext = (path: string) => answerNext({ path, body: { code: 1, msg: '服务器的话' } })

export const option = (text: string) => top().getByText(text)
export const chosen = () => [...topPage()!.root.value!.querySelectorAll('[aria-checked=true]')].map(row => row.textContent!.trim().slice(2))

/** These pages are open, by the last names of their routes, and the one on top is drawn. */
export const stackIs = (...names: string[]) =>
  expect.poll(() => topPage()?.isReady && openPages().map(({ route }) => route.split('/').at(-1))).toEqual(names)
