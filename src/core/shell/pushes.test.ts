/*
 * Pushes messages through the global entry point of the bridge into a started client and watches
 * the stack of open pages. Pushes are handled without an answer to wait for, so the tests poll
 * until the stack has the expected pages.
 */
import { expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { useToken } from '@/core/session'
import { onBackPress, openPage, openPages } from '@/platform/pages'
import { openClient } from '@/testing/client'

const page = (path: string) => ({ path, title: path, load: async () => ({ default: { render: () => path } }) })
/**
 * Encoded twice: `data` is the JSON list of the handler's arguments, and its one argument is
 * itself the JSON text of the message.
 */
const push = (message: object) => (window as any)._handleMessageFromNative({ method: 'handlerFunc', data: JSON.stringify([JSON.stringify(message)]), callbackId: 1 })
const routes = () => openPages().map(({ route, query }) => [route.split('/').pop(), query])

it("takes the shell's step back for the user's, so that a filled form asks first", async () => {
  const presses: string[] = []
  // `push` returns the new length, so the form holds back the first two steps (1 and 2 are below
  // 3) and lets the third one close it.
  const form = defineComponent({ setup: () => (onBackPress(({ from }) => presses.push(from) < 3), () => '表单') })
  await openClient('', '/start', [page('/start'), { path: '/form', title: '表单', load: async () => ({ default: form }) }])
  await openPage('/form')
  for (const open of [2, 2, 1]) {
    push({ type: 'GO_BACK' })
    await vi.waitFor(() => expect(openPages()).toHaveLength(open))
  }
  expect(presses).toEqual(['user', 'user', 'user'])
})

it('hears the shell from the start: signs in, opens what it wants to see, and goes back', async () => {
  await openClient('', '/start', ['/start', '/over', '/packages/statistics/pages/check/CheckScoreRank'].map(page))
  await openPage('/over')
  // Role 1 with level 2 leads to the ranking: the detail page needs another role, the list of
  // areas level 0 or 1.
  push({ type: 'LOGIN_DATA', data: { loginData: { authKey: 'pushed', userAuthType: 1, level: 2 }, routerPath: 'KaoHeFenShu' } })
  await vi.waitFor(() => expect(routes()).toEqual([['start', {}], ['over', {}], ['CheckScoreRank', { type: 'SKIP_OPEN' }]]))
  expect(useToken().authKey).toBe('pushed')
  push({ type: 'GO_BACK' })
  push({ type: 'GO_BACK' })
  await vi.waitFor(() => expect(routes()).toEqual([['start', {}]]))
})
