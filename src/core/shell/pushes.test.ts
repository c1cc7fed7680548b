import { expect, it, vi } from 'vitest'
import { useToken } from '@/core/session'
import { openPage, openPages } from '@/platform/pages'
import { openClient } from '@/testing/client'

const page = (path: string) => ({ path, title: path, load: async () => ({ default: { render: () => path } }) })
const push = (message: object) => (window as any)._handleMessageFromNative({ method: 'handlerFunc', data: JSON.stringify([JSON.stringify(message)]), callbackId: 1 })
const routes = () => openPages().map(({ route, query }) => [route.split('/').pop(), query])

it('hears the shell from the start: signs in, opens what it wants to see, and goes back', async () => {
  await openClient('', '/start', ['/start', '/over', '/packages/statistics/pages/check/CheckScoreRank'].map(page))
  await openPage('/over')
  push({ type: 'LOGIN_DATA', data: { loginData: { authKey: 'pushed', userAuthType: 1, level: 2 }, routerPath: 'KaoHeFenShu' } })
  await vi.waitFor(() => expect(routes()).toEqual([['start', {}], ['over', {}], ['CheckScoreRank', { type: 'SKIP_OPEN' }]]))
  expect(useToken().authKey).toBe('pushed')
  push({ type: 'GO_BACK' })
  push({ type: 'GO_BACK' })
  await vi.waitFor(() => expect(routes()).toEqual([['start', {}]]))
})
